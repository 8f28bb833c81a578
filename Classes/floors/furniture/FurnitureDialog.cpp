/*
 * Builds the card that asks about one piece and runs the answer. The type picks a row of `cards`,
 * which settles the button, the caption and whether the number is a price or a count. Both buttons
 * and the back key end in `answer`.
 */
#include "Classes/floors/furniture/FurnitureDialog.h"

#include "Classes/floors/furniture/Furniture.h"
#include "Classes/floors/furniture/Pieces.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/PriceTag.h"

using namespace engine;

// By type.
static constexpr struct {
    const char *button, *caption;
    Color outline;
    bool priced;
} cards[] = {
    {"Orange_9", "general_sell", orangeInk, true},
    {"Green_4", "floor_add_buy", greenInk, true},
    {"Orange_9", "floor_take_out", {238, 90, 29}, false},
    {"Orange_9", "floor_all_intall", {238, 90, 29}, false},
};

const char* noSpotText(const ItemData& piece) {
    // Riders are asked about first, as they lack a counter and not free ground.
    if (isRider(piece)) return "inventory_install_stand";
    return isCovering(piece.category) ? "inventory_install_covering" : "inventory_install_notice";
}

FurnitureDialog& FurnitureDialog::widgetSellItem(Building& building, const Content& content) {
    auto* dialog = make<FurnitureDialog>(content);
    building.display()->add(dialog, 500);
    return *dialog;
}

// `no` is kept as a member too, since the back key needs it without a button. The item is only
// read in here.
FurnitureDialog::FurnitureDialog(const Content& content) : no_(content.no) {
    const auto& card = cards[content.type];
    Sprite* panel = put(sprite("Furniture/UI/Frame_Itemadd.png"), {.at = {640, 400}});
    panel->put(fitted(styledLabel(content.item.nick, rimmed(32, brownInk, true)), 370),
               {.at = {205, 285}, .z = 3});
    panel->put(Furniture::listPicture(content.item),
               {.at = {125, 90}, .anchor = Vec2{0.5f, 0}, .z = 2, .scale = 0.8f});
    panel->put(
        styledLabel((card.priced ? "" : "x ") + std::to_string(content.number.amount), rimmed(28, brownInk)),
        {.at = {190, 55}, .anchor = byRight});
    if (card.priced) panel->put(currencyIcon(content.number), {.at = {55, 55}});

    addButton(card.button, {735, 410}, textLabel(card.caption, rimmed(32, card.outline)), content.yes);
    addButton("Gray_4", {735, 315}, textLabel("general_cancel", rimmed(32, {84, 79, 73})), content.no);
}

void FurnitureDialog::addButton(const std::string& picture, Vec2 place, Label* caption,
                                std::function<void()> action) {
    // The name is only a stem: "Orange_9" becomes "UI/Dialog/Button_Orange_9_", which
    // `captionedButton` completes.
    controls.add(captionedButton(*this, "UI/Dialog/Button_" + picture + "_", caption, {.at = place, .z = 1},
                                 [this, action = std::move(action)] { answer(action); }));
}

void FurnitureDialog::answer(const std::function<void()>& action) {
    // The dialog closes before the action runs. An empty function, the default in `Content`, means
    // that closing is all.
    close(modeKept);
    if (action) action();
}
