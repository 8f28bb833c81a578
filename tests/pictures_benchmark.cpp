// What long lists of drawn pictures cost: reading them at the start, and showing a room full of them.

#include "engine/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"

#include <SDL_render.h>
#include <benchmark/benchmark.h>

using namespace engine;

namespace {

// Writes 5000 drawings of six paths, each followed by one picture of it. Sides run from 60 to 179,
// since the remainder is taken before 60 is added: picture 1 is 67x73.
std::string longList() {
    std::string list = "\"wall.png\" 2200x400 \"0\" scale 20\natlas \"any\"\n";
    for (int i = 0; i < 5000; ++i) {
        const std::string name = '"' + std::to_string(i);
        list += "drawing " + name + "\"\n";
        for (int line = 0; line < 6; ++line)
            list += "  <path d=\"M5 5 H90 Q99 40 70 80 H5 Z\" fill=\"#f8aec4\" stroke=\"#b5526f\"/>\n";
        list += name + ".png\" " + std::to_string(60 + i * 7 % 120) + "x" +
                std::to_string(60 + i * 13 % 120) + " " + name + "\"\n";
    }
    return list;
}

void readLongList(benchmark::State& state) {
    const std::string list = longList();
    // A fresh Engine in each round lets the list be read into empty tables; its making and ending
    // are timed too.
    for (auto _ : state) {
        Engine engine;
        pictures().addStandIns(list, "benchmark");
    }
}

// 300 different single files before a wall; two thirds of them are out of sight.
void firstFrameOfRoom(benchmark::State& state) {
    Engine engine;
    pictures().addStandIns(longList(), "benchmark");
    canvas().useWindow(canvas().renderer());
    pictures().loadAtlas("any");
    const Ref<Scene> scene = make<Scene>();
    for (auto _ : state) {
        // The wall fills the middle of a 1280x720 view, while the pictures below spread down to
        // 2159.
        scene->put(Sprite::file("wall.png"), {.at = {640, 360}, .scale = 0.1f});
        for (int i = 0; i < 300; ++i)
            scene->put(Sprite::file(std::to_string(i) + ".png"),
                       {.at = {float(i * 37 % 1280), float(i * 53 % 2160)}, .scale = 0.1f});
        canvas().draw(*scene);
        // SDL gathers draw commands, so without the flush some of the work could fall outside the
        // measured time.
        SDL_RenderFlush(canvas().renderer());
    }
    state.counters["calls"] = static_cast<double>(canvas().calls());
    canvas().useWindow(nullptr);
}

BENCHMARK(readLongList)->Unit(benchmark::kMillisecond);
// Later frames would find their pictures loaded, so one iteration is timed and repeated with a new
// Engine.
BENCHMARK(firstFrameOfRoom)->Iterations(1)->Repetitions(3)->Unit(benchmark::kMillisecond);

} // namespace
