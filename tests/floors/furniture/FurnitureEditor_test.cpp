/*
 * Drives the furniture editor of one doughnut shop and compares what the game then holds with what
 * the servers hold. A test offers a new piece or selects a standing one, may drag it, and then
 * confirms, buys, stores or sells; settle() lets the answers arrive, and sent() hands over the
 * requests made since it was last called. The central check is expectAsOnServers(), which writes
 * the storey down as text, loads it anew from the servers and expects the same text. Other tests
 * break records or answers on purpose and look at the repair, the money or the messages.
 */
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/furniture/Defaults.h"
#include "Classes/floors/furniture/FurnitureEditor.h"
#include "Classes/floors/furniture/FurniturePurchase.h"
#include "Classes/floors/furniture/Placing.h"
#include "Classes/floors/furniture/WidgetLayer.h"
#include "Classes/ui/Popups.h"
#include "tests/floors/Storeyed.h"

#include <random>

using namespace testing;
using Handed = FurnitureEditor::Handed;

namespace {

// Notes whom the editor sends away.
struct Shop : GameFloor {
    using GameFloor::GameFloor;
    std::vector<std::string> told;
    // The record is looked up at the time of the call, so the chair must still be among the placed
    // pieces; its column makes the note readable.
    void removeChairPersonCheck(const std::string& chair) override {
        told.push_back("chair " +
                       std::to_string(ItemDataManager::shared()->getItemData_FloorTouuid(chair)->posx));
    }
    void removeCasherPersonCheck() override { told.push_back("queue"); }
};

// A doughnut shop as the servers furnish it: a table at (8, 5) between two chairs, a stand at (9, 9) and the
// cashier at (11, 9).
struct Editor : StoreysTest {
    // Set by the factory in load(), so it points to the storey of the latest load.
    Shop* shop = nullptr;
    // Counts the errors shown to the player; a failure that the game mends by itself must not
    // raise it.
    int errors = 0;

    // The shop data must be in the cache before load() builds the storey. Money is plentiful, so
    // that a purchase fails for want of it only where a test lowers the sum.
    Editor() {
        for (const std::string list : {"furniture.txt", "decorating.txt"})
            engine::pictures().addStandIns(
                engine::files().read(inCheckout("resources/pictures/" + list)).value(), list);
        hooks().showError = [this](int, const std::string&) { ++errors; };
        StoreVal::shared()->TotalMoney = StoreVal::shared()->Cash = 10'000'000;
        StoreVal::shared()->client_uuid = 7;
        servers.set("floors", "1");
        Cabinet::shared()->set_shop_data(ask(Query("shop_info?")));
        load();
    }
    // Turns a request into a plain call: settle() runs until the answer is there, which must be
    // before the return, because the callback writes into a local variable. Without an answer the
    // text stays empty.
    static std::string ask(const Query& query) {
        std::string answer;
        query.send({.done = [&](const std::string& body) { answer = body; }});
        settle();
        return answer;
    }
    // Does what a new start does: the old item lists go first, then the storey is built and the
    // servers' inventory put into it. The last call drops the requests made on the way, so that a
    // test sees only its own.
    void load() {
        ItemDataManager::deleteInstance_to_friend();
        build({doughnutShop}, [this](const FloorData& record) { return shop = engine::make<Shop>(record); });
        Cabinet::shared()->set_furniture_data(ask(Query("inventory_all?").user()));
        shop->checkUsableItem();
        sent();
    }

    static ItemDataManager& lists() { return *ItemDataManager::shared(); }
    FurnitureEditor& editor() const { return shop->editor(); }
    void offer(const char* tag) { editor().moveSetInterior(*lists().getItemData_All(tag), Handed::toBuy); }
    // There must be a piece of that kind on the cell, since the result is used unchecked.
    void select(PieceKind kind, Cell cell) { editor().select(shop->furniture().grid().at(kind, cell)->uuid); }
    // The target is worked out on a copy, so the edited piece changes only through the editor's
    // own calls, as under a finger. An edit must be open.
    void dragTo(Cell cell) {
        ItemData there = editor().edit()->item;
        moveTo(there, cell);
        editor().moveFurniture(basePoint(there));
        editor().moveEndedFurniture();
    }
    // Taps the screen where the button is shown, so that the way of a touch to the button is
    // tested too.
    void tapButton(WidgetButton which) {
        tap(editor().widget()->toWorld(editor().widget()->button(which)->position()));
    }

