/*
 * Puts pieces down before the server has agreed, then turns them into records or takes them away
 * again. A single piece and a whole storey both go through a Waiting: it makes the pieces pending
 * on the storey, and the callback for the answer calls end() before it makes records and show()
 * after that. The callbacks work on copies and a weak reference, since the storey may go before
 * the answer comes. When something is bought, the money is taken before the request is sent, and
 * what the server refuses or doesn't lay is paid back.
 */
#include "Classes/floors/furniture/FurniturePurchase.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Items.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/furniture/Defaults.h"
#include "Classes/floors/furniture/FurnitureEditor.h"
#include "Classes/floors/furniture/FurnitureEffects.h"
#include "Classes/floors/furniture/Placing.h"
#include "Classes/floors/furniture/StandTags.h"
#include "Classes/ui/Guide.h"
#include "engine/system/Log.h"

#include <algorithm>
#include <set>
#include <sstream>

using namespace engine;

// --- What quests count

namespace {

enum Deed { boughtOne, boughtOfMany, boughtAll }; // a piece alone, each of a whole storey's, and all of those

// The position of a kind here is its index into the conditions of a report, so the two orders must
// stay the same.
constexpr int kindsInOrder[] = {doughnutShop,  gimbapShop,    sushiShop, toastShop,
                                baseballFloor, swimmingFloor, golfFloor, bowlingFloor};
// clang-format off
constexpr struct {
    // A row applies to one deed and one category, and to tags that begin with tagStart; an empty
    // one fits any tag. A condition of 0 means that nothing is counted, and a list that is cut
    // short is filled up with zeros.
    Deed deed;
    int category;
    std::string_view tagStart;
    int conditions[8]; // by kind of storey
} reports[] = {
    {boughtOne,    categoryTile,      "",                          {554310, 554330, 554350, 554370, 556211, 556231, 556251, 556271}},
    {boughtOne,    categoryTile,      "normal_tile_basic010",      {     0,      0,      0,      0,      0,      0, 554375}},
    {boughtOne,    categoryTile,      "normal_tile_stone001",      {     0,      0,      0,      0,      0,      0, 554376}},
    {boughtOne,    categoryWallpaper, "",                          {554515, 554535, 554555, 554575, 556311, 556331, 556351, 556371}},
    {boughtOne,    categoryWallpaper, "normal_wallpaper_basic001", {554512, 554532, 554352, 554372}},
    {boughtOne,    categoryWallpaper, "normal_wallpaper_wood001",  {554514, 554534, 554354, 554374}},
    {boughtOfMany, categoryTile,      "",                          {554310, 554330, 554350, 554370, 556211, 556231, 556251, 556271}},
    {boughtOfMany, categoryWallpaper, "",                          {554515, 554535, 554555, 554575, 556311, 556331, 556351, 556371}},
    {boughtOfMany, categoryWallpaper, "normal_wallpaper_basic001", {554511, 554531, 554551, 554571}},
    {boughtOfMany, categoryWallpaper, "normal_wallpaper_wood001",  {554513, 554533, 554553, 554573}},
    {boughtOfMany, categoryWallpaper, "",                          {     0,      0,      0,      0, 555811, 555831, 555851, 555871}},
    {boughtAll,    categoryTile,      "normal_tile_wood001",       {554312, 554332, 554352, 554372}},
    {boughtAll,    categoryTile,      "normal_tile_wood002",       {554314, 554334, 554354, 554374}},
    {boughtAll,    categoryTile,      "",                          {554311, 554331, 554351, 554371, 555711, 555731, 555751, 555771}},
};
// clang-format on

void report(Deed deed, const ItemData& item, int floorKind) {
    // Stands before the look at the storey's kind, so it counts on storeys that the table doesn't
    // know, too.
    if (deed == boughtOne && !item.tag.starts_with("m_golf")) quests::count(condition::anyButGolfBought);
    const int* kind = std::ranges::find(kindsInOrder, floorKind);
    if (kind == std::end(kindsInOrder)) return;
    // Goes on after a match, as several rows may fit: one "normal_tile_basic010" bought alone on
    // the golf floor counts both 556251 and 554375.
    for (const auto& row : reports)
        if (const int condition = row.conditions[kind - kindsInOrder]; condition && row.deed == deed &&
                                                                       row.category == item.category &&
                                                                       item.tag.starts_with(row.tagStart))
            quests::count(condition);
}

// --- Waiting

// Pieces without records on a storey, the first under a bar.
class Waiting {
public:
    Waiting(GameFloor& storey, const std::vector<ItemData>& pieces) : storey_(&storey) {
        for (const ItemData& piece : pieces) {
            storey.furniture().pending.push_back(piece);
            uuids_.push_back(piece.uuid);
        }
        // The sprites must exist before the bar goes up, as it takes its place from the first
        // piece's sprite.
        storey.putItems();
        if (!pieces.empty())
            bar_ = LoadingBar::putBeforeLoadingEffect(*storey.furniture().spriteOf(uuids_[0]), pieces[0]);
    }

