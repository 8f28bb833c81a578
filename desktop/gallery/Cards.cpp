// Guest cards with their two sides. Each show leaves the stage after a while.

#include "Classes/Menu/cards/Flourishes.h"
#include "Classes/Menu/cards/MainCardLayer.h"
#include "Classes/Menu/cards/MergeShow.h"
#include "Classes/StoreVal.h"
#include "Classes/cards/CardView.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/CardPacks.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/start/Atlases.h"
#include "desktop/gallery/Gallery.h"
#include "engine/actions/Action.h"
#include "engine/scene/ScrollView.h"

using namespace engine;

namespace gallery {

// Each call fetches one table and, when its answer has been stored, calls itself with the next
// index, so the requests follow one another and loaded runs after the last. An index equal to the
// size of the table ends the chain at once. Since place is captured by reference, it must still
// exist when an answer is handled.
void loadCards(Node& place, std::function<void()> loaded, size_t first) {
    // Pairs an operation with the Cabinet method that takes its answer. The end of the chain is
    // taken from the size of this array, so a new row needs no other change.
    static constexpr std::pair<const char*, void (Cabinet::*)(std::string_view)> tables[] = {
        {"get_card_nickname?", &Cabinet::set_CardNickName},
        {"card_attr?", &Cabinet::set_card_attribute_data},
        {"shop_info?", &Cabinet::set_shop_data},
        {"collection_card?", &Cabinet::set_collection_card_data}};
    if (first == std::size(tables)) return loaded();
    const auto [operation, set] = tables[first];
    Query query(operation);
    // The collection table is asked for without a language; the method pointer tells it apart from
    // the others.
    if (set != &Cabinet::set_collection_card_data) query.add("lang", StoreVal::shared()->device_language);
    // set, loaded and first are copied into the callback, because it may run after this call has
    // returned.
    query.send({.owner = &place, .done = [=, &place](const std::string& body) {
                    (Cabinet::shared()->*set)(body);
                    loadCards(place, loaded, first + 1);
                }});
}

// Wraps a fill function into a show. The backdrop goes on the stage first, and fill runs after
// atlases and tables are in. The six seconds start once fill is done, so slow loading doesn't
// shorten the show.
static Show cards(std::string name, std::function<void(Node& place)> fill) {
    return {std::move(name), [=](Node& stage) {
                auto* place = make<ColorLayer>(Color{236, 226, 208});
                stage.add(place);
                // The work happens in the condition, which is asked again until loadNext says that
                // nothing is left.
                for (Atlases atlases; atlases.loadNext();) {
                }
                loadCards(*place, [=] {
                    fill(*place);
                    place->run(act::sequence({act::delay(6), act::removeSelf()}));
                });
            }};
}

// Counts from zero among the cards of one grade: number goes down just when the grade matches, so
// guest(3, 2) passes over two cards of grade 3 and returns the third. The result is a copy, which
// callers may change without touching the collection.
static Card guest(int grade, int number = 0) {
    for (const Card& card : CardManager::shared()->collection_cards)
        if (card.grade == grade && number-- == 0) return card;
    // With too few cards of the grade, the caller gets a default card instead of an error.
    return {};
}

// In rows of six, from the upper left on.
static void lay(Node& place, int position, const Card& card, bool back) {
    auto* view = make<CardView>(card);
    view->turnCard(back);
    view->setScale(0.53f);
    // Made for positions 0 to 11. Position 8, for instance, is column 2 of the lower row, at x = 6
    // + 2 * 212 = 430 and y = 25.
    view->setPosition(6 + 212 * static_cast<float>(position % 6), position < 6 ? 345 : 25);
    place.add(view);
}

// Fronts above, backs of the same cards below. Columns 0 to 4 take the second card of grades 1 to
// 5; the last takes the third card of grade 5 and marks it as card of the month.
static void showGrades(Node& place) {
    for (int i = 0; i < 6; ++i) {
        Card card = guest(i < 5 ? i + 1 : 5, i < 5 ? 1 : 2);
        card.isCardOfMonth = i == 5;
        lay(place, i, card, false);
        lay(place, i + 6, card, true);
    }
}

static void showLevels(Node& place) {
    for (int level = 0; level <= 5; ++level) {
        // A different card of grade 3 for each level, and its bonuses grow with it: level 5 gives
        // both 10.
        Card card = guest(3, level);
        card.strengthenNum = level;
        card.pullingBonus = card.spendingBonus = 2 * level;
        lay(place, level, card, false);
        lay(place, level + 6, card, true);
    }
}

static void showFoods(Node& place) {
    // Lists shorter than seven are filled up with zeros. Some also have a zero between other
    // items, so that a gap before a filled slot is shown too.
    static constexpr std::array<int, 7> lists[] = {
        {2101001, 2101002, 2101003, 2101004, 2101005, 2101006, 2201001},
        {2101001, 2101002, 2101003, 2102001},
        {2101001, 2101002},
        {2101001, 2101002, 2102001},
        {2101001, 2101002, 2101003, 2101004, 2101005},
        {2101001, 2101002, 2101003, 2102001, 2102002},
        {2101001, 2101002, 2101003, 2101004, 2103001},
        {2101001, 2101002, 2101003, 2102001, 2103001},
        {2101001, 2101002, 2101003, 0, 2102001},
        {2101001, 2101002, 2101003, 2104001, 2104002, 2104003, 2204001},
        {2103001, 0, 2103003, 2103004, 2102001, 2102002, 2102003},
        {2101001, 2101002, 2101003, 2101004, 2101005, 0, 2201001}};
    for (int i = 0; i < 12; ++i) {
        // The grade runs from 1 to 5 and starts over, so i = 7 gives grade 3.
        Card card = guest(1 + i % 5);
        card.attributeSlots = lists[i];
        // Even columns count from 1 and odd ones from 11: i = 4 gives skill 3, i = 5 gives 13.
        card.skillId = i % 2 ? 11 + i / 2 : 1 + i / 2;
        lay(place, i, card, true);
    }
}

static void showMany(Node& place) {
    constexpr int count = 200, columns = 8;
    constexpr float width = 157, height = 226;
    auto* list = make<ScrollView>(Size{1280, 650}, nullptr, ScrollView::Axis::Vertical);
    // 200 cards in 8 columns make 25 rows, and the content is 25 * 226 = 5650 high.
    list->setContentSize({1280, height * count / columns});
    const auto& all = CardManager::shared()->collection_cards;
    for (int i = 0; i < count; ++i) {
        // Cards repeat when the collection has fewer than 200. It must not be empty, since the
        // remainder divides by its size.
        auto* view = make<CardView>(all[i % all.size()]);
        view->setScale(0.38f);
        // y is measured from the bottom while rows count from the top: the first row lies at 5650
        // - 226 = 5424, the last at 0.
        view->setPosition(12 + width * static_cast<float>(i % columns),
                          list->contentSize().h - height * static_cast<float>(i / columns + 1));
        // The two marks have different periods so that they also meet on one card, as on number
        // 10.
        view->showNewMark(i % 5 == 0);
        view->showUsedMark(i % 7 == 3);
        list->content()->add(view);
    }
    list->setOffset(list->lowestOffset());
    place.add(list);
}

static void showFlourishes(Node& place) {
    place.add(make<MergeShow>(guest(3), true));
    // A node of its own, one level above the merge show, carries the effects.
    Node& over = *place.put(make<Node>(), {.z = 1});
    flourishes::CreateExplosion(over);
    flourishes::LevelUpTwinkle(over);
    over.schedule("confetti", 0.05f, [&over](float) { flourishes::createPaper(over); });
}

// Stands in for the shop, with the page of cards alone.
struct PackShop : Layer, ShopFrame {
    // Must be filled in before MainCardLayer is made, which reaches it through opening().
    screen::Shop opened;
    const screen::Shop& opening() const override { return opened; }
    bool inventory() const override { return false; }
    void cash_gold_Check(Lack) override {}
    Hold holdAll() override { return nullptr; }
    Hold holdButtons() override { return nullptr; }
    // Both exits take the shop off the stage, and an empty stage brings back the list of shows.
    void exitMainShop() override { remove(); }
    void exitToBuilding() override { remove(); }
};

// It is opened in the name of a neighbour, whom the servers always know.
static Show freePack(std::string name, int type, std::string card = "") {
    return {std::move(name), [=](Node& stage) {
                StoreVal::shared()->kakaoId = "도넛왕준호";
                auto* shop = make<PackShop>();
                InterActionData mail = interactions::mail(type, 1, "");
                mail.content = card;
                // The shop is given no more than the uuid, so the mail itself goes into the
                // Cabinet first.
                Cabinet::shared()->insert_interaction_data(mail);
                shop->opened.freePack = {.mail = mail.uuid, .alone = true};
                shop->setVisible(false);
                // Though hidden, the shop counts as a child of the stage and so keeps the list
                // away while the tables load.
                stage.add(shop);
                for (Atlases atlases; atlases.loadNext();) {
                }
                loadCards(*shop, [shop] { shop->put(make<MainCardLayer>(*shop), {})->open(0, {}); });
            }};
}

static const Page page{"Cards",
                       {
                           cards("grades", showGrades),
                           cards("levels", showLevels),
                           cards("foods", showFoods),
                           cards("200 cards", showMany),
                           cards("flourishes", showFlourishes),
                           freePack("free normal pack", giftNormalCards),
                           freePack("free premium pack", giftPremiumCards),
                           freePack("gift card", giftCard, "5000401"),
                       }};

} // namespace gallery
