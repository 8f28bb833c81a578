#pragma once

// The part of the HTTP client that takes requests to their servers, in their turn, and comes back with
// answers.

#include "engine/system/Http.h"

#include <atomic>
#include <curl/curl.h>
#include <mutex>
#include <optional>
#include <thread>

namespace engine {

// What a request goes through, and why:
//
//   Waiting    until its turn (`HttpTurn`)    what follows from a change must not overtake it
//   UnderWay   until an answer or a time-out  others wait for it
//   Arrived    until it is judged             a stand-in's answer may be for later
//
// Then it is `over`. But a failure that may be retried leads back to `Waiting`, with longer and longer
// pauses, as a server that is down needs peace. On the way it may be
//
//   inDoubt    after a silence                an amount must not be added twice: the server is asked first
//   late       after half a minute in vain    whoever waits for it must wait no longer
//   aside      likewise, without connection   nobody misses it, so the others pass
//
// Nothing in it belongs to the game's thread: what it calls there stays behind.
struct HttpTransfer {
    HttpRequest request;
    int readTimeout = 0;

    enum { Waiting, UnderWay, Arrived } state = Waiting;
    double joined = 0; // when it was handed over
    double due = 0;    // the earliest time for it to go out, and then for its answer
    int tries = 0;
    bool saidBefore = false; // and the server may have carried it out
    bool inDoubt = false;    // the server is asked whether it has
    int lastTry = 0;         // a refusal of this one ends it once it has had its time; 0 when there is none
    bool frees = false;      // the held line, if its answer clears it
    bool clear = false;      // it does
    std::vector<std::shared_ptr<HttpTransfer>> spokenFor;

    HttpAnswer answer;
    std::atomic<bool> aside = false; // the others may pass
    std::atomic<bool> late = false;
    std::atomic<bool> over = false; // the answer can be read
};

class HttpCarrier {
public:
    // Without a thread of its own it does nothing but in `go`, and comes back with the answers.
    explicit HttpCarrier(bool ownThread);
    ~HttpCarrier();

    using Transfers = std::vector<std::shared_ptr<HttpTransfer>>;
    void handOver(const Transfers& transfers); // in their order
    // While the loop stands still, the line goes on for a while.
    void leaveAlone(bool alone);
    void holdLine();
    bool isLineHeld();
    void go(double now);
    void drop(const Transfers& transfers);
    void tryOnceMore();
    bool lineIsBusy();
    bool lineIsDelayed(); // by one that has to go out again

    // One of these stays with the others until it is dropped.
    static bool isAwaited(HttpTurn turn);

private:
    class Errand;

    void run();
    bool awaitsClearance() const;
    bool isTurn(const HttpTransfer& transfer) const;
    int timeoutOf(const HttpTransfer& transfer) const; // in seconds
    bool begin();
    void speakForNewer(HttpTransfer& transfer);
    bool collect();
    void judge();
    static void settleDoubt(HttpTransfer& transfer);
    void conclude(HttpTransfer& transfer);
    void clear(HttpTransfer& transfer);
    void end(HttpTransfer& transfer);
    double stoodStill(const HttpTransfer& transfer) const;
    int untilSomethingIsDue() const; // in milliseconds

    CURLM* const multi_ = curl_multi_init();
    const size_t mostAtOnce_;
    std::vector<std::unique_ptr<Errand>> errands_;
    // Of all below.
    std::mutex lock_;
    Transfers transfers_;
    double now_ = 0;
    double moved_ = 0; // when the line last got a good answer
    bool held_ = false;
    bool unclear_ = false; // the last that went ahead has failed: the line doesn't wait for the next
    std::optional<double> aloneSince_;
    std::atomic<bool> stop_ = false;
    std::thread thread_;
};

} // namespace engine
