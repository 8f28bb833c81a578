#pragma once

// The HTTP client. Answers come on the frame loop, never inside the send, and there is always one.

#include "engine/Ref.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct HttpAnswer {
    bool success = false; // status 200 to 299
    int status = 0;       // 0 when no answer came
    std::string body;
    std::string error; // why there was none, in words
};

struct HttpRequest {
    using Answered = std::function<void(const HttpAnswer&)>;

    // Sent as it is, but for blanks, control characters, "#" and bytes above 127, which are escaped.
    std::string url;
    bool post = false;
    std::string body;
    std::vector<std::string> headers;
    // Waits until the queued requests before it have their answers, for each 10 seconds at most; otherwise it
    // is sent at once.
    bool queued = false;
    // Seconds of game time before it goes out.
    float wait = 0;
    // The answer is for this object: `done` is dropped when it has gone by then. Blank for nobody's.
    Weak<Counted> owner;
    Answered done;
    // Runs on every answer, before `done`, whoever has gone.
    Answered always;
};

// An answer of a stand-in server may carry "X-Delay: S" or "X-Delay: never"; it is handed over S seconds of
// game time after it was sent for, or not at all, so that the time-out strikes. In a headless run the loop
// waits for each real answer, and all are handed over in the order of sending.
class Http {
public:
    // In step, the loop waits for each answer; otherwise a thread of the client's own does.
    explicit Http(bool inStep);
    ~Http();

    // The request goes out when the next frame begins.
    void send(HttpRequest request);
    // Addresses that begin with `from` go to `to` instead.
    void redirect(std::string from, std::string to);
    // Seconds until there is a connection, and without a byte from the server; read when a request goes out,
    // and kept until set again.
    void setConnectTimeout(int seconds);
    void setReadTimeout(int seconds);
    // Forgets all requests under way; none of their functions runs.
    void dropAll();
    size_t pending() const;

    // Hands over what has come; the loop calls it with the game time.
    void deliver(double now);
    // For the loop when no frame follows in which the requests could go out: all go now, the queued ones in
    // their order.
    void sendOut();
    // Likewise when the program ends: it waits a moment for them to arrive.
    void finish();

private:
    struct Work;
    std::unique_ptr<Work> work_;
};

Http& http();

// The address as the client sends it.
std::string escapeUrl(std::string_view url);

} // namespace engine
