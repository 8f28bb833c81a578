/*
 * Sells card packs, and opens one on a table laid over the shop's page. Bought, free and mailed
 * packs all pass through awaitCards, which readies the state and gives the callback that deals the
 * cards. They are then turned by openCard, or together by remainCradShow, after which the table
 * offers to confirm and, unless the free pack stands alone, to buy again. pack_ is set from
 * awaitCards until exitGetchaLayer and keeps the columns' buttons disabled meanwhile. Timed steps
 * are actions of the table, and end with it.
 */
#include "Classes/Menu/cards/MainCardLayer.h"

#include "Classes/Menu/cards/CardWidgets.h"
#include "Classes/Menu/cards/PackRecipes.h"
#include "Classes/Menu/cards/ShowSteps.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/CardPacks.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/ui/Guide.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/InfoBox.h"

#include <algorithm>

using namespace steps;
using engine::Color, engine::make, engine::Node, engine::Sprite, engine::white;

static constexpr int middleSlot = 3;

MainCardLayer::MainCardLayer(ShopFrame& shop) : ShopPage(shop) {
    StoreVal::shared()->load_current_time_session();
    int number = 0;
    for (const CardPack& pack : cardPacks) addColumn(pack, number++);
}

void MainCardLayer::open(std::optional<int>, const std::string&) {
    setTouchEnabled(!guided());
    const InterActionData* mail = interactions::find(frame.opening().freePack.mail);
    // The page starts an opening by itself only if the mail is found and holds a pack; otherwise
    // it just shows the columns.
    if (const CardPack* pack = mail ? packIn(*mail) : nullptr) pack->open(*mail, awaitCards(*pack));
}

void MainCardLayer::addColumn(const CardPack& pack, int number) {
    // There are four places, so cardPacks may hold at most four packs. The number counts from 0,
    // the text tags below from 1.
    static constexpr float columns[] = {205, 497.5f, 787.5f, 1080};
    const float x = columns[number];
    const std::string look = pack.premium ? "Button_Cash_" : "Button_Coin_";
    Sprite* buy = put(make<Sprite>(pictureNamed(look + "1.png")), {.at = {x, 81}, .z = 3});
    buy->put(styledLabel(std::to_string(pack.price), rimmed(32, pack.premium ? greenInk : orangeInk, true)),
             {.at = {185, 34}, .anchor = byRight});
    // The callback keeps a reference to the pack, so the packs must outlive the page and stay
    // where they are.
    Control& control = controls.add({.picture = buy, .tapped = [this, &pack] { purchaseCard(pack, false); }});
    control.enabled = [this] { return !pack_; };
    control.look = [buy, look](Node&, bool pressed) { buy->setFrame(look + (pressed ? "2.png" : "1.png")); };

    constexpr Color dark{60, 51, 63};
    const auto write = [&](const std::string& text, float size, float y, Color color, Color outline) {
        put(styledLabel(text, outlined(size, color, outline, 2, true)), {.at = {x, y}, .z = 4});
    };
    write("+" + std::to_string(pack.cards), 34, 201, pack.premium ? white : dark,
          pack.premium ? dark : white);
    write(textOf("card_explain" + std::to_string(number + 1)), 22, 166,
          pack.premium ? Color{215, 189, 190} : Color{120, 94, 95}, pack.premium ? Color{84, 48, 62} : white);
}

// --- Getting the cards

void MainCardLayer::purchaseCard(const CardPack& pack, bool again) {
    // When buying again, this also clears the table away, whereas a lack of money below leaves it
    // as it was.
    if (!pack.fits()) {
        InfoBox::over(*building()).SetUI_Card_Over();
        return exitGetchaLayer();
    }
    if (const auto lack = pack.purchase(again).refusal()) return frame.cash_gold_Check(*lack);
    // awaitCards runs before buy is entered, so the state is ready however soon the cards come.
    pack.buy(again, awaitCards(pack));
    sounds::play(sounds::itemBuy);
}

