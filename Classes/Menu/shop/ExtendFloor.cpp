/*
 * Offers wider storeys on one tab and new storeys on the other, and carries out what is bought.
 * changeTap rebuilds the row for the current tab, each tile passes its offer to pick, and a yes in
 * the box there leads to buy. A widening is paid for by the storey's own show after the shop has
 * closed. A new storey is paid for first and shown once the answer has come. Both tabs share the
 * row, the notice and the wording table, which is indexed by curTab.
 */
#include "Classes/Menu/shop/ExtendFloor.h"

#include "Classes/Menu/shop/ItemTile.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/TimedWork.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/growth/EmptyFloor.h"
#include "Classes/floors/growth/Extending.h"
#include "Classes/floors/growth/NewStoreys.h"
#include "Classes/floors/growth/Offers.h"
#include "Classes/ui/widgets/TabBar.h"
#include "engine/system/Log.h"

using namespace engine;

namespace {

// By tab.
constexpr struct {
    const char *title, *question, *refused, *locked, *underWay, *log;
} wording[] = {
    {"building_extend", "building_extend_question", "building_extend_disable", "building_extend_locked",
     "building_extending_now_info", "expansion"},
    {"building_add", "building_add_question", "building_add_disable", "building_add_locked",
     "building_constructing_now_info", "storey"},
};

// A step of widening or a storey, with its price.
class OfferTile : public Sprite {
public:
    // The plate tells the currency: one for diamonds, another for gold.
    OfferTile(const Offer& offer, const char* icon, const std::string& title)
        : Sprite(pictures().frame(offer.price.diamonds ? "MainStore_ItemTab_Cash_2.png"
                                                       : "MainStore_ItemTab_Gold_2.png")),
          middle_(size().w / 2) {
        put(Sprite::frame(icon), {.at = {middle_, size().h / 2}});
        put(styledLabel(title, brownText(28).centred(215)), {.at = {middle_, 330}});
        put(styledLabel(std::to_string(offer.price.amount), {.color = brownInk}),
            {.at = {middle_ + 90, 40}, .anchor = byRight});
    }

    void markUnderWay(const std::string& text) {
        cover("Floor/ExtendFloor/Frame_Lock.png");
        write(text, {middle_ + 21, 193}, 25);
    }

    // The second of what it asks for is attraction, or else a storey at its full width.
    void lock(const std::string& first, int attraction) {
        cover("Floor/ExtendFloor/Frame_Lock_Extend.png");
        write(first, {middle_ + 24, 220}, 28);
        if (attraction)
            put(sprite("UI/Dialog/Signboard/Icon_Fascination.png"), {.at = {40, 160}, .scale = 1.8f});
        else
            put(Sprite::frame("Icon_Extend.png"), {.at = {44, 160}, .scale = 0.35f});
        // An attraction of 0 means that the storey must be at its full width, shown as MAX beside
        // the widening icon; 300 would show as "300" and the word for over.
        write(attraction ? std::to_string(attraction) + " " + textOf("general_over") : "MAX",
              {middle_ + 24, 160}, 30);
    }

private:
    void cover(const char* plate) {
        if (Sprite* veil = put(Sprite::frame("MainStore_ItemTab_Non.png"), {.at = {middle_, size().h / 2}}))
            veil->setOpacity(127);
        put(sprite(plate), {.at = {middle_, 200}});
    }

    void write(const std::string& text, Vec2 place, float letters) {
        // Shrunk to the width of the plate, as translated texts differ in length.
        put(fitted(styledLabel(text, brownText(letters, true)), 156), {.at = place});
    }

    const float middle_;
};

// Width 0 gives "6x10", and each step adds two: width 3 gives "12x10".
std::string sizeText(int width) { return std::to_string(2 * width + 6) + "x10"; }

} // namespace

void ExtendFloor::open(std::optional<int> tab, const std::string&) {
    // The lower bound is applied last, so the number is at least 1 even if there is no storey yet.
    frame.floorNum = std::max(std::min(frame.floorNum, building()->storeys().top()), 1);
    const std::vector<TabBar::Tab> faces{{"building_extend", "Tab_Icon_Extend.png"},
                                         {"building_add", "Tab_Icon_AddFloor.png"}};
    tabs_ = put(make<TabBar>(
                    controls, TabBar::categories, faces,
                    [this](int touched) {
                        sounds::play(sounds::click);
                        changeTap(touched);
                    },
                    190),
                {.at = {98, 535}, .z = 2});
    floorNumberLabel = addStoreySelector(*this, controls, [this](int by) { stepStorey(by); });
    noticeLabel =
        put(styledLabel("", {.size = 32, .color = {83, 51, 63}, .align = Align::Middle}), {.at = {665, 290}});
    add(row_ = make<ClippedList>(ClippedList::Layout{.window = {25, 90, 1230, 400},
                                                     .axis = ClippedList::Axis::Horizontal,
                                                     .pitch = {244, 400},
                                                     .first = {117.5f, 200}}));
    // Without a tab, or with an unknown one, the page opens on widening. It comes last because it
    // writes to the labels and the row made above.
    changeTap(tab == adding ? adding : widening);
}

// --- The lists

void ExtendFloor::changeTap(int tab) {
    tabs_->show(curTab = tab);
    floorNumberLabel->setText(textOf("general_floor" + std::to_string(frame.floorNum)));
    row_->clear();
    noticeLabel->setText("");
    tab == widening ? createExtend() : createAdd();
}

