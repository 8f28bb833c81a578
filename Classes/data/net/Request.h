#pragma once

// Requests to the servers: a query, and how it is sent. Each is one statement at its place:
//
//   Query("update_floor?").user().add("floor_num", floor).send({.guard = true});

#include "engine/Ref.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

// The box that says that the network has failed.
void showNetworkError();
// Shows it unless the game has begun anew meanwhile.
std::function<void()> networkErrorOfThisGame();

// Where "Fail" makes an answer a failed one.
enum class Refusal { None, FirstLine, AnyLine };

struct RequestOptions {
    // Input waits for the answer, below a turning mark.
    bool guard = false;
    // Waits for the answers to those before it: the server keeps what came last.
    bool queued = false;
    // Delivers what is paid for or won, by a uuid that the server takes only once. After a failure it goes
    // out again, twice at most and a second apart, and only the last failure counts. `done` and the event
    // follow even when the owner has gone: they reach a screen by a weak handle only.
    bool owed = false;
    // The screen that asks. Once it has gone, the answer changes and shows nothing.
    engine::Weak<engine::Counted> owner{};
    // Likewise once another player's building has been loaded.
    bool ofBuilding = false;
    Refusal refusal = Refusal::None;
    // After a success: the custom event is sent last.
    std::function<void(const std::string& body)> done{};
    std::string event{};
    // After a failure, which is in the log by then. An empty function leaves it at that.
    std::function<void()> failed = networkErrorOfThisGame();
    // Before that, if the server itself has said no: then nothing was done, whereas silence tells nothing.
    std::function<void()> refused{};
};

// For who waits: `ended` runs after a success, and after a failure before the error box.
RequestOptions endingWith(std::function<void()> ended);

// The operation and its values, each encoded once.
class Query {
public:
    // The operation with its "?", or the whole text of an earlier query. Without an address it is the game
    // server's.
    explicit Query(std::string text, std::string address = {})
        : text_(std::move(text)), address_(std::move(address)) {}

    Query& user(); // the player's id
    Query& add(std::string_view name, std::string_view value);
    Query& add(std::string_view name, int64_t value);
    // A text that is ready to be sent, such as a scrambled one.
    Query& raw(std::string_view text);

    const std::string& text() const { return text_; }
    void send(RequestOptions options = {}) const;

private:
    std::string text_, address_;
};

// Another player's building is being loaded: answers that belong to the one before are dropped.
void buildingChanged();
// The game begins anew: likewise, and input waits no longer for answers to what was sent before.
void gameRestarted();
