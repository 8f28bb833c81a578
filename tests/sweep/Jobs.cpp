/*
 * Forks a process for each day of a job and keeps about as many going as the machine has threads.
 * The child leaves its outcome in its exit status and in a file in the job's home; the parent
 * waits for whichever ends first, reads both, and then either starts that job's next day or
 * reports the job as ended.
 */
#include "tests/sweep/Jobs.h"

#include "desktop/Player.h"

#include <iostream>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace sweep {

namespace {

constexpr unsigned patience = 30 * 60; // seconds of real time

[[noreturn]] void live(const std::function<void()>& day, const fs::path& home) {
    fs::current_path(home);
    if (!std::freopen("errors.txt", "a", stderr)) std::abort();
    // Unless something handles the signal, it ends the process, and `failureOf` tells a hang by
    // it.
    alarm(patience);
    try {
        day();
    } catch (const desktop::Failed& failed) {
        // The temporary stream is closed at the end of this statement, so the text is written
        // before `_Exit`, which flushes nothing. Other exceptions aren't caught, and show as a
        // crash.
        std::ofstream("failure.txt") << failed.why;
    }
    // Not `exit`: then the sanitizers would look for leaks, as they do for each test, and that takes as long
    // as the day itself.
    std::_Exit(0);
}

std::string failureOf(int status, const fs::path& home) {
    // Asked first, since a hang has a nonzero status too.
    if (WIFSIGNALED(status) && WTERMSIG(status) == SIGALRM) return "it hangs";
    if (status != 0) return "it crashes; see errors.txt";
    // Without the file the text is empty, which means success. None is left from an earlier day,
    // as a failure ends the job.
    std::ifstream file(home / "failure.txt");
    return {std::istreambuf_iterator<char>(file), {}};
}

} // namespace

void runAll(const std::vector<Job>& jobs, const fs::path& folder,
            const std::function<void(size_t job, const std::string& failure)>& ended) {
    struct Running {
        size_t job, day;
    };
    std::map<pid_t, Running> running;
    const auto start = [&](size_t job, size_t day) {
        const fs::path home = folder / jobs[job].name;
        // Later days must find what the earlier ones left.
        if (day == 0) fs::remove_all(home), fs::create_directories(home);
        // Otherwise the child would inherit unwritten output and might print it again.
        std::cout.flush();
        const pid_t child = fork();
        if (child < 0) throw std::runtime_error("no process can be started");
        if (child == 0) live(jobs[job].days[day], home);
        running[child] = {job, day};
    };
    for (size_t next = 0; next < jobs.size() || !running.empty();) {
        while (next < jobs.size() && running.size() < std::thread::hardware_concurrency()) start(next++, 0);
        int status = 0;
        const auto [job, day] = running.extract(wait(&status)).mapped();
        const std::string failure = failureOf(status, folder / jobs[job].name);
        // The next day takes the place just freed, ahead of new jobs. A failure at index 1 is told
        // as "run 2: ...", one on the first day without a prefix.
        if (failure.empty() && day + 1 < jobs[job].days.size())
            start(job, day + 1);
        else
            ended(job,
                  failure.empty() || day == 0 ? failure : "run " + std::to_string(day + 1) + ": " + failure);
    }
}

} // namespace sweep
