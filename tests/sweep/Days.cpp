/*
 * Plays a script in the whole program against its own servers, each time with another disturbance,
 * and checks what the player is left with. `readPlay` makes the play, and a `Day` holds program,
 * player and receipts for one run. Three hooks steer a run: `goesOn` decides whether the script
 * continues, `afterFrame` checks each frame, and `meddle` stands between a request and its answer.
 * `survey` writes down the requests by the same `kindOf` by which `refuse`, `suffer` and `leaveAt`
 * find their target. `lookIn`, `startWithout` and `startAgain` play the next start instead, in the
 * same home.
 */
#include "tests/sweep/Days.h"

#include "Classes/Menu/account/IdCheck.h"
#include "Classes/building/BuildingTick.h"
#include "Classes/data/net/Operations.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/data/rules/Session.h"
#include "Classes/start/StartNotice.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/UpperLayer.h"
#include "Classes/ui/widgets/DebugBox.h"
#include "desktop/Agreed.h"
#include "desktop/Arrive.h"
#include "desktop/Player.h"
#include "desktop/Screen.h"
#include "desktop/Sent.h"
#include "desktop/Wander.h"
#include "engine/Loop.h"
#include "engine/system/Http.h"
#include "server/Http.h"
#include "tests/sweep/Held.h"
#include "tests/sweep/Receipts.h"

#include <cxxabi.h>
#include <iterator>
#include <regex>

using namespace desktop;
using Seen = server::Servers::Seen;

namespace sweep {

namespace {

constexpr double afterMishap = 40; // seconds for which the script goes on

// Called while `Day` initialises its program, so that the old log is taken before the program
// starts.
const Options& withLog(const Options& options) {
    Home(options.home).takeLog();
    return options;
}

// The game, ready for a script.
struct Day {
    explicit Day(const Play& play) : program(withLog(play.options)) {
        // A function that sets its own `afterFrame` replaces this one, so `stray` and `survey`
        // call `watchSpending` again in theirs.
        player.afterFrame = [this] { receipts.watchSpending(); };
    }
    // The hooks refer to locals of the calling function, which are declared before the day and so
    // outlive it, and to members of the day. The servers must let go of them before the members
    // are destroyed.
    ~Day() { program.servers().meddle(nullptr); }
    std::string play(const Script& script) {
        return player.play(script, [this] { program.launch(); });
    }

    // The order matters: player and receipts are built from the program and must be destroyed
    // before it.
    Program program;
    Player player{program};
    Receipts receipts{program.servers()};
};

std::string topPopup() {
    const UpperLayer* top = popups().top();
    if (!top) return "building";
    // The demangled name is allocated with `malloc`, hence `std::free`. Only what follows the last
    // colon is kept: `shop::Basket` would give `Basket`.
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(*top).name(), nullptr, nullptr, nullptr), std::free);
    return std::strrchr(name.get(), ':') ? std::strrchr(name.get(), ':') + 1 : name.get();
}

const engine::Node* startScreen() { return engine::loop().scene()->child("StartScene"); }

bool signingUp() {
    const engine::Node* start = startScreen();
    return start && std::ranges::any_of(start->children(), [](const auto& child) {
               return dynamic_cast<IdCheck*>(child.get());
           });
}

void awaitAnswers(Player& player) {
    // Gives up after 1000 rounds, so a request that stays open does not hold the run forever.
    for (int wait = 0; wait < 1000 && engine::http().pending() > 0 && !player.program().ended(); ++wait)
        player.wait(1);
}

