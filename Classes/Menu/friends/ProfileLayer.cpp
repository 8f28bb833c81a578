/*
 * Shows the player's own profile once the server has sent the latest visitors: portrait, counters,
 * gender and age, a short text and the visitors' pictures. The values come from `StoreVal`. Gender
 * and age sit in a node of their own, which is built again when the settings close. The text is
 * either shown or edited: `setEditing` switches between label and field, and `commitText` checks
 * and saves what was typed before it switches back.
 */
#include "Classes/Menu/friends/ProfileLayer.h"

#include "Classes/Menu/friends/ProfileSettings.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/cache/FriendList.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/rules/Friendship.h"
#include "engine/actions/Action.h"
#include "engine/scene/TextBox.h"

using namespace engine;

namespace {

constexpr TextStyle counterStyle = outlined(27, brownInk, {255, 246, 238});

Sprite* profile_set_avatar(const FriendData& user) {
    Sprite* whole = barePortrait(Look(user), 1.3f);
    whole->put(fitted(styledLabel(friendship::nameOf(user.userName), rimmed(15, brownInk)), 96),
               {.at = {0, -40}, .z = 2});
    // The name is scaled along with the portrait: fitted to 96, it takes up to 144 on the page.
    whole->setScale(1.5f);
    return whole;
}

} // namespace

void ProfileLayer::onEnter() {
    TapPopup::onEnter();
    setPosition(200, 20);
    RequestOptions options = endingWith([this] { close(); });
    options.guard = true;
    options.owner = this;
    options.done = [this, waiting = hold()](const std::string& answer) {
        setUI();
        int slot = 0;
        for (const std::string& id : profile::readVisitors(answer)) addVisitor(slot++, id);
    };
    Query("get_visitor?").user().send(std::move(options));
}

// The portraits look through holes in the background.
void ProfileLayer::setUI() {
    const StoreVal& store = *StoreVal::shared();
    put(barePortrait(playerLook(), 1.2f), {.at = {85, 469}, .z = 0, .scale = 2.3f});
    put(sprite(inLanguage("Temp/Profile_BG_1")), {.at = {450, 340}, .z = 1});
    put(fitted(styledLabel(store.nickname, {.size = 27, .color = brownInk}), 165),
        {.at = {-17, 314}, .anchor = byLeft, .z = 1});
    addCounters();
    addText();
    createUI_gender_age();

    // The cross is kept because the settings are given it when they open.
    cross_ = controls.add(closingCross(*this, {.at = {945, 650}, .z = 1}, [this] { close(modeBuilding); }));
    Sprite* setup = addButton(*this, "UI/Dialog/Profile/Button_Setup_", nullptr, {.at = {174, 314}, .z = 1},
                              [this] { openSettings(); });
    setup->setScale(40 / setup->size().w);
}

void ProfileLayer::addCounters() {
    const StoreVal& store = *StoreVal::shared();
    // `profile_name` holds a number here, the one shown under the total.
    const std::pair<std::string, float> lines[] = {{textOf("profile_visitor"), 240},
                                                   {std::to_string(store.visitor_count), 197},
                                                   {textOf("profile_total"), 154},
                                                   {std::to_string(store.profile_name), 111},
                                                   {textOf("profile_total_friends"), 67}};
    for (const auto& [text, y] : lines)
        put(styledLabel(text, counterStyle), {.at = {-17, y}, .anchor = byLeft, .z = 1});
    // This number stands to the right of the last caption, at the same height, while the others
    // stand below theirs.
    put(styledLabel(std::to_string(friendship::count()), counterStyle),
        {.at = {185, 67}, .anchor = byRight, .z = 1});
}

void ProfileLayer::addVisitor(int slot, const std::string& userId) {
    // Slots count from 0, so the first three visitors stand at x 310, 483 and 656.
    const Placing place{.at = {310 + 173.0f * float(slot), 147}, .z = 0};
    // A user already on record is drawn at once. For others an empty picture holds the place while
    // the server is asked, and it stays if the id is empty or no user can be read from the answer.
    if (const FriendData* user = FriendDataManager::shared()->getFriendData_All(userId)) {
        put(profile_set_avatar(*user), place);
        return;
    }
    Sprite* nobody = put(sprite("UI/Dialog/Profile/Non_Photo.png"), place);
    nobody->setScale(0.73f);
    if (userId.empty()) return;
    Query("user_info_old?")
        .add("user_id", userId)
        .send({.guard = true,
               .owner = this,
               .done =
                   [this, nobody, place](const std::string& answer) {
                       const auto user = readSearchedUser(answer);
                       if (!user) return;
                       nobody->remove();
                       put(profile_set_avatar(*user), place);
                   },
               .dispensable = true});
}

