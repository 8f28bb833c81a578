#include "engine/draw/Easel.h"

#include "engine/system/SideBySide.h"

#include <SDL_surface.h>

#include <atomic>
#include <deque>

namespace engine {

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// Gives clear pixels the colour of a neighbour, as scaling mixes them: soft edges would turn dark.
static void spreadColors(SDL_Surface& surface) {
    auto* pixels = static_cast<uint32_t*>(surface.pixels);
    const int pitch = surface.pitch / 4;
    constexpr uint32_t alpha = 0xFF000000;
    const auto spread = [](uint32_t& one, uint32_t& other) {
        if (!(one & alpha) == !(other & alpha)) return;
        if (one & alpha)
            other = one & ~alpha;
        else
            one = other & ~alpha;
    };
    for (int y = 0; y < surface.h; ++y) {
        uint32_t* row = pixels + y * pitch;
        for (int x = 1; x < surface.w; ++x) spread(row[x - 1], row[x]);
        for (int x = 0; x < surface.w && y > 0; ++x) spread(row[x - pitch], row[x]);
    }
}

// The pixels in the one layout that every renderer takes as it is.
static Surface pixelsOf(const Picture::Paint& paint) {
    Surface surface(paint ? paint() : nullptr);
    if (surface && surface->format->format != SDL_PIXELFORMAT_ARGB8888)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_ARGB8888, 0));
    if (surface) spreadColors(*surface);
    return surface;
}

// The painting threads touch only a job's `paint`, `pixels` and `done`; the rest is the frame loop's.
struct Easel::Batch {
    struct Job {
        Patch patch;
        Picture::Paint paint;
        Surface pixels = {};
        std::atomic<bool> done = false;
    };

    // The largest first, as they take longest.
    explicit Batch(std::vector<Patch> patches) {
        std::set<std::pair<const Picture*, int>> taken;
        std::erase_if(patches, [&](const Patch& one) {
            return one.picture->painted(one.piece) || !taken.emplace(one.picture.get(), one.piece).second;
        });
        std::ranges::stable_sort(patches, std::greater(), &Patch::area);
        for (const Patch& one : patches) jobs.emplace_back(one, one.picture->piece(one.piece).paint);
    }

    // Done in a few milliseconds.
    bool isLight() const {
        constexpr float forEach = 5'000, most = 250'000; // in pixels
        float work = 0;
        for (const Job& job : jobs) work += forEach + job.patch.area();
        return work < most;
    }

    void paint(std::stop_token stop = {}) {
        sideBySide(jobs.size(), [&](size_t i) {
            if (!stop.stop_requested()) jobs[i].pixels = pixelsOf(jobs[i].paint);
            jobs[i].done = true;
        });
    }

    // False when the next is not painted yet, or there is none.
    bool deliverNext(SDL_Renderer* renderer) {
        if (delivered == jobs.size() || !jobs[delivered].done) return false;
        Job& job = jobs[delivered++];
        job.patch.picture->put(job.patch.piece, job.pixels.get(), renderer);
        job.pixels.reset();
        return true;
    }

    std::deque<Job> jobs;
    size_t delivered = 0;
    std::jthread painter; // goes first
};

void Easel::paint(std::vector<Patch> patches, SDL_Renderer* renderer) {
    if (patches.empty()) return;
    Batch batch(std::move(patches));
    batch.paint();
    while (batch.deliverNext(renderer)) {
    }
}

std::weak_ptr<void> Easel::begin(std::vector<Patch> patches) {
    const auto batch = std::make_shared<Batch>(std::move(patches));
    if (batch->isLight()) return {};
    batch->painter = std::jthread([&batch = *batch](std::stop_token stop) {
        giveWay();
        batch.paint(stop);
    });
    return begun_.emplace_back(batch);
}

void Easel::deliver(SDL_Renderer* renderer) {
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::milliseconds(3);
    for (const auto& batch : begun_)
        while (Clock::now() < end && batch->deliverNext(renderer)) {
        }
    std::erase_if(begun_, [](const auto& batch) { return batch->delivered == batch->jobs.size(); });
}

void Easel::finish(SDL_Renderer* renderer) {
    for (const auto& batch : std::exchange(begun_, {})) {
        batch->painter.join();
        while (batch->deliverNext(renderer)) {
        }
    }
}

} // namespace engine
