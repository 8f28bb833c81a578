#include "engine/system/Http.h"

#include <atomic>
#include <curl/curl.h>

namespace engine {

namespace {

// Transfers at once, and connections kept open for the next ones.
constexpr size_t mostLines = 6;
// A connection that was idle for longer isn't used again, as the server may be closing it at that moment.
constexpr long mostIdleSeconds = 3;
// A time-out is noticed a moment late: whoever counts the same seconds in frames decides first.
constexpr double notice = 0.1;
// Seconds for which a queued request waits for the answer before it: in play, and when all must go out.
constexpr double queuePatience = 10;
constexpr std::chrono::seconds lastPatience{1};
// How long the end of the program waits for what went out last.
constexpr std::chrono::seconds mostAtTheEnd{3};

using RealClock = std::chrono::steady_clock;

// What a request needs on its way. Nothing in it belongs to the game's thread.
struct Transfer {
    std::string url, body;
    std::vector<std::string> headers;
    bool post = false;
    bool inStep = false;
    int connectTimeout = 0, readTimeout = 0;
    std::shared_ptr<const Transfer> after; // must reach the server first
    std::optional<RealClock::time_point> begun;

    HttpAnswer answer;
    double delay = 0;                   // seconds of game time until the answer is handed over
    std::atomic<bool> finished = false; // the answer can be read

    bool mayBegin() const {
        return !after || after->finished || (after->begun && RealClock::now() - *after->begun > lastPatience);
    }
};

// A transfer in the hands of curl.
class Errand {
public:
    explicit Errand(std::shared_ptr<Transfer> transfer);
    CURL* handle() const { return handle_.get(); }
    void finish(CURLcode result);

private:
    template<class Value> void set(CURLoption option, Value value) {
        curl_easy_setopt(handle_.get(), option, value);
    }
    double namedDelay() const;
    static size_t receive(char* bytes, size_t, size_t size, void* errand);
    static int beforeSending(void* errand, char*, char*, int, int);

    std::shared_ptr<Transfer> transfer_;
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> handle_{curl_easy_init(), curl_easy_cleanup};
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers_{nullptr, curl_slist_free_all};
    long sendings_ = 0;
};

Errand::Errand(std::shared_ptr<Transfer> transfer) : transfer_(std::move(transfer)) {
    set(CURLOPT_URL, escapeUrl(transfer_->url).c_str());
    set(CURLOPT_PATH_AS_IS, 1L);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_PROXY, "");
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // dropping a request doesn't wait for the look-up of its host
    set(CURLOPT_MAXAGE_CONN, mostIdleSeconds);
    set(CURLOPT_CONNECTTIMEOUT, long{transfer_->connectTimeout});
    // Counts the seconds in which no byte comes: a large archive may take longer as a whole. One more, as
    // curl looks only once a second.
    set(CURLOPT_LOW_SPEED_TIME, transfer_->readTimeout + 1L);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_WRITEFUNCTION, &Errand::receive);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_PREREQFUNCTION, &Errand::beforeSending);
    set(CURLOPT_PREREQDATA, this);
    if (transfer_->post) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(transfer_->body.size()));
        set(CURLOPT_POSTFIELDS, transfer_->body.c_str());
    }
    for (const auto& header : transfer_->headers)
        headers_.reset(curl_slist_append(headers_.release(), header.c_str()));
    set(CURLOPT_HTTPHEADER, headers_.get());
}

size_t Errand::receive(char* bytes, size_t, size_t size, void* errand) {
    static_cast<Errand*>(errand)->transfer_->answer.body.append(bytes, size);
    return size;
}

// When a kept connection breaks before an answer, curl would send the request again by itself. The server may
// have carried it out, and a purchase must not happen twice; only a redirect is a reason to send once more.
int Errand::beforeSending(void* errand, char*, char*, int, int) {
    auto& self = *static_cast<Errand*>(errand);
    long redirects = 0;
    curl_easy_getinfo(self.handle(), CURLINFO_REDIRECT_COUNT, &redirects);
    return ++self.sendings_ > redirects + 1 ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
}

double Errand::namedDelay() const {
    curl_header* header = nullptr;
    if (curl_easy_header(handle(), "X-Delay", 0, CURLH_HEADER, -1, &header) != CURLHE_OK) return 0;
    return header->value == std::string_view("never") ? HUGE_VAL : std::strtod(header->value, nullptr);
}

