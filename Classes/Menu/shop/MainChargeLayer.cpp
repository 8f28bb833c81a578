/*
 * Shows the exchange's products as a row of tiles and sells one once the player has agreed. Both
 * open() and the tab bar lead to set_state_Tap(), which fills the row anew; a tap on an offered
 * tile leads to SetUI_Info_Box(), whose callback makes the purchase. The looks table supplies
 * texts and pictures, the exchange amounts and prices, and both are indexed by the same Kind.
 */
#include "Classes/Menu/shop/MainChargeLayer.h"

#include "Classes/Menu/shop/ItemTile.h"
#include "Classes/data/player/Texts.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "Classes/ui/widgets/TabBar.h"

using namespace engine;
using exchange::Kind;

namespace {

struct KindLook {
    const char *title, *tabIcon;
    const char* icons; // the row's number follows
    const char *unit, *question;
};

// A row's place is its Kind and also its tab, so the order must follow that enum. The last row has
// no numbered icons, and its tab is left out when the page is built with three kinds.
constexpr KindLook looks[] = {
    {"charge_gold", "Tab_Icon_Gold.png", "Icon_Coin", "charge_gold", "general_buy_gold"},
    {"charge_diamond", "Tab_Icon_Cash.png", "Icon_Cash", "ingredient_unit", "general_buy_diamond"},
    {"charge_heart", "Tab_Icon_Heart.png", "Icon_Heart", "ingredient_unit", "general_buy_heart"},
    {"charge_heart_slot", "Temp/Tab_Icon_HeartSlot.png", nullptr, "charge_heart_slot_info_2",
     "general_buy_heartinven"},
};

void addBonus(Node& icon, int bonus) {
    Sprite* badge = icon.put(sprite("Temp/Icon_Bonus.png"), {.at = {22, 115}});
    // The y is an offset from the badge's middle, 13 for the word and -15 for the number, and both
    // are turned alike.
    const auto line = [badge](const std::string& text, float size, float y) {
        badge
            ->put(styledLabel(text, rimmed(size, {144, 0, 6}, true)),
                  {.at = {badge->size().w / 2, badge->size().h / 2 + y}})
            ->setRotation(-15);
    };
    line("BONUS", 22, 13);
    line(" +" + std::to_string(bonus), 28, -15);
}

std::string amountText(Kind kind, int row) {
    const std::string amount = std::to_string(exchange::products[kind][row].amount),
                      unit = textOf(looks[kind].unit);
    // Only the heart slots put a text in front and spaces between; elsewhere the unit follows the
    // amount directly.
    return kind == exchange::heartSlots ? textOf("charge_heart_slot_info") + " " + amount + " " + unit
                                        : amount + unit;
}

Sprite* makeProduct(Kind kind, int row) {
    const exchange::Product& product = exchange::products[kind][row];
    // Pictures and price texts count from 1, so row 0 of the gold tab takes Icon_Coin1.png.
    const std::string number = std::to_string(row + 1);
    auto* slot = make<Sprite>(pictures().frame("MainInven_ItemTab.png"));
    auto* icon =
        slot->put(make<Sprite>(looks[kind].icons ? pictures().frame(looks[kind].icons + number + ".png")
                                                 : pictures().file("Temp/Icon_Heart_Slot.png")),
                  {.at = {116, 188}});
    if (product.bonus) addBonus(*icon, product.bonus);
    // A product that is not offered stays in the row but is greyed, and set_state_Tap() gives it
    // no control.
    if (!exchange::isOffered(kind, row)) icon->setColor({127, 127, 127});

    const bool gold = kind == exchange::gold;
    slot->put(fitted(styledLabel(amountText(kind, row), brownText(gold ? 30 : 32, !gold)), 215),
              {.at = {116, 328}});

    const bool realMoney = kind == exchange::diamondPack;
    if (!realMoney) slot->put(Sprite::frame("Icon_Cash.png"), {.at = {40, 42.5f}});
    // Diamond packs show a text instead of a number, diamond_price_and_1 for row 0, and go without
    // the Icon_Cash mark.
    const std::string price =
        realMoney ? textOf("diamond_price_and_" + number) : std::to_string(product.price);
    slot->put(fitted(styledLabel(price, {.size = 32, .color = brownInk}), 180),
              {.at = {205, 40}, .anchor = byRight});
    return slot;
}

} // namespace

MainChargeLayer::MainChargeLayer(ShopFrame& shop, bool heartSlots)
    : BoxedPage(shop, Clicks::onPress), kinds_(heartSlots ? 4 : 3) {
    std::vector<TabBar::Tab> tabs;
    // Reads kinds_, which the initializer list has already set to 3 or 4.
    for (int kind = 0; kind < kinds_; ++kind) tabs.push_back({looks[kind].title, looks[kind].tabIcon});
    tabs_ =
        put(make<TabBar>(controls, TabBar::categories, tabs, [this](int tab) { set_state_Tap(Kind(tab)); }),
            {.at = {73, 535}, .z = 2});
    add(strip_ = make<ClippedList>(tileRow), 3);
}

void MainChargeLayer::open(std::optional<int> tab, const std::string&) {
    // A missing, negative or too high tab falls back to gold; with three kinds, tab 3 does so too.
    set_state_Tap(tab && *tab >= 0 && *tab < kinds_ ? Kind(*tab) : exchange::gold);
}

void MainChargeLayer::set_state_Tap(Kind kind) {
    tabs_->show(kind);
    strip_->clear();
    for (int row = 0; row < exchange::rows; ++row) {
        Sprite* slot = strip_->append(makeProduct(kind, row));
        if (exchange::isOffered(kind, row))
            tiles.add({.picture = slot, .tapped = [=, this] { SetUI_Info_Box(kind, row); }, .tapLimit = 20});
    }
}

void MainChargeLayer::SetUI_Info_Box(Kind kind, int row) {
    const std::string question =
        textOf(looks[kind].question, {{"@@@", exchange::products[kind][row].amount}});
    openInfoBox({.text = question}, [=, this] {
        // buy() gives back what is lacking if the purchase fails; the frame shows that and the row
        // stays as it was.
        if (const auto lack = exchange::buy(kind, row)) return frame.cash_gold_Check(*lack);
        // Builds the tab again, so that isOffered() is asked anew for each row.
        if (kind == exchange::heartSlots) set_state_Tap(kind);
    });
}
