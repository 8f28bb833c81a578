// Plays the scripts again with each kind of request going wrong in each way, each change refused once, what a
// start asks for away for good, requests overtaking each other, and the player leaving in the middle of each
// deed. Then it wanders for ten hours.
//
//   velonix-sweep [PATTERN]     only the cases whose names the regular expression finds
//
// The home of a case that fails stays in the folder "swept" beside the program, with the game's logs.

#include "desktop/Player.h"
#include "desktop/pictures/StandIns.h"
#include "desktop/sounds/StandInSounds.h"
#include "server/Checkout.h"
#include "tests/sweep/Days.h"
#include "tests/sweep/Jobs.h"
#include "tests/sweep/Losses.h"

#include <iostream>
#include <iterator>
#include <list>
#include <regex>

namespace fs = std::filesystem;
using desktop::need;
using namespace sweep;

namespace {

const fs::path swept = fs::read_symlink("/proc/self/exe").parent_path() / "swept";

std::string contentOf(const fs::path& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

// A script's later days are played with the options of its first.
std::list<Play> scripts() {
    std::list<Play> plays;
    for (const fs::path& first : std::set<fs::path>{fs::directory_iterator(inCheckout("tests/play")), {}}) {
        if (first.extension() != ".play") continue;
        fs::path path = first;
        for (int day = 1; fs::exists(path); ++day, path = path.parent_path() / "next" / path.filename()) {
            Play play = readPlay(first.stem().string() + (day > 1 ? "-day" + std::to_string(day) : ""),
                                 contentOf(path));
            if (day > 1) play.dayBefore = &plays.back(), play.options = plays.back().options;
            plays.push_back(std::move(play));
        }
    }
    return plays;
}

// These days, after those that come before the play.
Job jobOf(std::string name, const Play& play, std::vector<std::function<void()>> days) {
    for (const Play* before = play.dayBefore; before; before = before->dayBefore)
        days.insert(days.begin(), [before] { live(*before); });
    return {std::move(name), std::move(days)};
}

fs::path surveyOf(const Play& play) { return swept / "surveys" / (play.script.name + ".txt"); }
fs::path heldAfter(const Play& play) { return surveyOf(play).replace_extension("held"); }

struct Request {
    double time;
    bool alone, changes;
    int breaks; // in its answer
    std::string place, kind;
};

std::vector<Request> requestsOf(const Play& play) {
    std::vector<Request> all;
    std::ifstream lines(surveyOf(play));
    for (Request one; lines >> one.time >> one.alone >> one.changes >> one.breaks >> one.place &&
                      std::getline(lines >> std::ws, one.kind);)
        all.push_back(one);
    return all;
}

// Plays every script once, unless that was done since they and this program were last changed.
void survey(const std::list<Play>& plays) {
    auto changed = fs::last_write_time("/proc/self/exe");
    for (const auto& file : fs::recursive_directory_iterator(inCheckout("tests/play")))
        changed = std::max(changed, file.last_write_time());
    std::vector<Job> jobs;
    for (const Play& play : plays) {
        if (std::error_code none; fs::last_write_time(heldAfter(play), none) > changed) continue;
        jobs.push_back(jobOf(play.script.name, play, {[&] {
                                 std::ofstream requests(surveyOf(play));
                                 save(survey(play, requests), heldAfter(play));
                             }}));
    }
    runAll(jobs, swept / "surveys", [&](size_t job, const std::string& failure) {
        if (!failure.empty()) std::cout << jobs[job].name << " is surveyed only in part: " << failure << '\n';
        fs::remove_all(swept / "surveys" / jobs[job].name);
    });
}

struct Place {
    const Play* play;
    Target target;
    int breaks;                          // in its answer
    std::tuple<bool, bool, double> cost; // after another mishap, on a later day, and how late
};
using Places = std::map<std::string, Place>; // by the popup and the kind of request

// Keeps for each the play that comes to it most simply.
void notePlaces(Places& places, const Play& play) {
    // These go on below every popup, and none waits for their answers.
    static const std::regex chores(R"(^(\w+_log|interactuuid|get_time_stamp|update_quest_prc)\?)");
    std::map<std::string, int> sent;
    for (const auto& [time, alone, changes, breaks, popup, kind] : requestsOf(play)) {
        const Place place{&play, {kind, sent[kind]++}, breaks, {!alone, play.dayBefore != nullptr, time}};
        const bool isChore = std::isupper(popup[0]) && std::regex_search(kind, chores);
        Place& known = places.try_emplace((isChore ? "building" : popup) + " " + kind, place).first->second;
        if (place.cost < known.cost) known = place;
    }
}

// The script lets this operation go wrong itself.
bool disturbs(const Play& play, const std::string& operation) {
    return std::ranges::any_of(play.script.lines, [&](const desktop::Line& line) {
        return line.has("OP") && line.text("OP") + "?" == operation;
    });
}

// "mail_all.refused.delete_interaction.2": the first change of each kind in each script. What every start
// sends is refused once in all.
void addRefusals(std::vector<Job>& jobs, const std::list<Play>& plays) {
    std::set<std::string> known;
    for (const Play& play : plays) {
        std::map<std::string, int> sent, alike;
        for (const auto& [time, alone, changes, breaks, place, kind] : requestsOf(play)) {
            const Target target{kind, sent[kind]++};
            const bool isLoading = std::islower(place[0]) && place != "building";
            const std::string change = (isLoading ? "" : play.script.name + " ") + kind;
            if (!changes || disturbs(play, kind.substr(0, kind.find(' '))) || !known.insert(change).second)
                continue;
            const std::string name = play.script.name + ".refused." + kind.substr(0, kind.find('?'));
            jobs.push_back(jobOf(name + "." + std::to_string(++alike[name]), play,
                                 {[&play, target] { refuse(play, target, loadHeld(heldAfter(play))); }}));
        }
    }
}

// The ways to leave; each has a home of its own within that of its case.
constexpr std::pair<const char*, End> ways[] = {{"rest", End::Rest},
                                                {"home", End::Home},
                                                {"quit", End::Quit},
                                                {"kill-before", End::KillBefore},
                                                {"kill-after", End::KillAfter}};

void leaveAndLookIn(std::vector<std::function<void()>>& days, const Play& play, const Target& target,
                    const std::string& way, End end) {
    const auto there = [&play, way] {
        Play copy = play;
        copy.options.home = way;
        return copy;
    };
    days.emplace_back([=, &play] {
        if (play.dayBefore) {
            fs::create_directory(way);
            for (const char* part : {"game", "server", "clock"})
                fs::copy(part, way / fs::path(part), fs::copy_options::recursive);
        }
        leaveAt(there(), target, end);
    });
    days.emplace_back([=] { save(lookIn(there()), way + ".held"); });
}

// Leaving costs nothing, and a kill at most one thing: where it cut a deed in two.
void compareWays() {
    const auto after = [](const std::string& way) { return loadHeld(way + ".held"); };
    const Held nothing = after("kill-before"), all = after("rest");
    const auto cut = strangeIn(after("kill-after"), nothing, all);
    std::string losses;
    for (const std::string way : {"home", "quit"})
        for (const auto& [name, loss] : strangeIn(after(way), all, all)) losses += way + " " + loss;
    if (cut.size() > 1)
        for (const auto& [name, loss] : cut) losses += "kill " + loss;
    need(losses.empty(), losses);
}

// Changes that follow each other closely are one deed of the player's, with all that it brings about.
struct Deed {
    Target first;
    bool alone;
    std::string place;
    double last = 0;
    std::set<std::string> changes{};
};

std::vector<Deed> deedsOf(const Play& play) {
    constexpr double pause = 0.1;
    std::vector<Deed> deeds;
    std::map<std::string, int> sent;
    for (const auto& [time, alone, changes, breaks, place, kind] : requestsOf(play)) {
        const Target target{kind, sent[kind]++};
        const bool asksTime = kind.starts_with("get_time_stamp?"); // changes wait for its answer
        if (!changes && !asksTime) continue;
        if (deeds.empty() || time > deeds.back().last + pause) deeds.push_back({target, alone, place});
        deeds.back().last = time;
        if (changes) deeds.back().changes.insert(kind);
    }
    return deeds;
}

// The script doesn't let more than one of its requests go wrong by itself.
bool isPlain(const Deed& deed, const Play& play) {
    return std::ranges::none_of(play.script.lines, [&](const desktop::Line& line) {
        return line.has("OP") && (line.has("N") || !line.written.starts_with("server fail")) &&
               std::ranges::any_of(deed.changes, [&](const std::string& kind) {
                   return kind.starts_with(line.text("OP") + "?");
               });
    });
}

// "cards_synthesis.left.ConfirmBox.1": right after the first request of each kind of deed, at each place.
// After a mishap of the script's own come only those that are found nowhere else.
void addLeavings(std::vector<Job>& jobs, const std::list<Play>& plays) {
    std::map<std::string, int> alike;
    std::set<std::pair<std::string, std::set<std::string>>> known;
    for (const bool alone : {true, false}) {
        for (const Play& play : plays) {
            for (const Deed& deed : deedsOf(play)) {
                if (deed.alone != alone || !isPlain(deed, play)) continue;
                const bool isNew = known.emplace(alone ? deed.place : "", deed.changes).second;
                known.emplace("", deed.changes);
                if (!isNew) continue;
                const std::string name = play.script.name + ".left." + deed.place;
                std::vector<std::function<void()>> days;
                for (const auto& [way, end] : ways) leaveAndLookIn(days, play, deed.first, way, end);
                days.emplace_back(compareWays);
                jobs.push_back(jobOf(name + "." + std::to_string(++alike[name]), play, std::move(days)));
            }
        }
    }
}

// "cards_packs.without.insert_user_card?": what a player has asked for, or each kind of change, fails from
// now on and over the next three starts.
void addLastingFailures(std::vector<Job>& jobs, const std::list<Play>& plays) {
    // Without these there is no game. A phone asks for its country until it has one.
    std::set<std::string> known{"country_code",    "prelogin_info?", "user_exist?",
                                "get_time_stamp?", "user_login?",    "interaction?"};
    for (const Play& play : plays) {
        for (const Request& request : requestsOf(play)) {
            const std::string operation = request.kind.substr(0, request.kind.find(' '));
            const std::string name = play.script.name + ".without." + operation;
            if (request.place == "start" ||
                !known.insert(request.changes ? request.kind : operation).second ||
                !known.insert(name).second)
                continue;
            const auto start = [&play, operation] { startWithout(play, operation); };
            jobs.push_back(jobOf(
                name, play, {[&play, operation] { playWithout(play, operation); }, start, start, start}));
        }
    }
}

// All that a script does, over a network on which requests overtake each other.
void addRaces(std::vector<Job>& jobs, const std::list<Play>& plays) {
    for (const Play& play : plays)
        jobs.push_back(jobOf(play.script.name + ".hurried", play,
                             {[&play] { hurry(play); }, [&play] { startAgain(play); }}));
}

// "cards_packs.CardPackShop.insert_card.2.late"
void addMishaps(std::vector<Job>& jobs, const Places& places) {
    std::map<std::string, int> alike;
    for (const auto& [key, place] : places) {
        std::string name = place.play->script.name + "." + key.substr(0, key.find('?'));
        std::ranges::replace(name, ' ', '.');
        name += "." + std::to_string(++alike[name]);
        for (const Mishap& mishap : mishaps()) {
            if (place.breaks < mishap.leastBreaks) continue;
            jobs.push_back(jobOf(name + "." + std::string(mishap.name), *place.play,
                                 {[&place = place, &mishap] { suffer(*place.play, place.target, mishap); },
                                  [&place = place] { startAgain(*place.play); }}));
        }
    }
}

// Twenty times ten minutes for each of three players.
void addWanders(std::vector<Job>& jobs, std::list<Play>& plays) {
    constexpr std::pair<const char*, const char*> players[] = {
        {"veteran", " --player veteran\narrive\nwander 600\nexpect agreed"},
        {"settled", " --player settled --lang en\narrive\nwander 600\nexpect agreed"},
        {"new", "\nwander 600"},
    };
    for (int seed = 1; seed <= 20; ++seed) {
        for (const auto& [player, script] : players) {
            const std::string name = "wander." + std::string(player) + "." + std::to_string(seed);
            const Play& play =
                plays.emplace_back(readPlay(name, "# options: --seed " + std::to_string(seed) + script));
            jobs.push_back({name, {[&play] { stray(play); }, [&play] { startAgain(play); }}});
        }
    }
}

} // namespace

int main(int count, char** words) {
    desktop::useStandInPictures();
    engine::setSoundSource(desktop::standInSounds);
    const std::list<Play> plays = scripts();
    survey(plays);
    Places places;
    for (const Play& play : plays) notePlaces(places, play);
    std::list<Play> wanders;
    std::vector<Job> jobs;
    addWanders(jobs, wanders);
    addMishaps(jobs, places);
    addRefusals(jobs, plays);
    addLastingFailures(jobs, plays);
    addRaces(jobs, plays);
    addLeavings(jobs, plays);
    const std::regex wanted(count > 1 ? words[1] : "");
    std::erase_if(jobs, [&](const Job& job) { return !std::regex_search(job.name, wanted); });
    std::cout << places.size() << " kinds of request in " << plays.size() << " scripts; " << jobs.size()
              << " cases\n";

    size_t passed = 0, known = 0, failed = 0;
    const auto tell = [&] {
        std::cout << passed << " passed, " << known << " known losses, " << failed << " failed" << std::endl;
    };
    runAll(jobs, swept, [&](size_t job, const std::string& failure) {
        const std::string& name = jobs[job].name;
        const std::string_view reason = failure.empty() ? "" : whyUnavoidable(name, failure);
        ++(failure.empty() ? passed : reason.empty() ? failed : known);
        if (!failure.empty())
            std::cout << name << ": " << (reason.empty() ? failure : "known: " + std::string(reason))
                      << std::endl;
        if (failure.empty() || !reason.empty()) fs::remove_all(swept / name);
        if (const size_t done = passed + known + failed; done % 100 == 0 || done == jobs.size()) tell();
    });
    return failed > 0 || jobs.empty();
}
