/*
 * Lets the player choose a gender and a birthday, and hands both to profile::saveDetails on
 * confirm. Until then the choice lives in gender_, birthdayGiven_ and the three wheels, so cancel
 * has nothing to undo. Each half starts from what StoreVal holds, and its check stands for a value
 * kept private, which is saved as profile::undetermined or as a birthday of 0. The wheels read
 * their number from how far they have been scrolled, and save() joins the three into one decimal
 * date.
 */
#include "Classes/Menu/friends/ProfileSettings.h"

#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Profile.h"
#include "engine/actions/Action.h"
#include "engine/scene/ScrollView.h"

#include <cmath>

using namespace engine;

static constexpr Color mutedInk{146, 118, 111};

// A column of numbers that grow upward, of which the one in its window is picked.
class NumberWheel : public ScrollView {
public:
    // A start outside the range picks the nearest end: with 115 rows from 1900, a start of 2020
    // gives row 120, clamped to 114, which is 2014. The count has to be at least 1.
    NumberWheel(float width, int first, int count, const std::string& suffix, int start)
        : ScrollView({width, 172}, nullptr, Axis::Vertical), first_(first),
          picked_(std::clamp(start - first, 0, count - 1)) {
        // The extra 140 lets both end rows reach the window. With 12 rows the content is 620 high
        // and ends at an offset of 172 - 620 = -448, while the last row, at 515, needs -445.
        setContentSize({width, float(count) * pitch + 140});
        for (int row = 0; row < count; ++row)
            rows_.push_back(content()->put(
                styledLabel(std::to_string(first + row) + suffix, {.size = 28, .color = mutedInk}),
                {.at = {width / 2, rowY(row)}}));
        // While it rolls in, other numbers pass the window that nobody has picked.
        setOffset({0, rowY(picked_) - 20});
        setOffset({0, windowY - rowY(picked_)}, rollIn);
        // settled_ turns true 0.1 seconds after the roll has ended. Before that, pick() and
        // value() stay with the start value.
        run(act::sequence({act::delay(rollIn + 0.1f), act::call([this] { settled_ = true; })}));
        schedule("pick", 0.2f, [this](float) { pick(); });
    }

    void setEnabled(bool enabled) { setTouchEnabled(enabled), pick(); }
    // Picks once more, as the scheduled pick may be up to 0.2 seconds behind the finger.
    int value() { return pick(), first_ + picked_; }

private:
    static constexpr float pitch = 40, windowY = 70, rollIn = 0.5f;
    static float rowY(int row) { return 75 + pitch * float(row); }

    void mark(bool on) {
        rows_[picked_]->setTextColor(on ? greyInk : mutedInk);
        rows_[picked_]->setScale(on ? 1.2f : 1);
    }
    // The old row is unmarked first, since picked_ may move to another one in between.
    void pick() {
        mark(false);
        // Turns the constructor's offset back into a row: row 5 lies at 275 and is brought to the
        // window by -205, and (70 + 205 - 75) / 40 is 5 again. Scrolled past an end, the result is
        // no real row, hence the clamp.
        const auto nearest = int(std::lround((windowY - offset().y - rowY(0)) / pitch));
        if (settled_) picked_ = std::clamp(nearest, 0, int(rows_.size()) - 1);
        mark(touchEnabled());
    }

    std::vector<Label*> rows_;
    int first_, picked_;
    bool settled_ = false;
};

ProfileSettings::ProfileSettings(Control cross)
    : panel_(put(sprite("UI/Dialog/Profile/Profile_BG_2.png"), {.at = {450, 340}})) {
    put(makeShade(), {.at = {-200, -20}, .z = -1});
    controls.add(std::move(cross));
    panel_->put(textLabel("profile_profile_modi", {.size = 32, .color = white, .bold = true}),
                {.at = {305, 555}, .anchor = byLeft});
    const std::pair<std::string, Vec2> captions[] = {{textOf("profile_name"), {310, 500}},
                                                     {StoreVal::shared()->nickname, {315, 445}},
                                                     {textOf("profile_gender"), {310, 387}},
                                                     {textOf("profile_Birth"), {640, 500}}};
    for (const auto& [text, place] : captions)
        panel_->put(fitted(styledLabel(text, {.size = 25, .color = brownInk}), 280),
                    {.at = place, .anchor = byLeft});
    addGender();
    addBirthday();
    addButton(*panel_, "UI/Dialog/Button_Green_1_", textLabel("general_confirm", rimmed(40, greenInk)),
              {.at = {750, 195}}, [this] { save(); });
    addButton(*panel_, "UI/Dialog/Button_Gray_5_", textLabel("general_cancel", rimmed(40, greyInk)),
              {.at = {520, 195}}, [this] { close(); });
}