void ProfileLayer::createUI_gender_age() {
    const StoreVal& store = *StoreVal::shared();
    // There is nothing to remove on the first call, from `setUI`; later calls come from the
    // closing settings.
    if (genderAndAge_) genderAndAge_->remove();
    genderAndAge_ = put(make<Node>(), {.z = 2});
    // With any other value no sign is shown.
    if (store.profile_gender == profile::male || store.profile_gender == profile::female)
        genderAndAge_->put(sprite(store.profile_gender == profile::male
                                      ? "UI/Dialog/Profile/Profile_Male.png"
                                      : "UI/Dialog/Profile/Profile_FeMale.png"),
                           {.at = {5, 388}});
    // The age is missing if none can be told from the stored date, and a text says so instead. In
    // Korean a prefix goes before the number: 30 becomes "만30" and then the unit.
    const auto age = profile::ageOf(store.profile_year_month_day);
    const std::string text =
        age ? (store.device_language == "kr" ? "만" : "") + std::to_string(*age) + textOf("profile_olds")
            : textOf("profile_unknown");
    genderAndAge_->put(fitted(styledLabel(text, rimmed(27, brownInk)), 150),
                       {.at = {188, 380}, .anchor = byRight});
}

void ProfileLayer::openSettings() {
    // An edit still open is dropped unsaved, and its keyboard closes before the settings cover the
    // page.
    setEditing(false);
    auto* settings = make<ProfileSettings>(cross_);
    settings->closed = [this] { createUI_gender_age(); };
    add(settings, 3);
}

// --- The player's few words

void ProfileLayer::addText() {
    // The anchor is at the middle of the top edge, so the y set in `setProfileLable` is where the
    // text begins.
    text_ = put(styledLabel("", {.size = 25, .wrap = 380, .align = Align::Middle}),
                {.at = {565, 427}, .anchor = Vec2{0.5f, 1}, .z = 1});
    editBox_ = put(typingField({400, 100}), {.at = {550, 445}, .z = 2});
    editBox_->setLimit(100);
    editBox_->setCalls({.returned = [this](TextBox&) { commitText(); }});

    Sprite* button = put(sprite("UI/Dialog/Profile/Button_Edit.png"), {.at = {865, 353}, .z = 1});
    editCaption_ = button->put(styledLabel("", {.size = 20, .color = white}), {.at = middleOf(*button)});
    // One button both opens and confirms the edit, and the field's visibility tells which is due.
    // Return on the keyboard confirms too.
    controls.add(
        {.picture = button, .tapped = [this] { editBox_->visible() ? commitText() : setEditing(true); }});
    setEditing(false);
}

// A longer text begins higher up, and the longest are made smaller rather than cut off.
void ProfileLayer::setProfileLable(const std::string& text, Color ink) {
    constexpr float bottom = 330;
    // The length is counted in bytes. A text of 30 gets height 70, so its top is 427 + 35 = 462
    // and its room 132; a label 160 high is then scaled by 132 / 160 = 0.825. One that fits keeps
    // scale 1, as the divisor is never below the room.
    const float height = text.size() < 23 ? 20 : text.size() <= 70 ? 70 : 120;
    const float top = 427 + height / 2, room = top - bottom;
    // A refusal may still be waiting to give way to the stored text, and must not replace the one
    // set now.
    text_->stopActions();
    text_->setText(text);
    text_->setTextColor(ink);
    text_->setY(top);
    text_->setScale(room / std::max(room, text_->size().h));
}

void ProfileLayer::showStoredText() {
    const std::string& stored = StoreVal::shared()->profile_info;
    setProfileLable(stored.empty() ? textOf("profile_info_") : stored, brownInk);
}

void ProfileLayer::setEditing(bool editing) {
    showStoredText();
    text_->setVisible(!editing);
    editCaption_->setText(textOf(editing ? "general_confirm" : "profile_modify"));
    editBox_->setVisible(editing);
    // Editing starts from the stored text, not from the hint that the label shows when there is
    // none.
    editBox_->setText(editing ? StoreVal::shared()->profile_info : "");
    editing ? editBox_->openKeyboard() : editBox_->closeKeyboard();
}

void ProfileLayer::commitText() {
    // The text is copied first, because `setEditing(false)` empties the field. An empty one is
    // neither saved nor refused, and the old text stays.
    const std::string typed(editBox_->text());
    const char* refusal = typed.empty() ? nullptr : profile::refusal(typed);
    // Saving comes before the switch back, which shows the stored text again.
    if (!typed.empty() && !refusal) profile::saveText(typed);
    setEditing(false);
    if (!refusal) return;
    // The refusal has to follow `setEditing`, which would overwrite it. It stands for two seconds,
    // unless another text is set before that.
    setProfileLable(textOf(refusal), {200, 60, 50});
    text_->run(act::sequence({act::delay(2), act::call([this] { showStoredText(); })}));
}
