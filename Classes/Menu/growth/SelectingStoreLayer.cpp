/*
 * Offers the kinds of storey on two pages and starts the purchase of the one chosen. Each page is
 * rebuilt from the player's level and the storeys that stand. A kind is for sale in its turn,
 * which is its position in floorKinds, or ahead of it for diamonds if earlyKind() names it. A tap
 * leads through ask() to buy(), which hands the work to moveUpFloor() and closes the layer when
 * that calls back.
 */
#include "Classes/Menu/growth/SelectingStoreLayer.h"

#include "Classes/StoreVal.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestLife.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/growth/NewStoreys.h"
#include "Classes/floors/growth/Offers.h"
#include "Classes/ui/widgets/ClippedList.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "Classes/ui/widgets/TabBar.h"
#include "engine/system/Log.h"

using namespace engine;

namespace {

// One row for each tab, in the order of the faces in the constructor.
constexpr int pages[2][4] = {{doughnutShop, gimbapShop, sushiShop, toastShop},
                             {swimmingFloor, bowlingFloor, baseballFloor, golfFloor}};
constexpr int earlyDiamonds = 100;

// What has to stand before it.
std::string nameOfPredecessor(const FloorKindData& kind) {
    // Steps back one row in floorKinds, so the argument must be a row of that table and not a
    // copy. The first row has nothing before it.
    if (&kind == floorKinds) return "";
    return textOf((&kind)[-1].board);
}

void lock(Sprite& picture, const std::string& caption) {
    picture.setColor({127, 127, 127});
    Sprite* plate = picture.put(sprite("Floor/AddFloor/Frame_Lock.png"),
                                {.at = {picture.size().w / 2, picture.size().h / 2}});
    plate->put(fitted(styledLabel(caption, {.size = 32, .color = {255, 192, 0}}), 220), {.at = {120, 28.5f}});
}

} // namespace

SelectingStoreLayer::SelectingStoreLayer() {
    put(sprite("Floor/AddFloor/FloorBuy_BG_1.png"), {.at = screenMiddle});
    put(sprite("Floor/AddFloor/FloorBuy_BG_2.png"), {.at = screenMiddle})
        ->put(sprite(inLanguage("Floor/AddFloor/FloorBuy_Title")), {.at = {85, 610}, .anchor = byLeft});
    const std::vector<TabBar::Tab> faces{{"general_store"}, {"shop_leisure"}};
    tabs_ = put(make<TabBar>(
                    controls, TabBar::pages, faces, [this](int page) { showPage(page); }, 155),
                {.at = {165, 525}});
    controls.add({.picture = put(sprite("UI/Dialog/Button_End.png"), {.at = {1215, 630}}),
                  .tapped = [this] { close(modeBuilding); },
                  .acts = Acts::onPress});
    add(storeContainer = make<ClippedList>(ClippedList::Layout{.window = {82.5f, 78, 1120, 405},
                                                               .axis = ClippedList::Axis::Horizontal,
                                                               .pitch = {320, 405},
                                                               .first = {160, 202.5f}}));
}

void SelectingStoreLayer::onEnter() {
    UpperLayer::onEnter();
    // The first page waits until now because showPage() asks the building for its storeys.
    showPage(0);
}

// --- The pages

void SelectingStoreLayer::showPage(int page) {
    tabs_->show(page);
    storeContainer->clear();
    std::vector<int> built;
    for (const GameFloor* storey : building()->storeys().all()) built.push_back(storey->getVozazi());
    // Kinds above the player's level are left out, not shown as locked.
    for (const int kind : pages[page])
        if (StoreVal::shared()->Level >= floorKind(kind)->level) addKind(*floorKind(kind), built);
}

void SelectingStoreLayer::addKind(const FloorKindData& kind, const std::vector<int>& built) {
    Sprite* picture = storeContainer->append(sprite(inLanguage(kind.offer)));
    picture->put(styledLabel(std::to_string(kind.price), {.size = 36}), {.at = {285, 40}, .anchor = byRight});
    const bool stands = std::ranges::count(built, kind.kind) > 0;
    // The position in floorKinds is compared with the number of storeys: with three standing, the
    // fourth row, at index 3, has its turn.
    const bool onOffer = !stands && &kind - floorKinds == building()->storeys().top();
    const bool early = kind.kind == earlyKind(built, StoreVal::shared()->Level);
    // The plate says that the kind is complete, or names what has to come first. An early kind has
    // this plate too, yet can be tapped.
    if (!onOffer) lock(*picture, stands ? textOf("general_complete") : nameOfPredecessor(kind));
    if (!onOffer && !early) return;
    // Early purchase decides the price: 100 diamonds instead of the kind's gold.
    const Price price = early ? Price::cash(earlyDiamonds) : Price::gold(kind.price);
    // Holding kind by reference works because it is a row of floorKinds, which doesn't go away
    // with the page.
    controls.add({.picture = picture, .tapped = [this, &kind, price] { ask(kind, price); }});
}

// --- Buying

void SelectingStoreLayer::ask(const FloorKindData& kind, Price price) {
    ConfirmBox::ask(this,
                    {.title = "beauty_buy",
                     .text = textOf(price.diamonds ? "building_buy_floor" : "building_buy_floor2",
                                    {{"@@@", textOf(kind.word)}, {"@@", textOf("charge_diamond")}}),
                     .price = price},
                    [this, &kind, price] { buy(kind.kind, price); });
}

void SelectingStoreLayer::buy(int kind, Price price) {
    const Purchase purchase{.price = price};
    // Without the means nothing has been changed yet, so the layer stays open and usable under the
    // notice.
    if (const auto lack = purchase.refusal()) return void(InfoBox::showLack(*building(), *lack));
    sounds::play(sounds::confirm);
    log("clicked_game = %d", kind);
    // Whatever the answer, this is not to be confirmed again.
    setTouchEnabled(false);
    // The layer may be gone by the time this is called, hence the weak pointer; the quest offers
    // become due either way. The callback also owns the hold on the waiting circle, which lasts as
    // long as the callback does.
    const auto opened = [popup = Weak(this), turning = building()->hold(Wait::turning)] {
        quests::Desk::shared()->offersDue = true;
        if (popup) popup->close(modeBuilding);
    };
    moveUpFloor(building()->storeys(), kind, purchase, opened);
}
