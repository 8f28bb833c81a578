/*
 * Asks the server for the friends, reads the answer into the shared records and only then builds
 * the page with its strip of cards. Sorting and ending a friendship rebuild the strip through
 * `showFriends`, while edit mode just shows or hides the marks on the cards. What a tap on a card
 * does is decided at the tap, by `isEditMode_`. The other widgets are children of `page_`, which
 * is null before the answer and again once the second page is open, so code that can run at those
 * times has to test it first.
 */
#include "Classes/Menu/friends/FriendLayer.h"

#include "Classes/Menu/friends/AddFriendPage.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Visit.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/FriendList.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/data/rules/Friendship.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/ClippedList.h"
#include "engine/actions/Action.h"

using namespace engine;

namespace {

// `showSortList` uses its bool as the index: the first picture is for the closed list, the second
// for the open one.
constexpr const char* sortButtonPictures[] = {"UI/Dialog/Button_Orange_4_1.png",
                                              "UI/Dialog/Button_Orange_4_2.png"};

FriendDataManager& users() { return *FriendDataManager::shared(); }

std::vector<FriendData> sortedFriends(int mode) {
    // The sorting has to come first, because the order read below is the one for this mode.
    users().sort_Friend(mode);
    // A mode other than the two named here falls back to the order by level.
    const auto& order = mode == FriendDataManager::byName    ? users().nameOrder
                        : mode == FriendDataManager::byHelps ? users().helpOrder
                                                             : users().levelOrder;
    std::vector<FriendData> friends;
    for (const int position : order) {
        const FriendData* user = users().getFriendData_All(position);
        // The positions count through all known users, among them open requests and the neighbour,
        // who has a card of his own.
        if (user && user->state == FriendData::accepted && user->friendId != "npc") friends.push_back(*user);
    }
    return friends;
}

// For example, mode 2 gives "friend_arrange2".
std::string sortTag(int mode) { return "friend_arrange" + std::to_string(mode); }

// A record without an id gives one without a portrait.
Sprite* card(const char* picture, const FriendData& user, const std::string& name, const std::string& level) {
    Sprite* card = sprite(picture);
    card->setAnchor(byCorner);
    const auto [w, h] = card->size();
    if (!user.friendId.empty()) card->put(colouredPortrait(user), {.at = {w / 2, h / 2 - 10}, .scale = 1.2f});
    // The name sits near the top edge: on a card 160 high its middle is at 160 * 7 / 8 + 3 = 143.
    card->put(fitted(styledLabel(name, {.size = 22, .color = brownInk}), w - 14),
              {.at = {w / 2, h * 7 / 8 + 3}});
    card->put(
        styledLabel("Lv." + level, {.size = 22, .color = brownInk, .outline = white, .outlineWidth = 2}),
        {.at = {18, 28}, .anchor = byLeft, .z = 3});
    if (friendHelp::leftFor(user.friendId) > 0)
        card->put(sprite("Temp/Info_Help_1.png"), {.at = {115, 30}, .z = 3});
    return card;
}

} // namespace

// The old list stays until the new one is there: the building takes helps of strangers for stale.
void FriendLayer::onEnter() {
    TapPopup::onEnter();
    RequestOptions options = endingWith([this] { close(); });
    options.owner = this;
    options.refusal = Refusal::NoCatalogue;
    options.done = [this, waiting = busy()](const std::string& answer) {
        // The records must be read before `setUI`, which takes the friends, their number and the
        // neighbour from them.
        readFriendList(answer);
        setUI();
    };
    Query("friends_info?").user().send(std::move(options));
}

void FriendLayer::setUI() {
    // The page starts 300 below its place and slides up to y 0 within a tenth of a second.
    page_ = put(make<Node>(), {.at = {0, -300}});
    page_->run(ease::sineOut(act::moveBy(0.1f, {0, 300})));
    page_->put(sprite(inLanguage("Temp/Friend_BG_1")), {.at = {0, 0}, .anchor = byCorner, .z = 5});
    addCross(*page_, {.at = {1190, 437}, .anchor = byCorner, .z = 10}, 127, [this] { close(modeBuilding); });
    addSortList();
    addNpcCard();
    controls.add({.picture = touchArea(*page_, {21, 20, 152, 177}),
                  .tapped = [this] { openAddFriendPage(); },
                  .acts = Acts::onPress});

    // Edit mode serves only to end friendships, so without friends there is no button for it.
    if (friendship::count() > 0) addSetupButton();
    // The label starts empty; `showFriends` writes the number, and so needs it to exist.
    count_ = page_->put(styledLabel("", {.size = 28, .color = brownInk}),
                        {.at = {1240, 420}, .anchor = byRight, .z = 8});
    showFriends();
}