    // All that can be told of the storey and the inventory.
    std::set<std::string> state() const {
        std::set<std::string> lines;
        for (const auto list : {std::span(lists().placedList.all()), {lists().invenList}})
            for (const ItemData& item : list) {
                std::ostringstream line;
                line << item.uuid << ' ' << item.tag << ' ' << item.stage << ' ' << item.posx << ' '
                     << item.posy << ' ' << item.flip << ' ' << item.max_val;
                if (const FurnitureSprite* sprite = shop->furniture().spriteOf(item.uuid))
                    line << " at " << sprite->position().x << ' ' << sprite->position().y << ' '
                         << sprite->z() << ' ' << sprite->scaleX() << ' ' << sprite->isProhibited();
                lines.insert(line.str());
            }
        // Counted apart, since a sprite whose piece is gone would appear in no line above.
        const auto sprites = std::ranges::count_if(shop->objectLayer()->children(), [](const auto& child) {
            return dynamic_cast<FurnitureSprite*>(child.get());
        });
        lines.insert(PrintToString(std::tuple(sprites, shop->getPulling(), shop->getSpending())));
        return lines;
    }
    // The game holds what a new start would find, and that keeps the rules.
    void expectAsOnServers() {
        // An edit left open or an answer still on its way would make a difference that means
        // nothing, so both are finished before the state is taken. It must be taken before load(),
        // which replaces the lists.
        editor().widgetCancel();
        settle();
        const auto held = state();
        load();
        EXPECT_EQ(held, state());
        PlacementGrid grid = shop->furniture().grid();
        for (const ItemData& item : lists().placedList.all()) {
            // Each piece is lifted in turn, as it would otherwise be in its own way.
            grid.lifted = &item;
            EXPECT_TRUE(mayStand(grid, item) && !grid.rivalOf(item)) << item.tag;
            // A pair must be tied from both sides: each max_val holds the uuid of the other, and
            // both stand on the same cell.
            if (!isRider(item) && !isLinked(item)) continue;
            const ItemData* partner = lists().getItemData_FloorTouuid(item.max_val);
            EXPECT_TRUE(partner && partner->max_val == item.uuid && cellOf(*partner) == cellOf(item))
                << item.tag;
        }
        for (const PieceKind kind :
             {PieceKind::table, PieceKind::chair, PieceKind::counter, PieceKind::stand})
            EXPECT_LE(grid.count(kind), grid.limit(kind));
    }
};

} // namespace

TEST_F(Editor, agrees_with_the_servers_after_random_edits_and_late_answers) {
    constexpr const char* tags[] = {
        "normal_floor_chair001",          "normal_floor_table002",       "normal_floor_underdisplay002",
        "oriental_floor_underdisplay002", "normal_floor_displaycase001", "normal_floor_doughnut_4_coffee",
        "normal_wall_clock001",           "normal_tile_wood001",         "normal_wallpaper_check001"};
    // The seeds are fixed and the numbers are cut with %, so a failing run can be repeated: the
    // standard lays down the output of mt19937, but not that of its distributions.
    for (const unsigned seed : {1, 2, 3}) {
        std::mt19937 dice(seed);
        const auto below = [&](size_t limit) { return int(dice() % limit); };
        for (int step = 0; step < 250; ++step) {
            // With an empty inventory the dice are not thrown, and the line below then never
            // divides by a size of 0.
            const bool owned = !lists().invenList.empty() && below(2);
            // A copy, because the edit may change the list it comes from.
            const ItemData some = owned ? lists().invenList[below(lists().invenList.size())]
                                        : *lists().getItemData_All(tags[below(std::size(tags))]);
            const auto standing = shop->furniture().pieces(PieceKind(below(6)));
            if (below(2) && !standing.empty())
                editor().select(standing[below(standing.size())]->uuid);
            else if (below(6) == 0)
                editor().select(lists().placedList.all()[below(lists().placedList.all().size())].uuid);
            else if (some.num != numAvatar && shop->furniture().grid().isBuyable(kindOf(some)))
                editor().moveSetInterior(some, owned ? Handed::toInstall : Handed::toBuy);
            if (!editor().edit()) continue;

            const auto counters = shop->furniture().pieces(PieceKind::counter);
            // Two steps in three include a drag. Half of these aim at a counter, which a random
            // cell would seldom hit; the others go to columns 5 to 12 and rows 0 to 9, fitting or
            // not.
            if (below(3))
                dragTo(below(2) ? cellOf(*counters[below(counters.size())]) : Cell{5 + below(8), below(10)});
            // Answers take from 0 to 0.35 seconds, so a purchase may be answered when later edits
            // have already begun.
            servers.delay("insert_inventory", 0.05 * below(8));
            switch (below(6)) {
            case 0:
                editor().widgetStoreItem();
                break;
            case 1:
                editor().sellItem();
                break;
            // Four throws in six end here; both calls are made, whatever kind of edit is open.
            default:
                editor().widgetConfirm();
                editor().widgetBuyItem();
            }
            // The player can do nothing while the guard is up.
            do pass(0.05f);
            while (!engine::events().enabled());
        }
        // Read before expectAsOnServers(), whose load() would drop them. At least three of each
        // show that the dice really led to such edits and the run did not pass idle.
        const auto requests = sent();
        for (const char* some : {"insert_inventory?", "delete_inventory?", " stage=0"})
            EXPECT_THAT(requests, Contains(HasSubstr(some)).Times(Ge(3))) << some;
        expectAsOnServers();
        EXPECT_EQ(errors, 0);
    }
}