void MainCardLayer::shopCardGetcha(int kind) {
    if (const CardPack* pack = cardPack(kind)) pack->give(awaitCards(*pack));
}

// Between two packs the table stays, so that the page does not flash up.
CardPack::Dealt MainCardLayer::awaitCards(const CardPack& pack) {
    // Steps left over from the last pack hold references to slots, so they must be stopped before
    // the slots are used again.
    if (opening_) opening_->removeAll(), opening_->stopActions();
    slots_ = {};
    ended_ = false;
    pack_ = &pack;
    // Held until the opening is left, while dealing_ ends once the cards lie.
    frameButtons_ = frame.holdButtons();
    dealing_ = busy();
    return [self = engine::Weak<MainCardLayer>(this)](const std::vector<Card>& cards) {
        if (self && !self->gone()) self->deal(cards);
    };
}

void MainCardLayer::deal(const std::vector<Card>& cards) {
    setVisible(true);
    parent()->setVisible(true);
    // Buying again from the table buys the same pack, so the old background still suits it.
    if (!opening_) {
        opening_ = put(sprite(pack_->premium ? "Card/UI/Gacha/Card_Gacha_BG_3.png"
                                             : "Card/UI/Gacha/Card_Gacha_BG_1.png"),
                       {.at = {}, .anchor = byCorner, .z = 110});
        appearAnew();
    }
    // The new hold is taken before the assignment drops the busy one, so there is no moment
    // without either.
    dealing_ = hold(); // without the circle
    const bool alone = pack_->cards == 1;
    int slot = alone ? middleSlot : 1;
    // Slots and fans have five places, so a pack of several may bring at most five cards.
    for (const Card& card : cards) layDown(slot++, card);
    // The fourth card takes longest: 6 + 6 + 18 + 5 + 5 = 40 frames, so all lie still by 45.
    after(alone ? 15 : 45, [this] {
        dealing_ = nullptr;
        advanceGuide();
    });
}

void MainCardLayer::layDown(int slot, const Card& card) {
    // Five cards fall onto the middle, and fan out a little too far from there.
    static constexpr struct {
        // Waits are in frames. The first card goes out to 110 and settles back at 160; the middle
        // one falls last and stays at 640.
        float beforeFall, beforeFan, farX, swell, x;
    } fans[] = {{0, 12, 110, 0.6f, 160},
                {2, 13, 350, 0.6f, 400},
                {8, 0, 640, 0.5f, 640},
                {6, 18, 930, 0.6f, 880},
                {4, 17, 1170, 0.6f, 1120}};
    const bool alone = pack_->cards == 1;
    const float s = packCardScale(alone);
    // The controls and steps keep this reference. Resetting slots_ changes the values but does not
    // move the elements.
    Slot& lying = slots_[slot - 1];
    lying.card = opening_->put(make<TurningCard>(card, TurningCard::faceDown),
                               {.at = alone ? centre : Vec2{640, 462.5f}, .z = 10, .scale = s});
    if (const auto& fan = fans[slot - 1]; !alone)
        lying.card->run(
            times(1, {wait(fan.beforeFall), move(centre, 6), wait(fan.beforeFan),
                      engine::act::together({move({fan.farX, 360}, 5),
                                             times(1, {steps::scale(fan.swell, 2), steps::scale(s, 3)})}),
                      backOut(move({fan.x, 360}, 5))}));

    // Two controls share the picture: this one until the card is turned, the other once its reveal
    // is over. Between them the card takes no taps.
    Control& reveal = controls.add({.picture = lying.card, .tapped = [this, slot] { openCard(slot); }});
    reveal.enabled = [&lying] { return !lying.turned; };
    reveal.look = [&lying, s](Node& picture, bool pressed) {
        // Once turned, the scale belongs to the reveal and must not be set from here.
        if (!lying.turned) picture.setScale(pressed ? s * 1.2f : s);
    };
    Control& turnOver = controls.add({.picture = lying.card, .tapped = [&lying] { lying.card->turn(); }});
    turnOver.enabled = [&lying] { return lying.revealDone; };
    turnOver.acts = Acts::onPress;
}