// It lies over cards and buttons, so it is the first to be touched.
void FriendLayer::addSortList() {
    sortList_ = page_->put(make<Node>(), {.z = 7});
    sortList_->setVisible(false);
    Sprite* bubble = sortList_->put(sprite("Temp/Lineup_BG.png"), {.at = {695, 315}, .anchor = byCorner});
    Sprite* marker =
        sortList_->put(sprite("UI/Dialog/Friend/Lineup_Select.png"), {.at = {717.5f, 0}, .anchor = byCorner});
    Sprite* lines = sortList_->put(sprite("Temp/Lineup_BG1.png"), {.at = {730, 355}, .anchor = byCorner});
    // `captionY` counts from the foot of `lines`, `bottom` from that of the page. For the level,
    // 355 + 120.5 = 475.5 is just the middle of the touch area from 450.5 to 500.5.
    constexpr struct {
        int mode;
        float captionY, bottom;
    } options[] = {{FriendDataManager::byLevel, 120.5f, 450.5f},
                   {FriendDataManager::byName, 68, 400},
                   {FriendDataManager::byHelps, 15.5f, 350}};
    marker->setY(options[0].bottom);
    for (const auto& option : options) {
        lines->put(textLabel(sortTag(option.mode), {.size = 26, .color = {59, 22, 37}}),
                   {.at = {lines->size().w / 2, option.captionY}});
        // The look ignores whether the finger is down, so the marker stays at the option that was
        // touched last. `option` is copied, as the table ends with this method.
        controls.add({.picture = touchArea(*sortList_, {730, option.bottom, lines->size().w, 50}),
                      .tapped = [this, option] { set_sort_UI(option.mode); },
                      .look = [marker, option](Node&, bool) { marker->setY(option.bottom); }});
    }
    // The bubble has no tap of its own. Coming after the options, it takes the touches beside
    // them, which would otherwise reach a card beneath.
    controls.add({.picture = bubble});

    sortButton_ =
        page_->put(sprite(sortButtonPictures[0]), {.at = {950, 393.5f}, .anchor = byCorner, .z = 6});
    sortCaption_ = sortButton_->put(textLabel("friend_arrange", rimmed(25, orangeInk)),
                                    {.at = {sortButton_->size().w / 2, sortButton_->size().h / 2 + 2}});
    controls.add({.picture = sortButton_,
                  .tapped = [this] { showSortList(!sortList_->visible()); },
                  .acts = Acts::onPress});
}

// The cog is the small one of the storeys' signs, and needs something dark behind it.
void FriendLayer::addSetupButton() {
    constexpr Vec2 place{920, 418.5f};
    page_->put(sprite("UI/Dialog/Friend/Setup_BG.png"), {.at = place, .z = 6});
    Sprite* cog = addButton(*page_, "UI/Dialog/Profile/Button_Setup_", nullptr, {.at = place, .z = 6},
                            [this] { edit_friends_UI(!isEditMode_); });
    // This makes the cog 50 wide whatever the size of its picture; one of 80 would be scaled by
    // 0.625.
    cog->setScale(50 / cog->size().w);
}

// The server lists the game's own neighbour first.
void FriendLayer::addNpcCard() {
    const FriendData* first = users().getFriendData_All(0);
    // Without a record the card still appears, with name and level but neither portrait nor tap.
    const FriendData npc = first ? *first : FriendData{};
    Sprite* shown = page_->put(card("Temp/Friend_List_NPC.png", npc, friendship::nameOf("npc"), "45"),
                               {.at = {21, 200}, .z = 5});
    if (!first) return;
    controls.add({.picture = shown, .tapped = [this, npc] {
                      quests::count(condition::npcVisited);
                      building()->goTo({npc.friendId, Look(npc)});
                  }});
}

