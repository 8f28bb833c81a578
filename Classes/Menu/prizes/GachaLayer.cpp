/*
 * Runs one draw from the offer to the prize. onEnter asks the server for the offer, which holds
 * both the list to show and the pick that will be won. Once it has arrived, the strip lists the
 * prizes beside a draw button that waits for the shop's price. Pressing it pays, delivers the
 * pick, plays the scene and ends with a panel showing the same pick. strip_ is set only while the
 * list is up.
 */
#include "Classes/Menu/prizes/GachaLayer.h"

#include "Classes/Menu/parts/Fanfare.h"
#include "Classes/Menu/parts/PrizePanel.h"
#include "Classes/Menu/parts/PrizeStrip.h"
#include "Classes/Menu/parts/RewardIcon.h"
#include "Classes/Menu/prizes/PrizeDetail.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/floors/ShopLayer.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/shows/SceneShow.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "engine/actions/Action.h"

using namespace engine;

GachaLayer::GachaLayer(ShopLayer& shop, eGachaType type) : shop_(&shop), gachaType_(type) {}

void GachaLayer::onEnter() {
    UpperLayer::onEnter();
    if (shop_ && !price()) shop_->machines.get_gacha_price(); // an answer may have been lost
    // Serves both a failed request and an answer that readOffer can't make sense of.
    const auto failed = [this] {
        close(modeBuilding);
        showNetworkError();
    };
    // The value from busy() is held by the callback, and so lasts as long as the callback does.
    const auto arrived = [this, failed, waiting = busy()](const std::string& answer) {
        auto offer = gacha::readOffer(answer);
        if (!offer) return failed();
        offer_ = std::move(*offer);
        showItemList();
    };
    Query("gatcha_item_all?")
        .add("gatcha_type", gachaType_)
        .send({.owner = this, .done = arrived, .failed = failed});
}

void GachaLayer::touchBegan(const Touch& touch) {
    touchMoved_ = false;
    UpperLayer::touchBegan(touch);
}

// Once the finger has gone too far for a tap, the flag stays set until the next touch begins, even
// if the finger comes back.
void GachaLayer::touchMoved(const Touch& touch) { touchMoved_ |= !wasTap(touch); }

// --- The list

static Control stripButton(PrizeStrip& strip, const char* pictures, Label* caption, float x) {
    Control button = captionedButton(strip, pictures, caption, {.at = {x, PrizeStrip::buttonLine}, .z = 1});
    button.acts = Acts::onRelease;
    return button;
}

// Null for other grades, whose prizes go on the strip without a badge.
static Node* badgeOf(int grade) {
    if (grade != gacha::rare && grade != gacha::limited) return nullptr;
    const bool rare = grade == gacha::rare;
    Sprite* badge = sprite(rare ? "Temp/Icon_Rare.png" : "Temp/Icon_Bonus.png");
    badge->put(textLabel(rare ? "gacha_rare" : "limited", rimmed(28, rare ? black : Color{155, 1, 4})),
               {.at = middleOf(*badge), .z = 1});
    badge->setRotation(-10);
    badge->setScale(0.7f);
    return badge;
}

void GachaLayer::showItemList() {
    popups().guardFromSecondTap(); // its button pays at once
    add(strip_ = make<PrizeStrip>("gacha_info"), 5);
    for (const gacha::Prize& prize : offer_.prizes) addPrize(prize);

    Label* cancel = textLabel("general_cancel", rimmed(30, greyInk));
    controls.add(stripButton(*strip_, "UI/Dialog/Button_Gray_5_", cancel, 490)).tapped = [this] {
        close(modeBuilding);
    };
    addDrawButton();
}

// Icons come in all sizes, so each stands on a slot that takes the tap.
void GachaLayer::addPrize(const gacha::Prize& prize) {
    Node* icon = rewardIcon(prize.reward);
    // A prize without an icon gets no slot and no control, so it has no detail to open.
    if (!icon) return strip_->append(nullptr, 0);
    auto* slot = make<Sprite>();
    slot->setSize({130, 130});
    slot->put(icon, {.at = middleOf(*slot)});
    strip_->append(slot, prize.reward.amount, badgeOf(prize.grade));
    // The prize is copied into the callback. A touch that has moved is a scroll of the strip, and
    // must not open the detail when it ends on an icon.
    controls.add({.picture = slot,
                  .tapped = [this, prize] { popupItemDetail(prize); },
                  .enabled = [this] { return !touchMoved_; },
                  .acts = Acts::onRelease});
}