// The mark of "private", which its caption toggles as well.
Sprite* ProfileSettings::addCheck(Vec2 place, Tapped toggled) {
    panel_->put(textLabel("profile_unknown", {.size = 24, .color = mutedInk}),
                {.at = place + Vec2{22, -2}, .anchor = byLeft});
    // The area reaches over the check and its caption. It is apart from the returned sprite, which
    // the callers hide and show.
    controls.add({.picture = touchArea(*panel_, {place.x - 22, place.y - 25, 130, 50}),
                  .tapped = std::move(toggled),
                  .acts = Acts::onPress});
    return panel_->put(sprite("UI/Dialog/Gift_Check.png"), {.at = place, .z = 1, .scale = 0.45f});
}

void ProfileSettings::addGender() {
    // From "private" the toggle goes to male, from either gender back to "private". Reading
    // gender_ as a truth value relies on undetermined being 0.
    genderUnknownCheck_ =
        addCheck({498, 384}, [this] { chooseGender(gender_ ? profile::undetermined : profile::male); });
    const auto option = [this](profile::Gender gender, const char* picture, const char* caption, float x) {
        Sprite* cover = panel_->put(sprite(picture), {.at = {x, 307.5f}});
        panel_->put(textLabel(caption, brownText(25)), {.at = {x, 259.5f + cover->size().h / 4}, .z = 2});
        // While the gender is private the pictures don't react; the check has to be toggled first.
        controls.add({.picture = touchArea(*panel_, cover->box()),
                      .tapped = [this, gender] { chooseGender(gender); },
                      .enabled = [this] { return gender_ != profile::undetermined; },
                      .acts = Acts::onPress});
        return cover;
    };
    maleCover_ = option(profile::male, "UI/Dialog/Profile/Sex_Select_Male.png", "profile_male", 375);
    femaleCover_ = option(profile::female, "UI/Dialog/Profile/Sex_Select_FeMale.png", "profile_female", 518);
    const int stored = StoreVal::shared()->profile_gender;
    // A stored value that is neither gender counts as undetermined. This comes last because
    // chooseGender() uses the check and both covers.
    chooseGender(stored == profile::male || stored == profile::female ? stored : profile::undetermined);
}

// The cover lies on the gender that wasn't chosen. With undetermined neither is covered and the
// check shows.
void ProfileSettings::chooseGender(int gender) {
    gender_ = gender;
    genderUnknownCheck_->setVisible(gender == profile::undetermined);
    maleCover_->setVisible(gender == profile::female);
    femaleCover_->setVisible(gender == profile::male);
}

void ProfileSettings::addBirthday() {
    birthUnknownCheck_ = addCheck({884, 499}, [this] { setBirthdayGiven(!birthdayGiven_); });
    panel_->put(sprite("UI/Dialog/Profile/Profile_Age.png"), {.at = {803, 366}, .z = 1});
    // Dates are decimal, year then month then day: 20000615 is split into 2000, 6 and 15. It is
    // where the wheels start if no birthday is stored.
    const int stored = StoreVal::shared()->profile_year_month_day, date = stored > 0 ? stored : 20000615;
    const auto wheel = [this](float x, float width, int first, int count, const char* suffix, int start) {
        return panel_->put(make<NumberWheel>(width, first, count, textOf(suffix), start),
                           {.at = {x, 277}, .z = 3});
    };
    // save() relies on this order.
    wheels_ = {wheel(640, 125, 1900, 115, "profile_yrs", date / 10000),
               wheel(787, 80, 1, 12, "profile_m", date / 100 % 100),
               wheel(888, 80, 1, 31, "profile_day", date % 100)};
    setBirthdayGiven(stored > 0);
}

void ProfileSettings::setBirthdayGiven(bool given) {
    birthdayGiven_ = given;
    birthUnknownCheck_->setVisible(!given);
    for (NumberWheel* wheel : wheels_) wheel->setEnabled(given);
}

void ProfileSettings::save() {
    int birthday = 0;
    // Two digits are added for each wheel after the year: 2000, then 200006, then 20000615.
    for (NumberWheel* wheel : wheels_) birthday = birthday * 100 + wheel->value();
    profile::saveDetails(gender_, birthdayGiven_ ? birthday : 0);
    close();
}
