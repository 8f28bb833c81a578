#pragma once

// The folder of all that a run writes: the game's files, the servers' memory, the log, and the time at which
// the last run ended. One run has it at a time.

#include <optional>
#include <string>

namespace desktop {

class Home {
public:
    // Without a path nothing is kept. Throws std::runtime_error with one clear line when it can't be had.
    explicit Home(std::string path);
    ~Home();
    Home(const Home&) = delete;

    // Made when it is new; empty without a home.
    std::string folder(const char* name) const;
    // Seconds since 1970, as they were kept last.
    std::optional<double> keptTime() const;
    bool keepTime(double now) const;
    // The game's log goes to "log.txt", and that of the run before to "log.before.txt".
    void takeLog() const;

private:
    std::string path_;
    int lock_ = -1;
};

} // namespace desktop
