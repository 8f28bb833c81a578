/*
 * Merges a material card into a target card to raise the target's level. Cards picked from the
 * list fill the target's slot first and the material's afterwards; each change goes through
 * refresh, which settles both slots, then the list and then the figures. The button leads to
 * askToStrengthen, which may put a question first, and on to strengthen, which checks the price
 * and applies the rules. Their outcome is shown by a MergeShow laid over this screen, and refresh
 * runs again once that closes.
 */
#include "Classes/Menu/cards/CardStrengthenLayer.h"

#include "Classes/Menu/cards/MergeShow.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/ui/widgets/ConfirmBox.h"

using namespace engine;

CardStrengthenLayer::CardStrengthenLayer(bool isGuided)
    : CardScreen(inLanguage("Card/UI/Strengthen/CardReinforcement_BG"),
                 "Card/UI/Strengthen/Title_CardReinforcement", isGuided) {
    // Comes first, because the refresh at the end writes into the labels made here.
    buildPanel();
    addList({.cells = {{255.5f, 3.5f, 1008, 155}, ScrollView::Axis::Horizontal, {110, 155}, {6, 150}},
             .scale = 0.26f,
             .count = {130, 112.5f},
             .sortCaption = {106, 52.5f},
             .emptyNotice = {760, 80},
             .sortsUpward = true});
    // Reads both slots whenever the list is filled. They are made only further down, so the list
    // must not be filled before the refresh that ends the constructor.
    list()->lists = [this](const Card& card) {
        return !card.isUsed() && card.uuid != target_->uuid() && card.uuid != material_->uuid();
    };
    list()->picked = [this](const Card& card) { choose(card.uuid); };

    for (const float x : {216.f, 560.f}) addNote("card_select_card", 25, {x, 385});
    // Emptying the target also empties the material, because refresh keeps a material only beside
    // a target.
    target_ = addSlot({76, 180}, 0.71f, [this] { target_->clear(), refresh(); });
    material_ = addSlot({420, 180}, 0.71f, [this] { material_->clear(), refresh(); });
    refresh();
}

void CardStrengthenLayer::buildPanel() {
    static constexpr const char* heads[] = {"general_pulling", "general_spending", "card_recipe"};
    // The columns stand at 875, 1002.5 and 1130. There must be a head for each entry of values_.
    for (size_t i = 0; i < values_.size(); ++i) {
        const float x = 875 + 127.5f * float(i);
        addNote(heads[i], 20, {x, 540}, 115);
        values_[i] = page->put(styledLabel("", rimmed(24, brownInk)), {.at = {x, 497.5f}, .z = 3});
    }
    // Anchored at its right end, so that more digits grow to the left and the percent sign, which
    // starts at 1030.5, needn't move.
    percent_ = page->put(make<DigitLabel>("0", "UI/Dialog/VozaziResult/Score_Number.png", Size{43, 73}, ','),
                         {.at = {1028, 400}, .anchor = byRight, .z = 3, .scale = 0.7f});
    page->put(sprite("Card/UI/Strengthen/Score_Percent.png"),
              {.at = {1030.5f, 403}, .anchor = byLeft, .z = 3, .scale = 0.7f});
    const TextStyle rate{.size = 20, .color = {254, 238, 103}, .bold = true};
    basicRate_ = page->put(styledLabel("", rate), {.at = {912.5f, 347.5f}, .z = 3});
    bonusRate_ = page->put(styledLabel("", rate), {.at = {1095, 347.5f}, .z = 3});

    controls
        .add(captionedButton(*page, "Temp/Button_Coin_3_", nullptr, {.at = {1000, 235}, .z = 3},
                             [this] { askToStrengthen(); }))
        .tapLimit = tapLimit;
    page->put(fitted(textLabel("card_strength", rimmed(26, orangeInk, true)), 110),
              {.at = {960, 237}, .z = 4});
    cost_ = page->put(styledLabel("", rimmed(34, brownInk, true)),
                      {.at = {1150, 237}, .anchor = byRight, .z = 4});
}