void Errand::finish(CURLcode result) {
    HttpAnswer& answer = transfer_->answer;
    if (result == CURLE_OK) {
        long status = 0;
        curl_easy_getinfo(handle(), CURLINFO_RESPONSE_CODE, &status);
        answer.status = static_cast<int>(status);
        answer.success = status >= 200 && status <= 299;
        transfer_->delay = namedDelay();
        if (!(transfer_->delay <= transfer_->readTimeout)) { // also when it is no number
            transfer_->delay = transfer_->readTimeout + notice;
            result = CURLE_OPERATION_TIMEDOUT;
        }
    } else if (result == CURLE_OPERATION_TIMEDOUT && transfer_->inStep) {
        // No frame passed while the loop waited.
        curl_easy_getinfo(handle(), CURLINFO_TOTAL_TIME, &transfer_->delay);
    }
    if (result == CURLE_ABORTED_BY_CALLBACK) result = CURLE_GOT_NOTHING;
    if (result != CURLE_OK) {
        answer = {};
        answer.error = curl_easy_strerror(result);
    }
    transfer_->finished = true;
}

// Carries transfers side by side over a few connections that stay open.
class Carrier {
public:
    explicit Carrier(bool ownThread);
    ~Carrier();
    // Without a thread of its own it comes back with the answer.
    void carry(const std::shared_ptr<Transfer>& transfer);

private:
    void runUntil(const std::atomic<bool>& done);
    bool begin();
    void finish();

    CURLM* multi_ = curl_multi_init();
    std::vector<std::unique_ptr<Errand>> errands_;
    std::mutex addedLock_;
    std::vector<std::shared_ptr<Transfer>> added_;
    std::atomic<bool> stop_ = false;
    std::thread thread_;
};

Carrier::Carrier(bool ownThread) {
    curl_multi_setopt(multi_, CURLMOPT_MAX_TOTAL_CONNECTIONS, long{mostLines});
    curl_multi_setopt(multi_, CURLMOPT_MAXCONNECTS, long{mostLines});
    if (ownThread) thread_ = std::thread([this] { runUntil(stop_); });
}

Carrier::~Carrier() {
    stop_ = true;
    curl_multi_wakeup(multi_);
    if (thread_.joinable()) thread_.join();
    for (const auto& errand : errands_) curl_multi_remove_handle(multi_, errand->handle());
    errands_.clear();
    curl_multi_cleanup(multi_);
}

void Carrier::carry(const std::shared_ptr<Transfer>& transfer) {
    {
        const std::lock_guard guard(addedLock_);
        added_.push_back(transfer);
    }
    if (thread_.joinable())
        curl_multi_wakeup(multi_);
    else
        runUntil(transfer->finished);
}

void Carrier::runUntil(const std::atomic<bool>& done) {
    while (!done) {
        const bool someWait = begin();
        int running = 0;
        curl_multi_perform(multi_, &running);
        finish();
        if (!done) curl_multi_poll(multi_, nullptr, 0, someWait ? 5 : 60'000, nullptr);
    }
}

// True while some have to wait for the one before them.
bool Carrier::begin() {
    const std::lock_guard guard(addedLock_);
    for (auto& transfer : std::exchange(added_, {})) {
        if (!transfer->mayBegin()) {
            added_.push_back(std::move(transfer));
            continue;
        }
        transfer->after.reset();
        transfer->begun = RealClock::now();
        errands_.push_back(std::make_unique<Errand>(std::move(transfer)));
        curl_multi_add_handle(multi_, errands_.back()->handle());
    }
    return !added_.empty();
}

void Carrier::finish() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        const CURLcode result = message->data.result;
        const auto errand = std::ranges::find(errands_, message->easy_handle, &Errand::handle);
        (*errand)->finish(result);
        curl_multi_remove_handle(multi_, (*errand)->handle());
        errands_.erase(errand);
    }
}

} // namespace

struct Http::Work {
    // A request from its sending to its answer.
    struct Task {
        HttpRequest request;
        std::shared_ptr<Transfer> transfer; // none before it goes out
        double sent = 0;                    // in game time; before that, the earliest time for it
    };

    explicit Work(bool steps) : inStep(steps) {}
    void sendWhatMayGo();
    void sendOut(Task& task, std::shared_ptr<const Transfer> after = nullptr);
    std::vector<std::shared_ptr<Task>> due() const;