void ExtendFloor::stepStorey(int by) {
    // Stops the arrows at both ends, since a storey has to stand where they lead.
    if (!building()->storeys().at(frame.floorNum + by)) return;
    frame.floorNum += by;
    // The arrows lead back to widening even from the other tab, where the chosen storey makes no
    // difference: new storeys depend on the top one.
    changeTap(widening);
}

void ExtendFloor::createExtend() {
    const GameFloor* storey = building()->storeys().at(frame.floorNum);
    if (!storey) return;
    const int width = storey->getExtending();
    const bool underWay = storey->extending().underWay();
    const auto offers = wideningOffers(frame.floorNum, width, storey->getPulling(), underWay);
    if (offers.empty()) noticeLabel->setText(textOf("building_extend_notice"));
    for (const Offer& offer : offers) {
        auto* tile = make<OfferTile>(offer, "Icon_Extend.png",
                                     textOf("building_extend2") + " " + sizeText(offer.number));
        // The step being built says so; another names the size that must come first. Offer 3 leads
        // to 12x10 and so asks for 10x10. The text is used only for a tile that is locked or under
        // way.
        const std::string first = underWay && offer.number == width + 1
                                      ? textOf("building_extending_now")
                                      : sizeText(offer.number - 1) + " " + textOf("general_over");
        if (offer.state == Offer::locked) tile->lock(first, offer.attraction);
        if (offer.state == Offer::underWay) tile->markUnderWay(first);
        addTile(tile, offer);
    }
}

void ExtendFloor::createAdd() {
    const Storeys& storeys = building()->storeys();
    // If no GameFloor stands at the top, only the number is filled in and the other fields keep
    // their defaults.
    TopStorey top{.number = storeys.top()};
    if (const GameFloor* storey = storeys.at(top.number))
        top = {top.number, storey->getExtending(), storey->getPulling()};
    // A storey that still waits for its shop holds up the next one just as building work does.
    const auto offers =
        storeyOffers(top, StoreVal::shared()->Level, storeys.emptyStorey() || buildingWork(0));
    if (offers.empty()) noticeLabel->setText(textOf("building_add_notice"));
    for (const Offer& offer : offers) {
        auto* tile = make<OfferTile>(offer, "Icon_AddFloor.png",
                                     textOf("building_building") + " " + std::to_string(offer.number) + " " +
                                         textOf("building_add2"));
        if (offer.state == Offer::locked) tile->lock("Lv. " + std::to_string(offer.level), offer.attraction);
        // Both cases share one state, so the text is chosen by whether work is still going on or
        // the storey stands vacant.
        if (offer.state == Offer::underWay)
            tile->markUnderWay(textOf(buildingWork(0) ? "building_constructing_now" : "building_vacant"));
        addTile(tile, offer);
    }
}

void ExtendFloor::addTile(Node* tile, const Offer& offer) {
    // The offer is copied into the handler, because the list it comes from ends with the method
    // that made the tile.
    tiles.add({.picture = row_->append(tile), .tapped = [this, offer] { pick(offer); }, .tapLimit = 15});
}

// --- Buying

void ExtendFloor::pick(const Offer& offer) {
    const auto& words = wording[curTab];
    // Asked before the offer's own state: a finished storey without a shop must get one first, and
    // this says so more plainly than the text for work under way.
    if (curTab == adding && building()->storeys().emptyStorey() && !buildingWork(0))
        openInfoBox({.title = words.refused, .text = "building_selecting_store", .question = false});
    else if (offer.state != Offer::open)
        openInfoBox({.title = words.refused,
                     .text = offer.state == Offer::locked ? words.locked : words.underWay,
                     .question = false});
    else
        openInfoBox({.title = words.title, .text = words.question, .price = offer.price},
                    [this, price = offer.price] { buy(price); });
}

void ExtendFloor::buy(Price price) {
    const Purchase purchase{.price = price, .log = wording[curTab].log};
    // Checked only after the yes, so the question may also be put to someone who can't pay.
    if (const auto lack = purchase.refusal()) return frame.cash_gold_Check(*lack);
    if (curTab == adding) return addStorey(purchase);
    purchase.begin(); // the widening takes the price, at the start of its show
    if (!price.diamonds) sounds::play(sounds::confirm);
    // Fetched before the shop closes, as the page and its frame aren't to be used afterwards.
    GameFloor* storey = building()->storeys().at(frame.floorNum);
    frame.exitToBuilding();
    storey->extending().extendingAnim(price);
}

void ExtendFloor::addStorey(const Purchase& purchase) {
    const Price price = purchase.price;
    log(price.diamonds ? "spend diamond = %d" : "spend gold = %d", price.amount);
    // Paid before the request is sent; if that is refused, the purchase's refund goes out by mail.
    purchase.pay();
    Storeys& storeys = building()->storeys();
    // Until the answer comes nothing can close this page.
    insertFloor(storeys, {.done =
                              [this, &storeys, price, deaf = frame.holdAll(),
                               turning = building()->hold(Wait::turning)](const std::string&) {
                                  // Asked for only now, because the storey didn't exist when the
                                  // request was sent. The two holds captured with this answer, on
                                  // the frame's touches and on the building's turning, last as
                                  // long as the answer itself.
                                  EmptyFloor* storey = storeys.emptyStorey();
                                  // The frame moves to the new storey, except in interior mode,
                                  // where it keeps the number that it had.
                                  if (storeys.modes.work() != StoreyModes::interior)
                                      frame.floorNum = storey->getLevel();
                                  // The shop closes first, so that the show of the new storey
                                  // isn't played behind it.
                                  frame.exitToBuilding();
                                  storey->addFloorAnim(price);
                              },
                          .refused = purchase.refundByMail()});
}
