// The tutorials of the cards: a pack, their places at work and as regulars, strengthening and combining.

#include "Classes/Menu/cards/CardBasicLayer.h"
#include "Classes/Menu/cards/CardConsumerLayer.h"
#include "Classes/Menu/cards/CardDrawLayer.h"
#include "Classes/Menu/cards/CardStrengthenLayer.h"
#include "Classes/Menu/cards/CardSynthesisLayer.h"
#include "Classes/Menu/cards/CardWidgets.h"
#include "Classes/Menu/cards/MainCardLayer.h"
#include "Classes/Menu/shop/MainShopLayer.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/tutorials/Tutorials.h"

namespace tutorial {

namespace {

CardManager& owned() { return *CardManager::shared(); }

// --- A pack

constexpr int fiveNormalCards = 50;

// Makes a plain function out of a method of the card page, with its arguments fixed at compile
// time, so that it can stand in a step table. It does nothing when the shop is not open or shows
// another page.
template<auto operation, auto... values> void onPacks(Lesson& lesson) {
    auto* shop = lesson.screen<MainShopLayer, screen::Shop>();
    if (auto* page = shop ? dynamic_cast<MainCardLayer*>(shop->page()) : nullptr)
        (page->*operation)(values...);
}
template<int slot> constexpr auto turn = onPacks<&MainCardLayer::openCard, slot>;

void fillPurse(Lesson& lesson) {
    openMenu(lesson);
    // The sum is set and not added to, so a repeated step leaves 50'000 as well.
    StoreVal::shared()->TotalMoney = 50'000;
    StoreVal::shared()->send_goldInfo();
    session().recordChanged();
}

void showPacks(Lesson& lesson) {
    if (auto* shop = lesson.screen<MainShopLayer, screen::Shop>()) shop->changeLayer(ShopPageId::cards);
}

void turnLast(Lesson& lesson) {
    constexpr float untilButtons = 0.2f;
    turn<5>(lesson);
    lesson.guide.dim(untilButtons);
    // The guide gets the function and not the page, so the page is looked up again when the time
    // is over. If the shop has been closed by then, nothing happens.
    lesson.guide.after(untilButtons, onPacks<&MainCardLayer::remainCradShow>);
    count(condition::normalPackDrawn, 5), count(condition::packDrawn);
}

void leaveShop(Lesson& lesson) {
    onTop<MainShopLayer, &MainShopLayer::exitTutoShop>(lesson);
    reach(condition::normalPackDrawn, 1), count(condition::packDrawn);
}

// The order matters. The shop has to be open before showPacks, and its card page has to be showing
// before the pack is opened and the cards are turned, because these steps find the page through
// the shop and silently do nothing without it.
constexpr Step pack[] = {
    menuButton,
    {.act = fillPurse, .nudge = low},
    {[](Lesson& lesson) { lesson.building.screens().open(screen::Shop{.floor = 1, .guided = true}); }},
    {showPacks},
    {.act = onPacks<&MainCardLayer::shopCardGetcha, fiveNormalCards>, .waits = true},
    {},
    {turn<1>},
    {turn<2>},
    {turn<3>},
    {turn<4>},
    {turnLast},
    {.act = onPacks<&MainCardLayer::exitGetchaLayer>, .waits = true},
    {.arrow = diagonal},
    {leaveShop},
};

// --- Two cards go to work

void sortCards(int mode) {
    // cardSortAll takes no mode, so the mode is stored before the call. It stays set after the
    // step, which is why the last lesson below sets another one at its end.
    owned().sorted_mode = mode;
    owned().cardSortAll();
}

void openCards(Lesson& lesson) { lesson.building.screens().open(screen::Cards{.guided = true}); }
constexpr auto closeCards = onTop<CardBasicLayer, &CardBasicLayer::exitCardBasicLayer, int(modeReturn)>;

template<int cardId> void select(Lesson&) {
    // Works only while the placement screen is the top popup. Several cards may share a cardId, so
    // the first unused one is taken and handed on by its uuid, and the return ends the search
    // there.
    auto* placement = dynamic_cast<CardDrawLayer*>(popups().top());
    for (const Card& card : owned().cards)
        if (placement && card.cardId == cardId && !card.isUsed()) return placement->selectCard(card.uuid);
}

// The placing step and the end of the lesson both get their condition from here, so they can't
// drift apart.
constexpr int workerPlaced(cards::FloorSlot slot) { return condition::cardAtWork(doughnutShop, slot, 0); }

template<cards::FloorSlot slot> void place(Lesson& lesson) {
    // A slot that is already filled is left alone, so a repeated step neither uses it again nor
    // counts it twice.
    if (cards::onFloor(lesson.shop.getLevel(), slot)) return;
    onTop<CardDrawLayer, &CardDrawLayer::useSlot, slot>(lesson);
    count(workerPlaced(slot));
}

// Each worker is selected just before the step that fills the slot, and both steps expect the
// placement screen on top. It is closed only after the second worker.
constexpr Step placement[] = {
    menuButton,
    {.act = [](Lesson& lesson) { openMenu(lesson), sortCards(cardOrder::asTheyCame); }, .nudge = low},
    {openCards},
    {onTop<CardBasicLayer, &CardBasicLayer::moveManagementLayer, 1>, fromLeft},
    left,
    left,
    left,
    {},
    {select<firstSeller>},
    {.act = place<cards::sellerSlot>, .arrow = high, .nudge = low},
    {select<firstTycoon>},
    {.act = place<cards::tycoonSlot>, .arrow = diagonal},
    {.act = closeTop, .arrow = diagonal},
    {[](Lesson& lesson) {
        // Both conditions are reported here even if a slot was filled before and place therefore
        // counted nothing.
        closeCards(lesson);
        reach(workerPlaced(cards::sellerSlot), 1), reach(workerPlaced(cards::tycoonSlot), 1);
    }},
};

// --- A regular

void chooseFirst(Lesson&) {
    auto* panel = dynamic_cast<CardChangeLayer*>(popups().top());
    // Takes the first free card in the order of the list. Without the panel on top the loop
    // doesn't start, and without a free card nothing is chosen.
    for (int i = 0; panel && i < owned().getCount(); ++i)
        if (const Card& card = *owned().getCard_Index(i); cards::isFree(card))
            return panel->choose(card.uuid);
}

// Without a free card the panel closes all the same.
void applyChoice(Lesson& lesson) {
    onTop<CardChangeLayer, &CardChangeLayer::apply>(lesson);
    onTop<CardChangeLayer, &UpperLayer::close, 0>(lesson);
}

constexpr Step regular[] = {
    menuButton,
    menuOpens,
    {openCards},
    {.act = onTop<CardBasicLayer, &CardBasicLayer::moveConsumerLayer>, .arrow = high, .nudge = low},
    {onTop<CardConsumerLayer, &CardConsumerLayer::selectSlot, 0>},
    {onTop<CardConsumerLayer, &CardConsumerLayer::consumerChangeLayer>},
    {chooseFirst},
    {.act = applyChoice, .arrow = diagonal},
    {.act = closeTop, .arrow = diagonal},
    {[](Lesson& lesson) { closeCards(lesson), reach(condition::regularInFirstSlot, 1); }},
};

// --- Strengthening and combining, with lent cards. Their uuids are their ids.

Card lentCard(int id) {
    // clang-format off
    Card card = id <= 2 ? Card{.gender = 1, .hair = "hair_001", .top = "top_001", .bottoms = "bottoms_002", .shoes = "shoes_001", .face = "face_001",
                               .hairColor = 1, .grade = 1, .pulling = 1, .spending = 1, .skillId = 4, .reservedValues = {5, 3}}
              : id == 3 ? Card{.strengthenNum = 5, .gender = 1, .hair = "hair_005", .top = "top_014", .bottoms = "bottoms_003", .shoes = "shoes_004", .face = "face_003",
                               .hairColor = 3, .grade = 2, .pulling = 6, .spending = 6, .skillId = 5, .reservedValues = {0, 0, 3}}
                        : Card{.strengthenNum = 5, .gender = 2, .hair = "hair_101", .top = "top_122", .bottoms = "bottoms_111", .shoes = "shoes_103", .face = "face_101",
                               .hairColor = 5, .grade = 2, .pulling = 6, .spending = 6, .titleAttribute = 1001001, .skillId = 4, .reservedValues = {3, 2}};
    // Row id - 1 belongs to the card, so only ids 1 to 4 may be asked for. The names don't follow
    // the ids: card 4 takes the row of "card_synthesis_card_2". Places without a food hold 0.
    static constexpr struct { const char* name; std::array<int, 7> foods; } guests[] = {
        {"card_temporary_1",      {2101001, 2101002, 2101003, 2101004, 2101005}},
        {"card_temporary_2",      {2102002, 2102003, 2101001, 2101002, 2101006}},
        {"card_synthesis_card_3", {2203001, 2103002, 2103004}},
        {"card_synthesis_card_2", {2101002, 2101003, 2101004, 2202002, 2102003}}};
    // clang-format on
    card.uuid = std::to_string(card.cardId = id);
    card.name = textOf(guests[id - 1].name);
    card.attributeSlots = guests[id - 1].foods;
    card.skinColor = 1;
    return card;
}

void lend(int first, int second) {
    // Lent cards go into the same cabinet as the player's own, so a card that is left over has to
    // be deleted again by its uuid, as confirmStrengthened does with card 1.
    for (const int id : {first, second}) Cabinet::shared()->insert_card_data(lentCard(id));
}

// The list shows only the lent ones, so that the highlight lies on them.
template<class Screen, auto open> void openWithLent(Lesson& lesson) {
    // The screen has to be opened first, since its list is then reached through the top popup. If
    // another popup is on top, the list is left as it is.
    onTop<CardBasicLayer, open>(lesson);
    auto* screen = dynamic_cast<Screen*>(popups().top());
    if (!screen) return;
    CardList& list = *screen->list();
    // The screen's own filter is copied into the new one and still applies: card 3 is shown if the
    // screen accepts it, while a card with id 1001 is hidden in any case. setCard follows so that
    // the list is filled by the new rule.
    list.lists = [fits = list.lists](const Card& card) { return card.cardId <= 1000 && fits(card); };
    list.setCard();
}

template<class Screen, int id> void choose(Lesson&) {
    // The uuid is made from the id, which works only for lent cards: 3 becomes "3".
    if (auto* screen = dynamic_cast<Screen*>(popups().top())) screen->choose(std::to_string(id));
}

void confirmStrengthened(Lesson& lesson) {
    Cabinet::shared()->delete_card_data("1");
    closeTop(lesson);
}

void turnResult(Lesson&) {
    if (!popups().top()) return;
    // Turns each card lying directly on the popup and passes over its other children, so the step
    // needn't know how many there are or where they lie.
    for (const auto& part : popups().top()->children())
        if (auto* card = dynamic_cast<TurningCard*>(part.get())) card->turn();
}

// Cards 1 and 2 are lent before the card screen opens, and 3 and 4 only when strengthening is
// over, each pair in time for the list that shows it. The choices name the same ids, so a change
// to one has to be made in both places. Near the end the card with uuid "5" is deleted, which no
// step here lends, and the last step sets the sorting to oldestFirst.
constexpr Step improving[] = {
    menuButton,
    {.act = [](Lesson& lesson) { openMenu(lesson), lend(1, 2), sortCards(cardOrder::asTheyCame); },
     .nudge = low},
    {openCards},
    {openWithLent<CardStrengthenLayer, &CardBasicLayer::moveStrengthenLayer>, fromRight},
    {},
    {choose<CardStrengthenLayer, 1>},
    {choose<CardStrengthenLayer, 2>},
    {.act = onTop<CardStrengthenLayer, &CardStrengthenLayer::strengthen_tuto>, .waits = true},
    {},
    {.act = confirmStrengthened, .arrow = diagonal},
    {[](Lesson& lesson) { lend(3, 4), closeTop(lesson); }},
    {openWithLent<CardSynthesisLayer, &CardBasicLayer::moveSynthesisLayer>, fromLeft},
    left,
    left,
    left,
    left,
    {},
    {choose<CardSynthesisLayer, 3>},
    {choose<CardSynthesisLayer, 4>},
    {.act = onTop<CardSynthesisLayer, &CardSynthesisLayer::synthesisCard_tuto>, .waits = true},
    {},
    {turnResult},
    {.act = closeTop, .arrow = diagonal},
    {[](Lesson& lesson) { Cabinet::shared()->delete_card_data("5"), closeCards(lesson); }, fromRight},
    {[](Lesson&) { sortCards(cardOrder::oldestFirst), reach(condition::synthesisTaught, 1); }},
};

// Ties each lesson's number to its shop and its steps. A new step table is not handed out until it
// has a row here.
constexpr Script scripts[] = {{2502, doughnutShop, pack},
                              {2503, doughnutShop, placement},
                              {2510, doughnutShop, regular},
                              {2511, doughnutShop, improving}};

} // namespace

// The span only points at the table, which lasts as long as the program, so callers may keep it.
std::span<const Script> cardScripts() { return scripts; }

} // namespace tutorial
