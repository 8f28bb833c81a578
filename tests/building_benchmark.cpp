// What the whole game costs, on a building of eight widened and furnished storeys with their customers.

#include "Classes/floors/Cell.h"
#include "Classes/ui/Building.h"
#include "desktop/Player.h"
#include "desktop/Screen.h"
#include "engine/Loop.h"
#include "engine/actions/Schedules.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Log.h"

#include <SDL_render.h>
#include <benchmark/benchmark.h>
#include <malloc.h>

using namespace engine;

namespace {

// Shops stand at the even places and other storeys between them, which building() relies on when
// it furnishes. The list also limits how many storeys can be asked for.
constexpr const char* kinds[] = {"1", "102", "2", "106", "3", "104", "4", "101"};
// Picked by storey / 2: the shops are storeys 1, 3, 5 and 7, which gives 0 to 3. Storey 8 would
// reach past the end, but it is no shop and is skipped before the lookup.
constexpr const char* stands[] = {"normal_floor_doughnut_1_sugardoughnut", "normal_floor_kimbob_1_cheese",
                                  "normal_floor_sushi_1_hailbut", "normal_floor_toast_1_cheese"};
constexpr int storeysInView = 3; // from the lowest, the game looks two storeys up

// Beside what the servers put on a storey: in a shop as many tables and stands as it takes, and everywhere a
// row of plants and a wall of pictures.
std::string furniture(int storey, bool shop) {
    std::string lines;
    const auto put = [&](const std::string& tag, int column, int row) {
        lines += "server set item \"" + tag + " " + std::to_string(storey) + " " + std::to_string(column) +
                 " " + std::to_string(row) + "\"\n";
    };
    for (int column = 0; column < Cell::columns; ++column) {
        put("normal_floor_flower002", column, 6);
        // Columns 6 to 11 of the wall stay free of pictures.
        if (column < 6 || column > 11) put("normal_wall_artframe001", column, 0);
        if (!shop) continue;
        if (column < 6) put(stands[storey / 2], column, 9), put("normal_floor_underdisplay002", column, 9);
        // Row 1 is filled up to column 9 and row 2 up to column 11, tables on even columns and
        // chairs on odd ones.
        for (const int row : {1, 2})
            if (column < 8 + 2 * row)
                put(column % 2 ? "normal_floor_chair008" : "normal_floor_table001", column, row);
    }
    return lines;
}

// Writes the script that sets up the servers. For 3 storeys the first line is: server set floors
// "1 102 2". Storeys count from 1 in the script and from 0 in the loop.
std::string building(int storeys) {
    std::string floors, rest;
    for (int i = 0; i < storeys; ++i) {
        floors += (i ? " " : "") + std::string(kinds[i]);
        rest += "server set width \"" + std::to_string(i + 1) + " 6\"\n" + furniture(i + 1, i % 2 == 0);
    }
    return "server set floors \"" + floors + "\"\n" + rest + "server set cards 200\n";
}

// Takes whichever clock suits the benchmark: one thread's processor time, the whole process's, or
// time as it passes.
double secondsOf(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

struct Game {
    // The comma operator turns the log off before the program is built, so that its start writes
    // nothing either.
    explicit Game(const std::string& home = {})
        : program((showLog(false),
                   desktop::Options{.headless = true, .home = home, .player = "veteran", .play = "-"})) {}

    void play(const std::string& lines) {
        const std::string failure = player.play(desktop::readScript("benchmark", lines), [this] {
            // Several scripts can be played on one game, but it may be launched once, so the flag
            // is set in the same step that reads it.
            if (!std::exchange(launched, true)) program.launch();
        });
        // A script that fails ends the benchmark with its message, as a time taken from half a
        // script would mislead.
        if (!failure.empty()) throw std::runtime_error(failure);
    }

    desktop::Program program;
    desktop::Player player{program};
    bool launched = false;
};

// Stands for the window, and is as large.
struct Glass {
    Glass() {
        canvas().useWindow(renderer);
        SDL_SetRenderTarget(renderer, target);
    }
    ~Glass() {
        // The renderer must let go of the texture before it is destroyed.
        SDL_SetRenderTarget(renderer, nullptr);
        SDL_DestroyTexture(target);
    }
    // Waits until all is drawn.
    void finish() const {
        const SDL_Rect corner{0, 0, 1, 1};
        uint32_t pixel = 0;
        // Reading back a single pixel makes SDL send what it has gathered and wait for the result,
        // so the filling falls within the time measured.
        SDL_RenderReadPixels(renderer, &corner, SDL_PIXELFORMAT_ARGB8888, &pixel, sizeof pixel);
    }

    // Has to stay above the texture, which is created with it.
    SDL_Renderer* renderer = canvas().renderer();
    SDL_Texture* target = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET,
                                            int(Loop::design.w), int(Loop::design.h));
};

// --- A frame

double secondsOfAFrame(int storeys) {
    constexpr int frames = 3600;
    Game game;
    game.play(building(storeys) + "arrive\nwait 60\nshot /dev/null"); // which paints the pictures
    // The clock of this thread leaves out work done in other threads meanwhile.
    const double begun = secondsOf(CLOCK_THREAD_CPUTIME_ID);
    for (int frame = 0; frame < frames; ++frame) {
        game.program.frame();
        canvas().draw(*loop().scene());
    }
    return (secondsOf(CLOCK_THREAD_CPUTIME_ID) - begun) / frames;
}

// By turns, as each game finds the heap more scattered than the one before, and the machine's pace changes.
void logicAndDrawWalk(benchmark::State& state) {
    for (auto _ : state) {
        const double inView = secondsOfAFrame(storeysInView), all = secondsOfAFrame(std::size(kinds));
        state.SetIterationTime(all);
        // Eight storeys against the three in view: a value near 1 means that the storeys out of
        // sight cost next to nothing.
        state.counters["times the storeys in view"] = all / inView;
    }
}

void drawing(benchmark::State& state) {
    Game game;
    const Glass glass;
    game.play(building(std::size(kinds)) + "arrive\nwait 60");
    // Drawn once beforehand, so that present() has quads to show in the variant that does not walk
    // the scene.
    canvas().draw(*loop().scene());
    for (auto _ : state) {
        state.range() ? canvas().draw(*loop().scene()) : canvas().present();
        glass.finish();
    }
    state.SetLabel(state.range() ? "from the scene graph" : "the same quads, ready to hand to SDL");
    state.counters["calls"] = double(canvas().calls());
}

// The clock stands while the graphics driver fills the pixels. The time told is that of the first time, when
// all stand-in pictures have to be painted.
void worstFrame(benchmark::State& state, const std::string& lines) {
    // Plays the lines twice on one game and keeps the longest stretch from the end of one drawn
    // frame to the end of the next frame's drawing.
    Game game;
    const Glass glass;
    double worst = 0, last = 0;
    int waited = 0, longestWait = 0;
    const auto show = [&](float) {
        canvas().drawFrame(*loop().scene());
        worst = std::max(worst, secondsOf(CLOCK_MONOTONIC) - last);
        // Counts frames in a row for which the canvas is still waiting and starts again at 0 when
        // it is not, so the longest run remains.
        waited = canvas().keepsWaiting() ? waited + 1 : 0;
        longestWait = std::max(longestWait, waited);
        // The clock is read again after this, which keeps the filling of the pixels out of the
        // next frame's time.
        glass.finish();
        last = secondsOf(CLOCK_MONOTONIC);
    };
    const auto worstOfLines = [&] {
        // The very first call of show() measures from 0 and leaves a senseless value, so both
        // variables are set anew before each playing.
        worst = 0;
        last = secondsOf(CLOCK_MONOTONIC);
        game.play(lines);
        return worst;
    };
    game.play(building(std::size(kinds)) + "arrive");
    show(0);
    // With an interval of 0 it runs at each frame that the script lets pass.
    schedules().add(&game, "show", 0, show);
    for (auto _ : state) state.SetIterationTime(worstOfLines());
    state.counters["frames until it shows"] = longestWait;
    // Back to the building as it was, with the pictures painted by now, so the second figure shows
    // what the lines cost without that.
    game.play("arrive");
    state.counters["ms the second time"] = worstOfLines() * 1000;
}

// --- A long day

size_t nodesOf(const Node& node) {
    size_t count = 1;
    for (const auto& child : node.children()) count += nodesOf(*child);
    return count;
}

void tenHoursOfWandering(benchmark::State& state) {
    Game game;
    game.play(building(std::size(kinds)) + "arrive");
    for (auto _ : state) {
        for (int hour = 1; hour <= 10; ++hour) {
            for (int part = 0; part < 6; ++part) game.play("wander 600\nmark");
            game.play("arrive"); // whatever is open would count too
            // The hours from the second on write to the same counter, so the last one remains;
            // memory or nodes that pile up show as a gap between the two.
            const std::string when = hour == 1 ? "1 h" : "10 h";
            // Blocks in use within the heap plus those mapped on their own, in millions of bytes.
            const auto heap = mallinfo2();
            state.counters["MB after " + when] = double(heap.uordblks + heap.hblkhd) / 1e6;
            state.counters["nodes after " + when] = double(nodesOf(*loop().scene()));
        }
    }
}

// The processor's time for all threads, the servers' too.
void secondStart(benchmark::State& state) {
    const auto home =
        std::filesystem::temp_directory_path() / ("velonix-benchmark-" + std::to_string(getpid()));
    // A first game that ends with this statement and leaves its files in the folder for the timed
    // one.
    Game(home).play(building(std::size(kinds)) + "arrive");
    for (auto _ : state) {
        const double begun = secondsOf(CLOCK_PROCESS_CPUTIME_ID);
        Game game(home);
        game.play("");
        game.player.until(
            [] { return runningBuilding() && runningBuilding()->gate().state == TouchGate::State::standing; },
            60);
        // Taken before the game is destroyed, so the time covers building, launching and loading
        // but not the shutting down.
        state.SetIterationTime(secondsOf(CLOCK_PROCESS_CPUTIME_ID) - begun);
    }
    std::filesystem::remove_all(home);
}

std::string tapOn(const std::string& button) { return "tap picture \"Button_" + button + ".png\"\nwait 1\n"; }
std::string fromMenu(const std::string& button) { return tapOn("Menu") + tapOn(button); }
const std::string upwards = "drag 640 600 640 100 0.5\nwait 1\n",
                  downwards = "drag 640 100 640 600 0.5\nwait 1\n";

void once(benchmark::internal::Benchmark* one) {
    // One iteration, since a second would find the pictures painted already; and manual time, so
    // that the reported time is the one each benchmark sets itself.
    one->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);
}