// Goes back to the building as a player would, through error boxes, questions and popups, until nothing more
// opens. Tells whether there was an error box.
bool comeToRest(Player& player) {
    constexpr int calm = 3, round = 15, tries = 10 * round; // a round ends in some taps at random
    bool error = false;
    while (player.touching()) player.release();
    for (int i = 1, quiet = 0; i <= tries; ++i) {
        awaitAnswers(player);
        if (player.program().ended()) return error;
        Building* building = standingBuilding();
        // A tutorial step counts as rest too, since it waits for the player and the gate does not
        // become idle by itself.
        const bool rests = building && engine::events().enabled() &&
                           (building->gate().idle() || building->gate().tutorialStep);
        // Rest must be seen three times in a row. A popup that opens in between sets the count
        // back to 0.
        quiet = rests ? quiet + 1 : 0;
        if (DebugBox::isOpen() || (startScreen() && StartNotice::on(*startScreen()))) {
            error |= DebugBox::isOpen();
            // A box that ends the game cannot be tapped away, so there is nothing more to come
            // back to.
            if (DebugBox::endsGame()) return error;
            player.tap(findPicture("Button_Green_2_1.png").value().box.middle());
        } else if (quiet == calm) {
            return error;
        } else if (i % round == 0 && !runningBuilding() && signingUp()) {
            return wander(player, 130), error; // it waits for the player, and `wander` fails if it is deaf
        } else if (i % round == 0 && !rests) {
            // Every fifteenth try taps at random, for the case that stepping back leads nowhere.
            wander(player, 5);
        } else if (building && !rests) {
            stepBack(player);
        }
        if (!player.program().ended()) player.wait(2);
    }
    throw Failed{"the building does not come to rest; on the screen: " + textsOnScreen()};
}

bool isMishap(const Line& line) {
    static const std::regex forms("^(server (fail|silent|delay|answer)|kill)");
    return std::regex_search(line.written, forms);
}

// No mishap is tried from here on: the game is left to chance, or is too old for the servers.
bool isLast(const Line& line) {
    // `isEnd` adds `kill`, which counts only as the whole line, while these two are known by how
    // they begin.
    return line.written.starts_with("wander") || line.written.starts_with("server set service_state 2");
}

bool isEnd(const Line& line) { return isLast(line) || line.written == "kill"; }

std::string asSent(const Seen& request) {
    // An argument without a name goes without the equals sign: `a` with 1 and a nameless 2 give
    // `&a=1&2` after the operation.
    std::string text = request.operation;
    for (const auto& [name, value] : request.arguments)
        text += "&" + name + (name.empty() ? "" : "=") + value;
    return text;
}

Effect effectOf(const Seen& request) { return operationOf(asSent(request)).effect; }

// It stays the same when a change goes out again with a newer value.
std::string subjectOf(const Seen& request) {
    const std::string text = asSent(request);
    return kindOf(request) + recordOf(operationOf(text), text);
}

// If the servers have no player, an empty one is compared.
Held heldBy(Player& player) { return heldOf(player.servers().player().value_or(server::Player{})); }

// All that the game has kept back is written first.
Held heldNow(Player& player) {
    playerRecord::flush();
    sendWhatWaits();
    return heldBy(player);
}

Held heldInTheEnd(Player& player) {
    // Going to the background and back gives the game the occasion to send what it sends then,
    // before the tables are read. A program that has ended can do none of this and is read as it
    // is.
    if (!player.program().ended()) {
        player.untilQuiet();
        player.program().delegate().enterBackground();
        player.settle();
        player.program().delegate().enterForeground();
        player.untilQuiet();
    }
    return heldBy(player);
}

// A change that goes out again takes a second longer, and so does what follows from it on the screen. The
// script's own waits begin after that.
void awaitWhatIsMeant(Player& player, const Line& line, const std::string& operation,
                      const std::atomic<bool>& answered) {
    // Running out of time is no failure here. The script's line is then played all the same and
    // fails by itself if it must.
    constexpr double longest = 5;
    static const std::regex onScreen(R"(^(tap|press|expect( no)?) (picture )?"(TEXT|NAME)\b.*)"),
        onServers("^expect (no |server|request|agreed).*");
    const std::string form(line.command->form);
    const auto holds = [&] {
        const auto shown = line.has("TEXT") ? findText(line.text("TEXT")) : findPicture(line.text("NAME"));
        // For a line that expects something not to be there, this waits until it has gone.
        return shown.has_value() != form.starts_with("expect no");
    };
    // The end is fixed once, so all waits for one line share the same five seconds.
    const double end = player.program().time() + longest;
    const auto await = [&](const auto& met) {
        while (!met() && player.program().time() < end) player.settle();
    };
    const auto isAnswered = [&] { return answered.load(); };
    const auto asksForIt = [&](const Line& other) {
        return other.has("REQUEST") && other.text("REQUEST").starts_with(operation);
    };
    // Input is held back while the game takes no events, as a tap would be lost then.
    const auto heard = [&] { return answered || engine::events().enabled(); };
    if (std::regex_search(form, std::regex("^(tap|press|drag|key|type|wait)"))) await(heard);
    // A `mark` needs the wait only if some line of the script asks about this very operation.
    const bool counts = form == "mark" && std::ranges::any_of(player.script().lines, asksForIt);
    if (std::regex_match(form, onScreen))
        await(holds);
    else if (!answered && (counts || std::regex_match(form, onServers)))
        await(isAnswered), player.untilQuiet();
}

