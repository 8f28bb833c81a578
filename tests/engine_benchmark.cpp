// What a frame costs: sprites through the scene graph beside the same quads given to SDL by hand, and nodes
// that only have to be passed over.

#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

#include <SDL_render.h>
#include <benchmark/benchmark.h>

#include <numbers>

using namespace engine;

namespace {

constexpr int sprites = 3000;
constexpr float side = 40;

// Draws into a window that is so small that only the way there counts, not the filling of pixels.
struct Stage {
    Engine engine;
    Ref<Scene> scene = make<Scene>();
    SDL_Renderer* renderer = canvas().renderer();

    Stage() {
        pictures().addStandIns("\"sprite.png\" 40x40", "benchmark");
        canvas().useWindow(renderer);
    }
    ~Stage() { canvas().useWindow(nullptr); }

    void draw() {
        canvas().draw(*scene);
        SDL_RenderFlush(renderer);
    }
};

// Where a sprite is in a frame, and how far it has turned.
Vec2 place(int sprite, int frame) {
    return {static_cast<float>((sprite * 37 + frame) % 1280),
            static_cast<float>((sprite * 53 + frame) % 720)};
}
float turn(int sprite, int frame) { return static_cast<float>((sprite + frame * 3) % 360); }

void spritesOfTheSceneGraph(benchmark::State& state) {
    Stage stage;
    std::vector<Sprite*> all;
    for (int i = 0; i < sprites; ++i) stage.scene->add(all.emplace_back(Sprite::file("sprite.png")));
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < sprites; ++i) {
            all[i]->setPosition(place(i, frame));
            all[i]->setRotation(turn(i, frame));
        }
        stage.draw();
    }
}

void quadsByHand(benchmark::State& state) {
    Stage stage;
    Frame picture = pictures().file("sprite.png");
    Easel().paint({{picture.picture, picture.piece}}, stage.renderer);
    SDL_Texture* texture = picture.picture->texture();
    std::vector<SDL_Vertex> corners(4 * sprites);
    std::vector<int> indices;
    for (int i = 0; i < 4 * sprites; i += 4)
        indices.insert(indices.end(), {i, i + 1, i + 2, i, i + 2, i + 3});
    stage.draw();
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < sprites; ++i) {
            const Vec2 at = place(i, frame);
            const float angle = turn(i, frame) * std::numbers::pi_v<float> / 180;
            const float c = std::cos(angle) * side / 2, s = std::sin(angle) * side / 2;
            const SDL_Color tint{255, 255, 255, 255};
            SDL_Vertex* corner = &corners[4 * i];
            corner[0] = {{at.x - c + s, at.y - s - c}, tint, {0, 0}};
            corner[1] = {{at.x + c + s, at.y + s - c}, tint, {1, 0}};
            corner[2] = {{at.x + c - s, at.y + s + c}, tint, {1, 1}};
            corner[3] = {{at.x - c - s, at.y - s + c}, tint, {0, 1}};
        }
        SDL_RenderClear(stage.renderer);
        SDL_RenderGeometry(stage.renderer, texture, corners.data(), static_cast<int>(corners.size()),
                           indices.data(), static_cast<int>(indices.size()));
        SDL_RenderFlush(stage.renderer);
    }
}

void idleNodes(benchmark::State& state) {
    Stage stage;
    for (int i = 0; i < 100; ++i) {
        Node* group = make<Node>();
        stage.scene->add(group);
        for (int child = 0; child < 99; ++child) group->add(make<Node>());
    }
    for (auto _ : state) stage.draw();
}

// As in a long list: 20 in sight, the others above and below the screen.
void labelsOfALongList(benchmark::State& state) {
    Stage stage;
    for (int i = 0; i < 2000; ++i) {
        Label* label = make<Label>("Guest " + std::to_string(i), "", 24.0f);
        label->setPosition(640, 18 + 36 * static_cast<float>(i));
        stage.scene->add(label);
    }
    for (auto _ : state) stage.draw();
}

BENCHMARK(quadsByHand)->Unit(benchmark::kMicrosecond);
BENCHMARK(spritesOfTheSceneGraph)->Unit(benchmark::kMicrosecond);
BENCHMARK(idleNodes)->Unit(benchmark::kMicrosecond);
BENCHMARK(labelsOfALongList)->Unit(benchmark::kMicrosecond);

} // namespace
