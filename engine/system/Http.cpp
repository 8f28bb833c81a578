/*
 * Queues requests, passes them to a carrier and hands the answers back to the game. send() only
 * notes a task; handOver() makes a transfer for each task that has none, and creates the carrier
 * when there is none. Answers reach their callbacks in deliver() alone, so goOn() and finish()
 * move transfers along without calling the game. In step mode the carrier gets its time through
 * go() and waiting merely adds to a counter; otherwise waiting really sleeps.
 */
#include "engine/system/Http.h"

#include "engine/system/HttpCarrier.h"

#include <chrono>

namespace engine {

struct Http::Work {
    // A request from its sending to its answer.
    struct Task {
        HttpRequest request; // the rest of it has gone out with the transfer
        std::shared_ptr<HttpTransfer> transfer{};
        bool toldLate = false;
    };

    explicit Work(bool steps) : inStep(steps) {}
    HttpCarrier::Transfers handOver();
    std::shared_ptr<HttpTransfer> transferOf(HttpRequest& request) const;
    void redirect(std::string& url) const;

    const bool inStep;
    std::vector<std::shared_ptr<Task>> tasks; // in the order of sending
    std::map<std::string, std::string> redirects;
    std::unique_ptr<HttpCarrier> carrier;
    int readTimeout = 20;
    double now = 0;   // in game time
    double alone = 0; // seconds that passed without a frame
    int drops = 0;    // how often all was dropped
};

std::shared_ptr<HttpTransfer> Http::Work::transferOf(HttpRequest& request) const {
    auto transfer = std::make_shared<HttpTransfer>();
    transfer->readTimeout = readTimeout;
    // The callbacks are moved out first, so the request that leaves with the transfer carries none
    // of them. The turn is in both, as the task is still sorted by it.
    HttpRequest stays{.turn = request.turn,
                      .done = std::exchange(request.done, {}),
                      .delayed = std::exchange(request.delayed, {}),
                      .late = std::exchange(request.late, {})};
    transfer->request = std::exchange(request, std::move(stays));
    redirect(transfer->request.url);
    redirect(transfer->request.doubt.url);
    return transfer;
}

void Http::Work::redirect(std::string& url) const {
    // One replacement at most, so a result is not redirected again. The map's order puts a shorter
    // beginning ahead of a longer one that extends it, so the shorter wins.
    for (const auto& [from, to] : redirects)
        if (url.starts_with(from)) {
            url.replace(0, from.size(), to);
            break;
        }
}

// What was sent since the last frame goes out.
HttpCarrier::Transfers Http::Work::handOver() {
    if (!carrier) {
        carrier = std::make_unique<HttpCarrier>(!inStep);
        if (inStep) carrier->go(now + alone); // it knows no time yet
    }
    HttpCarrier::Transfers transfers;
    for (const auto& task : tasks)
        if (!task->transfer) transfers.push_back(task->transfer = transferOf(task->request));
    carrier->handOver(transfers);
    if (inStep) carrier->go(now + alone);
    // Only the transfers made just now, not those already under way.
    return transfers;
}

Http::Http(bool inStep) : work_(std::make_unique<Work>(inStep)) {}
Http::~Http() = default;

void Http::send(HttpRequest request) {
    work_->tasks.push_back(std::make_shared<Work::Task>(std::move(request)));
}

void Http::redirect(std::string from, std::string to) {
    work_->redirects.insert_or_assign(std::move(from), std::move(to));
}

// Counts for requests handed over from now on; each transfer keeps the value it was made with.
void Http::setReadTimeout(int seconds) { work_->readTimeout = std::max(1, seconds); }
size_t Http::pending() const { return work_->tasks.size(); }

bool Http::isAwaited() const {
    return std::ranges::any_of(work_->tasks, [](const auto& task) {
        return HttpCarrier::isAwaited(task->request.turn) && !(task->transfer && task->transfer->aside);
    });
}

void Http::holdLine() {
    if (work_->carrier) work_->carrier->holdLine();
}

bool Http::isLineHeld() const { return work_->carrier && work_->carrier->isLineHeld(); }

void Http::dropAll() {
    ++work_->drops;
    work_->carrier.reset();
    // The list is empty before the tasks are destroyed, so whatever their callbacks release finds
    // no half-cleared list.
    const auto dropped = std::exchange(work_->tasks, {});
}

void Http::dropQuestions() {
    // Holds the tasks until the end, so that no callback is destroyed while the list is being
    // sorted out.
    std::vector<std::shared_ptr<Work::Task>> dropped;
    HttpCarrier::Transfers transfers;
    std::erase_if(work_->tasks, [&](const auto& task) {
        if (task->request.turn == HttpTurn::InLine) return false;
        if (task->transfer) transfers.push_back(task->transfer);
        dropped.push_back(task);
        return true;
    });
    if (work_->carrier) work_->carrier->drop(transfers);
}

void Http::tryOnceMore() {
    if (work_->carrier) work_->carrier->tryOnceMore();
}

void Http::wait(float seconds) {
    if (work_->inStep)
        work_->alone += seconds;
    else
        std::this_thread::sleep_for(std::chrono::duration<float>(seconds));
}

void Http::goOn(float seconds) {
    work_->alone += seconds;
    work_->handOver();
    if (seconds > 0) work_->carrier->leaveAlone(true);
}

void Http::finish(float seconds) {
    // Besides the line, only requests that go out here are waited for. With 0.5 seconds there are
    // about 50 rounds, fewer if all is over sooner.
    const auto last = work_->handOver();
    const auto underWay = [&] {
        return work_->carrier->lineIsBusy() ||
               std::ranges::any_of(last, [](const auto& transfer) { return !transfer->over; });
    };
    constexpr float moment = 0.01f;
    for (; seconds > 0 && underWay(); seconds -= moment) {
        wait(moment);
        goOn(0);
    }
}

void Http::deliver(double now) {
    work_->handOver();
    work_->carrier->leaveAlone(false);
    work_->now = now;
    // A frame at 100 after 2 seconds alone gives 102. The counter is never set back, so the
    // carrier's time doesn't jump back when frames resume.
    if (work_->inStep) work_->carrier->go(now + work_->alone);
    const bool delayed = work_->carrier->lineIsDelayed();
    // A callback may call dropAll(); the changed count tells the loop, which then stops.
    const int drops = work_->drops;
    const auto dropped = [&] { return work_->drops != drops; };
    HttpCarrier::Transfers heard;
    // A copy, since callbacks may send or drop requests; it also keeps the current task alive.
    for (const auto& task : std::vector(work_->tasks)) {
        if (dropped()) return;
        const HttpRequest& request = task->request;
        if (!task->transfer) continue;
        if (task->transfer->late && !std::exchange(task->toldLate, true) && request.late) request.late();
        // The callback is taken out before it is called, so it runs once at most.
        if (delayed && !task->transfer->over && task->request.delayed)
            std::exchange(task->request.delayed, nullptr)();
        // Nothing erased means that an earlier callback dropped this task, so its answer goes
        // unheard. The task leaves the list before done runs, and pending() no longer counts it
        // there.
        if (!task->transfer->over || std::erase(work_->tasks, task) == 0) continue;
        if (HttpCarrier::isAwaited(request.turn)) heard.push_back(task->transfer);
        if (request.done) request.done(task->transfer->answer);
    }
    // After dropAll() the carrier may be gone, so it must not be touched.
    if (heard.empty() || dropped()) return;
    if (!work_->inStep) work_->handOver(); // before those that wait for an empty line
    // Awaited transfers are let go only here, after their callbacks have run and may have sent
    // more.
    work_->carrier->drop(heard);
}

std::string escapeUrl(std::string_view url) {
    static constexpr char digits[] = "0123456789ABCDEF";
    std::string escaped;
    for (const unsigned char c : url) {
        // A percent sign passes unchanged, so parts already escaped are not escaped twice. A space
        // is 32, which gives digits 2 and 0: %20. Bytes from 127 up are escaped one by one.
        if (c > ' ' && c < 127 && c != '#')
            escaped += static_cast<char>(c);
        else
            escaped.append({'%', digits[c / 16], digits[c % 16]});
    }
    return escaped;
}

} // namespace engine