Script nextStart(const Play& play) {
    std::string samePhone;
    // The last such line wins, so the next start has the account that the phone had in the end.
    for (const Line& line : play.script.lines)
        if (line.written.starts_with("device google_id")) samePhone = line.written;
    // The script may have left the service in state 2, which would keep the next start out.
    return readScript("next start", samePhone + "\nserver set service_state 1\nwait 1");
}

void goWithout(const Play& play, const Script& script, const std::string& operation, bool fromTheStart) {
    // Unless it fails from the start, the operation works until the building stands for the first
    // time. From then on each request for it gets a 500.
    std::atomic<bool> fails = fromTheStart;
    Day day(play);
    day.player.goesOn = [&](const Line& line) {
        if (standingBuilding()) fails = true;
        return !isEnd(line) && !DebugBox::isOpen();
    };
    day.program.servers().meddle([&](const Seen& request, const Mishap::Answer& answer) {
        return fails && request.operation == operation ? server::Reply{.status = 500} : answer();
    });
    day.play(script); // its lines need not hold
    // The script may have broken off while the game was in the background. Its loop is stopped
    // then, and nothing would come to rest.
    if (engine::loop().stopped()) day.program.delegate().enterForeground();
    comeToRest(day.player);
    need(standingBuilding(), "nobody can play");
    day.program.leave();
}

} // namespace

Play readPlay(const std::string& name, const std::string& text) {
    constexpr std::string_view head = "# options:";
    // The fixed options come first, followed by the words of each options line in the text. Other
    // lines give an empty stream and so add nothing.
    std::vector<std::string> words{"--headless", "--play", name, "--home", "."};
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream options(line.starts_with(head) ? line.substr(head.size()) : "");
        words.insert(words.end(), std::istream_iterator<std::string>(options), {});
    }
    Play play{readScript(name, text), readOptions(words)};
    std::erase_if(play.script.lines, [](const Line& line) { return line.command->form.starts_with("shot"); });
    return play;
}

void live(const Play& play) {
    // The day is over at the end of this statement, and only its failure text is left.
    const std::string failure = Day(play).play(play.script);
    need(failure.empty(), failure);
}

void stray(const Play& play) {
    constexpr int each = 10;
    int asked = 0;
    Day day(play);
    day.player.afterFrame = [&] {
        day.receipts.watchSpending();
        need(!DebugBox::isOpen(), "an error box is open");
    };
    day.program.servers().meddle([&](const Seen& request, const Mishap::Answer& answer) {
        // The 10th, 20th, 30th request for the time fails and the others are answered. One failure
        // among ten must not bring up an error box.
        const bool fails = request.operation == "get_time_stamp?" && ++asked % each == 0;
        return fails ? server::Reply{.status = 500} : answer();
    });
    const std::string failure = day.play(play.script);
    need(failure.empty(), failure);
}