    // Ends it. None when the storey has gone.
    GameFloor* end() const {
        // Must come before the records are made, or a piece would be pending and placed at once. A
        // second call finds nothing left to remove and is harmless, which fail() relies on after
        // an end().
        if (!storey_ || storey_->gone()) return nullptr;
        std::erase_if(storey_->furniture().pending,
                      [&](const ItemData& piece) { return std::ranges::count(uuids_, piece.uuid); });
        return storey_.get();
    }
    // After that, once so many have got their records.
    void show(const ItemData& first, int count, Price each) const {
        storey_->checkUsableItem();
        storey_->editor().setWidget();
        // With no piece put down there is no bar, and the figures rise at once. With a count of 0
        // the bar still fills and goes, but no figures follow.
        const float wait = bar_ ? bar_->finish() : 0;
        if (const Node* sprite = count ? storey_->furniture().spriteOf(first.uuid) : nullptr)
            putAfterLoadingEffect(*sprite, first, {-each.amount * count, each.diamonds}, count, wait);
    }
    void fail() const {
        if (end()) show({}, 0, {});
        showNetworkError();
    }

private:
    Weak<GameFloor> storey_;
    std::vector<std::string> uuids_;
    Weak<LoadingBar> bar_;
};

} // namespace

// --- One piece

static const ItemData* offerOf(const std::string& tag) {
    return ItemDataManager::shared()->getItemData_All(getSelldisplay(tag));
}

Price piecePrice(const ItemData& item) {
    const ItemData* definition = offerOf(item.tag);
    // Gives an empty price for a piece that the shop doesn't sell, so a caller can't tell it from
    // a free one; lackFor() therefore looks for the definition itself.
    if (!definition) return {};
    const bool both = definition->gold_price > 0 && definition->cash_price > 0;
    return both ? Price::cash(definition->cash_price) : priceOf(*definition);
}

std::optional<Lack> lackFor(const ItemData& item) {
    const ItemData* definition = offerOf(item.tag);
    if (!definition) return Lack::Gold;
    // The price that will be paid is checked first, then the one that priceOf() gives. The two
    // differ only for a definition with both prices, where piecePrice() has chosen diamonds.
    const auto lack = Purchase{piecePrice(item)}.refusal();
    return lack ? lack : Purchase{priceOf(*definition)}.refusal();
}

int resaleOf(const std::string& tag, SoldFrom from, int count) {
    const ItemData* definition = offerOf(tag);
    return definition ? sellingPriceOf(*definition, from, count) : 0;
}

