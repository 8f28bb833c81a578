#pragma once

// The clock and the dice of the device. A run can set both, and is then repeatable.

#include <cstdint>
#include <random>
#include <string_view>

namespace engine {

// Seconds since 1970, UTC. A headless run's clock goes with the frames.
class Clock {
public:
    explicit Clock(double start); // 0 follows the real time
    double now() const;
    // Seconds from no fixed beginning: they go on while the phone sleeps, and nobody can set them.
    double uptime() const;
    void advance(double seconds) { now_ += seconds; }

private:
    double now_;
    bool real_;
};

class Dice {
public:
    explicit Dice(uint64_t seed) : source_(seed) {}
    void seed(uint64_t seed) { source_.seed(seed); }
    // 0 to n - 1, each as likely; 0 for n below 1.
    int below(int n);
    // 0 to 1, without the 1.
    float share();
    // Between both, both included.
    int between(int low, int high) { return low + below(high - low + 1); }

private:
    std::mt19937_64 source_;
};

double uptime(); // the real one, for any thread
Clock& deviceClock();
Dice& dice();

// Opens a page of the web or of the store, and nothing else. A headless run only remembers it.
void openAddress(std::string_view url);
std::string_view lastOpenedAddress();

} // namespace engine
