#include "server/Server.h"

#include "server/Chat.h"
#include "server/Http.h"
#include "server/Memory.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <chrono>
#include <deque>
#include <fstream>
#include <iostream>
#include <mutex>
#include <set>
#include <stdexcept>

namespace server {

namespace {

// What the files of the rooms have registered, before main() began.
std::map<std::pair<Kind, std::string>, Operation>& operations() {
    static std::map<std::pair<Kind, std::string>, Operation> all;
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

std::string inWords(double number) {
    std::array<char, 32> text;
    return {text.data(), std::to_chars(text.data(), text.data() + text.size(), number).ptr};
}

double systemTime() {
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

} // namespace

std::string publicAddress(Kind kind) {
    static constexpr const char* names[] = {"prelogin", "game", "content"}; // by Kind
    return std::string("http://") + names[size_t(kind)] + ".velonix.example/";
}

Player& World::player(const std::string& id) {
    const auto [place, isNew] = players.try_emplace(id);
    if (isNew) place->second.figures = std::exchange(newcomer, {});
    if (figures["signed_in"].empty()) figures["signed_in"] = id;
    return place->second;
}

Answers::Answers(Kind kind, std::string name, Operation operation) {
    if (!operations().emplace(std::pair(kind, name), std::move(operation)).second)
        throw std::logic_error("Two files answer " + name);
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
    void note(const Request& request);
    Reply carryOut(const Request& request, const std::string& body);
    void remember();
    void order(const std::string& operation, Order order);
    Order nextOrder(const std::string& operation);

    mutable std::mutex mutex; // around all that follows, but for the servers
    std::function<double()> now;
    Memory memory;
    bool forgetful = false; // the memory could not be written
    World world;
    std::ofstream requests;
    std::vector<Seen> seen;
    std::set<std::string> unknown;
    std::map<std::string, std::deque<Order>> orders;

    ChatServer chat;
    std::array<std::unique_ptr<HttpServer>, 3> http; // by Kind
};

Servers::House::House(Options options)
    : now(options.now ? std::move(options.now) : systemTime), memory(options.memory), world(memory.load()) {
    world.figures.emplace("country", options.country);
    world.figures.merge(Record(firstFigures()));
    if (!memory.save(world))
        throw std::runtime_error("The servers can't write to the folder " + options.memory);
    if (!options.requests.empty()) {
        requests.open(options.requests, std::ios::binary);
        if (!requests) throw std::runtime_error("The servers can't write the file " + options.requests);
    }
    for (const Kind kind : {Kind::PreLogin, Kind::Game, Kind::Content})
        http[size_t(kind)] =
            std::make_unique<HttpServer>([this, kind](std::string_view target, const std::string& body) {
                return answer(kind, target, body);
            });
}

Servers::House::~House() {
    for (auto& server : http) server.reset();
    remember();
}

Reply Servers::House::answer(Kind kind, std::string_view target, const std::string& body) {
    const Request request = read(kind, target);
    std::lock_guard lock(mutex);
    note(request);
    const Order order = nextOrder(request.name);
    if (!order.carriedOut) return order.reply;

    Reply reply = carryOut(request, body);
    remember();
    reply.delay = order.reply.delay;
    if (reply.delay == never) reply.body.clear();
    return reply;
}

void Servers::House::note(const Request& request) {
    seen.push_back({request.operation, request.arguments.all()});
    if (requests.is_open()) requests << seen.back().line() << std::endl;
}

Reply Servers::House::carryOut(const Request& request, const std::string& body) {
    const auto operation = operations().find({request.kind, request.name});
    if (operation == operations().end()) {
        unknown.insert(request.name);
        return {.status = request.kind == Kind::Content ? 404 : 200, .body = "Fail"};
    }
    Player nobody;
    const std::string& id = request.arguments["user_id"];
    Call call{world,
              id.empty() ? nobody : world.player(id),
              request.arguments,
              now() + number(world.figures["time"]),
              body,
              chat.port()};
    return {.body = operation->second(call)};
}

void Servers::House::remember() {
    if (memory.save(world) || std::exchange(forgetful, true)) return;
    std::cerr << "The servers can't write their memory any more\n";
}

void Servers::House::order(const std::string& operation, Order order) {
    std::lock_guard lock(mutex);
    if (order.times > 0) orders[operation].push_back(std::move(order));
}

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

int Servers::chatPort() const { return house_->chat.port(); }

void Servers::fail(std::string operation, int times) {
    house_->order(operation, {false, {.status = 500}, times});
}

void Servers::beSilent(std::string operation, int times) {
    house_->order(operation, {true, {.delay = never}, times});
}

void Servers::delay(std::string operation, double seconds, int times) {
    house_->order(operation, {true, {.delay = inWords(seconds)}, times});
}

void Servers::answer(std::string operation, std::string body, int times) {
    house_->order(operation, {false, {.body = std::move(body)}, times});
}

void Servers::set(std::string name, std::string value) {
    std::lock_guard lock(house_->mutex);
    World& world = house_->world;
    if (name == "time") value = inWords(number(world.figures[name]) + number(value));
    const auto player = world.players.find(world.figures["signed_in"]);
    Record& figures = world.figures.contains(name)    ? world.figures
                      : player != world.players.end() ? player->second.figures
                                                      : world.newcomer;
    figures[std::move(name)] = std::move(value);
}

std::optional<std::string> Servers::figure(const std::string& name) const {
    std::lock_guard lock(house_->mutex);
    World& world = house_->world;
    const auto player = world.players.find(world.figures["signed_in"]);
    for (const Record* figures :
         {&world.figures, player != world.players.end() ? &player->second.figures : &world.newcomer})
        if (const auto found = figures->find(name); found != figures->end()) return found->second;
    return {};
}

bool Servers::sendChat(std::string_view text) { return house_->chat.tell(text); }

std::vector<Servers::Seen> Servers::seen() const {
    std::lock_guard lock(house_->mutex);
    return house_->seen;
}

void Servers::mark() {
    std::lock_guard lock(house_->mutex);
    house_->seen.clear();
    house_->chat.forgetLines();
}

std::vector<std::string> Servers::unknown() const {
    std::lock_guard lock(house_->mutex);
    return {house_->unknown.begin(), house_->unknown.end()};
}

std::vector<std::string> Servers::chat() const { return house_->chat.lines(); }

} // namespace server
