#pragma once

// Small stand-ins for the four servers that the game talks to, on free loopback ports: pre-login, game and
// content server over HTTP, the chat server over TCP. They keep what the player does, and share no code with
// the game.

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace server {

// The arguments of a request, decoded once, in the order in which they were sent. A text that is no
// "name=value" is an argument without a name, and stays as it came.
class Arguments {
public:
    // From what stands behind the "?".
    explicit Arguments(std::string_view query = {});
    // Empty when it was not sent.
    const std::string& operator[](std::string_view name) const;
    bool has(std::string_view name) const;
    long long number(std::string_view name) const;
    const std::vector<std::pair<std::string, std::string>>& all() const { return all_; }
    const std::string& query() const { return query_; } // as it came

private:
    std::string query_;
    std::vector<std::pair<std::string, std::string>> all_;
};

// Writes what would break a line of words as %XX: blanks, control characters and the bytes in `also`.
std::string escape(std::string_view text, std::string_view also = {});
std::string unescape(std::string_view text);

using Record = std::map<std::string, std::string, std::less<>>;

using Records = std::map<std::string, Record>; // by their uuid, or by what else names them

// What the servers know of one player: single figures, and tables such as "items", "cards", "floors",
// "interactions", "quests" and "friends".
struct Player {
    Record figures;
    std::map<std::string, Records, std::less<>> tables;

    bool operator==(const Player&) const = default;
};

// What they know of the world. It is kept between runs. Some of its figures are the frame's own: "country" is
// what the pre-login server tells a new device, "language" is what the game has last asked for, "time" how
// far a script has moved the clock on, and "signed_in" the player whom a script means; the sign-in writes it.
struct World {
    Record figures;
    std::map<std::string, Player, std::less<>> players;
    Record waiting; // what a script has set before anybody had signed in, in its order

    // Whatever the case of the id's letters; none for an id that nobody has.
    Player* find(std::string_view id);
};

enum class Kind { PreLogin, Game, Content };

// How the servers tell the game of each other. Their real ports change from run to run.
std::string publicAddress(Kind kind);

// Thrown by an operation that won't do what it is asked for. The answer is "Fail".
struct Refused {
    std::string unknown; // the argument that it doesn't know, if that is why
};

class ChatServer;
struct Reply;

// What an operation changes must follow from its call alone, luck included: after a kill the servers find
// their world again by carrying out the last requests once more.
struct Call {
    World& world;
    const Arguments& arguments;
    double now;       // seconds since 1970
    std::string body; // of a POST
    const ChatServer& chat;

    // The one under "user_id". Refuses the request when there is none.
    Player& player() const { return player(arguments["user_id"]); }
    Player& player(std::string_view id) const;
};
using Operation = std::function<std::string(Call&)>;

// The names stand apart by blanks. A "#" in one is any number, "_" is a text without a name, and "*" is
// whatever comes.
bool isAmong(std::string_view name, std::string_view names);
// Refuses all others.
void allowOnly(const Arguments& arguments, std::string_view names);

// Each room's operations stand in a file of their own, which registers them by a table with a line for each:
// its name, the arguments that it knows, and what it does.
//
//   const Answers answers{Kind::Game, {{"get_customer? user_id lotype", customers},
//                                      {"update_customer? user_id s#_card_id", putFigures}}};
//
// A file of the content server is an operation too, named without its folder, which is the argument "folder".
struct Answers {
    struct Row {
        std::string form;
        Operation operation;
    };
    Answers(Kind kind, std::vector<Row> rows);
};

// A figure of the world with its first value, registered in the same way, so that a script can set it.
struct Figure {
    Figure(std::string name, std::string value);
};

struct Options {
    std::string memory;          // folder to keep the world in; empty for none
    std::string requests;        // file that gets a line for each request; empty for none
    std::function<double()> now; // the world's clock; empty for the real one
    std::string country = "kr";  // what the pre-login server tells a new device
    std::string player;          // is there and signed in from the start; see resources/server/players.txt
    bool chatter = false;        // whether the neighbours talk in the chat
    // As over a real network, requests are taken side by side, and some late: the next may overtake them.
    bool overtaking = false;
    // Of which operations `changing` tells; empty for none, as each such request copies the player.
    std::function<bool(const std::string& operation)> watched;
};

class Servers {
public:
    // Throws std::runtime_error with one clear line when a port or a file can't be had.
    explicit Servers(Options options);
    ~Servers();

    std::string address(Kind kind) const; // "http://127.0.0.1:PORT/"
    std::string chatHost() const;         // one of 127.x.x.x
    int chatPort() const;                 // of the first channel

    // --- What a play script can do; operations are named without "?".
    void fail(std::string operation, int times = 1);     // HTTP 500
    void beSilent(std::string operation, int times = 1); // no answer ever comes
    void delay(std::string operation, double seconds, int times = 1);
    void answer(std::string operation, std::string body, int times = 1);
    // A figure of the player, or of the world when it has one of that name; Settings.h has the names that do
    // more. False when there is no such name, or the value doesn't fit it.
    bool set(std::string name, std::string value);
    // The figure that `set` would change; nothing when there is none of this name.
    std::optional<std::string> figure(const std::string& name) const;
    // All that they hold of the player who has signed in last.
    std::optional<Player> player() const;

    // The requests since the last mark. Their lines are those of the requests file, such as
    // `update_floor? user_id=7 floor_num=2`.
    struct Seen {
        std::string operation; // with its "?", if it came with one
        std::vector<std::pair<std::string, std::string>> arguments;
        std::string line() const;
    };
    std::vector<Seen> seen() const;
    void mark();
    // Stands between the game and the servers, on their thread: it gives each reply, and has the request
    // carried out by calling `answer`.
    using Meddler = std::function<Reply(const Seen& request, const std::function<Reply()>& answer)>;
    void meddle(Meddler meddler);
    // Operations that were asked for and that nobody has written yet, and arguments that theirs doesn't
    // know: "update_floor? florr_num".
    std::vector<std::string> unknown() const;
    // Watched operations that have changed anything of the player who has signed in, such as "update_floor?".
    std::vector<std::string> changing() const;
    // What was said in the chat since the last mark, oldest first.
    std::vector<std::string> chat() const;
    // The chat server sends this to all who are connected. False when nobody is.
    bool sendChat(std::string_view text);

private:
    struct House;
    std::unique_ptr<House> house_;
};

} // namespace server
