/*
 * Fills two slots from a list of the player's cards and combines the pair for gold or diamonds.
 * The choice lives in the slots alone: a tap on a card or a slot changes them, and refresh then
 * draws the list and both prices from them. A pay button only asks; the confirmed answer checks
 * the means and sends the pair, and the outcome returns through a callback to present. The
 * tutorial has its outcome at once and joins there.
 */
#include "Classes/Menu/cards/CardSynthesisLayer.h"

#include "Classes/Menu/cards/MergeShow.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/ui/widgets/ConfirmBox.h"

using namespace engine;

// For gold, then for diamonds.
static constexpr struct {
    const char *normal, *pressed, *icon, *caption, *question;
    float x;
    Color ink;
} ways[] = {
    {"Button_Compose_3.png", "Button_Compose_4.png", "Icon_Coin.png", "card_lucky_synthesis",
     "card_notice_synthesis", 230, orangeInk},
    {"Button_LuckyCompose_1.png", "Button_LuckyCompose_2.png", "Icon_Cash.png", "card_keep_synthesis",
     "card_notice_synthesis2", 580, greenInk},
};
static const std::string folder = "Card/UI/Synthesis/";

CardSynthesisLayer::CardSynthesisLayer(bool isGuided)
    : CardScreen(inLanguage(folder + "CardCompose_BG"), folder + "Title_CardCompose", isGuided) {
    // Gold must come first, as the bool for diamonds is the index into both this array and ways.
    prices_ = {addPayButton(false), addPayButton(true)};
    addList({.cells = {.window = {820, 35, 425, 510}, .pitch = {138, 195}, .first = {9, 192}, .lanes = 3},
             .scale = 0.33f,
             .count = {915, 604},
             .sortCaption = {1118, 604},
             .emptyNotice = {1032, 300}});
    // Reads source_ and partner_, which are set only further down, so the list may not be filled
    // before the closing refresh.
    list()->lists = [this](const Card& card) { return fits(card); };
    list()->picked = [this](const Card& card) { choose(card.uuid); };

    addNote("card_select_card_adv1", 25, {175, 370});
    addNote("card_select_card_adv2", 25, {629, 370});
    // A partner was judged against this source, so it goes when the source goes.
    source_ = addSlot({28.5f, 148}, 0.75f, [this] { source_->clear(), partner_->clear(), refresh(); });
    partner_ = addSlot({482.5f, 148}, 0.75f, [this] { partner_->clear(), refresh(); });
    refresh();
}

// Gives the label of its price.
Label* CardSynthesisLayer::addPayButton(bool diamonds) {
    const auto& way = ways[diamonds];
    const auto tapped = [this, diamonds] { showInfoBox(diamonds); };
    Node* pay = controls.add(button(folder + way.normal, folder + way.pressed, tapped)).picture;
    page->put(pay, {.at = {way.x, 70}, .z = 3});
    const auto [w, h] = pay->size();
    pay->put(fitted(textLabel(way.caption, rimmed(27, way.ink)), 120), {.at = {76, h / 2 + 3}});
    pay->put(sprite(folder + way.icon), {.at = {162, h / 2 + 3}, .scale = 0.8f});
    return pay->put(styledLabel("", rimmed(27, way.ink)), {.at = {w - 18, h / 2 + 3}, .anchor = byRight});
}

// The slots decide which question is asked. A card already lying as partner is left out by its
// uuid.
bool CardSynthesisLayer::fits(const Card& card) const {
    const Card* source = source_->card();
    return source ? synthesis::mayBePartner(card, *source) && card.uuid != partner_->uuid()
                  : synthesis::mayBeSource(card);
}

// Asks fits again, since a caller may name a card that the list does not offer. A full pair is not
// changed; a slot has to be emptied first.
void CardSynthesisLayer::choose(const std::string& uuid) {
    const Card* card = CardManager::shared()->getCard_uId(uuid);
    if (!card || !fits(*card) || partner_->card()) return;
    (source_->card() ? partner_ : source_)->show(uuid);
    refresh();
}

void CardSynthesisLayer::refresh() {
    list()->setCard();
    list()->setEmptyNotice(partner_->card() ? ""
                                            : textOf("card_no_enable_synthesis") + "\n" +
                                                  textOf("card_no_enable_synthesis2"));
    // The price depends on the source alone, so it stands before a partner is chosen. Without a
    // source both show 0.
    const Card* source = source_->card();
    for (const bool diamonds : {false, true})
        prices_[diamonds]->setText(
            priceText(source ? synthesis::purchaseFor(*source, diamonds).price.amount : 0));
}

void CardSynthesisLayer::showInfoBox(bool diamonds) {
    // The source is filled first and takes the partner with it when emptied, so this test stands
    // for both.
    if (!partner_->card()) return;
    const int price = synthesis::purchaseFor(*source_->card(), diamonds).price.amount;
    ask({.text = textOf(ways[diamonds].question, {{"@@@", price}, {"_", "\n"}})},
        [this, diamonds] { luckysynthesisCard(diamonds); });
}

void CardSynthesisLayer::luckysynthesisCard(bool diamonds) {
    // Tested anew, as the slots and the player's means may have changed while the question was
    // open.
    if (!partner_->card() || !affords(synthesis::purchaseFor(*source_->card(), diamonds))) return;
    sounds::play(sounds::cardMix);
    // The callback owns the busy hold, which lasts until the callback is destroyed. The weak
    // pointer lets the outcome arrive after the screen has gone.
    synthesis::combine(
        source_->uuid(), partner_->uuid(), diamonds,
        [self = Weak<CardSynthesisLayer>(this), waiting = busy()](const synthesis::Outcome& outcome) {
            if (self && !self->gone()) self->present(outcome);
        });
}

void CardSynthesisLayer::synthesisCard_tuto() {
    if (const auto outcome = synthesis::synthesisCard_tuto(source_->uuid(), partner_->uuid()))
        present(*outcome);
}

void CardSynthesisLayer::present(const synthesis::Outcome& outcome) {
    cover(make<MergeShow>(outcome))->closed = [this] { close(); };
    if (outcome.made) advanceGuideAt(MergeShow::resultAt);
}
