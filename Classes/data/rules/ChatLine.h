#pragma once

// What the texts of the chat mean. The first of ":", "|" and "#" in a text tells its kind.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct SeasonalEvent;

struct ChatLine {
    enum Kind { Said, Announcement, Plain } kind = Plain;

    // --- "(icon)sender:text"; a plain line is all text
    std::string icon{}; // the picture's file; empty without one, and for a tag that is no harmless name
    std::string sender{}, text{};

    // --- "|gold^Y^|cream"
    enum Mark { Unmarked, Yellow, Blue, Red, Violet };
    struct Segment {
        std::string text;
        Mark mark = Unmarked;
        bool operator==(const Segment&) const = default;
    };
    std::vector<Segment> segments{};

    static ChatLine parse(std::string_view line);
    bool operator==(const ChatLine&) const = default;
};

// The number in "player:changechannel$$$12"; none for any other text.
std::optional<std::string> changedChannel(std::string_view text, std::string_view player);

// What the server orders by a text such as "#message#Back soon|#outkick#alluser".
struct ChatCommand {
    bool kicks = false; // this player
    std::optional<std::string> notice{};
    const SeasonalEvent* closes = nullptr;

    // None for a text without a command.
    static std::optional<ChatCommand> parse(std::string_view text, std::string_view player);
};
