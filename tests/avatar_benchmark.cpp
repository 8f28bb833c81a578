// What people cost: dressing them, and a frame in which all of them walk. The time a figure must not grow
// with their number.

#include "Classes/avatar/Person.h"
#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/draw/Canvas.h"
#include "engine/system/Log.h"

#include <SDL_render.h>
#include <benchmark/benchmark.h>

using namespace engine;

namespace {

// Members are built from the top down, so the engine is there before the scene is made and before
// the constructor body turns to canvas(), pictures() and loop(). They go in reverse order, after
// the destructor has taken the window from the canvas.
struct Street {
    Engine engine{{.standIns = std::filesystem::path(__FILE__).parent_path() / "../resources"}};
    Ref<Scene> scene = make<Scene>();

    Street() {
        showLog(false);
        canvas().useWindow(canvas().renderer());
        for (const char* atlas :
             {"Avatar/Character.plist", "Avatar/top_atlas.plist", "Avatar/bottom_atlas.plist",
              "Avatar/shoes_atlas.plist", "Avatar/hair_atlas.plist", "Avatar/8.Face/M_Face.plist",
              "Avatar/8.Face/W_Face.plist"})
            pictures().loadAtlas(atlas);
        loop().show(scene);
    }
    ~Street() { canvas().useWindow(nullptr); }

    static Person* person(int number) {
        static constexpr std::pair<ClothingKind, const char*> clothes[] = {
            {ClothingKind::Hair, "hair_00"},
            {ClothingKind::Top, "top_00"},
            {ClothingKind::Bottoms, "bottoms_00"},
            {ClothingKind::Shoes, "shoes_00"},
            {ClothingKind::Face, "face_00"}};
        auto* person = make<Person>(1);
        // The remainder gives seven outfits: number 6 wears hair_007 and number 7 begins again
        // with hair_001. A larger crowd therefore brings no further pieces of clothing.
        for (const auto& [kind, id] : clothes)
            person->wear(makeClothes(kind, 1, id + std::to_string(1 + number % 7)));
        return person;
    }
};

void dress(benchmark::State& state) {
    Street street;
    int number = 0;
    for (auto _ : state) {
        // Counted on so that successive rounds go through the seven outfits instead of repeating
        // one.
        street.person(++number);
        releaseUnheld();
    }
}

// The frame in which the first person of a run appears.
void first(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        // Rebuilt in each round, so that no round begins with the engine of the one before. The
        // optional lets reset() take it down while the clock stands.
        std::optional<Street> street(std::in_place);
        state.ResumeTiming();
        street->scene->put(street->person(1), {.at = {640, 200}});
        canvas().draw(*street->scene);
        // SDL gathers drawing commands; the flush hands them over while the time still counts.
        SDL_RenderFlush(canvas().renderer());
        state.PauseTiming();
        street.reset();
        state.ResumeTiming();
    }
}

void walk(benchmark::State& state) {
    Street street;
    for (int i = 0; i < state.range(0); ++i) {
        Person* person = street.person(i);
        person->setPosition(static_cast<float>(i * 37 % 1280), static_cast<float>(i * 53 % 600));
        person->rootNode()->setScale(0.05f); // so that the way there counts, not the filling of pixels
        person->setWalkAction(1);
        street.scene->add(person);
    }
    const auto frame = [&] {
        loop().frame();
        canvas().draw(*street.scene);
        SDL_RenderFlush(canvas().renderer());
    };
    frame(); // paints the pictures
    for (auto _ : state) frame();
    state.counters["calls"] = static_cast<double>(canvas().calls());
    // Figures times iterations over time, inverted, is the time for one figure in one frame: 800
    // figures in 4 ms show as 5 µs.
    state.counters["a figure"] =
        benchmark::Counter(static_cast<double>(state.range(0)),
                           benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}

// Fixed, because the library would otherwise choose the count by measured time, and the unmeasured
// building of a Street would be repeated as often.
BENCHMARK(first)->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK(dress)->Unit(benchmark::kMicrosecond);
BENCHMARK(walk)->Arg(50)->Arg(200)->Arg(800)->Unit(benchmark::kMicrosecond);

} // namespace
