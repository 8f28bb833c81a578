/*
 * Turns birthdays, profile texts and visitor lists into what the game shows or sends. Both save
 * functions change `StoreVal` first and then go through `report`, which sends the query, marks the
 * session's record as changed and counts towards a quest. Neither checks its input, so `refusal`
 * has to be asked before `saveText`.
 */
#include "Classes/data/rules/Profile.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/rules/Session.h"

#include <algorithm>

namespace profile {

std::optional<int> ageOf(int birthday) {
    constexpr int thisYear = 2015, impossibleAge = 117;
    // 19920415 / 10000 is 1992, which makes 23. A birthday of 0 makes 2015, which is past the
    // limit and gives none.
    const int age = thisYear - birthday / 10000;
    return age < impossibleAge ? std::optional(age) : std::nullopt;
}

// Null means that the text is fine. Blanks alone count as empty.
const char* refusal(std::string_view text) {
    if (text.find_first_not_of(" \t\n\v\f\r") == text.npos) return "profile_empty";
    // It comes back as a line of the sign-in, where such a beginning marks a section: the player's record
    // would end there, at every start.
    const bool isMarker = text.starts_with("###");
    return isMarker || text.find('&') != text.npos ? "start_validation_invalid" : nullptr;
}

static void report(const Query& change, int condition) {
    change.send({.guard = true});
    session().recordChanged();
    quests::reach(condition, 1);
}

void saveText(const std::string& text) {
    StoreVal::shared()->profile_info = text;
    report(Query("update_user_info?").user().add("profile_info", text), condition::profileTextEdited);
}

void saveDetails(int gender, int birthday) {
    StoreVal::shared()->profile_gender = gender;
    StoreVal::shared()->profile_year_month_day = birthday;
    report(Query("update_user_info?")
               .user()
               .add("profile_year_month_day", birthday)
               .add("profile_gender", gender),
           condition::profileDetailsEdited);
}

Visitors readVisitors(std::string_view answer) {
    LineReader lines(answer);
    lines.next(), lines.next(); // whose they are
    Visitors visitors;
    // Missing lines leave their slots empty.
    for (std::string& id : visitors) id = lines.next().value_or("");
    return visitors;
}

void updateVisitor(Visitors& visitors, std::string newest) {
    Query update = Query("update_visitor?").user();
    for (size_t slot = 0; slot < visitors.size(); ++slot) {
        // Each slot takes the id carried along and hands on its old one: a, b, c, d with n in
        // front becomes n, a, b, c, and d drops out.
        std::swap(visitors[slot], newest);
        update.add("visitor_" + std::to_string(slot + 1), visitors[slot]);
    }
    update.send({.guard = true});
}

} // namespace profile
