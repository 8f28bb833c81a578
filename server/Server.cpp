/*
 * Answers the game's HTTP requests by finding the registered operation and carrying it out on a
 * world kept in memory. A request goes through answer, which notes it under the lock, perhaps a
 * meddler, then obey, which follows a script's orders, and at last carryOut. What is carried out
 * or set is noted as a deed, and a new House replays such deeds with their old times before its
 * HTTP servers start. One mutex guards the world and the lists around it.
 */
#include "server/Server.h"

#include "server/Chat.h"
#include "server/Http.h"
#include "server/Lists.h"
#include "server/Memory.h"
#include "server/Settings.h"
#include "server/world/Players.h"
#include "server/world/Weeks.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <chrono>
#include <deque>
#include <fstream>
#include <iostream>
#include <mutex>
#include <random>
#include <set>
#include <stdexcept>
#include <thread>

namespace server {

namespace {

struct Known {
    std::string arguments;
    Operation operation;
};

// What the files of the rooms have registered, before main() began.
std::map<std::pair<Kind, std::string>, Known>& operations() {
    // Made on first use: the tables in other files register before main() in no fixed order, and a
    // plain global might not be built yet.
    static std::map<std::pair<Kind, std::string>, Known> all;
    return all;
}

Record& firstFigures() {
    static Record all;
    return all;
}

// What a script wants of the next answers to an operation.
struct Order {
    bool carriedOut = true; // otherwise nothing is done, and the answer is this reply
    Reply reply;
    int times = 1;
};

struct Request {
    Kind kind;
    std::string name;      // of the operation, without "?"
    std::string operation; // as the requests file shows it
    Arguments arguments;
};

// Splits "/update_floor?user_id=7" into the name "update_floor", the operation "update_floor?" and
// the arguments. For the content server the folder becomes the first argument: "/a/b/c.png" gives
// the name "c.png" and the query "folder=a/b&".
Request read(Kind kind, std::string_view target) {
    target.remove_prefix(std::min(target.find_first_not_of('/'), target.size()));
    auto path = target.substr(0, target.find('?'));
    const std::string mark = path.size() < target.size() ? "?" : "";
    std::string query(target.substr(path.size() + mark.size()));
    if (kind == Kind::Content) {
        const auto folder = path.substr(0, path.find_last_of('/') + 1);
        path.remove_prefix(folder.size());
        query = "folder=" + std::string(folder.substr(0, folder.find_last_not_of('/') + 1)) + "&" + query;
    }
    const std::string name = unescape(path);
    return {kind, name, name + mark, Arguments(query)};
}

constexpr const char* never = "never"; // the delay of an answer that doesn't come

double number(const std::string& text) { return std::strtod(text.c_str(), nullptr); }

// Writes the shortest text that reads back as the same double, so a deed's time loses nothing.
// That takes at most 24 characters.
std::string inWords(double number) {
    std::array<char, 32> text;
    return {text.data(), std::to_chars(text.data(), text.data() + text.size(), number).ptr};
}

// One packet in four is held up on its way.
void comeLate() {
    // Each thread has its own dice, as this runs before the lock is taken and a shared generator
    // would be a data race.
    thread_local std::minstd_rand dice(std::random_device{}());
    if (dice() % 4 == 0) std::this_thread::sleep_for(std::chrono::milliseconds(dice() % 300));
}

// To look for a figure or a table may make an empty one.
Player heldOf(const Player* player) {
    const auto isEmpty = [](const auto& entry) { return entry.second.empty(); };
    Player held = player ? *player : Player{};
    std::erase_if(held.figures, isEmpty);
    std::erase_if(held.tables, isEmpty);
    return held;
}

double systemTime() {
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

} // namespace

std::string publicAddress(Kind kind) {
    static constexpr const char* names[] = {"prelogin", "game", "content"}; // by Kind
    return std::string("http://") + names[size_t(kind)] + ".velonix.example/";
}

// Tries the exact id first, so it wins when two ids differ only in case. Otherwise the first match
// in the map's order counts, with only A to Z taken as small letters.
Player* World::find(std::string_view id) {
    if (const auto exact = players.find(id); exact != players.end()) return &exact->second;
    const auto small = [](char c) { return c >= 'A' && c <= 'Z' ? c + 'a' - 'A' : c; };
    for (auto& [known, player] : players)
        if (std::ranges::equal(known, id, {}, small, small)) return &player;
    return nullptr;
}

Player& Call::player(std::string_view id) const {
    Player* found = world.find(id);
    if (!found) throw Refused{};
    furnish(*this, *found);
    return *found;
}

// Cuts a form at its first "?" or blank: "get_customer? user_id lotype" gives the name
// "get_customer" and the arguments " user_id lotype". A name taken twice for one server throws,
// which ends the program if it happens before main().
Answers::Answers(Kind kind, std::vector<Row> rows) {
    for (auto& [form, operation] : rows) {
        const std::string name = form.substr(0, form.find_first_of("? "));
        Known known{form.substr(std::min(form.find(' '), form.size())), std::move(operation)};
        if (!operations().emplace(std::pair(kind, name), std::move(known)).second)
            throw std::logic_error("Two files answer " + name);
    }
}

Figure::Figure(std::string name, std::string value) { firstFigures()[std::move(name)] = std::move(value); }

std::string Servers::Seen::line() const {
    std::string line = escape(operation);
    for (const auto& [name, value] : arguments)
        line += " " + escape(name) + (name.empty() ? "" : "=") + escape(value);
    return line;
}

struct Servers::House {
    explicit House(Options options);
    ~House();
    Reply answer(Kind kind, std::string_view target, const std::string& body);
    Reply obey(const Request& request, std::string_view target, const std::string& body);
    void note(const Request& request);
    void recall();
    Reply carryOut(const Request& request, const std::string& body, double time);
    bool set(const std::string& name, const std::string& value, double time);
    Call callAt(double time, const Arguments& arguments, const std::string& body = {});
    void remember(const Memory::Deed& deed);
    void order(const std::string& operation, Order order);
    Order nextOrder(const std::string& operation);