    const bool inStep;
    std::vector<std::shared_ptr<Task>> tasks; // in the order of sending
    std::map<std::string, std::string> redirects;
    std::unique_ptr<Carrier> carrier;
    int connectTimeout = 30, readTimeout = 60;
    double now = 0;
    int drops = 0; // how often all was dropped
};

void Http::Work::sendWhatMayGo() {
    const auto underWay = [](const auto& task) { return task->transfer && !task->transfer->finished; };
    bool queueBusy = false;
    for (const auto& task : tasks) {
        const bool holdsUp = task->request.queued && (!task->transfer || now < task->sent + queuePatience);
        const bool waits = task->request.queued && queueBusy;
        queueBusy |= holdsUp;
        if (task->transfer || waits || task->sent > now) continue;
        if (std::ranges::count_if(tasks, underWay) >= static_cast<long>(mostLines)) break;
        sendOut(*task);
    }
}

void Http::Work::sendOut(Task& task, std::shared_ptr<const Transfer> after) {
    HttpRequest& request = task.request;
    for (const auto& [from, to] : redirects)
        if (request.url.starts_with(from)) {
            request.url.replace(0, from.size(), to);
            break;
        }
    task.sent = now;
    task.transfer = std::make_shared<Transfer>();
    task.transfer->url = std::move(request.url);
    task.transfer->body = std::move(request.body);
    task.transfer->headers = std::move(request.headers);
    task.transfer->post = request.post;
    task.transfer->after = std::move(after);
    task.transfer->inStep = inStep;
    task.transfer->connectTimeout = connectTimeout;
    task.transfer->readTimeout = readTimeout;
    if (!carrier) carrier = std::make_unique<Carrier>(!inStep);
    carrier->carry(task.transfer);
}

std::vector<std::shared_ptr<Http::Work::Task>> Http::Work::due() const {
    std::vector<std::shared_ptr<Task>> due;
    for (const auto& task : tasks)
        if (task->transfer && task->transfer->finished && task->sent + task->transfer->delay <= now)
            due.push_back(task);
    return due;
}

Http::Http(bool inStep) : work_(std::make_unique<Work>(inStep)) {}
Http::~Http() = default;

void Http::send(HttpRequest request) {
    const double earliest = work_->now + request.wait;
    work_->tasks.push_back(std::make_shared<Work::Task>(std::move(request), nullptr, earliest));
}

void Http::redirect(std::string from, std::string to) {
    work_->redirects.insert_or_assign(std::move(from), std::move(to));
}

void Http::setConnectTimeout(int seconds) { work_->connectTimeout = std::max(1, seconds); }
void Http::setReadTimeout(int seconds) { work_->readTimeout = std::max(1, seconds); }
size_t Http::pending() const { return work_->tasks.size(); }

void Http::dropAll() {
    ++work_->drops;
    work_->carrier.reset();
    const auto dropped = std::exchange(work_->tasks, {});
}

void Http::sendOut() {
    std::shared_ptr<const Transfer> lastQueued;
    for (const auto& task : work_->tasks) {
        if (!task->transfer) work_->sendOut(*task, task->request.queued ? lastQueued : nullptr);
        if (task->request.queued) lastQueued = task->transfer;
    }
}

void Http::finish() {
    sendOut();
    const auto mayBeLost = [this](const auto& task) {
        return !task->transfer->finished && (task->request.queued || task->sent == work_->now);
    };
    const auto end = RealClock::now() + mostAtTheEnd;
    while (std::ranges::any_of(work_->tasks, mayBeLost) && RealClock::now() < end)
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
}

void Http::deliver(double now) {
    // What goes out now was sent in the frame before.
    work_->sendWhatMayGo();
    work_->now = now;
    const int drops = work_->drops;
    const auto dropped = [&] { return work_->drops != drops; };
    for (const auto& task : work_->due()) {
        if (dropped()) return;
        std::erase(work_->tasks, task);
        const HttpRequest& request = task->request;
        const HttpAnswer& answer = task->transfer->answer;
        if (request.always) request.always(answer);
        const bool stale = !request.owner.blank() && (!request.owner || request.owner->gone());
        if (request.done && !stale && !dropped()) request.done(answer);
    }
}

std::string escapeUrl(std::string_view url) {
    static constexpr char digits[] = "0123456789ABCDEF";
    std::string escaped;
    for (const unsigned char c : url) {
        if (c > ' ' && c < 127 && c != '#')
            escaped += static_cast<char>(c);
        else
            escaped.append({'%', digits[c / 16], digits[c % 16]});
    }
    return escaped;
}

} // namespace engine
