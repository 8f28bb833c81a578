#include "engine/system/HttpCarrier.h"

#include "engine/system/Device.h"

#include <algorithm>
#include <cmath>
#include <strings.h>

namespace engine {

namespace {

// Transfers at once, and connections kept open for the next ones.
constexpr size_t mostLines = 6;
// A connection that was idle for longer isn't used again, as the server may be closing it at that moment.
constexpr long mostIdleSeconds = 3;
// A time-out is noticed a moment late: whoever counts the same seconds in frames decides first.
constexpr double notice = 0.1;
// Only a download may keep silent for longer. What changes something has a short answer, and must have time
// to go out again.
constexpr int longestSilence = 60, silenceInLine = 20;
constexpr long longestConnecting = 30;
// An answer, if it is no download, is given up when it takes so many times the time-out.
constexpr int mostTimeouts = 3;
// An answer that is larger is given up. A phone must have room for it twice while it grows.
constexpr size_t mostBytes = 32 << 20, mostDownloaded = 200 << 20;

constexpr double pauseAfter(int tries) { return std::min(1 << std::min(tries - 1, 3), 8); }

} // namespace

bool HttpAnswer::isWebPage() const {
    return strncasecmp(body.c_str(), "<!doctype", 9) == 0 || strncasecmp(body.c_str(), "<html", 5) == 0;
}

// A transfer in the hands of curl.
class HttpCarrier::Errand {
public:
    Errand(std::shared_ptr<HttpTransfer> transfer, int readTimeout, bool inStep);
    CURL* handle() const { return handle_.get(); }
    bool dropped() const { return transfer_->over; }
    void finish(CURLcode result);

private:
    template<class Value> void set(CURLoption option, Value value) {
        curl_easy_setopt(handle_.get(), option, value);
    }
    double namedDelay() const;
    static size_t receive(char* bytes, size_t, size_t size, void* errand);
    static int beforeSending(void* errand, char*, char*, int, int);

    const std::shared_ptr<HttpTransfer> transfer_;
    const int readTimeout_;
    const bool inStep_;
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> handle_{curl_easy_init(), curl_easy_cleanup};
    long sendings_ = 0;
};

HttpCarrier::Errand::Errand(std::shared_ptr<HttpTransfer> transfer, int readTimeout, bool inStep)
    : transfer_(std::move(transfer)), readTimeout_(readTimeout), inStep_(inStep) {
    const HttpRequest& request = transfer_->request;
    transfer_->answer = {};
    set(CURLOPT_URL, escapeUrl(transfer_->inDoubt ? request.doubt.url : request.url).c_str());
    set(CURLOPT_PATH_AS_IS, 1L);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_PROXY, "");
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // dropping a request doesn't wait for the look-up of its host
    set(CURLOPT_MAXAGE_CONN, mostIdleSeconds);
    set(CURLOPT_CONNECTTIMEOUT, longestConnecting);
    // Counts the seconds in which no byte comes: a large archive may take longer as a whole. One more, as
    // curl looks only once a second.
    set(CURLOPT_LOW_SPEED_TIME, readTimeout_ + 1L);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    const long whole = long{readTimeout_} * mostTimeouts;
    if (!request.download)
        set(CURLOPT_TIMEOUT,
            request.turn == HttpTurn::InLine ? std::min(whole, long(longestStandstill)) : whole);
    set(CURLOPT_WRITEFUNCTION, &Errand::receive);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_PREREQFUNCTION, &Errand::beforeSending);
    set(CURLOPT_PREREQDATA, this);
    if (request.post) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.c_str());
    }
}

size_t HttpCarrier::Errand::receive(char* bytes, size_t, size_t size, void* errand) {
    HttpTransfer& transfer = *static_cast<Errand*>(errand)->transfer_;
    std::string& body = transfer.answer.body;
    const size_t most = transfer.request.download ? mostDownloaded : mostBytes;
    if (body.size() + size > most) return 0; // ends it
    body.append(bytes, size);
    return size;
}