TEST_F(Editor, writes_nothing_and_keeps_its_widget_during_a_drag) {
    select(PieceKind::counter, {9, 9});
    const auto records = lists().placedList.all();
    // Held by reference, so that a new button could not get the old one's address and pass for it.
    const engine::Ref<engine::Node> button = editor().widget()->button(WidgetButton::cancel);
    editor().moveFurniture({700, 20});
    EXPECT_EQ(editor().widget()->button(WidgetButton::cancel), button);
    // The counter's max_val names the stand on it. The stand's sprite goes along with the drag,
    // though neither record may change before the player confirms.
    EXPECT_EQ(shop->furniture().spriteOf(editor().edit()->item.max_val)->position(),
              (engine::Vec2{698.5f, 80}));
    EXPECT_EQ(lists().placedList.all(), records);
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Editor, tells_the_shop_whose_furniture_goes) {
    const auto move = [&](PieceKind kind, Cell from, Cell to) {
        select(kind, from);
        dragTo(to);
        editor().widgetConfirm();
    };
    // Of the two moves that concern the cashier, its own onto the cell where it already is and
    // that of the counter below it, just one sends the queue away.
    move(PieceKind::cashier, {11, 9}, {11, 9});
    move(PieceKind::chair, {9, 5}, {9, 6}); // nobody sits there
    move(PieceKind::counter, {11, 9}, {10, 9});
    select(PieceKind::table, {8, 5});
    // The drag is not confirmed before the table is stored, so the chairs that lose it are those
    // at its old place (8, 5). The right one has been moved to (9, 6), which leaves the one in
    // column 7.
    dragTo({8, 1});
    editor().widgetStoreItem();
    select(PieceKind::stand, {9, 9});
    editor().sellItem();
    EXPECT_THAT(shop->told, ElementsAre("queue", "chair 7"));
}

TEST_F(Editor, sells_one_piece_for_exactly_its_price_but_no_whole_storey) {
    int& gold = StoreVal::shared()->TotalMoney;
    building->gate().state = TouchGate::State::standing;
    offer("normal_wallpaper_check001");
    const int price = editor().edit()->item.gold_price;
    // Six prices are too few for the whole storey, so the second tap leads to the shop's charge
    // page and nothing is bought.
    gold = 6 * price;
    tapButton(WidgetButton::all);
    tap({755, 245});
    ASSERT_EQ(building->opened.size(), 1u);
    EXPECT_EQ(std::get<screen::Shop>(building->opened[0]).page, ShopPageId::charge);

    gold = price;
    offer("normal_wallpaper_check001");
    // The first two tries fail after the player has paid. The piece must still arrive, once and
    // without an error shown, as the count of 1 below proves.
    servers.fail("insert_inventory", 2); // it is owed
    tapButton(WidgetButton::buyConfirm);
    // The price is taken at the tap, before the servers have answered.
    EXPECT_EQ(gold, 0);
    expectAsOnServers();
    EXPECT_EQ(lists().getItemCount("normal_wallpaper_check001", 1), 1);
    EXPECT_EQ(errors, 0);
}

TEST_F(Editor, counts_for_quests_what_has_been_bought_once_the_servers_have_it) {
    QuestDataManager& quests = *QuestDataManager::shared();
    StoreVal::shared()->Level = 9;
    quests.setQuest();
    quests.getquestData_Num(3)->state = questRewarded;
    QuestData& redecorate =
        *quests.getquestData_Num(4); // its second condition asks for tiles, its third for paper
    redecorate.state = questAccepted;
    for (const char* tag : {"normal_tile_wood001", "normal_wallpaper_check001"}) {
        offer(tag);
        editor().widgetBuyItem();
    }
    // Paid for but not yet answered, the purchases must not count; they do after settle(), and the
    // first condition stays at 0.
    EXPECT_THAT(redecorate.condCount, ElementsAre(0, 0, 0));
    settle();
    EXPECT_THAT(redecorate.condCount, ElementsAre(0, 1, 1));
}

