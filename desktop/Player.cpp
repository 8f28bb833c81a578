#include "desktop/Player.h"

#include "desktop/Screen.h"
#include "engine/Loop.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/TextBox.h"

#include <iterator>

using namespace engine;
using Phase = Events::Phase;

namespace desktop {

namespace {

constexpr double frameTime = Loop::frameTime;
constexpr double tapTime = 5 * frameTime; // how long a finger rests when it taps

struct Failed {
    std::string why;
};

void need(bool held, const std::string& why) {
    if (!held) throw Failed{why};
}

std::vector<ShownText> onScreen() {
    return loop().scene() ? shownTexts(*loop().scene()) : std::vector<ShownText>{};
}

// The topmost text that contains this one, or nothing.
std::optional<ShownText> find(const std::string& text) {
    std::optional<ShownText> found;
    for (auto& shown : onScreen()) {
        if (shown.text.find(text) != text.npos) found = std::move(shown);
    }
    return found;
}

// With line breaks in one way only, so that it stays one line.
std::string replaced(std::string text, std::string_view from, std::string_view to) {
    for (size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size())
        text.replace(at, from.size(), to);
    return text;
}

std::string inWords(const std::vector<ShownText>& texts) {
    std::string words;
    for (const auto& shown : texts) words += " \"" + replaced(shown.text, "\n", "\\n") + "\"";
    return words.empty() ? " no text" : words;
}

std::vector<std::string> split(const std::string& line) {
    std::istringstream words(line);
    return {std::istream_iterator<std::string>(words), {}};
}

std::string_view operation(std::string_view word) {
    return word.substr(0, word.size() - word.ends_with('?'));
}

// "ARG=*X" is an argument that ends in X.
bool fits(std::string_view wanted, std::string_view sent) {
    size_t value = wanted.find('=') + 1;
    if (!wanted.substr(value).starts_with('*')) return sent == wanted;
    return sent.starts_with(wanted.substr(0, value)) &&
           sent.substr(value).ends_with(wanted.substr(value + 1));
}

// The same operation, and the wanted arguments in any order among others.
bool matches(const std::string& wanted, const std::string& sent) {
    auto wants = split(wanted), has = split(sent);
    if (has.empty() || operation(wants[0]) != operation(has[0])) return false;
    return std::all_of(wants.begin() + 1, wants.end(), [&](const auto& want) {
        return std::any_of(has.begin() + 1, has.end(), [&](const auto& word) { return fits(want, word); });
    });
}

void shoot(const std::string& file) {
    if (loop().scene()) canvas().draw(*loop().scene());
    need(canvas().save(file), "the picture can't be written");
}

} // namespace

std::span<const Command> Player::commands() {
    static const Command all[] = {
        {"tap X Y",
         [](Player& p, const Line& line) {
             p.tap({line.number("X"), line.number("Y")});
         }},
        {"tap \"TEXT\"",
         [](Player& p, const Line& line) {
             auto shown = find(line.text("TEXT"));
             need(shown.has_value(), "it does not show");
             p.tap(shown->box.middle());
         }},
        {"press [F] X Y", [](Player& p, const Line& line) { p.touch(Phase::Began, line); }},
        {"move [F] X Y", [](Player& p, const Line& line) { p.touch(Phase::Moved, line); }},
        {"release [F] X Y", [](Player& p, const Line& line) { p.touch(Phase::Ended, line); }},
        {"drag X Y X2 Y2 S",
         [](Player& p, const Line& line) {
             p.drag({line.number("X"), line.number("Y")}, {line.number("X2"), line.number("Y2")},
                    line.number("S"));
         }},
        {"type \"TEXT\"", [](Player& p, const Line& line) { p.type(line.text("TEXT")); }},
        {"key back", [](Player& p, const Line&) { events().key(Events::Key::Back), p.settle(); }},

        {"wait S", [](Player& p, const Line& line) { p.wait(line.number("S")); }},
        {"until \"TEXT\" [S]",
         [](Player& p, const Line& line) {
             p.until([&] { return find(line.text("TEXT")).has_value(); }, line.number("S", 30));
         }},
        {"until request \"REQUEST\" [S]",
         [](Player& p, const Line& line) {
             p.until([&] { return p.sent(line) > 0; }, line.number("S", 30));
         }},
        {"expect \"TEXT\"",
         [](Player&, const Line& line) { need(find(line.text("TEXT")).has_value(), "it does not show"); }},
        {"expect no \"TEXT\"", [](Player&, const Line& line) { need(!find(line.text("TEXT")), "it shows"); }},
        {"expect request \"REQUEST\"",
         [](Player& p, const Line& line) { need(p.sent(line) > 0, "it was not sent"); }},
        {"expect no request \"REQUEST\"",
         [](Player& p, const Line& line) { need(p.sent(line) == 0, "it was sent"); }},
        {"expect requests N \"REQUEST\"",
         [](Player& p, const Line& line) {
             int sent = p.sent(line);
             need(sent == line.number("N"), std::to_string(sent) + " were sent");
         }},
        {"mark", [](Player& p, const Line&) { p.servers().mark(); }},

        {"server fail OP [N]",
         [](Player& p, const Line& line) { p.servers().fail(line.text("OP"), int(line.number("N", 1))); }},
        {"server silent OP [N]",
         [](Player& p, const Line& line) {
             p.servers().beSilent(line.text("OP"), int(line.number("N", 1)));
         }},
        {"server delay OP S [N]",
         [](Player& p, const Line& line) {
             p.servers().delay(line.text("OP"), line.number("S"), int(line.number("N", 1)));
         }},
        {"server answer OP \"BODY\" [N]",
         [](Player& p, const Line& line) {
             auto body = replaced(line.text("BODY"), "\\n", "\n");
             p.servers().answer(line.text("OP"), body, int(line.number("N", 1)));
         }},
        {"server set NAME VALUE",
         [](Player& p, const Line& line) { p.servers().set(line.text("NAME"), line.text("VALUE")); }},
        {"device SERVICE VALUE",
         [](Player& p, const Line& line) {
             p.program_.device().set(line.text("SERVICE"), line.text("VALUE"));
         }},

        {"background", [](Player& p, const Line&) { p.program_.delegate().enterBackground(); }},
        {"foreground", [](Player& p, const Line&) { p.program_.delegate().enterForeground(); }},
        {"shot FILE", [](Player&, const Line& line) { shoot(line.text("FILE")); }},
    };
    return all;
}

std::string Player::play(const Script& script, const std::function<void()>& launch) {
    auto isSetting = [](const Line& each) {
        return each.command->form.starts_with("server") || each.command->form.starts_with("device");
    };
    auto line = script.lines.begin(), end = script.lines.end();
    try {
        for (; line != end && isSetting(*line); ++line) line->command->run(*this, *line);
        launch();
        program_.frame();
        for (; line != end && !program_.closed(); ++line) line->command->run(*this, *line);
    } catch (const Failed& failed) {
        // A player who closes the window has seen enough.
        if (program_.closed()) return {};
        return script.name + ":" + std::to_string(line->row) + ": " + line->written + ": " + failed.why +
               "; on the screen:" + inWords(onScreen());
    }
    return {};
}

void Player::frame() {
    need(!program_.ended(), "the program has ended");
    program_.frame();
}

void Player::wait(double seconds) {
    for (double end = program_.time() + seconds - frameTime / 2; program_.time() < end;) frame();
}

void Player::until(const std::function<bool()>& met, double seconds) {
    for (double end = program_.time() + seconds - frameTime / 2; !met(); frame()) {
        need(program_.time() < end, "it did not come");
    }
}

// The game hears of an input in the next frame, and what it sends then goes out in the one after.
void Player::settle() {
    frame();
    frame();
}

void Player::touch(Phase phase, Vec2 at, int finger) {
    events().touch(phase, {{finger, at}});
    frame();
}

void Player::touch(Phase phase, const Line& line) {
    touch(phase, {line.number("X"), line.number("Y")}, int(line.number("F", 1)));
}

void Player::tap(Vec2 at) {
    touch(Phase::Began, at);
    wait(tapTime);
    touch(Phase::Ended, at);
    frame();
}

void Player::drag(Vec2 from, Vec2 to, double seconds) {
    touch(Phase::Began, from);
    double start = program_.time();
    for (double share = 0; share < 1;) {
        share = std::min((program_.time() + frameTime - start) / std::max(seconds, frameTime), 1.0);
        touch(Phase::Moved, from + (to - from) * float(share));
    }
    touch(Phase::Ended, to);
    frame();
}

void Player::type(const std::string& text) {
    TextBox* box = events().focused();
    need(box, "no text box has the keyboard");
    if (text.empty()) {
        auto begins = [](char c) { return (c & 0xC0) != 0x80; };
        for (auto left = std::ranges::count_if(box->text(), begins); left > 0; --left)
            events().key(Events::Key::Backspace);
    } else {
        events().typed(text);
    }
    settle();
}

int Player::sent(const Line& line) const {
    auto seen = program_.servers().seen();
    return int(std::ranges::count_if(
        seen, [&](const auto& request) { return matches(line.text("REQUEST"), request.line()); }));
}

} // namespace desktop