// When a kept connection breaks before an answer, curl would send the request again by itself. The server may
// have carried it out, and a purchase must not happen twice; only a redirect is a reason to send once more.
int HttpCarrier::Errand::beforeSending(void* errand, char*, char*, int, int) {
    auto& self = *static_cast<Errand*>(errand);
    long redirects = 0;
    curl_easy_getinfo(self.handle(), CURLINFO_REDIRECT_COUNT, &redirects);
    return ++self.sendings_ > redirects + 1 ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
}

double HttpCarrier::Errand::namedDelay() const {
    curl_header* header = nullptr;
    if (curl_easy_header(handle(), "X-Delay", 0, CURLH_HEADER, -1, &header) != CURLHE_OK) return 0;
    return header->value == std::string_view("never") ? HUGE_VAL : std::strtod(header->value, nullptr);
}

void HttpCarrier::Errand::finish(CURLcode result) {
    HttpAnswer& answer = transfer_->answer;
    double delay = 0;
    if (result == CURLE_OK) {
        long status = 0;
        curl_easy_getinfo(handle(), CURLINFO_RESPONSE_CODE, &status);
        answer.status = static_cast<int>(status);
        const bool changes = transfer_->request.turn == HttpTurn::InLine;
        answer.success = status >= 200 && status <= 299 && !(changes && answer.isWebPage());
        delay = namedDelay();
        if (!(delay <= readTimeout_)) { // also when it is no number
            delay = readTimeout_ + notice;
            result = CURLE_OPERATION_TIMEDOUT;
        }
    } else if (result == CURLE_OPERATION_TIMEDOUT && inStep_) {
        // No frame passed while the loop waited.
        curl_easy_getinfo(handle(), CURLINFO_TOTAL_TIME, &delay);
    }
    if (result == CURLE_ABORTED_BY_CALLBACK) result = CURLE_GOT_NOTHING;
    if (result != CURLE_OK) {
        answer = {};
        answer.error = curl_easy_strerror(result);
    }
    answer.sent = sendings_ > 0;
    transfer_->due += delay;
    transfer_->state = HttpTransfer::Arrived;
}

HttpCarrier::HttpCarrier(bool ownThread) : mostAtOnce_(ownThread ? mostLines : 1) {
    curl_multi_setopt(multi_, CURLMOPT_MAX_TOTAL_CONNECTIONS, long{mostLines});
    curl_multi_setopt(multi_, CURLMOPT_MAXCONNECTS, long{mostLines});
    if (ownThread) thread_ = std::thread([this] { run(); });
}

HttpCarrier::~HttpCarrier() {
    stop_ = true;
    curl_multi_wakeup(multi_);
    if (thread_.joinable()) thread_.join();
    for (const auto& errand : errands_) curl_multi_remove_handle(multi_, errand->handle());
    errands_.clear();
    curl_multi_cleanup(multi_);
}

static bool isAboutSame(const HttpRequest& one, const HttpRequest& other) {
    return !one.table.empty() && one.table == other.table && one.record == other.record;
}

// The server may hear of one that has gone out before later than of a newer one.
static void renew(HttpTransfer& report, const HttpRequest& newer) {
    HttpRequest& request = report.request;
    if (report.tries > 0 && request.renewed && newer.renewed && request.table == newer.table)
        request.url = request.renewed(request.url, newer.url);
}

void HttpCarrier::handOver(const Transfers& transfers) {
    if (transfers.empty()) return;
    const std::lock_guard guard(lock_);
    if (thread_.joinable()) now_ = uptime();
    for (const auto& transfer : transfers) {
        transfer->joined = transfer->due = now_;
        transfer->frees = held_;
        for (const auto& other : transfers_) {
            renew(*other, transfer->request);
            // Not even what lets the others pass may be overtaken by these.
            const bool mustFollow =
                transfer->request.turn == HttpTurn::Last || isAboutSame(transfer->request, other->request);
            if (other->aside && other->state == HttpTransfer::Waiting && mustFollow) other->due = now_;
        }
        transfers_.push_back(transfer);
    }
    curl_multi_wakeup(multi_);
}

