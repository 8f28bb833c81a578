/*
 * Builds the dialog once and afterwards only refreshes it. The BuyList holds what is ticked: a tap
 * changes the list, then showSelection sets all ticks and both totals from it, so the widgets
 * never have to be read back. Rows and ticks are matched by index, which needs the list to keep
 * its rows and their order while the box is open.
 */
#include "Classes/Menu/clothes/BuyListBox.h"

#include "Classes/Menu/clothes/ClothesCell.h"
#include "Classes/ui/widgets/ClippedList.h"

using namespace engine;

constexpr TextStyle figures{.size = 28, .color = darkInk};

BuyListBox::BuyListBox(BuyList list, std::function<void(BuyListBox&)> confirmed) : list_(std::move(list)) {
    Sprite& panel = *put(sprite("UI/Dialog/MainShop/Frame_ClothesBuy.png"), {.at = screenMiddle});
    shadeBehind(panel);
    panel.put(textLabel("beauty_buylist", {.color = white, .bold = true}),
              {.at = {260, 605}, .anchor = byLeft});
    panel.put(textLabel("beauty_select_all", outlined(30, darkInk, white)),
              {.at = {335, 162}, .anchor = byLeft});
    allTick_ = addTick(panel, {.at = {308, 179}}, {276, 138, 64, 62}, [this] { list_.toggleSelectAll(); });
    goldLabel_ = panel.put(styledLabel("", figures), {.at = {660, 160}});
    diamondLabel_ = panel.put(styledLabel("", figures), {.at = {930, 160}});
    // The callback gets the box itself, so it can read list() and decide whether to close.
    addButton(panel, "UI/Dialog/Button_Green_1_", textLabel("general_confirm", rimmed(40, greenInk)),
              {.at = {770, 72.5f}}, [this, confirmed] { confirmed(*this); });
    addButton(panel, "UI/Dialog/Button_Gray_5_", textLabel("general_cancel", rimmed(40, greyInk)),
              {.at = {510, 72.5f}}, [this] { canceledPurchase(); });

    auto* rows = make<ClippedList>(
        ClippedList::Layout{.window = {250, 220, 780, 340}, .pitch = {780, 110}, .first = {7, 110}});
    panel.add(rows);
    // makeRow appends to ticks_, so the rows have to be made in list order for the indices to
    // match.
    for (int index = 0; index < int(list_.rows().size()); ++index) rows->append(makeRow(index));
    // Has to come last: it needs all the ticks and both labels, which have been empty until now.
    showSelection();
}

// Sets priced in diamonds take their icon from the shared pictures, like everything priced in
// gold; other diamond prices have a file of their own.
static Sprite* currencyIcon(const Garment& garment) {
    if (garment.price().diamonds && garment.part->kind != ClothingKind::Set)
        return sprite("UI/Dialog/UnderGroundingShop/Icon_Cash.png");
    // These two are the exchange's as well, and as large as it needs them.
    auto* icon =
        make<Sprite>(pictures().frame(garment.price().diamonds ? "Icon_Cash1.png" : "Icon_Coin1.png"));
    // Only ever shrinks: an icon 100 high is scaled to 0.8, one 60 high stays as it is.
    icon->setScale(std::min(1.0f, 80 / icon->size().h));
    return icon;
}

Node* BuyListBox::makeRow(int index) {
    const Garment& garment = list_.rows()[index].garment;
    auto* row = sprite("UI/Dialog/MainShop/ClothesBuy_ItemTab.png");
    row->setAnchor(byCorner);
    const float y = row->size().h / 2;
    // A face sits 20 higher and 10 further right than the other pictures.
    const Vec2 place = garment.part->kind == ClothingKind::Face ? Vec2{190, y + 20} : Vec2{180, y};
    row->put(clothesPicture(*garment.part, garment.record.tag),
             {.at = place, .scale = garment.part->listScale});
    row->put(fitted(styledLabel(garment.record.name, outlined(28, darkInk, white)), 265),
             {.at = {255, y}, .anchor = byLeft});
    row->put(currencyIcon(garment), {.at = {550, y}});
    row->put(styledLabel(std::to_string(garment.price().amount), figures),
             {.at = {720, y}, .anchor = byRight});
    // The index is captured and not the row, since toggling is done in the list.
    ticks_.push_back(addTick(*row, {.at = {23, 32}, .anchor = byCorner}, {13, 10, 102, 86},
                             [this, index] { list_.toggleRow(index); }));
    return row;
}

// The area that takes the taps and the place of the tick are given apart, as the area is larger.
// The toggle must run before showSelection, which shows what the list holds by then. The tick is
// returned for the caller to keep, because showSelection needs it.
Node* BuyListBox::addTick(Node& on, const Placing& placing, Rect square, Tapped toggle) {
    controls.add({.picture = touchArea(on, square), .tapped = [this, toggle] {
                      toggle();
                      showSelection();
                  }});
    Node* tick = on.put(sprite("UI/Dialog/Gift_Check.png"), placing);
    tick->setScale(0.8f);
    return tick;
}

void BuyListBox::showSelection() {
    for (size_t row = 0; row < ticks_.size(); ++row) ticks_[row]->setVisible(list_.rows()[row].ticked);
    allTick_->setVisible(list_.allSelected());
    goldLabel_->setText(std::to_string(list_.gold().amount));
    diamondLabel_->setText(std::to_string(list_.diamonds().amount));
}
