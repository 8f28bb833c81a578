/*
 * Lays two sheets over each other, one for each tab, and fills three lists on them. The
 * constructor builds the frame, the tabs and the search field; the lists come when `onEnter` has
 * asked the server for recommended users. Each refresh goes through `update_Layer`, which rebuilds
 * the three lists from the answer and the shared friend data and then picks the tab. Accepting,
 * cancelling and denying end in such a refresh, as does a request that has gone through. Messages
 * go through `say`, which also empties the search field.
 */
#include "Classes/Menu/friends/AddFriendPage.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Visit.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/FriendList.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/rules/Friendship.h"
#include "Classes/ui/FunctionManager.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/ClippedList.h"

using namespace engine;

namespace {

constexpr float rowHeight = 125, searchWidth = 390;
constexpr const char *plainTab = "UI/Dialog/MainStore_Tab_Non_1.png",
                     *markedTab = "UI/Dialog/Invite_Tab_Select_1.png";

const FriendData* known(std::string_view userId) {
    return FriendDataManager::shared()->getFriendData(userId);
}

// The first of all known users is the game's own neighbour, whom nobody has to ask.
std::vector<FriendData> requests(FriendData::State state) {
    FriendDataManager& users = *FriendDataManager::shared();
    // These are copies, so the callers may go on using them whatever happens to the shared
    // records.
    std::vector<FriendData> found;
    for (int i = 1; i < users.processedCount_All(); ++i)
        if (const FriendData* user = users.getFriendData_All(i); user && user->state == state)
            found.push_back(*user);
    return found;
}

// A row is the line at its foot, and all else stands above that.
ClippedList* renew(ClippedList* old, Node& on, Rect window, Vec2 firstLine) {
    // There is no old list on the first call. The caller has to store the result where `old` came
    // from, or the next call would remove a list that is already gone.
    if (old) old->remove();
    auto* list = make<ClippedList>(
        ClippedList::Layout{.window = window, .pitch = {window.w, rowHeight}, .first = firstLine});
    on.add(list, 6);
    return list;
}

// Why the server need not be asked for this id; empty if it has to.
std::string searchRefusal(const std::string& id) {
    // The order of the tests decides which text is shown. The id must come in lower case, as
    // `search` passes it, because the player's own id is lowered before the comparison.
    if (id.empty()) return textOf("friend_enter_name");
    if (id == FunctionManager::ToLower_String(StoreVal::shared()->kakaoId))
        return id + textOf("friend_find_talk1");
    // This stands before the look-up, so that the neighbour's id gets its own text whatever record
    // there is of it.
    if (id == "npc") return textOf("friend_find_talk2");
    const FriendData* user = known(id);
    if (!user) return {};
    // A known user in a state other than the two named ones gets the last text.
    return id + textOf(user->state == FriendData::asked    ? "friend_find_talk4"
                       : user->state == FriendData::asking ? "friend_find_talk5"
                                                           : "friend_find_talk3");
}

} // namespace

AddFriendPage::AddFriendPage(std::function<void(int)> leave) : leave_(std::move(leave)) {
    put(sprite("UI/Dialog/addFriend/Invite_BG_1.png"), {.at = {0, 0}, .anchor = byCorner});
    put(sprite(inLanguage("UI/Dialog/addFriend/Title_Friends")), {.at = {17.5f, 660}, .anchor = byCorner});
    addButton(*this, "UI/Dialog/Button_End_", nullptr,
              {.at = {1210, 655}, .anchor = byCorner, .z = 1, .scale = 0.88f},
              [this] { leave_(modeBuilding); });
    // Pressing this tab asks for new recommendations, while the other one only switches sheets and
    // shows the sent requests as they were at the last refresh.
    addTab(adding, "friend_recommand", "UI/Dialog/addFriend/Invite_BG_4.png",
           [this] { update_Layer(adding); });
    addTab(managing, "friend_management", "UI/Dialog/addFriend/Invite_BG_3.png",
           [this] { selectState(managing); });
    for (const auto& [tag, x] : {std::pair{"friend_wait_accept", 30.0f}, {"friend_recommand", 670.0f}})
        tabs_[adding].sheet->put(textLabel(tag, {.size = 35, .color = white}),
                                 {.at = {x, 539}, .anchor = byLeft});
    // The search has to be there before a tab is selected, since `selectState` ends in `say`,
    // which uses the field and the message label.
    addSearch();
    selectState(adding);
}

void AddFriendPage::onEnter() {
    TapPopup::onEnter();
    update_Layer(adding);
}