void HttpCarrier::leaveAlone(bool alone) {
    const std::lock_guard guard(lock_);
    if (alone == aloneSince_.has_value()) return;
    if (thread_.joinable()) now_ = uptime();
    if (alone) {
        aloneSince_ = now_;
    } else {
        aloneSince_.reset();
        moved_ = now_;
        for (const auto& transfer : transfers_) transfer->late = false; // the half minute begins anew
        curl_multi_wakeup(multi_);
    }
}

void HttpCarrier::holdLine() {
    const std::lock_guard guard(lock_);
    held_ = true;
    for (const auto& transfer : transfers_) transfer->frees = false;
}

bool HttpCarrier::isLineHeld() {
    const std::lock_guard guard(lock_);
    return held_;
}

void HttpCarrier::drop(const Transfers& transfers) {
    const std::lock_guard guard(lock_);
    for (const auto& transfer : transfers) transfer->over = true;
    std::erase_if(transfers_,
                  [&](const auto& transfer) { return std::ranges::count(transfers, transfer) > 0; });
    curl_multi_wakeup(multi_);
}

void HttpCarrier::tryOnceMore() {
    const std::lock_guard guard(lock_);
    for (const auto& transfer : transfers_) {
        if (transfer->request.turn != HttpTurn::InLine) continue;
        transfer->lastTry = transfer->tries + 1;
        transfer->aside = false;
        if (transfer->state == HttpTransfer::Waiting) transfer->due = now_;
    }
    curl_multi_wakeup(multi_);
}

bool HttpCarrier::lineIsBusy() {
    const std::lock_guard guard(lock_);
    return std::ranges::any_of(transfers_, [](const auto& transfer) {
        return transfer->request.turn == HttpTurn::InLine && !transfer->aside && !transfer->over;
    });
}

bool HttpCarrier::lineIsDelayed() {
    const std::lock_guard guard(lock_);
    return std::ranges::any_of(transfers_, [](const auto& transfer) {
        return transfer->state == HttpTransfer::Waiting && transfer->tries > 0 && !transfer->aside;
    });
}

// --- The work