// --- Turning them up

void MainCardLayer::openCard(int slot) {
    if (slot < 1 || slot > int(slots_.size())) return;
    Slot& lying = slots_[slot - 1];
    // Passes over empty slots too, such as the four beside a single card.
    if (!lying.card || lying.turned) return;
    lying.turned = true;
    playReveal(*lying.card, pack_->premium, pack_->cards == 1);
    after(60, [&lying] { lying.revealDone = true; });
    // Empty slots count as turned, so a single card is the last at once.
    const bool last = std::ranges::all_of(slots_, [](const Slot& each) { return !each.card || each.turned; });
    // In a tutorial the end does not come by itself; remainCradShow has to be called.
    if (last && !guided()) after(58, [this] { remainCradShow(); });
}

void MainCardLayer::remainCradShow() {
    // ended_ lets this run once per pack, though both the timer and a caller may ask for it.
    if (!opening_ || std::exchange(ended_, true)) return;
    const float s = packCardScale(pack_->cards == 1);
    for (Slot& lying : slots_) {
        if (!lying.card || std::exchange(lying.turned, true)) continue;
        const auto changeTexture = [card = lying.card] { card->show(TurningCard::front); };
        // The width shrinks to nothing, the picture changes while it cannot be seen, and the width
        // grows back, which looks like a turn.
        lying.card->run(times(
            1, {engine::act::scaleTo(0.4f, 0, s), call(changeTexture), engine::act::scaleTo(0.4f, s, s)}));
    }
    endOpenCard();
}

void MainCardLayer::endOpenCard() {
    const bool only = frame.opening().freePack.alone;
    auto* confirm = make<WordButton>(WordButton::green, "general_confirm", 32);
    opening_->put(confirm, {.at = {only ? 640.f : 840.f, 75}, .z = 200});
    controls.add(confirm->control([this] { exitGetchaLayer(); })).sound = sounds::confirm;
    if (only) return;

    const CardPack& pack = *pack_;
    const std::string look = pack.premium ? "Temp/Button_Cash_2_" : "Temp/Button_Coin_3_";
    // Captures the pack itself and not pack_, which is null once the opening is left.
    Node* again =
        controls.add(button(look + "1.png", look + "2.png", [this, &pack] { purchaseCard(pack, true); }))
            .picture;
    opening_->put(again, {.at = {440, 75}, .z = 200});
    const std::string count =
        StoreVal::shared()->device_language == "en" ? "+" + std::to_string(pack.cards) + " " : "";
    // With a price of 100 and 5 cards, English reads "100 +5 " before the words, other languages
    // "100 ".
    const std::string offer = std::to_string(pack.againPrice) + " " + count + textOf("card_pick_again");
    again->put(styledLabel(offer, rimmed(32, pack.premium ? tealInk : orangeInk, true)),
               {.at = {pack.premium ? 90.f : 75.f, again->size().h / 2}, .anchor = byLeft});
}

void MainCardLayer::exitGetchaLayer() {
    // The tapped button lies on this table. The local reference keeps the table alive until it has
    // been removed, and opening_ is already null by then.
    if (const auto table = std::exchange(opening_, nullptr)) table->remove();
    popups().guardFromSecondTap(); // the packs' buttons lie below
    slots_ = {};
    pack_ = nullptr;
    frameButtons_ = dealing_ = nullptr;
    advanceGuide();
    // Comes last, since it leaves the shop to which this page belongs.
    if (frame.opening().freePack.alone) frame.exitMainShop();
}

// What is still to come ends with the opening.
void MainCardLayer::after(float frames, std::function<void()> step) {
    // Needs a table, so it may be called only between deal and exitGetchaLayer.
    opening_->run(times(1, {wait(frames), call(std::move(step))}));
}

void MainCardLayer::advanceGuide() {
    if (Guide* guide = guided() ? building()->guide() : nullptr) guide->advance();
}
