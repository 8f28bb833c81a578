/*
 * Keeps a run's folder, with a lock on the folder itself that is held from construction to
 * destruction. The clock and the log live directly in it, and folder() makes the others on demand.
 * With an empty path these steps do nothing, and keepTime() still reports success.
 */
#include "desktop/Home.h"

#include "engine/system/Log.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace desktop {

Home::Home(std::string path) : path_(std::move(path)) {
    if (path_.empty()) return;
    lock_ = open(folder("").c_str(), O_RDONLY | O_CLOEXEC);
    // Only EWOULDBLOCK means that another run has the lock; after other errors the run goes on
    // without one.
    if (flock(lock_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    // The destructor doesn't run when the constructor throws.
    close(lock_);
    throw std::runtime_error("the game in " + path_ + " is running already");
}

Home::~Home() {
    if (lock_ >= 0) close(lock_);
}

std::string Home::folder(const char* name) const {
    if (path_.empty()) return {};
    std::string path = path_ + "/" + name + "/";
    std::error_code error;
    std::filesystem::create_directories(path, error);
    if (error) throw std::runtime_error("can't use " + path_ + ": " + error.message());
    return path;
}

std::optional<double> Home::keptTime() const {
    double time = 0;
    return !path_.empty() && std::ifstream(path_ + "/clock") >> time ? std::optional(time) : std::nullopt;
}

bool Home::keepTime(double now) const {
    if (path_.empty()) return true;
    // The old file stays whole until the new one is.
    std::string path = path_ + "/clock", fresh = path + ".new";
    std::ofstream file(fresh);
    file << std::llround(now) << '\n';
    file.close();
    std::error_code error;
    // rename() replaces the old clock in one step, and only after the new one was written in full.
    if (file) std::filesystem::rename(fresh, path, error);
    return file && !error;
}

void Home::takeLog() const {
    engine::showLog(false);
    if (path_.empty()) return;
    std::error_code none;
    std::filesystem::rename(path_ + "/log.txt", path_ + "/log.before.txt", none);
    engine::logTo(path_ + "/log.txt");
}

} // namespace desktop