Held survey(const Play& play, std::ostream& requests) {
    // Guards what the hooks share, since requests may be answered on another thread than the one
    // that plays.
    std::mutex mutex;
    std::string place = play.dayBefore ? "restart" : "start";
    bool alone = true, hasStood = play.dayBefore;
    Day day(play);
    day.player.afterFrame = [&] {
        const std::lock_guard lock(mutex);
        day.receipts.watchSpending();
        hasStood |= standingBuilding() != nullptr;
        // Before the building has stood once, its absence only means that the game is starting,
        // and `place` keeps its first value.
        if (hasStood && !standingBuilding())
            place = startScreen() ? "restart" : session().isOwner ? "home" : "visit";
    };
    day.player.goesOn = [&](const Line& line) {
        const std::lock_guard lock(mutex);
        if (standingBuilding()) place = topPopup();
        // Once a mishap of the script's own has been played, this stays false for the rest of the
        // run.
        alone = alone && std::ranges::none_of(day.player.played(), isMishap);
        return !isEnd(line);
    };
    day.program.servers().meddle([&](const Seen& request, const Mishap::Answer& answer) {
        const std::lock_guard lock(mutex);
        // Whatever goes wrong after a purchase may lose it.
        const std::string bought(day.receipts.bought());
        const server::Reply reply = answer();
        // One line for each request: time, whether no mishap came before, whether its effect is at
        // least `States`, line breaks in the reply, place and kind. The kind comes last because it
        // may contain spaces. `std::endl` writes the line out at once.
        requests << day.program.time() << ' ' << alone << ' ' << (effectOf(request) >= Effect::States) << ' '
                 << std::ranges::count(reply.body, '\n') << ' '
                 << (bought.empty() ? place : "bought-" + bought) << ' ' << kindOf(request) << std::endl;
        return reply;
    });
    const std::string failure = day.play(play.script);
    need(failure.empty(), failure);
    day.program.servers().meddle({}); // what is sent from here on no replay meets
    return heldInTheEnd(day.player);
}

void refuse(const Play& play, const Target& target, const Held& undisturbed) {
    // The kind begins with the operation. Without a space `find` gives `npos`, and `substr` takes
    // the whole text.
    const std::string operation = target.kind.substr(0, target.kind.find(' '));
    const bool isDraw = operationOf(operation).effect == Effect::Draws;
    std::atomic<bool> refused = false, repeated = false;
    std::string subject;
    // Counts down the requests of this kind: with 0 the first one is hit, with 2 two are let
    // through before. Afterwards it is negative, so no second one is hit.
    int before = target.nth;
    Held untilNow;
    Day day(play);
    day.player.goesOn = [&](const Line& line) {
        sendWhatWaits();
        // Taken anew before each tap until the refusal, so in the end it is the state before the
        // tap that led to it.
        if (isDraw && !refused && line.written.starts_with("tap"))
            untilNow = heldNow(day.player); // before he pays
        if (!refused || isEnd(line)) return !isEnd(line);
        awaitWhatIsMeant(day.player, line, operation, repeated);
        return !isDraw || !DebugBox::isOpen();
    };
    day.program.servers().meddle([&](const Seen& request, const Mishap::Answer& answer) {
        // Stands before the refusal below, so the refused request does not count as its own
        // repetition.
        if (refused && subjectOf(request) == subject) repeated = true;
        if (kindOf(request) != target.kind || before-- != 0) return answer();
        subject = subjectOf(request);
        refused = true;
        return server::Reply{.status = 500};
    });
    const std::string failure = day.play(play.script);
    const bool told = isDraw && DebugBox::isOpen();
    // If an error box told the player of the failed draw, he must hold what he held before it.
    // Otherwise the change must have gone out again, and the end must equal that of an undisturbed
    // run.
    const std::string changes = changesBetween(told ? untilNow : undisturbed, heldInTheEnd(day.player));
    need(refused, "the request was not sent this time: " + failure);
    need(failure.empty() && changes.empty(), failure + changes);
    if (told) comeToRest(day.player);
}

void hurry(Play play) {
    // The play is taken by value because this option is changed for this run only.
    play.options.hurried = true;
    Day day(play);
    day.player.goesOn = [](const Line& line) { return !isEnd(line); };
    day.play(play.script); // its lines may come too early for the answers
    if (engine::loop().stopped()) day.program.delegate().enterForeground();
    day.program.servers().set("service_state", "1");
    if (inWeeklyCheck(gameTime())) day.program.servers().set("time", "+3600"); // nobody plays meanwhile
    try {
        comeToRest(day.player);
    } catch (const Failed&) {
        // The failure is passed over only if the program has ended in the meantime.
        if (!day.program.ended()) throw; // the answer that ends the game may come late
    }
    // What the script has put into the servers' mouth they don't hold.
    const bool invents = std::ranges::any_of(
        play.script.lines, [](const Line& line) { return line.written.starts_with("server answer"); });
    if (!day.program.ended() && standingBuilding() && !invents) expectAgreed(day.player);
    day.program.leave();
}

