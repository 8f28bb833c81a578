/*
 * Runs a script's lines against the program and turns a line that doesn't hold into one message.
 * Commands call the time and input methods here, which move the program on by whole frames. A
 * failed need() throws Failed through all of them up to play(), where line_ still points at the
 * line to blame. finish() adds checks on the run as a whole, at the script's end and before a
 * kill.
 */
#include "desktop/Player.h"

#include "desktop/Screen.h"
#include "engine/Loop.h"
#include "engine/scene/TextBox.h"
#include "engine/system/Http.h"
#include "engine/system/Utf8.h"

#include <iostream>

using namespace engine;
using Phase = Events::Phase;

namespace desktop {

static constexpr double frameTime = Loop::frameTime;
static constexpr double tapTime = 5 * frameTime; // how long a finger rests when it taps

static bool isSetting(const Line& line) {
    return line.command->form.starts_with("server") || line.command->form.starts_with("device");
}

// Puts words into the servers' mouth, which may name pictures that nobody has.
static bool invents(const Line& line) {
    return line.command->form.starts_with("server answer") || line.command->form.starts_with("chat");
}

std::string Player::play(const Script& script, const std::function<void()>& launch) {
    script_ = &script;
    line_ = script.lines.data();
    const Line* const end = line_ + script.lines.size();
    try {
        for (; line_ != end && isSetting(*line_); ++line_) line_->command->run(*this, *line_);
        launch();
        program_.frame();
        for (; line_ != end && !program_.closed(); ++line_) {
            // Stopping here skips finish(), so a script cut short isn't checked as a whole.
            if (goesOn && !goesOn(*line_)) return {};
            line_->command->run(*this, *line_);
        }
        finish();
    } catch (const Failed& failed) {
        // A player who closes the window has seen enough.
        if (program_.closed()) return {};
        const std::string where =
            line_ == end ? " at its end" : std::to_string(line_->row) + ": " + line_->written;
        return script.name + ":" + where + ": " + failed.why + "; on the screen: " + textsOnScreen();
    }
    return {};
}

// A question that changes the player goes out too early, and only once. At these the servers merely keep
// their own books: of a new day, a session, and what was shown last.
static bool lacksRow(const std::string& operation) {
    return !server::isAmong(operation,
                            "user_login? make_session? get_user_code? get_subscription_status? "
                            "get_attend_check? get_daily_reset? get_npc_counts? get_quest? quest_prc? "
                            "get_current_event_data? get_event_christmas? get_event_cleanup? "
                            "get_random_user_info? interaction?");
}

static void needNone(std::vector<std::string> names, const std::string& why) {
    std::string all;
    for (const std::string& name : names) all += (all.empty() ? "" : ", ") + name;
    need(all.empty(), why + all);
}

void Player::finish() {
    needNone(servers().unknown(), "the servers don't know ");
    auto changing = servers().changing();
    // Leaves the operations that lacksRow() doesn't excuse.
    std::erase_if(changing, std::not_fn(lacksRow));
    needNone(changing, "the player was changed by what Operations.cpp says only asks: ");
    if (std::ranges::none_of(played(), invents))
        needNone(program_.missing(), "the game asked for what is on no list: ");
}

void Player::kill() {
    finish();
    // Must come before the kill, which exits the process at once.
    std::cerr << program_.remarks();
    program_.kill();
}

// --- Time

void Player::frame() {
    need(!program_.ended(), "the program has ended");
    program_.frame();
    if (afterFrame) afterFrame();
}

void Player::wait(double seconds) {
    // Half a frame less, so that rounding in the summed time can't add a frame: a wait of 5 frames
    // aims at 4.5 and ends after the fifth.
    for (double end = program_.time() + seconds - frameTime / 2; program_.time() < end;) frame();
}

void Player::until(const std::function<bool()>& met, double seconds, const std::string& why) {
    // The condition is asked before the deadline, so one that holds already costs no frame, and
    // one met by the last frame still counts.
    for (double end = program_.time() + seconds - frameTime / 2; !met(); frame())
        need(program_.time() < end, why);
}

void Player::untilQuiet() {
    // One request may follow another a few frames later.
    constexpr double pause = 0.25, longest = 180;
    // frame() would fail now, so there is no waiting by frames.
    if (program_.ended()) return http().goOn(0);
    double busy = program_.time();
    const auto quiet = [&] {
        // In the background requests go out, but their answers wait.
        if (http().pending() > 0 && !loop().stopped()) busy = program_.time();
        return program_.time() - busy >= pause;
    };
    until(quiet, longest, "requests are still under way");
}

void Player::settle() {
    frame();
    // The first frame may have ended the program, and then another would fail.
    if (!program_.ended()) frame();
}

// --- Fingers and keys

void Player::touch(Phase phase, Vec2 at, int finger) {
    // Taken out and put back at the end, so that a finger is listed once and release() finds the
    // one used last.
    std::erase_if(down_, [&](const auto& down) { return down.id == finger; });
    if (phase != Phase::Ended) down_.push_back({finger, at});
    events().touch(phase, {{finger, at}});
    phase == Phase::Ended ? settle() : frame();
}

void Player::release() {
    need(!down_.empty(), "no finger is down");
    touch(Phase::Ended, down_.back().at, down_.back().id);
}

void Player::tap(Vec2 at) {
    touch(Phase::Began, at);
    wait(tapTime);
    touch(Phase::Ended, at);
}

void Player::drag(Vec2 from, Vec2 to, double seconds) {
    touch(Phase::Began, from);
    double start = program_.time();
    for (double share = 0; share < 1;) {
        // Aims at where the finger should be when the coming frame is over. With steady frames, a
        // drag of 3 frames moves to 1/3, 2/3 and 1; one of 0 seconds gets there in a single move.
        share = std::min((program_.time() + frameTime - start) / std::max(seconds, frameTime), 1.0);
        touch(Phase::Moved, from + (to - from) * float(share));
    }
    touch(Phase::Ended, to);
}

void Player::type(const std::string& text) {
    TextBox* box = events().focused();
    need(box, "no text box has the keyboard");
    if (text.empty()) {
        // Empty text clears the box, with one Backspace for each character and not for each byte.
        // The count is taken once, as the box shrinks meanwhile.
        for (auto left = characters(box->text()).size(); left > 0; --left)
            events().key(Events::Key::Backspace);
    } else {
        events().typed(text);
    }
    settle();
}

void Player::key(Events::Key key) {
    events().key(key);
    settle();
}

} // namespace desktop
