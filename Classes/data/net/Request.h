#pragma once

// Requests to the servers: a query, and how it is sent. Each is one statement at its place:
//
//   Query("update_floor?").user().add("floor_num", floor).send({.guard = true});
//
// When it goes out, and whether it does so again, is told by `Operations.cpp`.

#include "engine/Ref.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

// The box that says that the network has failed.
void showNetworkError();
// Shows it unless the game has begun anew meanwhile.
std::function<void()> networkErrorOfThisGame();

// Where "Fail" makes an answer a failed one. No catalogue is empty, or a page: in a café, the sign-in page of
// its network may come in place of any answer.
enum class Refusal { None, FirstLine, AnyLine, NoCatalogue };

// For an amount that is added: after a silence this question tells whether the server has it. `undone` must
// touch nothing that the game changes.
struct Doubt {
    std::string question;
    std::function<bool(const std::string& body)> undone;
};

struct RequestOptions {
    // Input waits for the answer, below a turning mark; but no longer for a change that must go out again,
    // unless something follows from it.
    bool guard = false;
    // The screen that asks. Once it has gone, an answer shows nothing; but what follows from a change still
    // follows, so `done` reaches a screen by a weak handle only.
    engine::Weak<engine::Counted> owner{};
    // The answer fills the building shown: dropped once another player's has been loaded.
    bool ofBuilding = false;
    bool download = false; // may be large, and take as long as it likes
    Refusal refusal = Refusal::None;
    Doubt doubt{};
    // Of a question about the time: whether the line may go on before the game has heard this answer.
    std::function<bool(const std::string& body)> clears{};
    // After a success: the custom event is sent last.
    std::function<void(const std::string& body)> done{};
    std::string event{};
    // Nobody misses it: a failure is only logged, and in the line it lets the others pass.
    bool dispensable = false;
    // After a failure; left out, it is the error box. A change that goes out until it is answered has failed
    // when half a minute has passed in vain.
    std::function<void()> failed{};
    // Before that, if the server has surely done nothing: it has refused each try, whereas silence tells
    // nothing.
    std::function<void()> refused{};
    bool insists = false; // see `Query::insist`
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
    // The same with a retry at the end: when the server has refused it for good, it is sent anew, and nobody
    // hears what becomes of that. For the end of something that has paid, such as a collected gift: if the
    // server kept it, it would pay again at the next start. There is no such retry when the server has
    // refused the pay, too, or when the caller sees to it in `refused`.
    void insist(RequestOptions options = {}) const;

private:
    std::string text_, address_;
};

// Another player's building is being loaded: answers that belong to the one before are dropped.
void buildingChanged();
// The game begins anew: likewise, and input waits no longer for answers to what was sent before.
void gameRestarted();