BENCHMARK(logicAndDrawWalk)->Apply(once)->Repetitions(9)->ReportAggregatesOnly();
// The argument reaches drawing() as state.range(): 0 presents the ready quads, 1 draws from the
// scene.
BENCHMARK(drawing)->Arg(false)->Arg(true)->Iterations(100)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(worstFrame, customers, "wait 10")->Apply(once);
BENCHMARK_CAPTURE(worstFrame, storeys, upwards + downwards)->Apply(once);
BENCHMARK_CAPTURE(worstFrame, shop, fromMenu("Shop") + "drag 1100 290 200 290 0.2\nwait 1")->Apply(once);
BENCHMARK_CAPTURE(worstFrame, cards, fromMenu("Card") + "drag 640 150 640 500 0.2\nwait 1")->Apply(once);
BENCHMARK_CAPTURE(worstFrame, collection, fromMenu("Collection"))->Apply(once);
BENCHMARK_CAPTURE(worstFrame, quests, tapOn("Quest"))->Apply(once);
BENCHMARK_CAPTURE(worstFrame, mail, tapOn("Mail"))->Apply(once);
BENCHMARK(secondStart)->Apply(once)->Repetitions(3)->ReportAggregatesOnly();
BENCHMARK(tenHoursOfWandering)->Iterations(1)->Unit(benchmark::kSecond);

} // namespace