void AddFriendPage::addTab(Tab which, const char* caption, const char* background, Tapped pressed) {
    auto& [tab, sheet] = tabs_[which];
    // The enum value gives the place as well as the index: `adding` stands at x 20, `managing` at
    // 170.
    tab = put(sprite(plainTab), {.at = {20 + 150.0f * int(which), 570}, .anchor = byCorner, .z = 1});
    const auto [w, h] = tab->size();
    tab->put(fitted(textLabel(caption, rimmed(24, {132, 102, 86})), w - 24), {.at = {w / 2, h / 2 - 2}});
    controls.add({.picture = tab, .tapped = std::move(pressed), .acts = Acts::onPress});
    sheet = put(sprite(background), {.at = {0, 0}, .anchor = byCorner, .z = 2});
}

void AddFriendPage::addSearch() {
    Node& sheet = *tabs_[adding].sheet;
    searchBox_ = sheet.put(typingField({searchWidth, 40}), {.at = {672.5f, 467}, .anchor = byLeft, .z = 6});
    // The message lies over the field, one step higher in z, and would cover what is being typed.
    searchBox_->setCalls({.began = [this](TextBox&) { message_->setText(""); }});
    message_ = sheet.put(styledLabel("", {.size = 24}), {.at = {674.5f, 467}, .anchor = byLeft, .z = 7});
    addButton(sheet, "UI/Dialog/Button_Orange_5_", textLabel("friend_search", rimmed(32, orangeInk)),
              {.at = {1165, 468}, .z = 6}, [this] { search(); });
}

void AddFriendPage::selectState(Tab shown) {
    for (const Tab each : {adding, managing}) {
        tabs_[each].tab->setFile(each == shown ? markedTab : plainTab);
        tabs_[each].sheet->setVisible(each == shown);
    }
    // Changing the tab thus also drops the message and a half-typed id.
    say("");
}

// The sent and received requests are read from the shared data only when the answer arrives, so
// changes made by then are included. `waiting` is captured just to keep the page busy for as long
// as the callback exists. As `selectState` comes last, a refresh also clears the message.
void AddFriendPage::update_Layer(Tab tab) {
    Query("get_random_user_info?")
        .user()
        .send({.owner = this, .done = [this, tab, waiting = busy()](auto& answer) {
                   popups().guardFromSecondTap(); // the next person moves up
                   showSent();
                   showReceived();
                   showStrangers(readRecommended(answer));
                   selectState(tab);
               }});
}

// --- The lists

void AddFriendPage::addRowButton(Node& row, Vec2 place, Button button) {
    addButton(row, button.pictures, textLabel(button.caption, button.style), {.at = place},
              std::move(button.tapped));
}

// The row has no parent yet; the caller appends it to its list. Id and level are shrunk to 215,
// which keeps them clear of the left button.
Node* AddFriendPage::userRow(const FriendData& user, Button left, Button right) {
    Sprite* row = sprite("UI/Dialog/addFriend/Apply_list_Line.png");
    row->put(colouredPortrait(user), {.at = {50, 65}, .scale = 0.9f});
    for (const auto& [text, y] : {std::pair{"Lv." + user.levelText, 88.0f}, {user.friendId, 48.0f}})
        row->put(fitted(styledLabel(text, rimmed(30, brownInk, true)), 215),
                 {.at = {112, y}, .anchor = byLeft});
    addRowButton(*row, {390, 65}, std::move(left));
    addRowButton(*row, {513, 65}, std::move(right));
    return row;
}

void AddFriendPage::showSent() {
    sent_ = renew(sent_, *tabs_[managing].sheet, {40, 30, 1210, 515.5f}, {595, rowHeight + 5.5f});
    for (const FriendData& user : requests(FriendData::asked)) {
        Sprite* row = sent_->append(sprite("UI/Dialog/addFriend/Friend_list_Line.png"));
        row->put(colouredPortrait(user), {.at = {82, 65}, .scale = 0.9f});
        // The level is turned into a number and back here, whereas `userRow` shows its text as it
        // is.
        const std::string who = "Lv." + std::to_string(toNumber(user.levelText)) + " " + user.userName +
                                " (" + user.friendId + ")";
        row->put(fitted(styledLabel(who, rimmed(28, brownInk)), 510), {.at = {150, 80}, .anchor = byLeft});
        Sprite* badge = row->put(sprite("UI/Dialog/addFriend/Friend_State.png"), {.at = {755, 65}});
        badge->put(textLabel("friend_requesting", rimmed(23, brownInk)),
                   {.at = {badge->size().w / 2, badge->size().h / 2 + 1}});
        // The id is captured by value, because `user` belongs to a temporary list that is gone
        // after the loop, long before a tap.
        addRowButton(*row, {1110, 65},
                     {"UI/Dialog/Button_Gray_7_", "friend_cancel", rimmed(32, greyInk),
                      [this, id = user.friendId] { end(id, managing); }});
    }
    if (sent_->count() == 0)
        sent_->sheet()->put(textLabel("friend_info2", rimmed(35, brownInk, true)), {.at = {605, -260}});
}

