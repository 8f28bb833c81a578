#include "desktop/Wander.h"

#include "Classes/ui/Popups.h"
#include "Classes/ui/UpperLayer.h"
#include "Classes/ui/widgets/DebugBox.h"
#include "desktop/Arrive.h"
#include "desktop/Player.h"
#include "desktop/Screen.h"
#include "engine/Loop.h"
#include "engine/scene/Menu.h"
#include "engine/system/Device.h"

using namespace engine;

namespace desktop {

namespace {

constexpr double longestSilence = 120;

// What the name of a picture tells of it: how much likelier than another it is tapped. The first that fits
// counts; what closes a screen comes first, so that there is time to look around.
constexpr std::pair<std::string_view, double> appeals[] = {
    {"close", 2}, {"exit", 2}, {"cancel", 3}, {"button", 12}, {"btn", 12}, {"tab", 6},
    {"icon", 4},  {"slot", 4}, {"arrow", 4},  {"check", 4},   {"card", 3}, {"tile", 0.2},
};

// Texts that boxes must bear: long ones, other letters, and what means something to a server or a format.
constexpr const char* typings[] = {
    "",
    "a",
    "Minji",
    "민지",
    "12345678",
    "0",
    " ",
    "a b&c=d?e+f",
    "100%s%n",
    "|,-_'/\\",
    "#1",
    "🍩 도넛",
    "가나다라마바사아자차카타파하 the quick brown fox jumps over the lazy dog, and then does it all again",
};

// Of the buttons that end the game at once.
constexpr std::string_view leavingCaptions[] = {"종료하기", "quit"};

// Counters and the frames of an animation are one thing, whatever their number.
size_t likeness(const Shown& shown) {
    size_t hash = shown.kind;
    for (const unsigned char letter : shown.name)
        if (!std::isdigit(letter)) hash = hash * 131 + letter;
    return std::hash<size_t>{}(hash * 0x9E3779B97F4A7C15) ^ (hash >> 7);
}

// One of several that look alike.
size_t identity(const Shown& shown) {
    const Vec2 middle = shown.box.middle();
    return likeness(shown) + size_t(middle.x / 80) * 7919 + size_t(middle.y / 80);
}

double appealOf(const Shown& shown) {
    if (shown.kind == Shown::textBox || dynamic_cast<const MenuItem*>(shown.node->parent())) return 12;
    if (shown.kind == Shown::text) return 1.5;
    std::string name(shown.name.substr(shown.name.rfind('/') + 1));
    for (char& letter : name) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    for (const auto& [word, appeal] : appeals)
        if (name.find(word) != name.npos) return appeal;
    return 1;
}

// The start asks it over its scene, the building over its layer, the settings over themselves.
bool asksToLeave() {
    if (const UpperLayer* top = popups().top(); top && top->tag() == Building::leaveQuestion) return true;
    const auto asks = [](const Node* node) { return node->child(Building::leaveQuestion) != nullptr; };
    return loop().scene() && (asks(loop().scene()) || std::ranges::any_of(loop().scene()->children(), asks));
}

// What is on the screen at one moment.
struct Sight {
    Sight() : all(onScreen()) {
        for (const Shown& shown : all) sum += likeness(shown);
    }
    // Whether a finger there might end the game.
    bool leavesAt(Vec2 place) const {
        return asksToLeave() || DebugBox::endsGame() || std::ranges::any_of(all, [&](const Shown& shown) {
                   const Vec2 way = place - shown.box.middle();
                   return std::ranges::count(leavingCaptions, shown.name) && std::abs(way.x) < 160 &&
                          std::abs(way.y) < 80;
               });
    }

    std::vector<Shown> all;
    size_t sum = 0; // differs when other things show
};

class Wanderer {
public:
    Wanderer(Player& player, double seconds);
    void run();

private:
    // What taps on a thing have done so far.
    struct Experience {
        int taps = 0, effects = 0;
    };
    struct Target {
        Vec2 place;
        Experience* experience = nullptr;
    };