void HttpCarrier::go(double now) {
    now_ = now;
    judge();
    for (int running = 0; begin(); judge())
        for (curl_multi_perform(multi_, &running); !collect(); curl_multi_perform(multi_, &running))
            curl_multi_poll(multi_, nullptr, 0, 60'000, nullptr);
}

void HttpCarrier::run() {
    while (!stop_) {
        {
            const std::lock_guard guard(lock_);
            now_ = uptime();
            judge();
            while (begin()) {
            }
        }
        int running = 0, wait = 0;
        curl_multi_perform(multi_, &running);
        {
            const std::lock_guard guard(lock_);
            if (collect()) continue;
            wait = untilSomethingIsDue();
        }
        curl_multi_poll(multi_, nullptr, 0, wait, nullptr);
    }
}

// The clock's answer may end the line, and from a change another may follow.
bool HttpCarrier::isAwaited(HttpTurn turn) { return turn == HttpTurn::Ahead || turn == HttpTurn::InLine; }

// Of an answer that doesn't clear the line the game must hear first.
bool HttpCarrier::awaitsClearance() const {
    return held_ || std::ranges::any_of(transfers_, [this](const auto& transfer) {
               if (transfer->request.turn != HttpTurn::Ahead) return false;
               return transfer->over ? transfer->answer.success && !transfer->clear : !unclear_;
           });
}

// Two reports may tell the same figure.
static bool mayGoBeside(const HttpRequest& one, const HttpRequest& other) {
    return !one.table.empty() && one.table == other.table && one.record != other.record && !one.renewed;
}

static bool concerns(const HttpRequest& question, const HttpRequest& change) {
    return question.table.empty() || change.table.empty() || question.table == change.table;
}

bool HttpCarrier::isTurn(const HttpTransfer& transfer) const {
    if (transfer.due > now_) return false;
    const HttpRequest& request = transfer.request;
    const auto self = std::ranges::find(transfers_, &transfer, &std::shared_ptr<HttpTransfer>::get);
    const auto isFree = [](auto from, auto to, const auto& waitsFor) {
        return std::none_of(from, to, [&](const auto& other) {
            return other->request.turn == HttpTurn::InLine && waitsFor(*other);
        });
    };
    // Those before it that have no answer yet; one that lets others pass holds up only what it is about.
    const auto isFreeBefore = [&](bool (*isInTheWay)(const HttpRequest&, const HttpRequest&)) {
        return isFree(transfers_.begin(), self, [&](const HttpTransfer& other) {
            const bool apart = transfer.aside || other.aside;
            return !other.over && (apart ? isAboutSame : isInTheWay)(request, other.request);
        });
    };
    const bool leftAlone = aloneSince_ && now_ - *aloneSince_ > longestStandstill;
    switch (request.turn) {
    case HttpTurn::AtOnce:
    case HttpTurn::Ahead:
        return true;
    case HttpTurn::InLine:
        return !leftAlone && !awaitsClearance() &&
               isFreeBefore([](auto& own, auto& theirs) { return !mayGoBeside(own, theirs); });
    case HttpTurn::Behind:
        return !leftAlone && isFreeBefore(concerns);
    case HttpTurn::Last:
        return !leftAlone && isFree(transfers_.begin(), transfers_.end(), [](const HttpTransfer& other) {
            // Without a connection whoever asks finds that out himself.
            const bool cutOff = other.tries > 0 && other.state == HttpTransfer::Waiting && !other.answer.sent;
            return !cutOff || !(other.aside || other.lastTry > 0);
        });
    }
    return false;
}

int HttpCarrier::timeoutOf(const HttpTransfer& transfer) const {
    static constexpr int least = 5;
    if (transfer.request.download) return transfer.readTimeout;
    const HttpTurn turn = transfer.request.turn;
    const int silence =
        std::min(transfer.readTimeout, turn == HttpTurn::InLine ? silenceInLine : longestSilence);
    // A long time-out means that servers may be slow, as while a building loads.
    const bool mayTakeLong = transfer.readTimeout > longestSilence;
    if (turn != HttpTurn::InLine && (turn != HttpTurn::Behind || mayTakeLong)) return silence;
    // Those that wait for one another have one half minute in all.
    return std::min(silence, std::max(least, int(longestStandstill - stoodStill(transfer))));
}

bool HttpCarrier::begin() {
    if (errands_.size() >= mostAtOnce_) return false;
    const auto next = std::ranges::find_if(transfers_, [this](const auto& transfer) {
        return transfer->state == HttpTransfer::Waiting && isTurn(*transfer);
    });
    if (next == transfers_.end()) return false;
    const std::shared_ptr<HttpTransfer> held = *next;
    HttpTransfer& transfer = *held;
    if (transfer.tries++ > 0) {
        if (transfer.request.renewed) speakForNewer(transfer);
        // Whoever waits for an empty line doesn't wait for ever.
        const auto isLast = [](const auto& other) { return other->request.turn == HttpTurn::Last; };
        if (transfer.aside && std::ranges::any_of(transfers_, isLast)) transfer.lastTry = transfer.tries;
    }
    transfer.state = HttpTransfer::UnderWay;
    transfer.due = now_;
    errands_.push_back(std::make_unique<Errand>(held, timeoutOf(transfer), !thread_.joinable()));
    curl_multi_add_handle(multi_, errands_.back()->handle());
    return true;
}

void HttpCarrier::speakForNewer(HttpTransfer& transfer) {
    const auto isNewer = [&](const auto& other) {
        return other.get() != &transfer && other->state == HttpTransfer::Waiting && other->tries == 0 &&
               other->request.table == transfer.request.table &&
               other->request.record == transfer.request.record;
    };
    for (const auto& other : transfers_) {
        if (!isNewer(other)) continue;
        transfer.spokenFor.push_back(other);
    }
    std::erase_if(transfers_, isNewer);
}

// True when an answer has come.
bool HttpCarrier::collect() {
    std::erase_if(errands_, [this](const auto& errand) {
        if (errand->dropped()) curl_multi_remove_handle(multi_, errand->handle());
        return errand->dropped();
    });
    bool any = false;
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        const CURLcode result = message->data.result;
        const auto errand = std::ranges::find(errands_, message->easy_handle, &Errand::handle);
        (*errand)->finish(result);
        curl_multi_remove_handle(multi_, (*errand)->handle());
        errands_.erase(errand);
        any = true;
    }
    return any;
}

