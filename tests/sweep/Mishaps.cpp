#include "tests/sweep/Mishaps.h"

#include "server/Http.h"

namespace sweep {

namespace {

using server::Reply;
using Answer = const Mishap::Answer&;

constexpr std::string_view scraps[] = {"-1",         "0",           "99999999999999999999",
                                       "2147483647", "-2147483648", "|",
                                       ",",          "_",           "\n",
                                       " ",          "%s%n",        "\xff\xfe",
                                       "../",        "\"",          "NaN",
                                       "가",         {"\0", 1}};

Reply delayed(Reply reply, const char* seconds) { return reply.delay = seconds, reply; }

Reply cutShort(Answer answer) {
    Reply reply = answer();
    reply.body.resize(reply.body.size() / 2);
    return reply;
}

// Keeps the rough shape of the answer.
Reply noise(Answer answer) {
    Reply reply = answer();
    std::minstd_rand dice(unsigned(reply.body.size()) + 1);
    std::string body;
    for (const char letter : reply.body + std::string(8, '0'))
        dice() % 6 == 0 ? body += scraps[dice() % std::size(scraps)] : body += letter;
    reply.body = std::move(body);
    return reply;
}

// Keeps its lines and its markers, so that its readers get far into it.
Reply oddValues(Answer answer) {
    Reply reply = answer();
    std::minstd_rand dice(unsigned(reply.body.size()) + 1);
    std::istringstream lines(std::exchange(reply.body, {}));
    for (std::string line; std::getline(lines, line); reply.body += '\n') {
        const std::string_view scrap = scraps[dice() % std::size(scraps)];
        reply.body += line.starts_with("##") || scrap == "\n" || dice() % 4 ? line : scrap;
    }
    return reply;
}

// The game waits for this answer meanwhile, so it ends at the same place each time.
[[noreturn]] void kill() { std::_Exit(0); }

constexpr Mishap all[] = {
    {"fails", [](Answer) { return Reply{.status = 500}; }},
    {"silent", [](Answer answer) { return answer(), Reply{.delay = "never"}; }},
    {"late", [](Answer answer) { return delayed(answer(), "8"); }},
    {"cut-short", cutShort},
    {"noise", noise},
    {"odd-values", oddValues, 2},
    {"kill-before", [](Answer) -> Reply { kill(); }},
    {"kill-after", [](Answer answer) -> Reply { answer(), kill(); }},
};

} // namespace

std::span<const Mishap> mishaps() { return all; }

std::string kindOf(const server::Servers::Seen& request) {
    std::string kind = request.operation;
    if (!kind.ends_with('?')) return kind; // a file
    for (const auto& [name, value] : request.arguments) {
        // Slots, storeys and ingredients by their numbers are all sent alike.
        std::string plain;
        std::ranges::copy_if(name, std::back_inserter(plain), [](char c) { return c < '0' || c > '9'; });
        const bool tells = name == "type" && request.operation.ends_with("interaction?");
        kind += " " + plain + (tells ? "=" + value : "");
    }
    return kind;
}

} // namespace sweep
