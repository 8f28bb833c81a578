// The tutorials of the four cooking games. Each ends in an ordinary round.

#include "Classes/StoreVal.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/rules/CardPlaces.h"
#include "Classes/data/rules/Hearts.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/shop/Customers.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/minigames/cooking/DoughnutVozazi.h"
#include "Classes/minigames/cooking/KBVozazi.h"
#include "Classes/minigames/cooking/SushiScene.h"
#include "Classes/minigames/cooking/ToastVozazi.h"
#include "Classes/tutorials/Tutorials.h"
#include "engine/system/Log.h"

using namespace cooking;

namespace tutorial {

namespace {

// --- What they share

template<class Game, auto operation, auto... values>
constexpr auto in = onScreen<Game, screen::Cooking, operation, values...>;

// lend files the borrowed cook under this uuid and openGame erases it by the same one, so the two
// must stay in step.
constexpr const char* lentUuid = "-1";

// Returns a reference into the floor's record, so lend and handOver change who runs the floor by
// assigning to the result. A record for the lesson's level must exist.
std::string& tycoonOf(const Lesson& lesson) {
    return FloorDataManager::shared()->getFloorData_level(lesson.shop.getLevel())->vozazi_card_id;
}

// What the tycoons of all lessons have in common.
Card tycoon(Card card) {
    card.name = StoreVal::shared()->getCardNickById(std::to_string(card.cardId));
    card.grade = 1, card.titleAttribute = 1001001;
    return card;
}

// For its recipes. Only memory knows of it, so a lesson that breaks off leaves nothing behind.
void lend(Lesson& lesson, Card card) {
    // Set before the card is filed, because the floor's record and the later erase both refer to
    // the card by this uuid.
    card.uuid = lentUuid;
    // These replace whatever the caller filled in. A cook that needs other values, like the one
    // for gimbap, has to go through tycoon alone.
    card.skinColor = 1, card.hairColor = 5, card.pulling = card.spending = 1, card.skillId = 4;
    CardManager::shared()->addCardData(tycoon(std::move(card)));
    CardManager::shared()->cardSortAll();
    // The exchange puts the borrowed cook in charge and yields the former uuid, which handOver
    // needs to give the floor back to its own cook.
    lesson.tycoonBefore = std::exchange(tycoonOf(lesson), lentUuid);
}

void openStart(Lesson& lesson) {
    lesson.building.screens().open(screen::CookingStart{lesson.shop.getLevel(), true});
}

// The sushi lesson uses this directly and so spends no heart; the other three come here through
// openGameForHeart.
void openGame(Lesson& lesson) {
    Screens& screens = lesson.building.screens();
    if (UpperLayer* start = screens.find<screen::CookingStart>()) start->close(modeKept);
    session().recordChanged();
    // The callback takes back what lend did to the card list. It doesn't touch the floor's record,
    // which is left to handOver.
    screens.open(screen::Cooking{lesson.shop.getLevel(), true}, [] {
        CardManager::shared()->eraseCardData(lentUuid);
        CardManager::shared()->cardSortAll();
    });
}

void openGameForHeart(Lesson& lesson) {
    // With 0 hearts held, one is given first so that the spend below has something to take. With 3
    // held the gift is skipped and one of the player's own goes.
    if (const int held = StoreVal::shared()->ticket; held < 1) {
        engine::log("can't Play Vozazi, But I'll give you one heart for tutorial. = %i", held);
        hearts::addTicket(1, true, true);
    }
    hearts::spend();
    openGame(lesson);
}

// All four lessons finish through this, which is why it is bound to CookingGame and not to one of
// the games.
void handOver(Lesson& lesson) {
    // Must come before the round starts, so that the floor names its own cook again by then. The
    // doughnut and gimbap lessons never call lend and have nothing to put back.
    if (!lesson.tycoonBefore.empty()) tycoonOf(lesson) = lesson.tycoonBefore;
    in<CookingGame, &CookingGame::finishTutorialAndStartGame>(lesson);
}

// Shared by the lessons because neither depends on the kind of shop: the level comes from the
// lesson itself.
constexpr Step startScreen{.act = openStart, .waits = true},
    gameForHeart{.act = openGameForHeart, .waits = true};

// --- Doughnuts

using Doughnuts = DoughnutVozazi;
// The item is a template argument, so the function in the step still takes nothing but the lesson
// and the step can stay constexpr.
template<int item> constexpr Step take{in<Doughnuts, &Doughnuts::takeDoughnut, item>};
template<int drink> constexpr Step pour{in<Doughnuts, &Doughnuts::pour, drink>};

// Two rounds of the same order: both doughnuts, then a juice that is poured in one step and taken
// in the next. The second cup is taken in the last step, together with everything that closes the
// lesson.
constexpr Step doughnuts[] = {
    {[](Lesson& lesson) { lesson.shop.customers().personVarClear(); }},
    startScreen,
    {},
    gameForHeart,
    {},
    take<Doughnuts::firstDoughnut>,
    take<Doughnuts::secondDoughnut>,
    pour<Doughnuts::firstJuice>,
    {in<Doughnuts, &Doughnuts::takeCup, Doughnuts::firstJuice>},
    take<Doughnuts::firstDoughnut>,
    take<Doughnuts::secondDoughnut>,
    pour<Doughnuts::secondJuice>,
    {[](Lesson& lesson) {
        // The cup belongs to the guided part, so it is taken before handOver turns the game into
        // an ordinary round.
        in<Doughnuts, &Doughnuts::takeCup, Doughnuts::secondJuice>(lesson);
        handOver(lesson);
        // Sets the stock to a fixed amount, whatever the guided cooking did to it.
        setBread(breadAfterCooking);
        reach(condition::doughnutCombo, 4), count(condition::gamePlayed(doughnutShop));
    }},
};

// --- Sushi

template<auto operation> constexpr Step sushi{in<SushiScene, operation>};
// The number becomes the end of the line's name: sushiTalk<0> says quest_sushi_ethan0.
template<int line>
constexpr Step sushiTalk{
    [](Lesson& lesson) { lesson.guide.say("quest_sushi_ethan" + std::to_string(line)); }};
// Named because the script repeats them. Each sushi takes three steps: rice, one of the two fish,
// then a click that puts it on a dish or before a customer.
constexpr Step rice = sushi<&SushiScene::riceClickedForTuto>, fish1 = sushi<&SushiScene::fish1ClickedForTuto>,
               fish2 = sushi<&SushiScene::fish2ClickedForTuto>;

void lendSushiCook(Lesson& lesson) {
    // Uuid, name, grade, title, colours, pulling, spending and skill are left out, since lend and
    // tycoon fill them in.
    lend(lesson, {.cardId = 1000028,
                  .gender = 2,
                  .hair = "hair_104",
                  .top = "top_120",
                  .bottoms = "bottoms_104",
                  .shoes = "shoes_105",
                  .face = "face_102",
                  .attributeSlots = {2103001, 2103002, 2103003},
                  .reservedValues = {0, 0, 3}});
}

// clang-format off
constexpr Step sushiLesson[] = {
    {lendSushiCook}, startScreen, {}, {.act = openGame, .waits = true},
    sushiTalk<0>, sushiTalk<1>, sushiTalk<2>, {},
    rice, fish1, sushi<&SushiScene::dish1ClickedForTuto>,
    rice, fish2, sushi<&SushiScene::dish2ClickedForTuto>,
    rice, fish1, sushi<&SushiScene::laySushi1OnCustomer>,
    rice, fish2, sushi<&SushiScene::dish2ClickedForTuto>,
    rice, fish1, sushi<&SushiScene::laySushi1OnCustomer>,
    rice, fish2, sushi<&SushiScene::laySushi2OnCustomer>,
    {[](Lesson& lesson) { in<SushiScene, &SushiScene::sweetPotatoClickedForTuto>(lesson), handOver(lesson); }},
};
// clang-format on

// --- Gimbap

void giveGimbapCook(Lesson& lesson) {
    // Unlike a borrowed cook this one gets a uuid of its own and is reported to the servers, so it
    // outlasts the lesson. If the lesson breaks off, returnGimbapCook in Rollback.cpp has to take
    // it away again.
    const Card card = tycoon({.uuid = StoreVal::shared()->get_client_uuid(),
                              .cardId = gimbapTycoon,
                              .gender = 2,
                              .hair = "hair_101",
                              .top = "top_113",
                              .bottoms = "bottoms_107",
                              .shoes = "shoes_104",
                              .face = "face_101",
                              .skinColor = 10,
                              .hairColor = 2,
                              .pulling = 17,
                              .spending = 15,
                              .attributeSlots = {2102001, 2102002, 2102003},
                              .reservedValues = {0, 2}});
    // The card is entered here at once, while its place on the floor waits for the servers'
    // answer.
    Cabinet::shared()->insert_card_data(card);
    // The servers must have it before they hear of its place.
    const auto place = [floor = lesson.shop.getLevel(), uuid = card.uuid](const std::string&) {
        // The slot is cleared of its present cook before the new one goes in. Floor and uuid are
        // captured by value, because this can run after giveGimbapCook has returned.
        cards::takeOff(floor, cards::tycoonSlot);
        cards::place(floor, cards::tycoonSlot, uuid);
    };
    Query("insert_user_card?")
        .add("uuid", card.uuid)
        .user()
        .add("card_id", card.cardId)
        .send({.guard = true, .done = place});
}

template<auto operation> constexpr Step gimbap{in<KBVozazi, operation>};
// Rolling has no step of its own: one tap rolls the gimbap and then runs the operation, in that
// order.
template<auto operation> void rollAnd(Lesson& lesson) {
    in<KBVozazi, &KBVozazi::rollGimbap_forTuto>(lesson);
    in<KBVozazi, operation>(lesson);
}
// The laver step drives the game's rice handler; the other three call the handler of their own
// ingredient.
constexpr Step laver = gimbap<&KBVozazi::riceClicked_forTuto>,
               vegetable = gimbap<&KBVozazi::vegetableClicked_forTuto>,
               tuna = gimbap<&KBVozazi::tunaClicked_forTuto>, meat = gimbap<&KBVozazi::meatClicked_forTuto>;
// An order of several rolls uses tickOff after each roll but the last, and serve after the last.
// The third order, for example, is tuna with tickOff, then meat with serve.
constexpr Step serve{rollAnd<&KBVozazi::successKimbob_forTuto>},
    tickOff{rollAnd<&KBVozazi::changeOrderBox_forTuto>};

// clang-format off
constexpr Step gimbapLesson[] = {
    {giveGimbapCook}, startScreen, {}, gameForHeart,
    right, right, right, {},
    laver, vegetable, serve,
    laver, tuna, serve,
    laver, tuna, tickOff, laver, meat, serve,
    laver, vegetable, tickOff, laver, tuna, tickOff, laver, meat,
    {[](Lesson& lesson) { serve.act(lesson), handOver(lesson); }},
};
// clang-format on

// --- Toast

void lendToastCook(Lesson& lesson) {
    // The two bonuses are given here because lend sets only the plain pulling and spending values.
    lend(lesson, {.pullingBonus = 1,
                  .spendingBonus = 1,
                  .cardId = 5000744,
                  .gender = 1,
                  .hair = "hair_002",
                  .top = "top_020",
                  .bottoms = "bottoms_001",
                  .shoes = "shoes_002",
                  .face = "face_005",
                  .attributeSlots = {2104001, 2104002, 2104003},
                  .reservedValues = {0, 0, 0, 3}});
}

// Works like sushiTalk: toastTalk<2> says quest_toast_ethan2.
template<int line>
constexpr Step toastTalk{
    [](Lesson& lesson) { lesson.guide.say("quest_toast_ethan" + std::to_string(line)); }};
// Only the right half of its highlight lies on the button.
constexpr Step toastStart{.arrow = {{70, 70}}, .nudge = {70, 0}};
// One handler serves both taps on the pan, so crack and egg differ only in the block that crack
// carries. Each toast needs both, in this order, before its topping.
constexpr auto pan = in<ToastVozazi, &ToastVozazi::fanClicked_forTuto>;
constexpr Step crack{.act = pan, .block = 2}, egg{pan};
// The finished toast advances it.
template<auto operation> constexpr Step topping{.act = in<ToastVozazi, operation>, .waits = true};

// clang-format off
constexpr Step toastLesson[] = {
    {lendToastCook}, startScreen, toastStart, gameForHeart,
    toastTalk<0>, toastTalk<1>, toastTalk<2>, {},
    crack, egg, topping<&ToastVozazi::createIngred1>,
    crack, egg, topping<&ToastVozazi::createIngred2>,
    crack, egg, topping<&ToastVozazi::createIngred3>,
    crack, egg, topping<&ToastVozazi::createIngred2>,
    {handOver},
};
// clang-format on

constexpr Script scripts[] = {{2509, doughnutShop, doughnuts},
                              {301, sushiShop, sushiLesson},
                              {601, gimbapShop, gimbapLesson},
                              {901, toastShop, toastLesson}};

} // namespace

// The span points at a constexpr array with static storage, so it stays valid for as long as the
// program runs.
std::span<const Script> cookingScripts() { return scripts; }

} // namespace tutorial
