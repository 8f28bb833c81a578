/*
 * Puts the count of helps on a visit's display and, for a known owner, the two friends next to
 * them in the list, each with an arrow and a photo. The constructor records each neighbour with
 * their id and sprites in neighbours_; tap later searches these for the touched place and sends
 * the building on to that friend.
 */
#include "Classes/building/hud/VisitControls.h"

#include "Classes/avatar/Portrait.h"
#include "Classes/avatar/Visit.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/rules/Friendship.h"
#include "Classes/data/rules/Session.h"
#include "Classes/ui/Building.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

static void addHelpCount(Node& display) {
    Sprite* hand = display.put(Sprite::file("UI/MainUI/Button_Help.png"), {.at = {1210, 660}, .z = 3});
    Sprite* badge = hand->put(Sprite::file("UI/MainUI/Info_Number.png"), {.at = {hand->size().w - 18, 15}});
    Label* count = badge->put(styledLabel("", {.size = 28, .color = white, .bold = true}),
                              {.at = {badge->size().w / 2, badge->size().h / 2 + 1.5f}});
    // The count follows the session by asking every frame. The schedule hangs on the label itself,
    // so the captured pointer is used no longer than the label runs it; the direct call fills the
    // text before the first frame.
    const auto follow = [count](float) {
        count->setText(std::to_string(session().canHelp ? session().helpCount : 0));
    };
    follow(0);
    count->schedule("follow", 0, follow);
}

VisitControls::VisitControls(Node& display, const FriendData* owner) {
    addHelpCount(display);
    // The helps show on every visit; without an owner neighbours_ stays empty and tap finds
    // nothing.
    if (!owner) return;
    display.put(Sprite::file("UI/MainUI/MenuBar_Short.png"), {.at = {960, 35}});
    for (const bool before : {true, false})
        addNeighbour(display, FriendDataManager::shared()->getFriendData_pre_post(owner->friendId, before),
                     before);
}

void VisitControls::addNeighbour(Node& display, const FriendData* user, bool before) {
    Sprite* photo = display.put(Sprite::file("UI/MainUI/Profile_Photo.png"),
                                {.at = {before ? 900.0f : 1020, 60}, .z = 3});
    Sprite* arrow = display.put(
        Sprite::file(before ? "UI/MainUI/Arrow_Next_Left_1.png" : "UI/MainUI/Arrow_Next_Right_1.png"),
        {.at = {before ? 825.0f : 1095, 60}, .z = 4});
    // A missing neighbour is entered as well, with an empty id that makes tap pass over their
    // arrow and photo.
    neighbours_.push_back({user ? user->friendId : "", arrow, photo});

    const Vec2 middle = middleOf(*photo);
    if (!user) {
        photo->put(Sprite::file("UI/MainUI/Friend_List_2.png"), {.at = middle});
        return;
    }
    photo->put(profile_Avatar(*user), {.at = middle});
    photo->put(fitted(styledLabel(friendship::nameOf(user->friendId),
                                  {.size = 20, .color = white, .outline = brownInk, .outlineWidth = 2}),
                      photo->size().w),
               {.at = {middle.x, photo->size().h + 28}});
}

bool VisitControls::tap(Vec2 place, Building& building) const {
    for (const auto& [id, arrow, photo] : neighbours_) {
        const bool onArrow = arrow->box().contains(place);
        if (id.empty() || (!onArrow && !photo->box().contains(place))) continue;
        // The touch is taken as soon as a neighbour is hit, even if no journey follows.
        building.gate().takeTouch();
        if (onArrow) sounds::play(sounds::confirm);
        // The record is looked up anew by id, so no pointer into the friend list is kept between
        // taps. If the friend is no longer found, the tap still counts as used.
        if (const FriendData* user = FriendDataManager::shared()->getFriendData(id))
            building.goTo({.userId = id, .look = Look(*user), .checksUser = true});
        return true;
    }
    return false;
}
