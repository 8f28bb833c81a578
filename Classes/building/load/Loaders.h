#pragma once

// Every table that a building is loaded from: how it is asked for, who reads it, and whether the cache may
// stand in for the server.

#include <functional>
#include <string_view>
#include <vector>

class Building;
class Cabinet;
class CustomUIView;
class StoreVal;

// Where the tables go that aren't only data.
struct Site {
    Building& building;
    CustomUIView& display;
};

// Seconds after which the building asks again for what it can stand without: after a first failure that came
// at once, and after each other.
inline constexpr float aMoment = 1, aWhile = 20;

struct Loader {
    enum Argument { owner, player, visitor, language, country, allQuests, sendLog, loadType };
    // False when the answer says that the server has failed.
    using Reader = std::function<bool(Site, std::string_view answer)>;

    const char* operation;
    std::vector<Argument> arguments{};
    Reader read{};
    struct {
        std::string_view prefix{}; // none for a table that is always asked for
        std::function<void(Cabinet&)> rebuild{};
        bool StoreVal::*outdated = nullptr;
        bool asksFirst = false; // the cache will do only when there is no answer
    } cache{};
    const char* timedAs = nullptr; // the server's log learns how long the answer took
    bool needed = true;            // or the building can stand without it until it comes
    bool neverEmpty = false;       // "Fail", nothing or a page is no answer

    // `done` follows when the table is in place: at once from the cache, never after the failure of one that
    // is needed and not in the cache, which shows the error box, and never once another building is shown.
    // After the second failure of one that isn't needed, or a silence, it follows, too, and the table is
    // asked for until it comes.
    void load(Site site, std::function<void()> done = {}) const;

private:
    void askAgain(Site site, std::function<void()> done, double waitedFor) const;
};

namespace loaders {

// Of every building
extern const Loader account, bonusEvents, interactions, cardAttributes;
// Of the own one
extern const Loader versionCheck, uiText, dailyReset, cardNicks, friends, attendance, shop, signIn,
    eventAlarms, monthlyPackage, collectionCards, collectionItems, ranking, questTitles, questConditions,
    questStories, questNpcs, questScripts;
// Of a visited one
extern const Loader userInformation, cards, floors, consumers, furniture;
// For loading by themselves what the chains get otherwise
extern const Loader ingredients, newAlarms, quests, friendInformation;

} // namespace loaders
