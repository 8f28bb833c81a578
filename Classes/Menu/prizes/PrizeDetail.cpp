/*
 * Lays out one prize on a frame: icon, name, description and amount, and for an item also its two
 * values. Everything is built in the constructor, which only reads the prize, so the caller's copy
 * needn't outlive it.
 */
#include "Classes/Menu/prizes/PrizeDetail.h"

#include "Classes/Menu/parts/RewardIcon.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

// The number stands 40 to the right of its icon. The two calls are 80 apart, at 58 and 138, which
// puts their numbers at 98 and 178.
static void addValue(Node& frame, const char* icon, int value, float x) {
    frame.put(sprite(icon), {.at = {x, 105}, .z = 2, .scale = 1.2f});
    frame.put(styledLabel("+" + std::to_string(value),
                          {.size = 20, .color = white, .outline = brownInk, .outlineWidth = 2}),
              {.at = {x + 40, 105}, .z = 2});
}

PrizeDetail::PrizeDetail(const gacha::Prize& prize) {
    const Reward& reward = prize.reward;
    Node& frame = *put(sprite("Gacha/Frame_Item_info.png"), {.at = screenMiddle});
    // The button sits on the layer and not on the frame, so its place is measured from the layer.
    controls.add({.picture = put(sprite("UI/Dialog/Button_End.png"), {.at = {880, 530}, .z = 10}),
                  .tapped = [this] { close(); },
                  .acts = Acts::onRelease});

    frame.put(rewardIcon(reward), {.at = {122, 160}, .z = 1});
    frame.put(styledLabel(reward.name(), rimmed(30, brownInk)), {.at = {frame.size().w / 2, 280}, .z = 1});
    Label* description =
        styledLabel(prize.description, {.size = 25, .color = brownInk, .outline = white, .outlineWidth = 2});
    description->setBox({230, 230});
    description->setAlign(Align::Middle, VAlign::Middle);
    frame.put(description, {.at = {333, 140}, .z = 1});
    frame.put(styledLabel("x" + std::to_string(reward.amount), rimmed(27, brownInk)),
              {.at = {187, 53}, .anchor = byRight, .z = 1});

    // Only a giftItem has a record to look up. For other types, or an item that isn't found, the
    // pointer is null and the frame ends without the values.
    const ItemData* item =
        reward.type == giftItem ? ItemDataManager::shared()->getItemData_All(reward.content) : nullptr;
    if (!item) return;
    addValue(frame, "UI/Dialog/Signboard/Icon_Fascination.png", item->attraction, 58);
    addValue(frame, "UI/Dialog/Signboard/Icon_Purchasing_power.png", item->spending, 138);
}