// Asks the shop anew each time, as the price may arrive late. Empty too when the shop is gone,
// since it is held weakly.
std::optional<Price> GachaLayer::price() const {
    return shop_ ? shop_->machines.price(gachaType_) : std::nullopt;
}

// It is dark, and does nothing, until the price is known.
void GachaLayer::addDrawButton() {
    Control draw = stripButton(*strip_, "UI/Dialog/Button_Green_1_", nullptr, 790);
    Node* button = draw.picture;
    const auto [w, h] = button->size();
    button->put(sprite(gachaType_ == gachaNormal ? "UI/Dialog/Quest/Reward_Icon_Coin.png"
                                                 : "UI/Dialog/Quest/Reward_Icon_Cash.png"),
                {.at = {0.1f * w, h / 2}, .anchor = byLeft, .z = 3});
    Label* caption = button->put(textLabel("random_open", rimmed(30, leafInk)),
                                 {.at = {0.9f * w, h / 2}, .anchor = byRight, .z = 10});
    // Runs on a schedule until the price is known, then replaces the caption with the amount and
    // takes itself off the schedule.
    const auto setPrice = [this, button, caption](float) {
        button->setColor(price() ? white : Color{127, 127, 127});
        if (!price()) return;
        caption->setText(std::to_string(price()->amount));
        button->unschedule("price");
    };
    button->schedule("price", 0, setPrice);
    // The direct call comes after scheduling, so a price that is already known shows at once and
    // ends the schedule straight away.
    setPrice(0);
    draw.enabled = [this] { return price().has_value(); };
    draw.tapped = [this] { startDraw(); };
    controls.add(std::move(draw));
}

void GachaLayer::popupItemDetail(const gacha::Prize& prize) {
    auto* detail = make<PrizeDetail>(prize);
    detail->closed = [this] { strip_->setScrolls(true); };
    // The list behind must not scroll along with touches on the detail; its closing lets the strip
    // scroll again.
    strip_->setScrolls(false);
    add(detail, 6);
}

// --- The draw

void GachaLayer::startDraw() {
    // One Purchase serves the check, the payment and the refund, so what goes back is what was
    // taken, even if the shop's price changes meanwhile.
    const Purchase draw{.price = *price()};
    if (const auto lack = draw.refusal()) return void(InfoBox::showLack(*building(), *lack));
    // The controls go before the strip that carries their pictures. With them gone, a second tap
    // can't pay again.
    controls.clear();
    std::exchange(strip_, nullptr)->remove();
    draw.pay();
    // Delivery follows payment, and a refusal sends the price back by mail. The answer may come
    // after the layer has closed, so the show starts only if the layer still exists and is in the
    // scene.
    gacha::deliver(offer_.pick, {.owner = this,
                                 .done =
                                     [self = Weak<GachaLayer>(this), waiting = busy()](const std::string&) {
                                         if (self && self->inScene()) self->gachaAction();
                                     },
                                 .refused = draw.refundByMail()});
}

void GachaLayer::gachaAction() {
    const char* scene = gachaType_ == gachaNormal ? "Gacha_box_normal" : "Gacha_box_premium";
    Node* holder = put(make<Node>(), {.z = 100});
    holder->put(playScene(scene, scene).node, {.at = screenMiddle});
    // The prize panel is put up before the scene is removed, so the bare background doesn't show
    // between them.
    holder->run(act::sequence({act::delay(5.5f), act::call([this] { rewardItem(); }), act::removeSelf()}));
}

void GachaLayer::rewardItem() {
    const Reward& won = offer_.pick.reward;
    auto* panel = make<PrizePanel>(PrizePanel::Prize{rewardIcon(won), "x" + std::to_string(won.amount)},
                                   "general_receive_mail");
    add(panel, 15);
    controls.add(panel->button([this] { close(modeBuilding); }));
    panel->setScale(15);
    playFanfare(*panel);
}