    void step(const Sight& sight);
    void tap(const Sight& sight, Target target);
    void hold(Vec2 place);
    void crowd();
    void drag(const Sight& sight, Vec2 from);
    void pinch(Vec2 middle);
    void type();
    void pause(double longest);

    Target choose(const Sight& sight);
    double weightOf(const Shown& shown) const;
    Vec2 anywhere() {
        return {float(dice_.below(int(Loop::design.w))), float(dice_.below(int(Loop::design.h)))};
    }
    bool chance(int percent) { return dice_.below(100) < percent; }
    double now() const { return player_.program().time(); }
    template<class... Words> void play(const Words&... words);

    Player& player_;
    const double end_;
    Dice dice_; // its own: the steps as a script must find the game's luck the same
    const std::string path_;
    std::ofstream steps_;
    std::unordered_map<size_t, Experience> tried_; // by identity
    std::unordered_map<size_t, double> since_;     // when things of this likeness came onto the screen
};

uint64_t seedOf(Player& player) {
    const auto wandered = [](const Line& line) { return line.command->form.starts_with("wander"); };
    return Engine::settings().seed + (uint64_t(std::ranges::count_if(player.played(), wandered) + 1) << 32);
}

Wanderer::Wanderer(Player& player, double seconds)
    : player_(player), end_(now() + seconds), dice_(seedOf(player)),
      path_(std::filesystem::path(player.script().name).stem().string() + ".wandered.play"), steps_(path_) {
    const Options& options = player.program().options();
    steps_ << "# options: --seed " << Engine::settings().seed << " --lang " << options.country
           << (options.player.empty() ? "" : " --player " + options.player) << '\n';
    for (const Line& line : player.played()) steps_ << line.written << '\n';
}

// Written down first, as the step may be the last thing that the process does.
template<class... Words> void Wanderer::play(const Words&... words) {
    std::ostringstream written;
    const char* gap = "";
    ((written << std::exchange(gap, " ") << words), ...);
    steps_ << written.str() << std::endl;
    const Line line = readLine(written.str());
    line.command->run(player_, line);
}

void Wanderer::run() {
    try {
        size_t last = 0;
        double changed = now();
        while (now() < end_) {
            const Sight sight;
            if (std::exchange(last, sight.sum) != sight.sum && events().enabled()) changed = now();
            need(now() - changed < longestSilence, "for 120 s nothing could be touched");
            step(sight);
        }
        if (asksToLeave()) play("key back");
    } catch (Failed& failed) {
        failed.why += "; the steps are in " + std::filesystem::absolute(path_).string();
        throw;
    }
    std::remove(path_.c_str());
}

void Wanderer::step(const Sight& sight) {
    if (!events().enabled()) return play("wait", 0.25);
    if (asksToLeave()) return play("key back"), pause(0.3);
    if (events().focused() && chance(75)) return type();

    if (chance(2) && standingBuilding() && standingBuilding()->gate().idle()) return crowd();

    const Target target = chance(8) ? Target{anywhere()} : choose(sight);
    const int roll = dice_.below(100);
    if (roll < 3)
        play("key back");
    else if (roll < 6 || sight.leavesAt(target.place))
        pause(chance(10) ? 20 : 3);
    else if (roll < 9)
        hold(target.place);
    else if (roll < 10)
        pinch(target.place);
    else if (roll < 20)
        drag(sight, target.place);
    else
        tap(sight, target);
}

// --- Steps

void Wanderer::tap(const Sight& sight, Target target) {
    play("tap", target.place.x, target.place.y);
    const bool effect = Sight().sum != sight.sum;
    if (target.experience) ++target.experience->taps, target.experience->effects += effect;
    // A second tap into what the first has begun finds much; but mostly what opens is given time to.
    if (chance(6) && !Sight().leavesAt(target.place)) play("tap", target.place.x, target.place.y);
    if (chance(effect ? 80 : 20)) pause(0.8);
}

void Wanderer::hold(Vec2 place) {
    play("press", place.x, place.y);
    play("wait", dice_.between(5, 20) / 10.0);
    Sight().leavesAt(place) ? play("release 0 0") : play("release");
}

// A reward, a new level and the question whether to leave all want to open at once.
void Wanderer::crowd() {
    const bool asksFirst = chance(50);
    if (asksFirst) play("key back");
    play("succeed");
    if (!asksFirst) play("key back");
    pause(3);
}

// Onto another thing, or along one axis as lists are moved.
void Wanderer::drag(const Sight& sight, Vec2 from) {
    Vec2 to = chance(30) ? choose(sight).place : anywhere();
    if (chance(60)) chance(60) ? to.x = from.x : to.y = from.y;
    if (!sight.leavesAt(to)) play("drag", from.x, from.y, to.x, to.y, dice_.between(1, 6) / 10.0);
}

void Wanderer::pinch(Vec2 first) {
    const Vec2 from = anywhere(), to = anywhere();
    if (Sight().leavesAt(from)) return;
    play("press 1", first.x, first.y);
    play("press 2", from.x, from.y);
    for (int i = 1; i <= 10; ++i) {
        const Vec2 at = from + (to - from) * (float(i) / 10);
        play("move 2", std::round(at.x), std::round(at.y));
    }
    for (const auto& [finger, place] : {std::pair(2, to), std::pair(1, first)})
        Sight().leavesAt(place) ? play("release", finger, "0 0") : play("release", finger, place.x, place.y);
}

void Wanderer::type() {
    if (chance(40)) play("type \"\"");
    // Half of them are words that a box will take, so that what lies behind it is reached too.
    const std::string text = chance(50) ? "Mina" + std::to_string(dice_.below(1000))
                                        : typings[dice_.below(int(std::size(typings)))];
    if (events().focused()) play("type", '"' + text + '"');
    if (chance(70)) play("key return");
}

void Wanderer::pause(double longest) {
    const double seconds = std::min(longest * dice_.share(), end_ - now());
    play("wait", std::max(std::round(seconds * 10), 1.0) / 10);
}

// --- Where to

// What was tried least comes first, and what has answered before what has not; so does what has just come, as
// it leads further in.
double Wanderer::weightOf(const Shown& shown) const {
    const auto known = tried_.find(identity(shown));
    const auto [taps, effects] = known == tried_.end() ? Experience{} : known->second;
    const bool fresh = now() - since_.at(likeness(shown)) < 5;
    return appealOf(shown) * (fresh ? 3 : 1) * (effects + 1.0) / (taps + 1.0) / std::sqrt(taps + 1.0);
}

Wanderer::Target Wanderer::choose(const Sight& sight) {
    std::unordered_map<size_t, double> since;
    std::unordered_map<size_t, int> alike;
    for (const Shown& shown : sight.all) {
        const size_t key = likeness(shown);
        const auto before = since_.find(key);
        since.emplace(key, before == since_.end() ? now() : before->second);
        ++alike[key];
    }
    since_ = std::move(since);

    // One draw over all, from the top down. What lies under a shade or a panel seldom takes a touch, and a
    // hundred tiles are not worth a hundred buttons.
    const Shown* chosen = nullptr;
    std::vector<Rect> covers;
    double total = 0;
    for (auto shown = sight.all.rbegin(); shown != sight.all.rend(); ++shown) {
        const auto hides = [&](const Rect& cover) { return cover.contains(shown->box.middle()); };
        const double weight = shown->kind == Shown::shade
                                  ? 0
                                  : weightOf(*shown) / std::sqrt(alike[likeness(*shown)]) *
                                        (std::ranges::any_of(covers, hides) ? 0.02 : 1);
        total += weight;
        if (dice_.share() * total < weight) chosen = &*shown;
        if (shown->box.w >= 400 && shown->box.h >= 300 && shown->kind != Shown::text)
            covers.push_back(shown->box);
    }
    if (!chosen) return {anywhere()};
    const auto within = [&](float from, float size) {
        return std::round(from + size * (0.2f + 0.6f * dice_.share()));
    };
    return {{within(chosen->box.x, chosen->box.w), within(chosen->box.y, chosen->box.h)},
            &tried_[identity(*chosen)]};
}

} // namespace

void wander(Player& player, double seconds) { Wanderer(player, seconds).run(); }

} // namespace desktop
