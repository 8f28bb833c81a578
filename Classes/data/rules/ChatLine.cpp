#include "Classes/data/rules/ChatLine.h"

#include "Classes/data/rules/SeasonalEvents.h"

#include <algorithm>
#include <cctype>

namespace {

constexpr size_t none = std::string_view::npos;

char kindSign(std::string_view text) {
    const size_t at = text.find_first_of(":|#");
    return at == none ? '\0' : text[at];
}

// Between the bars, without the empty ones.
std::vector<std::string_view> tokensOf(std::string_view text) {
    std::vector<std::string_view> tokens;
    for (size_t from; (from = text.find_first_not_of('|')) != none;) {
        tokens.push_back(text.substr(from, text.find('|', from) - from));
        text.remove_prefix(from + tokens.back().size());
    }
    return tokens;
}

// Any player can write the tag, and it goes into a path.
std::string iconFile(std::string_view tag) {
    const auto harmless = [](unsigned char c) {
        return c < 128 && (std::isalnum(c) || c == '_' || c == '-');
    };
    if (tag.empty() || !std::ranges::all_of(tag, harmless)) return {};
    return "UI/Dialog/Chatting/ChatIcons/" + std::string(tag) + ".png";
}

ChatLine said(std::string_view line) {
    std::string_view sender = line.substr(0, line.find(':'));
    ChatLine said{.kind = ChatLine::Said, .text = std::string(line.substr(sender.size() + 1))};
    const size_t open = sender.find('('), close = sender.find(')');
    if (open != none && close != none) {
        if (open < close) said.icon = iconFile(sender.substr(open + 1, close - open - 1));
        sender.remove_prefix(close + 1);
    }
    said.sender = sender;
    return said;
}

// The earliest mark counts, and ends the text.
ChatLine::Segment segmentOf(std::string_view text) {
    static constexpr std::pair<std::string_view, ChatLine::Mark> marks[] = {{"^Y^", ChatLine::Yellow},
                                                                            {"^B^", ChatLine::Blue},
                                                                            {"^R^", ChatLine::Red},
                                                                            {"^P^", ChatLine::Violet}};
    size_t end = none;
    ChatLine::Mark found = ChatLine::Unmarked;
    for (const auto& [sign, mark] : marks)
        if (const size_t at = text.find(sign); at < end) end = at, found = mark;
    return {std::string(text.substr(0, end)), found};
}

} // namespace

ChatLine ChatLine::parse(std::string_view line) {
    const char sign = kindSign(line);
    if (sign == ':') return said(line);
    if (sign != '|') return {.text = std::string(line)};
    ChatLine announcement{.kind = Announcement};
    for (const std::string_view token : tokensOf(line)) announcement.segments.push_back(segmentOf(token));
    return announcement;
}

std::optional<std::string> changedChannel(std::string_view text, std::string_view player) {
    const std::string head = std::string(player) + ":changechannel$$$";
    if (!text.starts_with(head)) return {};
    text.remove_prefix(head.size());
    const std::string_view number = text.substr(0, text.find(':'));
    return std::string(number.size() > 3 ? number.substr(0, 1) : number);
}

std::optional<ChatCommand> ChatCommand::parse(std::string_view text, std::string_view player) {
    static constexpr std::string_view kick = "#outkick#", message = "#message#";
    if (kindSign(text) != '#') return {};
    ChatCommand command;
    bool seen = false;
    for (const std::string_view token : tokensOf(text)) {
        if (token.find(kick) != none) {
            const std::string_view whom = token.substr(kick.size());
            command.kicks |= whom == player || whom == "alluser";
            seen = true;
        } else if (token.find(message) != none) {
            command.notice = token.substr(message.size());
            seen = true;
        } else if (const SeasonalEvent* event = eventClosedBy(token)) {
            return ChatCommand{.closes = event};
        }
    }
    return seen ? std::optional(command) : std::nullopt;
}
