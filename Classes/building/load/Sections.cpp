#include "Classes/building/load/Sections.h"

#include "Classes/building/load/Answers.h"
#include "Classes/building/load/Restore.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/records/Attendance.h"
#include "Classes/data/rules/PlayerRecord.h"

#include <span>

namespace {

using Text = std::string_view;

struct Section {
    Text marker;
    void (*read)(Site, Text) = nullptr;
};

template<void (Cabinet::*set)(Text)> void cached(Site, Text text) { (Cabinet::shared()->*set)(text); }

constexpr Section signIn[] = {
    {"###user_info", readUser},
    {"###ingredient_info", cached<&Cabinet::set_ingredient_data>},
    {"###alarm_info", cached<&Cabinet::set_new_alarm_data>},
    {"###friends_all", [](Site, Text) {}}, // without names; the friend list has it all
    {"###get_quest", cached<&Cabinet::set_quest_data>},
    {"###quest_prc", [](Site, Text text) { readQuestProgress(text); }},
    {"###get_attend_gift", [](Site, Text text) { Attendance::shared()->readGifts(std::string(text)); }},
    {"###user_card", cached<&Cabinet::set_card_data>},
    {"###floor", readFloors},
    {"###get_customer", cached<&Cabinet::set_consumer_data>},
    {"###inventory_all", readFurniture},
    {"###end"},
};

constexpr Section wholeVisit[] = {
    {"###user_info", readUser},
    {"###user_card", cached<&Cabinet::set_card_data>},
    {"###floor", readFloors},
    {"###get_customer", cached<&Cabinet::set_consumer_data>},
    {"###inventory_all", readFurniture},
    {"###end"},
};

// A marker closes the section that stands before it in the order.
bool readSections(Site site, Text answer, std::span<const Section> order) {
    LineReader lines(answer);
    Text rest = answer;  // from the last marker on
    bool between = true; // before the first section, or behind the last
    while (const auto line = lines.next()) {
        const Text collected = rest.substr(0, line->data() - rest.data());
        const auto section = std::ranges::find(order, *line, &Section::marker);
        if (section == order.end()) {
            if ((between || collected.empty()) && saysFail(*line)) return false;
            continue;
        }
        if (section != order.begin()) std::prev(section)->read(site, collected);
        rest = lines.rest();
        between = !section->read;
    }
    return true;
}

} // namespace

// A building on half of the player's tables would pay rewards again, and write what it lacks over the
// server's.
bool readSignIn(Site site, Text answer) {
    return answer.find("\n###end") != answer.npos && readSections(site, answer, signIn) &&
           playerRecord::isLoaded();
}

bool readWholeVisit(Site site, Text answer) { return readSections(site, answer, wholeVisit); }