void buyPiece(GameFloor& storey, ItemData item, bool guided) {
    using enum items::Field;
    sounds::play(sounds::itemBuy);
    // The uuid comes first because the purchase, the pending piece and the request all copy it,
    // and show() later finds the sprite by it.
    item.uuid = StoreVal::shared()->get_client_uuid();
    // A rider keeps the uuid of its counter in max_val. This has to be set before the pending copy
    // is made, and the request sends the field for riders alone.
    if (const ItemData* counter = isRider(item) ? storey.furniture().grid().counterFor(item) : nullptr)
        item.max_val = counter->uuid;
    const Purchase purchase{.price = piecePrice(item), .log = item.tag, .uuid = item.uuid};
    const Waiting waiting(storey, {item});

    const auto buyShopClient = [=](const std::string&) {
        GameFloor* site = waiting.end();
        if (!site) return;
        // The record comes before the effects, since end() has taken the pending piece away and
        // show() looks for the sprite of a piece that is there.
        settleBought(*site, item);
        report(boughtOne, item, site->getVozazi());
        noteCollected(item.tag);
        waiting.show(item, 1, purchase.price);
        purchase.complete();
        if (Guide* guide = guided ? site->building()->guide() : nullptr) guide->advance();
    };
    const RequestOptions options{
        .done = buyShopClient, .failed = [=] { waiting.fail(); }, .refused = purchase.refundByMail()};
    // Taken before the request goes out, so that the same money can't be spent again while the
    // answer is awaited; a refusal hands it back through refundByMail().
    purchase.take();
    if (isRider(item))
        items::insert(item, {user, tag, num, stage, posx, posy, flip, max_val}, options);
    else
        items::insert(item, {user, tag, num, stage, posx, posy, flip}, options);
    if (!guided) purchase.begin();
}

// --- The whole storey

static std::vector<Cell> openCells(int extension, int category) {
    std::vector<Cell> cells;
    // Both ends are included, and wall categories have row 0 alone. The order, column by column
    // and row by row within one, is also that of the lines in the server's answer, so cover()
    // depends on it.
    for (int column = Cell::firstOpen(extension); column <= Cell::lastOpen(extension); ++column)
        for (int row = 0; row < (isOnWall(category) ? 1 : Cell::rows); ++row) cells.push_back({column, row});
    return cells;
}

std::vector<Cell> cellsToCover(const PlacementGrid& grid, const ItemData& item) {
    // As the server sees it: any piece on a cell counts, should there be more than one.
    std::set<std::pair<int, int>> covered;
    for (const ItemData* piece : grid.placed) {
        // A tile covers its cell if its tag contains the wanted one anywhere, a wallpaper only if
        // its tag begins with it. Pieces of another category get npos, which passes neither test.
        const size_t found = piece->category == item.category ? piece->tag.find(item.tag) : std::string::npos;
        if (item.category == categoryTile ? found != std::string::npos : found == 0)
            covered.emplace(piece->posx, piece->posy);
    }
    std::vector<Cell> cells = openCells(grid.extension, item.category);
    std::erase_if(cells, [&](Cell cell) { return covered.contains({cell.column, cell.row}); });
    return cells;
}

Purchase wholeStoreyPurchase(const PlacementGrid& grid, const ItemData& item) {
    const Price each = piecePrice(item);
    // The price is for the cells still lacking the design: 12 of them at 50 each make 600.
    return {.price = {each.amount * int(cellsToCover(grid, item).size()), each.diamonds},
            .log = item.tag + (item.category == categoryTile ? "_tile_all" : "_wall_all"),
            .uuid = item.uuid,
            .spare = 1};
}

// Makes the record for a line of the answer that isn't "0"; none for one that makes no sense.
using Lay = std::function<std::optional<ItemData>(const std::string& line, Cell cell, int laidBefore)>;
using Laid = std::function<void(const std::vector<ItemData>& pieces)>;

static void cover(GameFloor& storey, ItemData item, size_t most, const Query& query, Price each, Lay lay,
                  Laid laid = nullptr, std::function<void()> refused = nullptr) {
    std::vector<ItemData> provisional;
    // Lays at most so many pieces. The numbered uuids differ within one call, which lets Waiting
    // find and remove just these pieces.
    for (const Cell cell : cellsToCover(storey.furniture().grid(), item)) {
        if (provisional.size() == most) break;
        moveTo(item, cell);
        item.uuid = "provisional " + std::to_string(provisional.size());
        provisional.push_back(item);
    }
    const Waiting waiting(storey, provisional);
    // The copy in the callback below prolongs the hold beyond this function, until the answer has
    // been dealt with.
    const Hold hold = storey.building()->hold(Wait::turningAndDeaf);

    const auto answered = [=, hold = hold](const std::string& body) {
        GameFloor* site = waiting.end();
        if (!site) return;
        std::vector<ItemData> pieces;
        std::istringstream lines(body);
        std::string line;
        // The answer has one line for each open cell, including those that had the design already.
        // With the lines "a", "0", "b" the first and third cells get pieces, with 0 and 1 laid
        // before them.
        for (const Cell cell : openCells(site->getExtending(), item.category)) {
            if (!std::getline(lines, line) || line == "0") continue;
            const auto piece = lay(line, cell, int(pieces.size()));
            // Stops at the first line that makes no sense; pieces from earlier lines keep their
            // records.
            if (!piece) return waiting.fail();
            // The old covering leaves the cell before the new record comes in, so that two don't
            // share it.
            if (const ItemData* replaced = site->furniture().grid().rivalOf(*piece)) putAway(*replaced);
            Cabinet::shared()->insert_furniture_data(*piece);
            pieces.push_back(*piece);
        }
        // With nothing laid, the item merely fills the parameter, as a count of 0 looks up no
        // sprite.
        waiting.show(pieces.empty() ? item : pieces[0], int(pieces.size()), each);
        if (laid) laid(pieces);
    };
    query.send({.ofBuilding = true,
                .refusal = Refusal::FirstLine,
                .done = answered,
                .failed = [=] { waiting.fail(); },
                .refused = std::move(refused)});
}