TEST_F(Editor, says_that_there_is_no_room_for_a_stand_without_a_free_counter) {
    building->gate().state = TouchGate::State::standing;
    // This stand has the counter at (9, 9) to itself, so another of its kind has nowhere to go:
    // the edit closes, a popup says so, and nothing is sent.
    select(PieceKind::stand, {9, 9});
    tapButton(WidgetButton::buy);
    EXPECT_FALSE(editor().edit());
    EXPECT_TRUE(popups().top());
    tap({640, 245});
    EXPECT_FALSE(popups().top());
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Editor, gives_a_whole_storeys_price_back_only_when_the_server_has_refused) {
    for (const bool refused : {true, false}) {
        const int gold = StoreVal::shared()->TotalMoney;
        const auto before = state();
        // A refusal proves that nothing was bought, so the gold comes back. Silence leaves open
        // whether the server has done it, so the gold stays paid.
        refused ? servers.fail("buy_all_floor") : servers.beSilent("buy_all_floor");
        offer("normal_tile_wood001");
        editor().widgetBuyAll();
        // One pending piece for each cell of the floor: 6 columns of 10 rows.
        EXPECT_EQ(shop->furniture().pending.size(), 60u);
        settle();
        EXPECT_EQ(StoreVal::shared()->TotalMoney == gold, refused);
        // In both cases the pending tiles must go again and leave the storey as it was.
        EXPECT_EQ(state(), before);
    }
    EXPECT_EQ(errors, 2);
}

TEST_F(Editor, furnishes_a_new_shop_and_its_new_columns_as_the_servers_do) {
    // Clears the corner at (11, 9), where createStand() must have a counter with the cashier on it
    // again.
    select(PieceKind::counter, {11, 9});
    dragTo({6, 1});
    editor().widgetConfirm();
    settle();
    createStand(*shop);
    shop->setExtending("1");
    expandFloor(*shop);
    EXPECT_THAT(sent(), Contains("update_floor? user_id=7 floor_num=1 money=1"));
    const auto held = state();
    load();
    EXPECT_EQ(held, state());
    const PlacementGrid grid = shop->furniture().grid();
    EXPECT_EQ(grid.at(PieceKind::cashier, {11, 9})->max_val, grid.at(PieceKind::counter, {11, 9})->uuid);
    // Widening must lay tiles in column 12 and paper in column 5, both new to the shop.
    EXPECT_TRUE(grid.at(categoryTile, {12, 9}) && grid.at(categoryWallpaper, {5, 0}));

    // After a start that was broken off, what stands there will do.
    FloorDataManager::shared()->getFloorData_level(1)->money = 0;
    // Run again on a furnished storey, it must not insert a second set.
    createStand(*shop);
    EXPECT_THAT(sent(), Not(Contains(HasSubstr("insert_inventory?"))));
}

TEST_F(Editor, announces_a_piece_of_the_collection_once) {
    // Emptied so that the sizes below count this test's purchases alone; the second copy of the
    // clock must leave the queue at 1.
    session().alertQueue.clear();
    lists().collectionItemBool.assign(4, false);
    for (int copy = 0; copy < 2; ++copy) {
        offer("normal_wall_clock001");
        editor().widgetBuyItem();
        editor().widgetCancel();
        settle();
        EXPECT_EQ(session().alertQueue.size(), 1u);
    }
}

TEST_F(Editor, frees_a_counter_whose_stand_is_gone) {
    // Looks the counter up anew at each call, since a copy taken earlier would still show the old
    // link.
    const auto counter = [&] { return *shop->furniture().grid().at(PieceKind::counter, {9, 9}); };
    EXPECT_FALSE(repairLink(counter()));
    // Removes the stand from the cache alone, so the counter goes on naming a piece that is gone.
    // The repair writes "0", which stands for no partner, and tells the servers with one request.
    Cabinet::shared()->delete_furniture_data(counter().max_val, shop->getLevel());
    EXPECT_TRUE(repairLink(counter()));
    EXPECT_EQ(counter().max_val, "0");
    settle();
    EXPECT_EQ(sent().size(), 1u);
}

