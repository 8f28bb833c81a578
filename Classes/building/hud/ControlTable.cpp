/*
 * Holds the table of the display's controls and the functions that their taps call. Each row
 * carries a plain function pointer, so what differs between similar taps, such as a screen, a tab
 * or an edit mode, is a template argument instead of a captured value. The functions get the
 * building, which opens screens, travels and decorates, and the display, which only the menu
 * button needs. A row's place is its name's number, and the compiler checks this, so hudControls()
 * can be indexed by name.
 */
#include "Classes/building/hud/ControlTable.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Visit.h"
#include "Classes/building/hud/CustomUIView.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/rules/SeasonalEvents.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/furniture/FurnitureEditor.h"
#include "Classes/ui/Screens.h"

// Each opening counts for three goals about the gold that is held, too.
void openMailbox(Building& building) {
    // Code that opens the mail screen by itself would miss the quest steps below.
    building.screens().open(screen::Mail{});
    for (const int condition : {552712, 552713, 552714}) quests::reach(condition, 1);
    for (const int quest : {103, 104}) QuestDataManager::shared()->complete_Quest_Data(quest);
}

namespace {

// Serves the screens that need no data. The display goes unused, but the type of tapped demands
// the parameter.
template<class Screen> void open(Building& building, CustomUIView&) { building.screens().open(Screen{}); }

// Both bars lead to the same page of the shop: goldBar opens it at the gold tab, cashBar at the
// diamonds.
template<screen::Shop::ChargeTab tab> void charge(Building& building, CustomUIView&) {
    building.screens().open(screen::Shop{.page = ShopPageId::charge, .tab = tab});
}

// One body for the shop and the inventory, which differ in a flag. The storey is read at the tap,
// so the screen gets the one that is current then.
template<bool inventory> void shop(Building& building, CustomUIView&) {
    building.screens().open(screen::Shop{.floor = building.storeys().current(), .inventory = inventory});
}

void shopAgain(Building& building, CustomUIView&) {
    building.screens().open(screen::ShopAgain{building.storeys().current()});
}

void goHome(Building& building, CustomUIView&) { building.goTo(Visit::home()); }
// The display keeps whether the menu is open, and the tap asks for the opposite.
void toggleMenu(Building&, CustomUIView& display) { display.mainMenuAction(!display.menuOpened()); }
void mailbox(Building& building, CustomUIView&) { openMailbox(building); }

void ranking(Building& building, CustomUIView&) {
    building.screens().open(screen::Ranking{});
    quests::reach(condition::rankingSeen, 1);
}

// The start-up offer comes first for as long as it stands, and the monthly one when that has closed.
void packages(Building& building, CustomUIView&) {
    const StoreVal& store = *StoreVal::shared();
    // One of the two is enough to pass over the start-up offer. The monthly one then opens at
    // once, and nothing is queued.
    if (store.is_startPackage_buy_all() || !store.isPossiblePurchaseStartUp()) {
        building.screens().open(screen::MonthlyPackage{});
        return;
    }
    building.screens().open(screen::StartUpPackage{});
    // Only put in the session: opened here, it would come together with the offer above.
    // StartPopups takes it from there when the building is idle.
    session().addStartPopup(startMonthlyPackage);
}

// What was collected in all is counted by the servers alone.
void eventRewards(Building& building, CustomUIView&) {
    const SeasonalEvent* event = runningEvent();
    // With no event running the tap does nothing.
    if (!event) return;
    // The screen opens only when the load has succeeded; a failure goes to the second argument.
    // The hold is kept in the first callback's capture, so it lasts as long as that callback does,
    // with no release to call by hand.
    event->load(
        [&building, waiting = building.hold(Wait::turningAndDeaf)] {
            building.screens().open(screen::SeasonalEvent{.rewards = true});
        },
        networkErrorOfThisGame());
}

// Pairs with endDecorating(): both go to the modes of the storeys together, while decorate() goes
// to the editor of a single one.
void beginDecorating(Building& building, CustomUIView&) { building.storeys().modes.decorate(); }

template<EditMode mode> void decorate(Building& building, CustomUIView&) {
    Storeys& storeys = building.storeys();
    // Without a storey to decorate the tap has no effect.
    if (GameFloor* storey = storeys.at(storeys.current())) storey->editor().decorate(mode);
}

void endDecorating(Building& building, CustomUIView&) { building.storeys().modes.finish(); }

using enum HudControl::Name;
using enum HudControl::Group;
using enum HudControl::Press;
using enum HudControl::Click;

// Places are 108 apart on one height: place 1 is at x 206.5 and place 8 at 962.5.
constexpr engine::Vec2 menuPlace(int place) { return {98.5f + 108 * static_cast<float>(place), 63.5f}; }

// clang-format off
constexpr HudControl controls[] = {
    {.name = homeButton, .group = visit, .picture = "UI/MainUI/Button_Home.png",
     .caption = "UI/MainUI/Font_Home", .at = {65, 63}, .press = nothing, .tapped = goHome},
    {.name = friendListButton, .group = side, .picture = "UI/MainUI/Button_FriendList.png",
     .caption = "UI/MainUI/Font_FriendList", .captionY = 5.5f, .at = {1210, 60},
     .badge = Badge::Friend, .tapped = open<screen::Friends>},
    {.name = goldBar, .group = top, .press = nothing, .click = never, .tapped = charge<screen::Shop::gold>},
    {.name = cashBar, .group = top, .press = nothing, .click = never, .tapped = charge<screen::Shop::diamonds>},
    {.name = chattingButton, .group = top, .picture = "UI/Dialog/Chatting/Button_Chatting.png",
     .at = {1240, 679}, .press = nothing, .tapped = open<screen::Chat>},
    {.name = profileFrame, .group = top, .tapped = open<screen::Profile>},

    {.name = menuButton, .group = side, .picture = "UI/MainUI/Button_Menu.png",
     .caption = "UI/MainUI/Font_Menu", .captionY = 4.5f, .at = {65, 60}, .tapped = toggleMenu},
    {.name = questButton, .group = side, .picture = "UI/MainUI/Button_Quest.png",
     .caption = "UI/MainUI/Font_Quest", .captionY = -2.5f, .at = {60, 540},
     .badge = Badge::Quest, .tapped = open<screen::Quests>},
    {.name = mailButton, .group = side, .picture = "UI/MainUI/Button_Mail.png",
     .caption = "UI/MainUI/Font_Mail", .captionY = -2.5f, .at = {60, 410},
     .badge = Badge::Mail, .tapped = mailbox},
    {.name = noticeButton, .group = side, .picture = "UI/MainUI/Button_Notice.png",
     .caption = "UI/MainUI/Font_Notice", .captionY = -2.5f, .at = {1210, 530}, .press = shrinks,
     .badge = Badge::Event, .tapped = open<screen::EventNotice>},
    {.name = packageButton, .group = side, .picture = "UI/MainUI/Button_Package.png",
     .caption = "UI/MainUI/Font_Package", .captionY = -2.5f, .at = {60, 280}, .press = shrinks,
     .tapped = packages},
    {.name = eventButton, .group = side, .tapped = open<screen::SeasonalEvent>},
    {.name = eventRewardsButton, .group = side, .at = {1210, 422.5f}, .tapped = eventRewards},
    {.name = ingredientButton, .group = side, .picture = "UI/MainUI/Button_Ingredient.png",
     .caption = "UI/MainUI/Font_Ingredient", .captionY = -2.5f, .at = {1210, 195},
     .badge = Badge::Ingredient, .tapped = open<screen::Ingredients>},

    {.name = shopButton, .group = mainMenu, .picture = "UI/MainUI/Button_Shop.png",
     .caption = "UI/MainUI/Font_Shop", .at = menuPlace(1),
     .badge = Badge::Shop, .click = whenMarked, .tapped = shop<false>},
    {.name = invenButton, .group = mainMenu, .picture = "UI/MainUI/Button_Inven.png",
     .caption = "UI/MainUI/Font_Inven", .at = menuPlace(2), .tapped = shop<true>},
    {.name = managementButton, .group = mainMenu, .picture = "UI/MainUI/Button_Edit.png",
     .caption = "UI/MainUI/Font_Edit", .at = menuPlace(3), .tapped = beginDecorating},
    {.name = cardButton, .group = mainMenu, .picture = "UI/MainUI/Button_Card.png",
     .caption = "UI/MainUI/Font_Card", .at = menuPlace(4), .badge = Badge::Card, .tapped = open<screen::Cards>},
    {.name = rankingButton, .group = mainMenu, .picture = "UI/MainUI/Button_Ranking.png",
     .caption = "UI/MainUI/Font_Ranking", .at = menuPlace(5), .badge = Badge::Ranking, .tapped = ranking},
    {.name = collectionButton, .group = mainMenu, .picture = "UI/MainUI/Button_Collection.png",
     .caption = "UI/MainUI/Font_Collection", .at = menuPlace(6),
     .badge = Badge::Collection, .tapped = open<screen::Collection>},
    {.name = achievementButton, .group = mainMenu, .picture = "UI/MainUI/Button_Achievement.png",
     .caption = "UI/MainUI/Font_Achievement", .at = menuPlace(7),
     .badge = Badge::Achievement, .tapped = open<screen::Achievements>},
    {.name = optionButton, .group = mainMenu, .picture = "UI/MainUI/Button_Option.png",
     .caption = "UI/MainUI/Font_Option", .at = menuPlace(8), .tapped = open<screen::Options>},

    {.name = tileModeButton, .group = furnitureBar, .picture = "Furniture/UI/Button_Tile_Mode.png",
     .caption = "Furniture/UI/Font_Tile_Mode", .captionY = 20, .at = {292, 65},
     .tapped = decorate<EditMode::tile>},
    {.name = wallModeButton, .group = furnitureBar, .picture = "Furniture/UI/Button_WallDP_Mode.png",
     .caption = "Furniture/UI/Font_WallDP_Mode", .captionY = 20, .at = {422, 65},
     .tapped = decorate<EditMode::wall>},
    {.name = furnitureModeButton, .group = furnitureBar, .picture = "Furniture/UI/Button_Furniture_Mode.png",
     .caption = "Furniture/UI/Font_Furniture_Mode", .captionY = 20, .at = {567, 65},
     .tapped = decorate<EditMode::furniture>},
    {.name = furnitureInvenButton, .group = furnitureBar, .picture = "Furniture/UI/Button_Inven.png",
     .caption = "Furniture/UI/Font_Inven", .captionY = 20, .at = {712, 65}, .tapped = shop<true>},
    {.name = furnitureShopButton, .group = furnitureBar, .picture = "Furniture/UI/Button_MainShop.png",
     .caption = "Furniture/UI/Font_Shop", .captionY = 20, .at = {857, 65}, .tapped = shopAgain},
    {.name = furnitureDoneButton, .group = furnitureBar, .picture = "Furniture/UI/Button_Enter.png",
     .caption = "Furniture/UI/Font_Enter", .captionY = 20, .at = {1002, 65}, .tapped = endDecorating},
};
// clang-format on

static_assert([] {
    // Runs while compiling. Had mailButton, 8, been put before questButton, 7, the loop would meet
    // 8 where it expects 7 and the build would fail.
    int place = 0;
    for (const HudControl& control : controls)
        if (control.name != place++) return false;
    // Catches names without a row at the end of the table, which the loop cannot notice. A new
    // control needs a name before count and a row at the same place.
    return place == count;
}());

} // namespace

// The table lasts as long as the program, so the span may be kept. Since touches are offered in
// this order, moving a control can change which one gets a touch where two overlap.
std::span<const HudControl> hudControls() { return controls; }
