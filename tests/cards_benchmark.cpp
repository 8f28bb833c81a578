// What a long list of cards costs: to open it, and a frame after all of it has been seen. 200 cards must open
// as fast as the ones that fit on the screen.

#include "Classes/avatar/Clothes.h"
#include "Classes/cards/CardView.h"
#include "Classes/data/Singleton.h"
#include "Classes/start/Atlases.h"
#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/ScrollView.h"
#include "engine/system/Log.h"

#include <SDL_render.h>
#include <benchmark/benchmark.h>

using namespace engine;

namespace {

// The engine is declared before the scene, so it is there when the scene is made and goes after
// it, as members are destroyed in reverse order.
struct Inventory {
    Engine engine{{.standIns = std::filesystem::path(__FILE__).parent_path() / "../resources"}};
    Ref<Scene> scene = make<Scene>();
    ScrollView* list = nullptr;

    Inventory() {
        showLog(false);
        for (Atlases atlases; atlases.loadNext();) {
        }
        for (const auto& [kind, id] : clothes) catalogueOf(kind).setData({.tag = id});
        canvas().useWindow(canvas().renderer());
        loop().show(scene);
    }
    ~Inventory() {
        // The body of the destructor runs before the members go, so the singletons end while the
        // engine still exists.
        endSingletons();
        canvas().useWindow(nullptr);
    }

    static constexpr std::pair<ClothingKind, const char*> clothes[] = {{ClothingKind::Hair, "hair_001"},
                                                                       {ClothingKind::Top, "top_001"},
                                                                       {ClothingKind::Bottoms, "bottoms_001"},
                                                                       {ClothingKind::Shoes, "shoes_001"},
                                                                       {ClothingKind::Face, "face_001"}};
    static Card card(int grade) {
        return {.strengthenNum = grade,
                .name = "민준",
                .gender = 1,
                .hair = "hair_001",
                .top = "top_001",
                .bottoms = "bottoms_001",
                .shoes = "shoes_001",
                .face = "face_001",
                .skinColor = 1,
                .hairColor = 1,
                .grade = grade};
    }

    void open(int count) {
        constexpr float row = 295;
        // Rounds up to whole rows of five: 10 cards give 2 rows, 11 would give 3, and 200 give 40.
        const int rows = (count + 4) / 5;
        scene->removeAll();
        list = make<ScrollView>(Size{965, 590}, nullptr, ScrollView::Axis::Vertical);
        list->setContentSize({965, row * static_cast<float>(rows)});
        for (int i = 0; i < count; ++i) {
            auto* view = make<CardView>(card(1 + i % 5));
            view->setScale(0.485f);
            // The first card goes to the highest row. Of 200 cards, card 0 lies at y = 39 * 295 =
            // 11505 and card 199 at x = 766, y = 0.
            view->setPosition(191.5f * static_cast<float>(i % 5), row * static_cast<float>(rows - 1 - i / 5));
            list->content()->add(view);
        }
        // Shows the top of the list: 590 - 11800 = -11210 for 200 cards, and 0 for 10, which fill
        // the view exactly.
        list->setOffset({0, 590 - list->contentSize().h});
        scene->add(list);
        frame();
    }
    void frame() {
        loop().frame();
        canvas().draw(*scene);
        // SDL gathers draw commands, so without the flush part of a frame's work could fall
        // outside its own measurement.
        SDL_RenderFlush(canvas().renderer());
    }
};

void open(benchmark::State& state) {
    Inventory inventory;
    inventory.open(10); // paints the pictures
    for (auto _ : state) inventory.open(static_cast<int>(state.range(0)));
}

// Of the same list at its top, when each card has been in view.
void frameAfterScrolling(benchmark::State& state) {
    Inventory inventory;
    inventory.open(static_cast<int>(state.range(0)));
    const Vec2 top = inventory.list->offset();
    // Moves one row a frame, from -11210 for 200 cards. With 10 cards the offset is 0 already and
    // the loop does not run.
    for (float y = top.y; y < 0; y += 295) {
        inventory.list->setOffset({0, y});
        inventory.frame();
    }
    // Both arguments are then measured at the top of the list, so that what differs is the length
    // of the list.
    inventory.list->setOffset(top);
    for (auto _ : state) inventory.frame();
}

BENCHMARK(open)->Arg(10)->Arg(200)->Unit(benchmark::kMicrosecond);
BENCHMARK(frameAfterScrolling)->Arg(10)->Arg(200)->Unit(benchmark::kMicrosecond);

} // namespace
