/*
 * Translates one play into the list of conditions that a floor passes to tellQuests. The functions
 * keep no state beyond constant tables: each begins a new list, adds what depends on the result
 * and on the guest's gender, and looks up further conditions by grade, hair or skin. A bowling
 * throw is told in up to three lists: the throw itself, then the result and the bowler once the
 * game is over.
 */
#include "Classes/minigames/sports/QuestReports.h"

#include "Classes/data/design/Gender.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/Card.h"
#include "Classes/minigames/sports/Rules.h"

namespace sports {
namespace {

using namespace condition;
using Conditions = std::vector<int>;
using ByGrade = std::array<Conditions, 5>;
using ByHair = std::vector<std::pair<std::string_view, Conditions>>;

// Each number becomes a report of its own with the default amount.
void add(QuestReports& reports, const Conditions& conditions) {
    reports.insert(reports.end(), conditions.begin(), conditions.end());
}

void add(QuestReports& reports, const ByGrade& table, const Card& guest) {
    const int grade = guest.gradeNumber();
    // Grades count from 1 and the table from 0. A grade outside 1 to 5 adds nothing.
    if (grade >= 1 && grade <= int(table.size())) add(reports, table[grade - 1]);
}

void add(QuestReports& reports, const ByHair& table, std::string_view hair) {
    // The style must match exactly, and one that isn't listed adds nothing.
    for (const auto& [style, conditions] : table)
        if (style == hair) add(reports, conditions);
}

} // namespace

// --- Bowling

QuestReports ownThrowReports(std::string_view hair, int zone, int pins) {
    // Two numbers in one entry make two reports: hair_102 counts for 557591 and 557585.
    static const ByHair hairs = {
        {"hair_002", {557589}}, {"hair_003", {557591}}, {"hair_004", {557585}},
        {"hair_005", {557590}}, {"hair_006", {557592}}, {"hair_102", {557591, 557585}},
        {"hair_103", {557589}}, {"hair_104", {557590}}, {"hair_105", {557592}}};
    QuestReports reports;
    add(reports, hairs, hair);
    // A miss leaves out both pin counts. With ten pins, each of the two gets the amount 10.
    if (pins) reports.insert(reports.end(), {QuestReport(bowlPins, pins), QuestReport(ownPins, pins)});
    // One of the two is told for each throw, and a miss in zone 0 counts as no strike.
    reports.emplace_back(zone == strikeZone ? ownStrike : ownNoStrike);
    return reports;
}

QuestReports visitorThrowReports(const Card& guest, int zone, int pins) {
    static const ByHair strikeHairs = {
        {"hair_003", {557574}}, {"hair_102", {557574}}, {"hair_006", {557575}}, {"hair_105", {557575}}};
    // Needs no test for 0, because a visitor's throw lands in zone 4, 5 or 6 and fells at least
    // two pins.
    QuestReports reports{QuestReport(bowlPins, pins)};
    const bool man = guest.gender == genderMale;
    // The strike hairs count for a strike alone; the hobby below counts whatever the zone.
    if (zone == strikeZone) {
        add(reports, {man ? bowlStrikeMen : bowlStrikeWomen, bowlStrike});
        add(reports, strikeHairs, guest.hair);
    }
    if (hasHobby(guest, bowlingFloor)) add(reports, {bowlHobby, man ? bowlHobbyMen : bowlHobbyWomen});
    return reports;
}

QuestReports bowlingResultReports(int zone) {
    QuestReports reports;
    // A zone also counts for the lower ones down to 3: zone 5 reports bowlZone3 + 2, + 1 and + 0.
    // The numbers of zones 3 to 6 must therefore follow each other. Below zone 3 just
    // bowlingPlayed remains.
    for (int reached = zone; reached >= 3; --reached) reports.emplace_back(bowlZone3 + reached - 3);
    reports.emplace_back(bowlingPlayed);
    return reports;
}

QuestReports bowlerReports(const Card& guest) {
    // One row for each grade from 1 up. A guest of grade 3 brings 557554, 557572 and 557573.
    static const ByGrade grades = {{{557552},
                                    {557553, 557572},
                                    {557554, 557572, 557573},
                                    {557555, 557572, 557573},
                                    {557556, 557572, 557573}}};
    static const ByHair hairs = {{"hair_001", {557562}},
                                 {"hair_002", {557566, 557578}},
                                 {"hair_003", {557561, 557566, 557576}},
                                 {"hair_004", {557568}},
                                 {"hair_005", {557563}},
                                 {"hair_006", {557577}},
                                 {"hair_007", {557579}},
                                 {"hair_101", {557565}},
                                 {"hair_102", {557564, 557568, 557576, 557567}},
                                 {"hair_103", {557567}},
                                 {"hair_105", {557577}}};
    QuestReports reports;
    // Gender, grade and hair add up: a man of grade 1 with hair_001 gives bowlAny, bowlMen, 557552
    // and 557562.
    add(reports, {bowlAny, guest.gender == genderMale ? bowlMen : bowlWomen});
    add(reports, grades, guest);
    add(reports, hairs, guest.hair);
    return reports;
}

// --- Golf

QuestReports golferReports(const Card& guest) {
    static const ByGrade grades = {{{557452}, {557453}, {557454}, {557455, 557462}, {557456, 557462}}};
    static const ByHair hairs = {{"hair_004", {557458}}, {"hair_103", {557459}}};
    const bool man = guest.gender == genderMale;
    // A fixed 200 for each golfer, whatever the width or the pay.
    QuestReports reports{QuestReport(golfPoints, 200)};
    add(reports, {golfPlayed, man ? golfMen : golfWomen, man ? golfMenInARow : golfWomenInARow});
    // The row of the other gender is told as well, with the amount 0 and false, so each golfer
    // touches both rows.
    reports.emplace_back(man ? golfWomenInARow : golfMenInARow, 0, false);
    add(reports, grades, guest);
    add(reports, hairs, guest.hair);
    if (hasHobby(guest, golfFloor)) reports.emplace_back(golfHobby);
    return reports;
}

// --- Swimming

QuestReports swimmerReports(const Card& guest) {
    static const ByGrade grades = {{{557502, 557527, 557530},
                                    {557503, 557527, 557530},
                                    {557504, 557527, 557521, 557530},
                                    {557505, 557521, 557529, 557530},
                                    {557506, 557521, 557529}}};
    static const ByHair hairs = {{"hair_002", {557524}}, {"hair_003", {557511}},
                                 {"hair_004", {557522}}, {"hair_006", {557525}},
                                 {"hair_102", {557523}}, {"hair_103", {557522, 557512}},
                                 {"hair_104", {557525}}};
    // Both ends belong to the range. The ranges don't overlap, so a guest matches one at most: a
    // man with skin 10 adds 557513 and 557517, and a skin outside 1 to 24 adds nothing.
    static const struct {
        int from, to;
        Conditions men, women;
    } skins[] = {{1, 6, {557514, 557518}, {557516, 557518}},
                 {7, 12, {557513, 557517}, {557515, 557517}},
                 {13, 19, {557531}, {557533}},
                 {20, 24, {557532}, {557534}}};

    // As in golf, a fixed amount that doesn't depend on the pay.
    QuestReports reports{QuestReport(swimPoints, 200)};
    add(reports, {swimmingPlayed, guest.gender == genderMale ? swimMen : swimWomen});
    add(reports, grades, guest);
    add(reports, hairs, guest.hair);
    for (const auto& [from, to, men, women] : skins)
        if (guest.skinColor >= from && guest.skinColor <= to)
            add(reports, guest.gender == genderMale ? men : women);
    if (hasHobby(guest, swimmingFloor)) reports.emplace_back(swimHobby);
    return reports;
}

} // namespace sports