    mutable std::mutex mutex; // around all that follows, but for the servers
    std::function<double()> now;
    const bool overtaking;
    const std::function<bool(const std::string& operation)> watched;
    Memory memory;
    bool forgetful = false; // the memory could not be written
    World world;
    std::ofstream requests;
    std::vector<Seen> seen;
    std::set<std::string> unknown, changing;
    std::map<std::string, std::deque<Order>> orders;
    Meddler meddler;

    ChatServer chat;
    std::array<std::unique_ptr<HttpServer>, 3> http; // by Kind
};

Servers::House::House(Options options)
    : now(options.now ? std::move(options.now) : systemTime), overtaking(options.overtaking),
      watched(std::move(options.watched)), memory(options.memory) {
    recall();
    // emplace leaves an existing figure alone, so a country or language kept from an earlier run
    // wins over the option. Only a missing language starts as the country.
    world.figures.emplace("language", world.figures.emplace("country", options.country).first->second);
    const Arguments none;
    Call call = callAt(now(), none);
    populate(call, options.player);
    if (options.chatter) chat.letNeighboursTalk();
    if (!memory.save(world))
        throw std::runtime_error("The servers can't write to the folder " + options.memory);
    if (!options.requests.empty()) {
        requests.open(options.requests, std::ios::binary);
        if (!requests) throw std::runtime_error("The servers can't write the file " + options.requests);
    }
    // These come last, because a request may arrive as soon as a server runs, and needs the
    // recalled world.
    for (const Kind kind : {Kind::PreLogin, Kind::Game, Kind::Content})
        http[size_t(kind)] = std::make_unique<HttpServer>(
            [this, kind](std::string_view target, const std::string& body) {
                return answer(kind, target, body);
            },
            overtaking ? 6 : 1);
}

Servers::House::~House() {
    // The save takes no lock, so the HTTP servers must be gone first, or a late request could
    // change the world under it.
    for (auto& server : http) server.reset();
    memory.save(world); // otherwise the deeds are still there
}

// A deed is its time, and then "set" with a name and a value, or a request's server, target and body.
void Servers::House::recall() {
    auto kept = memory.load();
    world = std::move(kept.world);
    // merge adds only missing figures, so kept values win. It takes entries out of its source,
    // hence the copy: without it a second House in this process would miss them.
    world.figures.merge(Record(firstFigures()));
    for (const Memory::Deed& deed : kept.deeds) {
        if (deed.size() != 4) continue;
        // The replay calls set and carryOut directly, so it is neither noted in seen nor touched
        // by a script's orders.
        if (deed[1] == "set")
            set(deed[2], deed[3], number(deed[0]));
        else
            carryOut(read(Kind(std::atoi(deed[1].c_str())), deed[2]), deed[3], number(deed[0]));
    }
    // The replay may have filled these, but they tell only of this run.
    unknown.clear();
    changing.clear();
}

Reply Servers::House::answer(Kind kind, std::string_view target, const std::string& body) {
    const Request request = read(kind, target);
    // Waits before the lock, so that other requests can pass meanwhile.
    if (overtaking) comeLate();
    std::lock_guard lock(mutex);
    note(request);
    bool asked = false;
    const auto asOrdered = [&] { return asked = true, obey(request, target, body); };
    if (!meddler) return asOrdered();
    // The meddler runs with the mutex held, so it must not call methods of Servers that lock it,
    // such as set. A request that it answers by itself is taken out of seen again.
    Reply reply = meddler(seen.back(), asOrdered);
    if (!asked) seen.pop_back();
    return reply;
}

// A request whose order forbids carrying it out changes nothing and is no deed. A delayed or
// silent one is carried out and remembered like others; only its reply differs.
Reply Servers::House::obey(const Request& request, std::string_view target, const std::string& body) {
    const Order order = nextOrder(request.name);
    if (!order.carriedOut) return order.reply;

    const double time = now();
    Reply reply = carryOut(request, body, time);
    // The deed holds the clock's own time, without the "time" figure, since callAt adds that again
    // in the replay. The server is kept as a number, so reordering Kind would misdirect old deeds.
    remember({inWords(time), std::to_string(int(request.kind)), std::string(target), body});
    reply.delay = order.reply.delay;
    if (reply.delay == never) reply.body.clear();
    return reply;
}

void Servers::House::note(const Request& request) {
    seen.push_back({request.operation, request.arguments.all()});
    if (requests.is_open()) requests << seen.back().line() << std::endl;
}

// The Call refers to the world and the arguments, so both must outlive it; callers keep even empty
// arguments in a variable.
Call Servers::House::callAt(double time, const Arguments& arguments, const std::string& body) {
    return {world, arguments, time + number(world.figures["time"]), body, chat};
}

Reply Servers::House::carryOut(const Request& request, const std::string& body, double time) {
    const auto known = operations().find({request.kind, request.name});
    if (known == operations().end()) {
        unknown.insert(request.name);
        return {.status = request.kind == Kind::Content ? 404 : 200, .body = "Fail"};
    }
    try {
        allowOnly(request.arguments, known->second.arguments);
        Call call = callAt(time, request.arguments, body);
        if (const std::string& asked = request.arguments["lang"]; !asked.empty())
            world.figures["language"] = asked;
        chat.speak(language(call));
        keepCalendar(call);
        // Looked up after keepCalendar, so that whatever that changes isn't put down to the
        // operation. For an unwatched operation the player is null, which spares the copies and
        // compares as unchanged.
        const Player* player = watched && watched(request.operation) ? signedIn(world) : nullptr;
        const Player before = heldOf(player);
        Reply reply{.body = known->second.operation(call)};
        if (heldOf(player) != before) changing.insert(request.operation);
        return reply;
    } catch (const Refused& refused) {
        if (!refused.unknown.empty()) unknown.insert(request.operation + " " + escape(refused.unknown));
        return {.body = "Fail"};
    }
}

bool Servers::House::set(const std::string& name, const std::string& value, double time) {
    if (name == "time") {
        // Adds up: 60 and then 30 move the clock on by 90 seconds.
        world.figures[name] = inWords(number(world.figures[name]) + number(value));
        return true;
    }
    const Arguments none;
    Call call = callAt(time, none);
    return applySetting(call, name, value);
}

void Servers::House::remember(const Memory::Deed& deed) {
    // exchange returns the old value, so the message comes only at the first failure; later deeds
    // are still tried.
    if (memory.note(deed) || std::exchange(forgetful, true)) return;
    std::cerr << "The servers can't write their memory any more\n";
}

void Servers::House::order(const std::string& operation, Order order) {
    std::lock_guard lock(mutex);
    // An order for 0 times would never be used up, as nextOrder counts down before it compares
    // with 0.
    if (order.times > 0) orders[operation].push_back(std::move(order));
}

// Takes one use from the oldest order. After fail("x", 2) and delay("x", 1.5), two requests get
// 500, the third is carried out and delayed by 1.5 seconds, and the fourth finds the queue empty
// and gets the default Order, which changes nothing.
Order Servers::House::nextOrder(const std::string& operation) {
    auto& queue = orders[operation];
    if (queue.empty()) return {};
    Order next = queue.front();
    if (--queue.front().times == 0) queue.pop_front();
    return next;
}

Servers::Servers(Options options) : house_(std::make_unique<House>(std::move(options))) {}
Servers::~Servers() = default;

std::string Servers::address(Kind kind) const {
    return "http://127.0.0.1:" + std::to_string(house_->http[size_t(kind)]->port()) + "/";
}

std::string Servers::chatHost() const { return house_->chat.host(); }
int Servers::chatPort() const { return house_->chat.port(0); }

void Servers::fail(std::string operation, int times) {
    house_->order(operation, {false, {.status = 500}, times});
}

// The operation is still carried out: the world moves on though the game hears nothing.
void Servers::beSilent(std::string operation, int times) {
    house_->order(operation, {true, {.delay = never}, times});
}

void Servers::delay(std::string operation, double seconds, int times) {
    house_->order(operation, {true, {.delay = inWords(seconds)}, times});
}

void Servers::answer(std::string operation, std::string body, int times) {
    house_->order(operation, {false, {.body = std::move(body)}, times});
}

bool Servers::set(std::string name, std::string value) {
    std::lock_guard lock(house_->mutex);
    const double time = house_->now();
    // Noted before it is tried, so a setting that returns false is a deed too, and is tried again
    // in a replay.
    house_->remember({inWords(time), "set", name, value});
    return house_->set(name, value, time);
}

std::optional<std::string> Servers::figure(const std::string& name) const {
    std::lock_guard lock(house_->mutex);
    return readSetting(house_->world, name);
}

std::optional<Player> Servers::player() const {
    std::lock_guard lock(house_->mutex);
    const Player* player = signedIn(house_->world);
    return player ? std::optional(*player) : std::nullopt;
}

std::vector<Servers::Seen> Servers::seen() const {
    std::lock_guard lock(house_->mutex);
    return house_->seen;
}

void Servers::mark() {
    std::lock_guard lock(house_->mutex);
    house_->seen.clear();
    house_->chat.forget();
}

void Servers::meddle(Meddler meddler) {
    std::lock_guard lock(house_->mutex);
    house_->meddler = std::move(meddler);
}

// Comes from a set, so it is sorted and without repeats; mark doesn't clear it.
std::vector<std::string> Servers::unknown() const {
    std::lock_guard lock(house_->mutex);
    return {house_->unknown.begin(), house_->unknown.end()};
}

std::vector<std::string> Servers::changing() const {
    std::lock_guard lock(house_->mutex);
    return {house_->changing.begin(), house_->changing.end()};
}

// The mutex doesn't cover the chat server, so this and sendChat go to it without the lock.
std::vector<std::string> Servers::chat() const { return house_->chat.lines(); }

bool Servers::sendChat(std::string_view text) { return house_->chat.say(text); }

} // namespace server
