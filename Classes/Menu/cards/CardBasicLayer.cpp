/*
 * Shows the player's cards as a list and is the starting point for all that can be done with them.
 * The buttons beside the list, and the view the screen was opened with, lay a further layer over
 * it for placing, guests, strengthening or synthesis. A tap on a card opens a detail panel, whose
 * actions close it and pass the card on to one of those layers, or sell it. The cards themselves
 * belong to CardManager, so changes are made there by uuid and the list is filled again
 * afterwards.
 */
#include "Classes/Menu/cards/CardBasicLayer.h"

#include "Classes/Menu/cards/CardConsumerLayer.h"
#include "Classes/Menu/cards/CardDrawLayer.h"
#include "Classes/Menu/cards/CardStrengthenLayer.h"
#include "Classes/Menu/cards/CardSynthesisLayer.h"
#include "Classes/StoreVal.h"
#include "Classes/cards/CardView.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/CardPlaces.h"
#include "Classes/data/rules/Cards.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/widgets/ConfirmBox.h"

using namespace engine;

namespace {

// The back of one card, large, with what can be done with it.
class CardDetail : public ClickingLayer {
public:
    // Whether the card is in use is noted once and holds for as long as the panel is up.
    explicit CardDetail(const Card& card) : inUse_(card.isUsed()) {
        add(makeShade());
        put(sprite("Card/UI/Basic/Frame_CardInven.png"), {.at = screenMiddle, .z = 9});
        put(make<CardView>(card), {.at = {320, 58}, .z = 10, .scale = 0.975f})->turnCard(true);
        controls.add(closingCross(*this, {.at = {707.5f, 627.5f}, .z = 11}, [this] { close(); })).tapLimit =
            tapLimit;
    }

    // Each call puts its button 100 lower, so the four actions stand at 495, 395, 295 and 195. For
    // a card in use the button is only drawn, in grey: it gets no control, and the action is
    // dropped.
    void addAction(const char* textTag, std::function<void()> action) {
        auto* added = make<WordButton>(inUse_ ? WordButton::grey : WordButton::orange, textTag, 36);
        put(added, {.at = {837.5f, nextY_}, .z = 12});
        nextY_ -= 100;
        if (!inUse_) controls.add(added->control(std::move(action)));
    }

private:
    const bool inUse_;
    float nextY_ = 495;
};

} // namespace

CardBasicLayer::CardBasicLayer(const screen::Cards& opening)
    : CardScreen("Card/UI/Basic/CardInven_BG.png", "Card/UI/Basic/Title_CardInven", opening.guided),
      opening_(opening) {
    addList({.cells = {.window = {35, 35, 965, 580}, .pitch = {191.5f, 295}, .first = {4, 285}, .lanes = 5},
             .scale = 0.485f,
             .count = {1145, 597.5f},
             .sortCaption = {1120, 535},
             .emptyNotice = {517, 320}});
    list()->showsUse = true;
    list()->picked = [this](const Card& card) { viewCardDetail(card); };

    const std::pair<const char*, std::function<void()>> ways[] = {
        {"ui_pick_card", [this] { openCardShop(); }},
        {"card_place", [this] { moveManagementLayer(); }},
        {"card_strength", [this] { moveStrengthenLayer(); }},
        {"card_synthesis", [this] { moveSynthesisLayer(); }},
        {"card_regular", [this] { moveConsumerLayer(); }},
    };
    float y = 416.5f;
    // The five buttons stand 89 apart, from 416.5 down to 60.5. A sixth at this distance would
    // fall below the lower edge.
    for (const auto& [name, open] : ways) {
        addButton(WordButton::orange, name, 36, {1147.5f, y}, open);
        y -= 89;
    }
}

