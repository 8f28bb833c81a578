// Plays the scripts again with each kind of request going wrong in each way, and wanders for ten hours.
//
//   velonix-sweep [PATTERN]     only the cases whose names the regular expression finds
//
// The home of a case that fails stays in the folder "swept" beside the program, with the game's logs.

#include "desktop/pictures/StandIns.h"
#include "server/Checkout.h"
#include "tests/sweep/Days.h"
#include "tests/sweep/Jobs.h"

#include <iostream>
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

// Each up to its first mishap of its own: two at once may lose what one must not.
std::vector<Play> scripts() {
    const auto harms = [](const desktop::Line& line) {
        static const std::regex forms("^(server (fail|silent|delay|answer)|kill|wander)");
        return std::regex_search(line.written, forms);
    };
    std::vector<Play> plays;
    for (const fs::path& path : std::set<fs::path>{fs::directory_iterator(inCheckout("tests/play")), {}}) {
        if (path.extension() != ".play") continue;
        auto& lines = plays.emplace_back(readPlay(path.stem(), contentOf(path))).script.lines;
        lines.erase(std::ranges::find_if(lines, harms), lines.end());
    }
    return plays;
}

struct Place {
    const Play* play;
    Target target;
    double time;
};
using Places = std::map<std::string, Place>; // by the popup and the kind of request

// Keeps for each the play that comes to it soonest.
void notePlaces(Places& places, const Play& play, const std::string& requests) {
    std::istringstream lines(requests);
    std::map<std::string, int> sent;
    double time = 0;
    for (std::string popup, kind; lines >> time >> popup && std::getline(lines >> std::ws, kind);) {
        const Place place{&play, {kind, sent[kind]++}, time};
        // Every screen writes the same logs, and none waits for their answers.
        if (kind.substr(0, kind.find(' ')).ends_with("_log?")) popup = "any";
        Place& known = places.try_emplace(popup + " " + kind, place).first->second;
        if (time < known.time) known = place;
    }
}

// Plays every script once, unless that was done since it and this program were last changed.
Places survey(const std::vector<Play>& plays) {
    const auto fileOf = [](const Play& play) { return swept / "surveys" / (play.script.name + ".txt"); };
    std::vector<Job> jobs;
    for (const Play& play : plays) {
        std::error_code none;
        const auto time = fs::last_write_time(fileOf(play), none);
        if (time > fs::last_write_time("/proc/self/exe") &&
            time > fs::last_write_time(inCheckout("tests/play/" + play.script.name + ".play")))
            continue;
        jobs.push_back({play.script.name, {[&] {
                            std::ofstream file(fileOf(play));
                            survey(play, file);
                        }}});
    }
    runAll(jobs, swept / "surveys", [&](size_t job, const std::string& failure) {
        if (!failure.empty()) std::cout << jobs[job].name << " is surveyed only in part: " << failure << '\n';
        fs::remove_all(swept / "surveys" / jobs[job].name);
    });
    Places places;
    for (const Play& play : plays) notePlaces(places, play, contentOf(fileOf(play)));
    return places;
}

// "cards_packs.CardPackShop.insert_card.2.late"
void addMishaps(std::vector<Job>& jobs, const Places& places) {
    std::map<std::string, int> alike;
    for (const auto& [key, place] : places) {
        std::string name = place.play->script.name + "." + key.substr(0, key.find('?'));
        std::ranges::replace(name, ' ', '.');
        name += "." + std::to_string(++alike[name]);
        for (const Mishap& mishap : mishaps())
            jobs.push_back({name + "." + std::string(mishap.name),
                            {[&place = place, &mishap] { suffer(*place.play, place.target, mishap); },
                             [&place = place] { startAgain(*place.play); }}});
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
            jobs.push_back({name,
                            {[&play] {
                                 std::ostringstream unread;
                                 survey(play, unread);
                             },
                             [&play] { startAgain(play); }}});
        }
    }
}

} // namespace

int main(int count, char** words) {
    desktop::useStandInPictures();
    const std::vector<Play> plays = scripts();
    const Places places = survey(plays);
    std::list<Play> wanders;
    std::vector<Job> jobs;
    addWanders(jobs, wanders);
    addMishaps(jobs, places);
    const std::regex wanted(count > 1 ? words[1] : "");
    std::erase_if(jobs, [&](const Job& job) { return !std::regex_search(job.name, wanted); });
    std::cout << places.size() << " kinds of request in " << plays.size() << " scripts; " << jobs.size()
              << " cases\n";

    size_t failed = 0;
    runAll(jobs, swept, [&](size_t job, const std::string& failure) {
        if (failure.empty()) return void(fs::remove_all(swept / jobs[job].name));
        ++failed;
        std::cout << jobs[job].name << ": " << failure << std::endl;
    });
    std::cout << jobs.size() - failed << " passed, " << failed << " failed\n";
    return failed > 0 || jobs.empty();
}
