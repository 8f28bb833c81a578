/*
 * Shows what a finished quest or achievement pays, in a box with a row of icons. slotsOf turns the
 * quest's rewards into slots of icon and text, using itemSlot for the item, and the constructor
 * spreads them around the middle. The box just displays: the item itself is handed over by
 * giveQuestItem, which has to be called separately.
 */
#include "Classes/Menu/quests/RewardBox.h"

#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestData.h"
#include "Classes/data/rules/Reward.h"
#include "engine/actions/Action.h"
#include "engine/system/Log.h"

using namespace engine;

namespace {

struct Slot {
    Node* icon; // none leaves its place empty
    std::string text;
};

// Amounts are texts, and both an empty one and "0" mean no reward.
bool isGiven(const std::string& reward) { return !reward.empty() && reward != "0"; }

Node* picture(std::string_view file, float scale = 1) {
    Node* icon = sprite(file);
    icon->setScale(scale);
    return icon;
}

Slot itemSlot(const std::string& word) {
    const auto reward = Reward::ofWord(word);
    // An unknown word still yields a slot: one that starts with 재료 leaves a gap in the row,
    // another shows its plain text beneath an empty sprite.
    if (!reward && word.starts_with("재료"))
        return log("quest_ingredient error _sprite = NULL"), Slot{nullptr, ""};
    if (!reward) return {make<Sprite>(), "+" + word};
    const std::string amount = std::to_string(reward->amount);
    const auto ticket = [&](const char* tag, int premium) {
        // One type of each pair is passed as premium; the other falls to the normal grade.
        const std::string grade = textOf(reward->type == premium ? "general_premium" : "general_normal");
        return Slot{picture(reward->picture()), textOf(tag, {{"@@@", grade}})};
    };
    switch (reward->type) {
    case giftItem: {
        Node* icon = itemIcon(word, word.starts_with("hair_") ? 0.7f : 1);
        if (!icon) log("_Sprite = NULL!!!!! error");
        return {icon ? icon : picture("UI/Dialog/Quest/Quest_Cash.png"), "+" + reward->name()};
    }
    case giftIngredients:
        return {picture(reward->picture(), 0.8f), "+" + reward->name() + " " + amount};
    case giftPremiumCard:
    case giftPremiumCards:
    case giftNormalCard:
    case giftNormalCards:
        // Just the last character of the word goes into the text, so a word ending in 3 shows "3".
        return {picture(reward->picture(), 0.8f),
                textOf("reward_card_ticket", {{"@@@", word.substr(word.size() - 1)}})};
    case giftPremiumDyeing:
    case giftNormalDyeing:
        return ticket("reward_dye_ticket", giftPremiumDyeing);
    case giftPremiumTanning:
    case giftNormalTanning:
        return ticket("reward_tan_ticket", giftPremiumTanning);
    default:
        return {picture(reward->picture()), "+" + amount};
    }
}

std::vector<Slot> slotsOf(const QuestData& quest) {
    std::vector<Slot> slots;
    for (const auto& [amount, icon] : {std::pair(quest.rewardGold, "UI/Dialog/Quest/Quest_Coin.png"),
                                       std::pair(quest.rewardExp, "UI/Dialog/Quest/Quest_Exp.png"),
                                       std::pair(quest.rewardCash, "UI/Dialog/Quest/Quest_Cash.png")})
        if (isGiven(amount)) slots.push_back({picture(icon), "+" + amount});
    if (quest.paysItem()) slots.push_back(itemSlot(quest.rewardItem));
    return slots;
}

} // namespace

RewardBox::RewardBox(const QuestData& quest) {
    const StoreVal& store = *StoreVal::shared();
    const bool story = quest.npcCode != NoNpc;
    add(makeRays(90));
    put(picture(inLanguage(story ? "UI/Dialog/Quest/Quest_Complete_BG"
                                 : "UI/Dialog/Achievement/Achievement_Complete_BG")),
        {.at = screenMiddle, .z = 2});
    put(fitted(styledLabel(quest.title, rimmed(28, brownInk, true)), 600), {.at = {640, 470}, .z = 5});

    const std::vector<Slot> slots = slotsOf(quest);
    const float pitch = slots.size() < 4 ? 170 : 140;
    const TextStyle style =
        rimmed(story && store.device_language == "en" ? 25 : 28, brownInk, true).centred(250);
    // Starts one pitch before the first icon, since the loop adds the pitch first. Three slots at
    // 170 start from 300 and stand at 470, 640 and 810; four at 140 run from 430 to 850, again
    // around 640.
    float x = 640 - pitch * (float(slots.size()) + 1) / 2;
    for (const auto& [icon, text] : slots) {
        x += pitch;
        // Skipped after x has moved on, so the gap stays and the others keep their places.
        if (!icon) continue;
        put(icon, {.at = {x, 340}, .z = 2});
        put(styledLabel(text, style), {.at = {x, 270}, .z = 2});
    }
    addButton(*this, "UI/Dialog/Button_Green_1_", textLabel("general_confirm", rimmed(40, greenInk)),
              {.at = {640, 165}, .z = 3}, [this] { close(modeBuilding); });
    setScale(1.3f);
    run(act::scaleTo(0.25f, 1));
}

void giveQuestItem(const QuestData& quest) {
    // A word that Reward can't read gives nothing, without a message.
    if (const auto reward = Reward::ofWord(quest.rewardItem)) reward->give(occasion::quest);
}
