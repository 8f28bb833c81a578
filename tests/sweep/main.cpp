// Plays the scripts again with each kind of request going wrong in each way, each change refused once, what a
// start asks for away for good, and requests overtaking each other. Then it wanders for ten hours.
//
//   velonix-sweep [PATTERN]     only the cases whose names the regular expression finds
//
// The home of a case that fails stays in the folder "swept" beside the program, with the game's logs.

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
                                 const Held held = survey(play, requests);
                                 std::ofstream file(heldAfter(play));
                                 std::ranges::copy(held, std::ostream_iterator<std::string>(file, "\n"));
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
            jobs.push_back(jobOf(name + "." + std::to_string(++alike[name]), play, {[&play, target] {
                                     std::ifstream lines(heldAfter(play));
                                     Held held;
                                     for (std::string line; std::getline(lines, line);) held.insert(line);
                                     refuse(play, target, held);
                                 }}));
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
            jobs.push_back({name, {[&play] { live(play); }, [&play] { startAgain(play); }}});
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
