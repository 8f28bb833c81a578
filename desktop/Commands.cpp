// The commands of a play script: each is a row with its form and what it does. A form's values are checked by
// their names (Script.cpp); a command that does not hold throws `Failed`.

#include "desktop/Agreed.h"
#include "desktop/Arrive.h"
#include "desktop/Player.h"
#include "desktop/Screen.h"
#include "desktop/Sent.h"
#include "desktop/Wander.h"
#include "engine/Loop.h"
#include "engine/draw/Canvas.h"
#include "engine/system/Device.h"
#include "engine/system/Java.h"
#include "engine/system/Sound.h"

using namespace engine;
using Phase = Events::Phase;

namespace desktop {

namespace {

using P = Player&;
using L = const Line&;

// Values are fetched by the names in a command's form, so `X` and `Y` must be spelt the same in
// each row that uses this. For a drag it is the start.
Vec2 place(L line) { return {line.number("X"), line.number("Y")}; }
// Without `[F]` it is finger 1, so a plain `press X Y`, `move X Y` and `release X Y` belong to one
// touch.
int finger(L line) { return int(line.number("F", 1)); }
// One if the number is left out: `server fail OP` passes 1 to the servers.
int times(L line) { return int(line.number("N", 1)); }
// In seconds, for the `until` commands that give no `[S]`.
double patience(L line) { return line.number("S", 30); }

// The text or the picture that the line names.
std::optional<Shown> shown(L line) {
    // A form names either a text or a picture, and asking for `TEXT` first lets one function serve
    // both kinds of rows. A missing `N` is passed on as none, not as the 1 that `times` would
    // give, so `findPicture` can tell the two apart.
    if (line.has("TEXT")) return findText(line.text("TEXT"));
    return findPicture(line.text("NAME"), line.has("N") ? std::optional(times(line)) : std::nullopt);
}

// Looks just once, and throws if nothing shows: a script has to wait with `until` before it taps
// or presses something that is still to come.
Vec2 middleOfShown(L line) {
    const auto found = shown(line);
    need(found.has_value(), "it does not show");
    return found->box.middle();
}

void tapShown(P p, L line) { p.tap(middleOfShown(line)); }
void expectShown(P, L line) { need(shown(line).has_value(), "it does not show"); }
void expectHidden(P, L line) { need(!shown(line), "it shows"); }
void untilShown(P p, L line) {
    p.until([&] { return shown(line).has_value(); }, patience(line));
}

int sent(P p, L line) { return requestsLike(p.servers(), line.text("REQUEST")); }

// The count has no starting point of its own: a fitting request that `sent` already counts ends
// the wait, too.
void untilSent(P p, L line) {
    p.until([&] { return sent(p, line) > 0; }, patience(line));
}

// Where guests and trash come and go, one tap may be taken by what is in front.
void tapUntilSent(P p, L line) {
    constexpr double longest = 300;
    const double end = p.program().time() + longest;
    // Tries the pictures of this name in turn, a second apart, and begins again when there is no
    // further one. With two on the screen it taps the first, then the second, finds no third, and
    // goes back to the first. If the request is already counted, it taps nothing.
    for (int nth = 1; sent(p, line) == 0; p.wait(1)) {
        // The limit is in the program's time and is checked before each try, also while no picture
        // is found.
        need(p.program().time() < end, "it was not sent");
        const auto found = findPicture(line.text("NAME"), nth);
        if (found) p.tap(found->box.middle());
        nth = found ? nth + 1 : 1;
    }
}

void expectRequests(P p, L line) {
    // The number has to be exact, where `expect request` is content with one or more; `expect
    // requests 0` means the same as `expect no request`.
    const int count = sent(p, line);
    need(count == times(line), std::to_string(count) + " were sent");
}

void expectJava(P, L line) {
    need(javaCalled(line.text("CALL")), "it was not called so, only " + javaCalls());
}

void expectAddress(P, L line) {
    // The whole address has to match, while `expect chat` and `expect sound` accept a part.
    need(lastOpenedAddress() == line.text("URL"),
         "the last one was \"" + std::string(lastOpenedAddress()) + "\"");
}

void expectChat(P p, L line) {
    const auto fits = [&](const std::string& said) { return said.find(line.text("TEXT")) != said.npos; };
    need(std::ranges::any_of(p.servers().chat(), fits), "the chat server got no such line");
}

void expectSound(P, L line) {
    // One text serves both the search and the message of a failure, with each name on a line of
    // its own.
    std::string played;
    for (const auto& name : sound().played()) played += "\n  " + name;
    need(played.find(line.text("NAME")) != played.npos,
         "it was not played, only" + (played.empty() ? " silence" : played));
}

void expectFigure(P p, L line) {
    // Asks the servers anew at each call, so the loop below sees the figure change. One that they
    // don't have equals no value: it uses up the tries and then fails with its own message.
    const auto figure = [&] { return p.servers().figure(line.text("NAME")); };
    // Requests under way are let through before the first comparison. What is compared are texts,
    // so "07" is not "7".
    p.untilQuiet();
    // What is owed goes out again a second after it has failed.
    for (int tries = 0; tries < 3 && figure() != line.text("VALUE") && !p.program().ended(); ++tries) {
        p.wait(1);
        p.untilQuiet();
    }
    const auto value = figure();
    need(value == line.text("VALUE"), value ? "it is \"" + *value + "\"" : "the servers have no such figure");
}

void mark(P p, L) {
    // What still waits has to go out before the servers' mark, or it would be sent after it and be
    // taken for a result of the next commands.
    sendWhatWaits();
    p.servers().mark();
    java().table().forgetCalls();
    sound().forgetPlayed();
}

void answer(P p, L line) {
    std::string body = line.text("BODY");
    // A script's line writes a line break as the two characters `\n`. Each pair is replaced in
    // place and the search goes on from there: `a\nb` becomes two lines, and a body without the
    // pair stays as it is.
    for (size_t at = 0; (at = body.find("\\n", at)) != body.npos;) body.replace(at, 2, "\n");
    p.servers().answer(line.text("OP"), body, times(line));
}

void setFigure(P p, L line) {
    need(p.servers().set(line.text("NAME"), line.text("VALUE")),
         "the servers have no such figure, or the value doesn't fit it");
}

void chat(P p, L line) {
    // The condition itself does the sending. It is tried until the servers take the line, and that
    // success ends the wait, so the line goes out once; after ten seconds without it the command
    // fails.
    p.until([&] { return p.servers().sendChat(line.text("TEXT")); }, 10, "the game is not in the chat");
    p.settle();
}

void shoot(P, L line) {
    // Draws the scene afresh, so that the picture shows what the commands before have changed.
    // Without a scene the canvas is saved as it is.
    if (loop().scene()) canvas().draw(*loop().scene());
    need(canvas().save(line.text("FILE")), "the picture can't be written");
}

// clang-format off
constexpr Command all[] = {
    {"tap guide [S]",                  [](P p, L l) { tapGuide(p, l.number("S", 30)); }},
    {"follow guide",                   [](P p, L) { followGuide(p); }},
    {"tap X Y",                        [](P p, L l) { p.tap(place(l)); }},
    {"tap \"TEXT\"",                   tapShown},
    {"tap picture \"NAME\" [N]",       tapShown},
    {"tap picture \"NAME\" until request \"REQUEST\"", tapUntilSent},
    {"press [F] X Y",                  [](P p, L l) { p.touch(Phase::Began, place(l), finger(l)); }},
    {"press picture \"NAME\" [N]",     [](P p, L l) { p.touch(Phase::Began, middleOfShown(l)); }},
    {"move [F] X Y",                   [](P p, L l) { p.touch(Phase::Moved, place(l), finger(l)); }},
    {"release [F] X Y",                [](P p, L l) { p.touch(Phase::Ended, place(l), finger(l)); }},
    {"release",                        [](P p, L) { p.release(); }},
    {"drag X Y X2 Y2 S",               [](P p, L l) { p.drag(place(l), {l.number("X2"), l.number("Y2")}, l.number("S")); }},
    {"type \"TEXT\"",                  [](P p, L l) { p.type(l.text("TEXT")); }},
    {"key return",                     [](P p, L) { p.key(Events::Key::Return); }},
    {"key back",                       [](P p, L) { p.key(Events::Key::Back); }},
    {"arrive",                         [](P p, L) { arrive(p); }},
    {"arrive at \"TEXT\"",             [](P p, L l) { arriveAt(p, l.text("TEXT")); }},
    {"visit NAME",                     [](P p, L l) { visit(p, l.text("NAME")); }},
    {"succeed",                        [](P, L) { succeed(); }},
    {"tutorial ID",                    [](P p, L l) { startTutorial(p, int(l.number("ID"))); }},
    {"wander S",                       [](P p, L l) { wander(p, l.number("S")); }},

    {"wait S",                         [](P p, L l) { p.wait(l.number("S")); }},
    {"until \"TEXT\" [S]",             untilShown},
    {"until picture \"NAME\" [S]",     untilShown},
    {"until request \"REQUEST\" [S]",  untilSent},

    {"expect \"TEXT\"",                expectShown},
    {"expect no \"TEXT\"",             expectHidden},
    {"expect picture \"NAME\"",        expectShown},
    {"expect no picture \"NAME\"",     expectHidden},
    {"expect request \"REQUEST\"",     [](P p, L l) { need(sent(p, l) > 0, "it was not sent"); }},
    {"expect no request \"REQUEST\"",  [](P p, L l) { need(sent(p, l) == 0, "it was sent"); }},
    {"expect requests N \"REQUEST\"",  expectRequests},
    {"expect java \"CALL\"",           expectJava},
    {"expect address \"URL\"",         expectAddress},
    {"expect chat \"TEXT\"",           expectChat},
    {"expect sound \"NAME\"",          expectSound},
    {"expect server NAME VALUE",       expectFigure},
    {"expect agreed",                  [](P p, L) { expectAgreed(p); }},
    {"mark",                           mark},

    {"server fail OP [N]",             [](P p, L l) { p.servers().fail(l.text("OP"), times(l)); }},
    {"server silent OP [N]",           [](P p, L l) { p.servers().beSilent(l.text("OP"), times(l)); }},
    {"server delay OP S [N]",          [](P p, L l) { p.servers().delay(l.text("OP"), l.number("S"), times(l)); }},
    {"server answer OP \"BODY\" [N]",  answer},
    {"server set NAME VALUE",          setFigure},
    {"chat \"TEXT\"",                  chat},

    {"device store pays",              [](P p, L) { p.program().device().setStorePays(true); }},
    {"device store cancels",           [](P p, L) { p.program().device().setStorePays(false); }},
    {"device ad ready",                [](P p, L) { p.program().device().setAdReady(true); }},
    {"device ad none",                 [](P p, L) { p.program().device().setAdReady(false); }},
    {"device SERVICE VALUE",           [](P p, L l) { p.program().device().set(l.text("SERVICE"), l.text("VALUE")); }},
    {"background",                     [](P p, L) { p.program().delegate().enterBackground(); }},
    {"foreground",                     [](P p, L) { p.program().delegate().enterForeground(); }},
    {"kill",                           [](P p, L) { p.kill(); }},
    {"shot FILE",                      shoot},
};
// clang-format on

} // namespace

// The span points into the constant table, which lasts as long as the program, so a caller may
// keep it. A new command needs a row there whose form has the names that its function asks the
// line for.
std::span<const Command> commands() { return all; }

} // namespace desktop
