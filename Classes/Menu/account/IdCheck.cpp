/*
 * Runs the start-up screen on which a player without an account gets one, and leads from there
 * into the building. The consent popup opens over it at once; after that the player either chooses
 * a look and a nickname or goes through the device change. Touches go to whatever heard_ points
 * at: the screen's own controls, those of the open popup, or nothing once an account is being
 * settled. Both ways put the id into StoreVal first and meet in goBuilding, which saves it and
 * replaces this screen with a loading cover.
 */
#include "Classes/Menu/account/IdCheck.h"

#include "Classes/Menu/account/AvatarMaker.h"
#include "Classes/Menu/account/ConsentPopup.h"
#include "Classes/Menu/account/DeviceChange.h"
#include "Classes/Menu/account/NewPlayer.h"
#include "Classes/Menu/account/NicknamePopup.h"
#include "Classes/StoreVal.h"
#include "Classes/data/net/Request.h"
#include "Classes/start/StartNotice.h"
#include "Classes/start/UserCheck.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "engine/actions/Action.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

using namespace engine;

IdCheck::IdCheck(std::function<void()> openBuilding) : openBuilding_(std::move(openBuilding)) {
    // The screen has to be built first, because opening the consent popup switches off the touches
    // of avatar_, which addScreen creates.
    addScreen();
    policy_check_UI();
}

// --- The screen

void IdCheck::addScreen() {
    put(sprite(inLanguage("UI/CreateCharacter/join_BG")), {.at = screenMiddle});
    avatar_ = make<AvatarMaker>();
    add(avatar_);

    Label* caption = textLabel("start_create_character", {.size = 18, .color = {68, 59, 71}});
    put(caption, {.at = {110, 149}, .anchor = byLeft});

    controls_.add(captionedButton(*this, "UI/Dialog/Button_Blue_7_",
                                  textLabel("device_change", outlined(30, white, {19, 103, 107}, 2, true)),
                                  {.at = {220, 563}, .z = 4}, [this] { changeDevice(); }));
    controls_.add(captionedButton(*this, "UI/Dialog/Button_Green_4_",
                                  textLabel("start_next", rimmed(34, greenInk)), {.at = {222, 75}},
                                  [this] { askNickname(); }));
}

void IdCheck::onEnter() {
    Layer::onEnter();
    listen(TouchListener{.began =
                             [this](const Touches& touches) {
                                 Touch& touch = *touches.front();
                                 if (heard_ && popups().owns(nullptr, touch)) heard_->began(touch);
                             },
                         .ended = [this](const Touches& touches) { touchEnded(*touches.front()); }});
}

void IdCheck::touchEnded(const Touch& touch) {
    if (!heard_) return;
    if (!wasTap(touch)) return heard_->cancelled();
    // Noted before the controls hear of the tap, because a button's callback may open or close a
    // popup. What counts is the state in which the player tapped, so a tap that closes a popup
    // cannot reach the figure behind it.
    const bool onScreen = !popup_;
    if (!heard_->ended(touch) && onScreen) avatar_->tapped(touch.at());
}

// --- Popups

void IdCheck::open(Node* popup, int z, Controls& controls) {
    popup_ = popup;
    heard_ = &controls;
    avatar_->setTouchEnabled(false);
    add(popup, z);
}

void IdCheck::close() {
    // Needs an open popup, as popup_ is used unchecked. heard_ still points at a member of that
    // popup, so it must be set back to the screen's controls before the next touch arrives.
    std::exchange(popup_, nullptr)->remove();
    heard_ = &controls_;
    avatar_->setTouchEnabled(true);
}

void IdCheck::policy_check_UI() {
    auto* popup = make<ConsentPopup>([this] { close(); });
    open(popup, 10, popup->controls);
}

void IdCheck::askNickname() {
    auto* popup = make<NicknamePopup>([this](const std::string& name) { makeID(name); }, [this] { close(); });
    open(popup, 4, popup->controls);
}

void IdCheck::changeDevice() {
    auto* popup = make<DeviceChange>(
        DeviceChange::Ends{.cancelled = [this] { close(); }, .changed = [this] { goChangeUser(); }});
    open(popup, 200, popup->controls);
}

// --- Into the building

void IdCheck::makeID(const std::string& nickname) {
    // From here on touches are ignored, so the nickname cannot be confirmed a second time while
    // the records are made.
    heard_ = nullptr;
    // Must come before createNewPlayer, which is not given the name but works for the id that the
    // game has by then.
    StoreVal::shared()->kakaoId = nickname;
    createNewPlayer(avatar_->look(), *this, [this] { goBuilding(); });
}

// The ids of new records end in the player's number.
void IdCheck::goChangeUser() {
    heard_ = nullptr;
    // The device change has already stored the new id. The building opens only if the check
    // accepts it; every other result is reported as a network error.
    checkUser(StoreVal::shared()->kakaoId, *this, [this](UserCheck result) {
        if (result != UserCheck::Accepted) return showNetworkError();
        goBuilding();
    });
}

// Covers the building until it has loaded.
static void showLoading(Node& cover) {
    cover.put(sprite("Loading/Loading_BG.png"), {.at = screenMiddle, .z = 1});
    cover.put(sprite("UI/LoadingCircle.png"), {.at = screenMiddle, .z = 2})
        ->run(act::forever(act::turnBy(1, 360)));

    constexpr Color ink{46, 46, 46};
    Label* tip = styledLabel(
        "TIP!", {.size = 48, .color = {255, 212, 80}, .bold = true, .outline = ink, .outlineWidth = 3});
    cover.put(tip, {.at = {640, 180}, .z = 2});
    Label* welcome =
        textLabel("general_welcome", {.size = 36, .color = ink, .outline = white, .outlineWidth = 3});
    cover.put(welcome, {.at = {640, 120}, .z = 2});
}

// The id on file is a guest's only way back.
void IdCheck::goBuilding() {
    const std::string& player = StoreVal::shared()->kakaoId;
    // Fetched while this screen still has a parent, and kept in a local because it is needed after
    // removeAll.
    Node& start = *parent();
    // Without the saved id nothing goes on: the building stays closed, and askForRoom is given
    // this same step to repeat.
    if (!files().write("preId.txt", player)) return StartNotice::askForRoom(start, [this] { goBuilding(); });
    log("LoginID : %s", player.c_str());
    // Has to run before removeAll, which may end this object and openBuilding_ with it. The
    // loading cover comes after it, or it would be removed too; for that reason showLoading is a
    // plain function that needs no member.
    openBuilding_();
    start.removeAll(); // this screen among them
    showLoading(start);
}
