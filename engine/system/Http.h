#pragma once

// The HTTP client. Answers come on the frame loop, never inside the send, and there is always one.
//
// What changes something at the servers travels in one line, so that nothing overtakes what was sent before
// it. There a request that fails may go out again, and those behind it wait. When the line has stood still
// for half a minute, `late` is called, and the line goes on trying.

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Seconds for which the line may stand still, or the game without an answer that it needs, until the player
// hears of it. The line goes on alone for as long.
inline constexpr double longestStandstill = 30;

struct HttpAnswer {
    bool success = false; // status 200 to 299, and in the line no web page
    int status = 0;       // 0 when no answer came
    std::string body;
    std::string error; // why there was none, in words
    bool sent = false; // the server may have got the request
    // It was sent before and met with silence, so the server may only say that it has been done.
    bool saidAgain = false;

    // The server has surely not carried it out, whereas silence tells nothing.
    bool refused() const { return !success && (status != 0 || !sent); }
    // The sign-in page of a public Wi-Fi comes in place of any answer, as if all were well.
    bool isWebPage() const;
};

enum class HttpTurn {
    AtOnce,
    Ahead,  // at once, and the line waits for its answer, though not after one that has failed
    InLine, // when those before it in the line have their answers
    Behind, // likewise, but nothing waits for it
    Last,   // when the line is empty
};

enum class HttpRepeat { Never, WhenRefused, UntilAnswered };

// Asked after a silence, at the head of the line: did the server carry the request out? Its answer then
// stands for the request's. `undone` runs on the client's thread.
struct HttpDoubt {
    std::string url;
    std::function<bool(const std::string& body)> undone;
};

struct HttpRequest {
    using Answered = std::function<void(const HttpAnswer&)>;

    // Sent as it is, but for blanks, control characters, "#" and bytes above 127, which are escaped.
    std::string url;
    bool post = false;
    std::string body;
    HttpTurn turn = HttpTurn::AtOnce;
    HttpRepeat repeat = HttpRepeat::Never;
    HttpDoubt doubt{}; // for one that goes out again only when refused
    // Whether the line may go on after this answer to one that went ahead; after any other the game hears it
    // first. Runs on the client's thread.
    std::function<bool(const std::string& body)> clears{};
    // What it is about: neighbours in the line about different records of one table go side by side. Without
    // a table it goes alone. What is `Behind` waits only for changes to its table, if it has one.
    std::string table, record;
    // For a report of figures: gives it those that a newer one about its table tells. When it goes out again,
    // it then says nothing old, and speaks for those about its record that still wait. Runs on the client's
    // thread.
    std::function<std::string(const std::string& url, const std::string& newer)> renewed{};
    // It may take as long as it likes, and be large.
    bool download = false;
    Answered done;
    // It has to go out again, or waits in the line for one that has to.
    std::function<void()> delayed;
    // The line stands still because of this one.
    std::function<void()> late;
    // It then lets the others pass while there is no connection, and is given up once the server has refused
    // it for so long; a report is never given up. Any other stays at the line's head.
    bool givesWay = false;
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
    // Seconds without a byte from the server; read when a request goes out, and kept until set again.
    void setReadTimeout(int seconds);
    // Forgets all requests; none of their functions runs.
    void dropAll();
    // Likewise, but for those in the line.
    void dropQuestions();
    // What the line holds goes out at once, and is given up if the server refuses it now or, should its half
    // minute not be over, until then.
    void tryOnceMore();
    // Nothing in the line goes out any more until one that is sent ahead from now on has cleared it.
    void holdLine();
    bool isLineHeld() const;
    size_t pending() const;
    // Whether the game has still to hear an answer to a change, or to what goes ahead of them.
    bool isAwaited() const;

    // Hands over what has come; the loop calls it with the game time.
    void deliver(double now);
    // Lets this time pass before the next `deliver`, though no frame does.
    void wait(float seconds);
    // For the loop when `seconds` pass without a frame: requests go out, and their answers wait. The line
    // stops after half a minute, as others may change what it is about.
    void goOn(float seconds);
    // Likewise when the program ends: it waits at most so long for them to arrive.
    void finish(float seconds);

private:
    struct Work;
    std::unique_ptr<Work> work_;
};

Http& http();

// The address as the client sends it.
std::string escapeUrl(std::string_view url);

} // namespace engine
