/*
 * Shows the player's own clothes as stacks and lets them be tried on the figure. A tap changes
 * only the figure; confirm hands its look to the wardrobe, which makes it the outfit, and reset
 * returns to the outfit the player has.
 */
#include "Classes/Menu/clothes/InventoryLayer.h"

#include "Classes/Menu/clothes/ClothesCell.h"
#include "Classes/Menu/clothes/Fitting.h"
#include "Classes/Menu/clothes/Wardrobe.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/player/Texts.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

InventoryLayer::InventoryLayer(ShopFrame& shop)
    : ClothesPage(shop, {.confirm = "general_apply",
                         .captionX = {120, 255},
                         .captionAnchor = 0.5f,
                         .captionInk = {132, 102, 86},
                         .buttons = Acts::onRelease,
                         .tabs = Acts::onPress,
                         .shownTabActs = true}),
      emptyListLabel_(put(styledLabel("", {.color = {83, 51, 63}}), {.at = {785, 245}, .z = 5})) {}

void InventoryLayer::fillGrid(const ClothesPart& clothes) {
    const auto stacks = wardrobe::stacksOf(clothes);
    emptyListLabel_->setText(stacks.empty() ? textOf("inventory_notice1", {{"@@@", textOf(clothes.caption)}})
                                            : "");
    // Compared with the player's outfit, not with the figure, so the caption for worn clothes
    // moves only after confirm.
    const std::string worn = wardrobe::tagOf(clothes, playerLook());
    for (const auto& [item, count] : stacks) {
        const std::string amount = item.tag == worn ? textOf("inventory_wear") : "x" + std::to_string(count);
        // Builds on what the figure shows now, so several taps add up to one outfit. A tag that
        // the catalogue doesn't know does nothing.
        addCell(ClothesCell::owned(clothes, item, amount), [this, &clothes, tag = item.tag] {
            if (const auto* record = catalogueOf(clothes.kind).find(tag))
                dress(dressedIn(avatar->look(), {&clothes, *record}));
        });
    }
}

void InventoryLayer::confirm() {
    wardrobe::applyCharacter(avatar->look());
    // Filled again because the worn item and its caption have changed.
    refillGrid();
}

void InventoryLayer::resetCharacter() { dress(playerLook()); }