void CardBasicLayer::onEnter() {
    CardScreen::onEnter();
    StoreVal::shared()->load_current_time_session();
    if (!guided) cards::Check_used();
    // Only the plain list is filled here; the other views go straight to the layer that covers it.
    // The casts to void drop the layer that each of those calls returns.
    switch (opening_.view) {
    case screen::Cards::list:
        return refresh();
    case screen::Cards::placement:
        return void(moveManagementLayer(opening_.floor));
    case screen::Cards::guests:
        return void(moveConsumerLayer());
    case screen::Cards::strengthening:
        return void(moveStrengthenLayer());
    case screen::Cards::synthesis:
        return void(moveSynthesisLayer());
    }
}

void CardBasicLayer::refresh() {
    list()->setCard();
    list()->set_sort_card_name();
}

CardDrawLayer* CardBasicLayer::moveManagementLayer(int floor) {
    Storeys& storeys = building()->storeys();
    // A floor of 0 means that none was asked for, and the storey in view is taken.
    return cover(make<CardDrawLayer>(storeys, floor ? floor : storeys.inView(), guided));
}

CardConsumerLayer* CardBasicLayer::moveConsumerLayer() { return cover(make<CardConsumerLayer>(guided)); }
CardStrengthenLayer* CardBasicLayer::moveStrengthenLayer() {
    return cover(make<CardStrengthenLayer>(guided));
}
CardSynthesisLayer* CardBasicLayer::moveSynthesisLayer() { return cover(make<CardSynthesisLayer>(guided)); }

void CardBasicLayer::viewCardDetail(const Card& card) {
    // The mark has to be changed on the card in CardManager, as the one handed in is const. A card
    // in use keeps its mark until closing() clears them all.
    if (Card* owned = CardManager::shared()->getCard_uId(card.uuid); owned && !owned->isUsed()) {
        owned->newMark = false;
        // The card may have no cell in the list, and then there is no picture to update.
        if (Node* cell = list()->cellOf(card.uuid)) static_cast<CardView*>(cell)->showNewMark(false);
    }
    auto* detail = make<CardDetail>(card);
    // Only a guest card is passed on by its own uuid. For any other kind the three layers are
    // given "0".
    const std::string uuid = cards::isGuest(card) ? card.uuid : "0";
    detail->addAction("card_place", [=, this] { detail->close(), moveManagementLayer()->selectCard(uuid); });
    detail->addAction("card_strength", [=, this] { detail->close(), moveStrengthenLayer()->choose(uuid); });
    detail->addAction("card_synthesis", [=, this] { detail->close(), moveSynthesisLayer()->choose(uuid); });
    // The capture copies the card itself although it came in by reference, so the sale does not
    // depend on the caller's card still being there when the button is tapped.
    detail->addAction("card_sell", [=, this] { sellCard_UI(card, detail); });
    add(detail, 200);
}

void CardBasicLayer::sellCard_UI(const Card& card, UpperLayer* detail) {
    // The sale is answered later, and by then the detail panel may have been closed. The weak
    // reference is checked first, and if the panel has gone nothing is touched, the list included.
    const auto sold = [this, shown = Weak<UpperLayer>(detail)] {
        if (!shown || shown->gone()) return;
        shown->close();
        list()->setCard();
    };
    ask({.title = "card_sell",
         .text = card.name + " " + textOf("card_sell_info"),
         .price = Price::gold(cards::salePrice(card))},
        [sold, uuid = card.uuid] { cards::sell(uuid, sold); });
}

void CardBasicLayer::closing() {
    // Leaving the screen counts as having seen every card, including those that were never opened.
    for (Card& card : CardManager::shared()->cards) card.newMark = false;
    for (GameFloor* storey : building()->storeys().all()) storey->checkUsableItem();
}

void CardBasicLayer::openCardShop() {
    // The building and the storey are fetched before close(), because this layer may be gone after
    // it. From there on only these locals are used.
    Building& shown = *building();
    GameFloor* storey = shown.storeys().at(shown.storeys().current());
    close(modeKept);
    // The storey may be null, and then the shop opens for floor 1. One that is in its interior
    // state, but not in management, is moved to its interior before the shop opens.
    if (storey && storey->interiorState() && !storey->managementState()) storey->moveToInterior();
    shown.screens().open(screen::Shop{.page = ShopPageId::cards, .floor = storey ? storey->getLevel() : 1});
}