// With no target yet, only a card that may still be strengthened is taken. With one in place, the
// card becomes the material and replaces any earlier one. Unknown cards are ignored.
void CardStrengthenLayer::choose(const std::string& uuid) {
    const Card* card = CardManager::shared()->getCard_uId(uuid);
    if (!card || !(target_->card() || strengthening::mayBeTarget(*card))) return;
    (target_->card() ? material_ : target_)->show(uuid);
    refresh();
}

// Also after a show: the strengthened card is offered again for as long as it can gain a level.
void CardStrengthenLayer::refresh() {
    const Card* target = target_->card();
    // Drops a target that can gain no further level.
    target_->show(target && strengthening::mayBeTarget(*target) ? target->uuid : "0");
    // Asks the target's slot again after the line above may have emptied it, so the order of the
    // two matters. The list follows both, since its filter leaves out the cards in them.
    material_->show(target_->card() ? material_->uuid() : "0");
    list()->setCard();
    setInfoLabel();
}

void CardStrengthenLayer::setInfoLabel() {
    using std::to_string;
    const Card* target = target_->card();
    // The figures shown are those the target would have after a success, not its present ones.
    const Card better = target ? strengthening::afterSuccess(*target) : Card{};
    // Goes by the level after success: a card that would reach 2 or 4 shows "+1", one that would
    // reach 3 shows "+0".
    const bool moreFood = better.strengthenNum == 2 || better.strengthenNum == 4;
    values_[0]->setText(to_string(attraction(better)));
    values_[1]->setText(to_string(purchasingPower(better)));
    values_[2]->setText(!target ? "0" : moreFood ? "+1" : "+0");

    const auto chance =
        target ? strengthening::chanceOf(*target, material_->card()) : strengthening::Chance{};
    percent_->setText(to_string(chance.total()));
    basicRate_->setText(textOf("card_basic_success_rate") + " " + to_string(chance.base) + "%");
    bonusRate_->setText(textOf("card_bonus_success_rate") + " " + to_string(chance.bonus) + "%");
    for (Label* rate : {basicRate_, bonusRate_}) fitted(rate, 170);
    cost_->setText(priceText(target ? strengthening::purchaseFor(*target).price.amount : 0));
}

void CardStrengthenLayer::askToStrengthen() {
    const Card *target = target_->card(), *material = material_->card();
    if (!target || !material) return;
    // At most one warning is given, and the grade comes first: a material of higher grade that has
    // also been strengthened brings up only the grade's warning.
    const char* warning = target->gradeNumber() < material->gradeNumber() ? "card_notice_strength2"
                          : material->strengthenNum > 0                   ? "card_notice_strength"
                                                                          : nullptr;
    if (warning) return ask({.text = warning}, [this] { strengthen(); });
    sounds::play(sounds::cardMix);
    strengthen();
}

UpperLayer* CardStrengthenLayer::strengthen() {
    const Card* target = target_->card();
    // Tests the cards before the price, so that a lack of money is reported only when there is
    // something to pay for. Null tells the caller that no show was opened.
    if (!target || !material_->card() || !affords(strengthening::purchaseFor(*target))) return nullptr;
    const auto outcome = strengthening::strengthen(target_->uuid(), material_->uuid());
    return outcome ? present(*outcome) : nullptr;
}

// Unlike strengthen, it makes no check of cards or price here and leaves the decision to the rule
// it calls.
UpperLayer* CardStrengthenLayer::strengthen_tuto() {
    const auto outcome = strengthening::strengthen_tuto(target_->uuid(), material_->uuid());
    return outcome ? present(*outcome) : nullptr;
}

UpperLayer* CardStrengthenLayer::present(const strengthening::Outcome& outcome) {
    // The wait starts together with the show, so the tutorial moves on at the frame in which the
    // show presents the strengthened card. It runs on this screen and not on the page, which cover
    // hides.
    advanceGuideAt(MergeShow::strengthenedAt);
    return cover(make<MergeShow>(outcome, guided));
}