void AddFriendPage::showReceived() {
    received_ = renew(received_, *tabs_[adding].sheet, {40, 30, 580, 462.5f}, {290, rowHeight - 2.5f});
    for (const FriendData& user : requests(FriendData::asking)) {
        // The count is checked first, and only then is the request accepted and the page
        // refreshed. If either side is full, the row stays and the message tells why.
        const auto accept = [this, id = user.friendId] {
            friend_count_check(id, [this, id] { friendship::accept(id), update_Layer(adding); });
        };
        received_->append(
            userRow(user, {"UI/Dialog/Button_Green_5_", "friend_accept", rimmed(30, greenInk), accept},
                    {"UI/Dialog/Button_Gray_6_", "friend_deny", rimmed(30, greyInk),
                     [this, id = user.friendId] { end(id, adding); }}));
    }
    if (received_->count() == 0)
        received_->sheet()->put(textLabel("friend_info", rimmed(30, brownInk)), {.at = {290, -245}});
}

// Both the recommended users and a search result come here, so a person found takes the place of
// the recommendations until the next refresh.
void AddFriendPage::showStrangers(const std::vector<FriendData>& users) {
    strangers_ = renew(strangers_, *tabs_[adding].sheet, {670, 30, 580, 390}, {290, rowHeight});
    for (const FriendData& user : users) {
        // An entry without an id still gets a row, but a blank one without buttons.
        if (user.friendId.empty()) {
            strangers_->append(make<Node>());
            continue;
        }
        // The buttons keep the whole record, not just the id: asking and visiting need more of it,
        // and a stranger need not be in the shared data.
        strangers_->append(
            userRow(user,
                    {"UI/Dialog/Button_Blue_4_", "friend_request", rimmed(25, tealInk),
                     [this, user] { friend_count_check(user.friendId, [this, user] { ask(user); }); }},
                    {"UI/Dialog/Button_Green_7_", "friend_visit", rimmed(25, greenInk), [this, user] {
                         building()->goTo({user.friendId, Look(user)});
                     }}));
    }
}

// --- What the player does

void AddFriendPage::say(const std::string& message) {
    searchBox_->closeKeyboard();
    searchBox_->setText("");
    message_->setText(message);
    // Fitting has to follow the new text, whose width decides how far the label is shrunk.
    fitted(message_, searchWidth);
}

// The page stays awake meanwhile, and the answer that comes last is the one that shows.
void AddFriendPage::search() {
    const std::string id = FunctionManager::ToLower_String(std::string(searchBox_->text()));
    if (const std::string refusal = searchRefusal(id); !refusal.empty()) return say(refusal);
    Query("user_info_old?")
        .add("user_id", id)
        .send({.owner = this,
               .done =
                   [this, id](const std::string& answer) {
                       // This is tested before the answer is read as a user. If no user can be
                       // read from it either, the list stays as it was.
                       if (isNoSuchUser(answer)) return say(id + textOf("friend_notexist"));
                       if (const auto user = readSearchedUser(answer)) showStrangers({*user});
                   },
               .dispensable = true});
}

// The player's own number is known here and tested without a request; only the other one's has to
// come from the server. `then` runs later, inside the callback, so it must own what it uses.
void AddFriendPage::friend_count_check(const std::string& userId, std::function<void()> then) {
    if (friendship::full()) return say(textOf("friend_over"));
    Query("get_friend_count?")
        .add("user_id", userId)
        .send({.owner = this, .done = [this, then, waiting = busy()](const std::string& answer) {
                   // The number is on the second line. An answer of a single line skips the test
                   // and goes on to `then`.
                   const auto lines = splitLines(answer);
                   if (lines.size() > 1 && toNumber(lines[1]) >= friendship::cap)
                       return say(textOf("friend_over2"));
                   then();
               }});
}

void AddFriendPage::ask(const FriendData& user) {
    // Someone shown as a stranger may have got a record since the list was built; the text then
    // depends on its state, as in a search.
    if (known(user.friendId)) return say(searchRefusal(user.friendId));
    friendship::ask(user, this, [this, id = user.friendId, waiting = busy()] {
        // A record for the id shows that the request has gone through. Without one the page is
        // left as it is.
        if (known(id)) update_Layer(adding);
    });
}

// Cancelling a sent request and denying a received one are the same step, and differ only in the
// tab shown afterwards.
void AddFriendPage::end(const std::string& userId, Tab tab) {
    friendship::end(userId);
    update_Layer(tab);
}