static Query coverQuery(const char* operation, const ItemData& item) {
    return Query(operation)
        .user()
        .add("floor_num", item.stage)
        .add("tag", item.tag)
        .add("item_type", item.category);
}

void buyWholeStorey(GameFloor& storey, ItemData item) {
    const Purchase purchase = wholeStoreyPurchase(storey.furniture().grid(), item);
    const Price each = piecePrice(item);
    // As many cells as the widest storey has, so the limit never cuts a purchase short and the
    // block of uuids suffices for every piece.
    const size_t most = openCells(Cell::widest, item.category).size();
    purchase.pay();
    const std::string start = StoreVal::shared()->get_client_uuid(int(most));
    const Query query = coverQuery("buy_all_floor?", item).add("uuid_start", start);
    log("ss_insert = %s", query.text().c_str());

    const auto lay = [=](const std::string&, Cell cell, int index) {
        ItemData piece = item;
        // Numbered by pieces laid, not by cells, so a "0" line uses up no uuid. The query names
        // the start of the same block.
        piece.uuid = uuidInBlock(start, index);
        moveTo(piece, cell);
        return piece;
    };
    // The kind is read now, because the storey may have gone by the time of the answer.
    const auto laid = [=, kind = storey.getVozazi()](const std::vector<ItemData>& pieces) {
        for (const ItemData& piece : pieces) report(boughtOfMany, piece, kind);
        report(boughtAll, item, kind);
        Purchase granted = purchase;
        // Only what was laid is completed and the rest goes back: of 600 paid for 12 cells at 50,
        // 10 pieces complete 500 and return 100.
        granted.price.amount = each.amount * int(pieces.size());
        if (!pieces.empty()) granted.uuid = pieces.back().uuid;
        granted.complete();
        Purchase rest = purchase;
        rest.price.amount -= granted.price.amount;
        if (rest.price.amount > 0) rest.giveBack();
    };
    cover(storey, item, most, query, each, lay, laid, [=] { purchase.giveBack(); });
}

void restoreWholeStorey(GameFloor& storey, ItemData item) {
    const int owned = ItemDataManager::shared()->getItemCount_Inven(item.tag);
    if (!owned) return log("인벤에 해당 가구가 없다, 이것은 오류이다.");
    const auto lay = [floor = item.stage](const std::string& uuid, Cell cell,
                                          int) -> std::optional<ItemData> {
        // Here the line is the uuid of an inventory record, and one that the inventory doesn't
        // know ends the laying as a failure.
        const ItemData* kept = ItemDataManager::shared()->getItemData_inven_uuid(uuid);
        if (!kept) return {};
        // Copied before the deletion below, which takes away the record that the pointer refers
        // to.
        ItemData piece = *kept;
        piece.stage = floor;
        moveTo(piece, cell);
        Cabinet::shared()->delete_furniture_data(uuid, 0);
        return piece;
    };
    // No more pieces are put down than are owned. The amount of 0 makes the money figure read
    // "+0", with the icon of the piece's usual currency.
    cover(storey, item, size_t(owned), coverQuery("restore_all_floor?", item), {0, piecePrice(item).diamonds},
          lay);
}