void HttpCarrier::judge() {
    for (const auto& transfer : transfers_)
        if (transfer->state == HttpTransfer::Arrived && !transfer->over && transfer->due <= now_)
            conclude(*transfer);
    // Some wait until the game has heard what it must hear first.
    std::erase_if(transfers_,
                  [](const auto& transfer) { return transfer->over && !isAwaited(transfer->request.turn); });
}

void HttpCarrier::settleDoubt(HttpTransfer& transfer) {
    const auto& undone = transfer.request.doubt.undone;
    HttpAnswer& answer = transfer.answer;
    answer.saidAgain = transfer.saidBefore;
    transfer.saidBefore |= !answer.success && !answer.refused();
    if (!transfer.inDoubt) {
        transfer.inDoubt = undone && !answer.success && !answer.refused();
    } else if (answer.success) {
        transfer.inDoubt = false;
        if (undone(answer.body)) answer = {}, transfer.saidBefore = false; // as if it had never left
    }
}

void HttpCarrier::conclude(HttpTransfer& transfer) {
    settleDoubt(transfer);
    const HttpAnswer& answer = transfer.answer;
    const HttpRepeat repeat = transfer.request.repeat;
    const bool again =
        !answer.success && (repeat == HttpRepeat::UntilAnswered ||
                            (repeat == HttpRepeat::WhenRefused && (answer.refused() || transfer.inDoubt)));
    if (answer.success && transfer.request.turn == HttpTurn::InLine) moved_ = now_;
    if (transfer.request.turn == HttpTurn::Ahead) clear(transfer);
    const bool wasLastTry = transfer.lastTry > 0 && transfer.tries >= transfer.lastTry;
    const bool hadItsTime = now_ - transfer.joined >= longestStandstill;
    if (!again || (wasLastTry && hadItsTime && answer.sent)) return end(transfer);

    const double left = longestStandstill - stoodStill(transfer);
    if (left <= 0 && transfer.lastTry == 0) {
        if (transfer.request.givesWay && answer.sent && !transfer.request.renewed) return end(transfer);
        transfer.aside = transfer.request.givesWay;
        transfer.late = true;
    }
    const auto self = std::ranges::find(transfers_, &transfer, &std::shared_ptr<HttpTransfer>::get);
    for (auto newer = self; newer != transfers_.end(); ++newer) renew(transfer, (*newer)->request);
    transfer.state = HttpTransfer::Waiting;
    const double pause = pauseAfter(transfer.tries);
    transfer.due = now_ + (left > 0 ? std::min(pause, left) : pause);
}

void HttpCarrier::clear(HttpTransfer& transfer) {
    unclear_ = !transfer.answer.success;
    const auto& clears = transfer.request.clears;
    transfer.clear = transfer.answer.success && clears && clears(transfer.answer.body);
    if (!transfer.clear || !transfer.frees) return;
    held_ = false;
    // The half minute of those that waited begins.
    moved_ = now_;
    for (const auto& waiting : transfers_) waiting->joined = now_;
}

void HttpCarrier::end(HttpTransfer& transfer) {
    for (const auto& other : transfer.spokenFor) {
        other->answer = transfer.answer;
        other->over = true;
    }
    transfer.over = true;
}

double HttpCarrier::stoodStill(const HttpTransfer& transfer) const {
    return now_ - std::max(moved_, transfer.joined);
}

int HttpCarrier::untilSomethingIsDue() const {
    double next = 60;
    for (const auto& transfer : transfers_)
        if (transfer->state != HttpTransfer::UnderWay && transfer->due > now_)
            next = std::min(next, transfer->due - now_);
    return int(next * 1000) + 1;
}

} // namespace engine
