#include "engine/system/Device.h"

#include "engine/Engine.h"
#include "engine/system/Log.h"

#include <SDL_misc.h>
#include <ctime>

namespace engine {

Clock::Clock(double start) : now_(start), real_(start == 0) {}

double Clock::now() const {
    using namespace std::chrono;
    return real_ ? duration<double>(system_clock::now().time_since_epoch()).count() : now_;
}

double Clock::uptime() const { return real_ ? engine::uptime() : now_; }

double uptime() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

int Dice::below(int n) { return n > 0 ? std::uniform_int_distribution(0, n - 1)(source_) : 0; }

// The 24 bits that a float holds exactly, so that no rounding makes a 1.
float Dice::share() { return static_cast<float>(source_() >> 40) * 0x1p-24f; }

static std::string opened;

// An address may come from a server: it opens no file of the device and no other app.
static bool isPage(std::string_view url) {
    std::string scheme(url.substr(0, url.find("://")));
    std::ranges::transform(scheme, scheme.begin(), [](unsigned char c) { return std::tolower(c); });
    return scheme == "http" || scheme == "https" || scheme == "market";
}

void openAddress(std::string_view url) {
    if (!isPage(url)) return log("Refused to open %s", std::string(url).c_str());
    opened = url;
    if (!Engine::settings().headless) SDL_OpenURL(opened.c_str());
}

std::string_view lastOpenedAddress() { return opened; }

} // namespace engine
