#pragma once

// A tutorial is a table of steps. Each does what the tap on the highlight before it has asked for, and then
// waits on its own; the last has no highlight, and ends the tutorial. The highlights' places are
// `QuestDataManager::getTutoButtonRect`.

#include "Classes/data/quests/QuestConditions.h"
#include "Classes/floors/Cell.h"
#include "Classes/ui/Building.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/UpperLayer.h"

#include <span>

class Tutorials;
class VozaziFloor;

namespace tutorial {

// What the steps of one tutorial work on.
struct Lesson {
    Building& building;
    Tutorials& guide;
    VozaziFloor& shop;
    std::string tycoonBefore = {}; // while a lent card has its place

    template<class Class, class Kind> Class* screen() const {
        return dynamic_cast<Class*>(building.screens().find<Kind>());
    }
};

struct Arrow {
    engine::Vec2 offset{0, 70}; // from the highlight's middle
    bool diagonal = false;      // from below, for what stands at the top edge
};
inline constexpr Arrow lifted{{0, 90}}, raised{{0, 95}}, high{{0, 120}}, diagonal{{-50, -50}, true};
inline constexpr engine::Vec2 low{0, -10};

// The next line of the quest's script is spoken from there. A step without one ends the talk.
enum Talk { silent, fromLeft, fromRight };

struct Step {
    void (*act)(Lesson&) = nullptr;
    Talk talk = silent;
    Arrow arrow = {};
    engine::Vec2 nudge = {}; // of the spotlight
    float block = 1;         // seconds before it takes a tap
    bool waits = false;      // shows and takes nothing: a screen advances it
};

struct Script {
    int id, shopKind;
    std::span<const Step> steps;
};
std::span<const Script> furnishingScripts(), cardScripts(), shopScripts(), cookingScripts();

// --- What many steps do

// An operation of the popup on top.
template<class Class, auto operation, auto... values> void onTop(Lesson&) {
    if (auto* popup = dynamic_cast<Class*>(popups().top())) (popup->*operation)(values...);
}
// Of the screen of this kind, whatever lies over it.
template<class Class, class Kind, auto operation, auto... values> void onScreen(Lesson& lesson) {
    if (auto* popup = lesson.screen<Class, Kind>()) (popup->*operation)(values...);
}
inline void closeTop(Lesson&) {
    if (UpperLayer* popup = popups().top()) popup->close();
}
inline void openMenu(Lesson& lesson) { lesson.building.mainMenuAction(true); }
using quests::count, quests::reach;
// The servers add what they are sent, so they get the difference.
void setBread(int amount);
// The sugar doughnuts of the first stand, which are on sale without a record.
void showDoughnuts(VozaziFloor& shop);

inline constexpr Step menuButton{.arrow = lifted}, menuOpens{.act = openMenu, .nudge = low};
inline constexpr Step left{.talk = fromLeft}, right{.talk = fromRight};

// Where the first tutorials put things, and whom they put to work.

inline constexpr Cell standPlace{10, 9}, tablePlace{10, 5}, chairPlaces[] = {{9, 5}, {11, 5}};
inline constexpr int firstSeller = 1000008, firstTycoon = 1000010, gimbapTycoon = 1000050;
inline constexpr int breadBeforeCooking = 64, breadAfterCooking = 55;

} // namespace tutorial