TEST_F(Editor, frees_a_counter_whose_stand_is_on_another) {
    const ItemData stand = *shop->furniture().pieces(PieceKind::stand).front();
    // The new counter names a stand that is tied to the counter at (9, 9). A link from one side
    // gives it no rider, and its repair must not touch the true pair.
    Cabinet::shared()->insert_furniture_data({.tag = "normal_floor_underdisplay002",
                                              .atlas = "Furniture/underdisplay_atlas",
                                              .uuid = "other",
                                              .category = categoryFloor,
                                              .num = numFurniture,
                                              .stage = 1,
                                              .posx = 7,
                                              .posy = 2,
                                              .max_val = stand.uuid});
    const auto other = [] { return *placedItem("other"); };
    shop->putItems();
    EXPECT_FALSE(placedRider(other()));
    EXPECT_TRUE(repairLink(other()));
    EXPECT_EQ(other().max_val, "0");
    EXPECT_EQ(placedItem(stand.uuid)->max_val, stand.max_val);
}

TEST_F(Editor, puts_in_order_what_lost_answers_have_left) {
    const PlacementGrid grid = shop->furniture().grid();
    ItemData stand = *grid.at(PieceKind::stand, {9, 9});
    const ItemData below = *grid.at(PieceKind::counter, {9, 9});
    // Inserts past the editor and its checks, so that two pieces can get onto one cell or a link
    // can be left one-sided.
    const auto buy = [](const char* tag, Cell cell, const char* uuid, const std::string& partner = "0") {
        ItemData piece = *lists().getItemData_All(tag);
        piece.uuid = uuid, piece.num = numFurniture, piece.stage = 1, piece.max_val = partner;
        moveTo(piece, cell);
        items::insert(piece);
    };
    // Gives the first stand a cur_val of 5 before a second one is put on the same cell; the first
    // is the one that must stay.
    stand.cur_val = 5;
    items::update(stand, {items::cur_val});
    buy("normal_tile_wood001", {8, 5}, "tile");
    buy("normal_wallpaper_check001", {8, 0}, "paper");
    buy("oriental_floor_underdisplay002", {9, 9}, "counter");
    buy("normal_floor_doughnut_4_coffee", {9, 9}, "second", below.uuid);
    buy("normal_floor_underdisplay002", {6, 1}, "free");
    // Only the stand knows of this pair, as the counter "free" was bought with partner "0"; the
    // repair has to tie the other side.
    buy("normal_floor_doughnut_4_coffee", {6, 1}, "coffee", "free");
    settle();

    repairPlaces(1);
    const PlacementGrid now = shop->furniture().grid();
    EXPECT_EQ(now.at(categoryTile, {8, 5})->uuid, "tile");
    EXPECT_EQ(now.at(categoryWallpaper, {8, 0})->uuid, "paper");
    // The later counter takes the cell and gets the old stand; the earlier counter and the second
    // stand go to the inventory, so nothing bought is lost.
    EXPECT_EQ(placedRider(*placedItem("counter"))->uuid, stand.uuid);
    EXPECT_EQ(placedRider(*placedItem("free"))->uuid, "coffee");
    EXPECT_TRUE(lists().getItemData_inven_uuid("second") && lists().getItemData_inven_uuid(below.uuid));
    sent();
    // A second run must find nothing to do, or each start would send the same requests again.
    repairPlaces(1);
    EXPECT_THAT(sent(), IsEmpty());
    shop->checkUsableItem();
    expectAsOnServers();
}

// Each tile that the server calls covered, whatever else lies there.
TEST_F(Editor, pays_no_tile_that_the_server_does_not_lay) {
    ItemData tile = *shop->furniture().grid().at(categoryTile, {8, 5});
    const ItemData wanted{
        .tag = "normal_tile_wood001", .category = categoryTile, .num = numFurniture, .stage = 1};
    const size_t all = cellsToCover(shop->furniture().grid(), wanted).size();
    tile.uuid = "second";
    tile.tag = wanted.tag;
    // The cell now has two tiles, the old design and the wanted one. The wanted one is enough for
    // it to count as covered, so one cell fewer is to be paid.
    Cabinet::shared()->insert_furniture_data(tile);
    EXPECT_EQ(cellsToCover(shop->furniture().grid(), wanted).size(), all - 1);
}

TEST_F(Editor, tells_the_servers_of_a_stands_new_grade_only_at_home) {
    for (const bool home : {false, true}) {
        session().isOwner = home;
        ItemData& stand = *shop->furniture().pieces(PieceKind::stand).front();
        // Set in each turn, because the check before has already changed the grade. On a visit the
        // new grade is shown but not sent, so the number of requests is 0 and then 1.
        stand.tag = "normal_floor_doughnut_1_starshapedoughnut";
        shop->checkUsableItem();
        settle();
        EXPECT_EQ(shop->furniture().pieces(PieceKind::stand).front()->tag,
                  "normal_floor_doughnut_1_sugardoughnut");
        EXPECT_EQ(sent().size(), size_t(home));
    }
}