void suffer(const Play& play, const Target& target, const Mishap& mishap) {
    // Negative means not struck yet. Struck at 100, the script goes on until 140 at most, and
    // stops earlier at another mishap or a last line.
    std::atomic<double> struck = -1;
    int before = target.nth;
    Day day(play);
    day.player.goesOn = [&](const Line& line) {
        return struck < 0 || (day.program.time() < struck + afterMishap && !isMishap(line) && !isLast(line));
    };
    day.program.servers().meddle([&](const Seen& request, const Mishap::Answer& answer) {
        if (kindOf(request) != target.kind || before-- != 0) return answer();
        struck = day.program.time();
        return mishap.reply(answer);
    });
    const std::string failure = day.play(play.script); // after the mishap its lines need not hold
    need(struck >= 0, "the request was not sent this time: " + failure);
    if (engine::loop().stopped()) day.program.delegate().enterForeground();

    // The service is set back to 1 before the game has to find its way back, whatever the script
    // had done to it.
    day.program.servers().set("service_state", "1");
    comeToRest(day.player);
    day.program.leave();
}

void leaveAt(const Play& play, const Target& target, End end) {
    constexpr const char* moment = "0.3";
    std::atomic<bool> sent = false;
    int before = target.nth;
    Day day(play);
    // Ends the script at the first frame after the request, while the answer is still held back by
    // the delay.
    day.player.afterFrame = [&] { need(!sent, "here it ends"); };
    day.program.servers().meddle([&](const Seen& request, const Mishap::Answer& answer) {
        if (kindOf(request) != target.kind || before-- != 0) return answer();
        sent = true;
        // Ends the whole process without destructors, so nothing after it runs. Before `answer()`
        // the servers have not dealt with the request. After it they have, but the game does not
        // learn of it.
        if (end == End::KillBefore) std::_Exit(0);
        server::Reply reply = answer();
        if (end == End::KillAfter) std::_Exit(0);
        reply.delay = moment;
        return reply;
    });
    const std::string failure = day.play(play.script);
    need(sent, "the request was not sent this time: " + failure);
    // `sent` stays true, so the check would fail again in the frames that follow.
    day.player.afterFrame = nullptr;
    if (end == End::Rest) day.player.untilQuiet();
    if (end == End::Quit) {
        playerRecord::flush();
        engine::loop().quit();
        day.program.frame();
    }
    day.program.leave();
}

Held lookIn(const Play& play) {
    constexpr double pause = 10 * 60, day = 24 * 60 * 60; // which would pass by itself
    constexpr double longest = 60;
    {
        const Home home(play.options.home);
        // The kept time goes back by a day less ten minutes: 100000 becomes 14200, and with the
        // day that passes by itself it is 100600. The block closes this `Home` before the program
        // uses the same folder.
        home.keepTime(home.keptTime().value() + pause - day);
    }
    Day next(play);
    next.play(nextStart(play));
    const double end = next.program.time() + longest;
    while (!standingBuilding() && !next.program.ended() && next.program.time() < end) next.player.frame();
    need(!DebugBox::isOpen(), "the next start ends in an error box");
    if (standingBuilding()) arrive(next.player);
    return heldInTheEnd(next.player);
}

void playWithout(const Play& play, const std::string& operation) {
    // With a day before, the player already exists, so the operation may fail from the start.
    // Otherwise it has to work until the building stands.
    goWithout(play, play.script, operation, play.dayBefore != nullptr);
}

void startWithout(const Play& play, const std::string& operation) {
    goWithout(play, nextStart(play), operation, true);
}

void startAgain(const Play& play) {
    Day day(play);
    const Script start = nextStart(play);
    day.play(start);
    // `comeToRest` taps error boxes away, so only its result tells that there was one.
    need(!comeToRest(day.player), "the next start ends in an error box");
    need(!day.program.ended(), "the next start ends the game");
    if (standingBuilding()) expectAgreed(day.player);
    day.receipts.check();
}

} // namespace sweep