Sprite* FriendLayer::friendCard(const FriendData& user) {
    Sprite* shown = card("UI/Dialog/Friend/Friend_List.png", user, user.friendId, user.levelText);
    Sprite* mark =
        shown->put(sprite("UI/Dialog/Button_End_2.png"),
                   {.at = {shown->size().w - 15, shown->size().h * 7 / 8 + 5}, .z = 4, .scale = 0.5f});
    // Cards are also built during edit mode, after a friend has been removed, and must then show
    // their marks at once.
    mark->setVisible(isEditMode_);
    deleteMarks_.emplace_back(mark);
    // The whole card takes the tap in both modes; the mark is only a sign and darkens along with
    // the press.
    controls.add({.picture = shown,
                  .tapped = [this, id = user.friendId] { cardTapped(id); },
                  .look =
                      [mark](Node&, bool pressed) {
                          mark->setColor(pressed ? Color{127, 127, 127} : white);
                      }});
    return shown;
}

// The upper row takes the first half of them, the lower row the rest.
void FriendLayer::showFriends() {
    if (strip_) strip_->remove();
    // The marks belong to the cards of the old strip, and `edit_friends_UI` should reach only
    // those now shown.
    deleteMarks_.clear();
    strip_ = make<ClippedList>(ClippedList::Layout{.window = {200, 0, 1060, 420},
                                                   .axis = ScrollView::Axis::Horizontal,
                                                   .pitch = {155, 180},
                                                   .first = {0, 220},
                                                   .lanes = 2});
    page_->add(strip_, 5);
    const auto friends = sortedFriends(sortMode_);
    // Rounded up, so an odd friend goes to the upper row. The strip fills its two lanes in turn:
    // five friends make three columns and are appended as 0, 3, 1, 4, 2, which puts 0, 1, 2 above
    // and 3, 4 below. With no friends the loops don't run at all.
    const size_t columns = (friends.size() + 1) / 2;
    for (size_t column = 0; column < columns; ++column)
        for (size_t at = column; at < friends.size(); at += columns) strip_->append(friendCard(friends[at]));
    if (friends.empty()) {
        strip_->content()->put(textLabel("friend_add_info", rimmed(35, brownInk, true).centred()),
                               {.at = {530, 210}});
    }
    count_->setText(textOf("rank_total") + " : " + std::to_string(friendship::count()));
}

void FriendLayer::touchBegan(const Touch& touch) {
    // `sortList_` goes with the page, so `page_` has to be tested before it.
    if (page_ && sortList_->visible()) {
        const auto touched = [&](const Node* node) { return showsAt(*node, touch.at()); };
        // The button is left out because its own tap toggles the list: closed here first, the list
        // would be opened again by the same touch.
        if (!touched(sortButton_) && std::ranges::none_of(sortList_->children(), touched))
            showSortList(false);
    }
    // The touch is passed on in any case, so one that closes the list can also press what lies
    // under it.
    TapPopup::touchBegan(touch);
}

void FriendLayer::showSortList(bool open) {
    sortList_->setVisible(open);
    sortButton_->setFile(sortButtonPictures[open]);
}

void FriendLayer::set_sort_UI(int mode) {
    sortMode_ = mode;
    sortCaption_->setText(textOf(sortTag(mode)));
    showSortList(false);
    showFriends();
}

void FriendLayer::edit_friends_UI(bool on) {
    isEditMode_ = on;
    for (Node* mark : deleteMarks_) mark->setVisible(on);
}

void FriendLayer::cardTapped(const std::string& userId) {
    // The card holds only the id, and the record may have gone since it was built.
    const FriendData* user = users().getFriendData(userId);
    if (!user) return;
    if (isEditMode_) {
        friendship::end(userId);
        // The cards move up when one goes, and a quick second tap would end the friendship with
        // the next person.
        popups().guardFromSecondTap();
        showFriends();
        return;
    }
    building()->goTo({.userId = userId, .look = Look(*user), .checksUser = true});
    close(modeKept); // the visit, or the notice that there is no such user, sets the mode
}

// There is no way back: the second page closes the whole popup.
void FriendLayer::openAddFriendPage() {
    building()->setMode(modeFull);
    // `page_` becomes null before the removal, which keeps `touchBegan` away from the sort list
    // that goes with it.
    std::exchange(page_, nullptr)->remove();
    // The second page chooses the mode, and this popup closes itself with it.
    add(make<AddFriendPage>([this](int mode) { close(mode); }), 100);
}
