// What a quest pays, and how it ends.

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/quests/QuestDataManager.h"

// The words of "재료_빵_50" are 0, 1 and 2.
static std::string_view word(std::string_view item, int n) {
    for (; n > 0; --n) {
        const size_t end = item.find('_');
        item = end == item.npos ? "" : item.substr(end + 1);
    }
    return item.substr(0, item.find('_'));
}

static QuestReward ingredients(std::string_view item) {
    static constexpr std::string_view names[] = {"쌀",     "빵",   "과일", "커피",   "야채",
                                                 "해산물", "고기", "계란", "유제품", "소스"};
    const auto name = std::ranges::find(names, word(item, 1));
    if (name == std::end(names)) return {};
    return {QuestReward::Ingredients, toNumber(word(item, 2)), int(name - names)};
}

QuestReward QuestReward::parse(std::string_view item) {
    static constexpr struct {
        std::string_view text;
        QuestReward reward;
    } cards[] = {{"카드_P1", {PremiumCards, 1}},
                 {"카드_P5", {PremiumCards, 5}},
                 {"카드_N1", {NormalCards, 1}},
                 {"카드_N5", {NormalCards, 5}}};
    static constexpr std::string_view clothes[] = {"hair_", "top_", "bottoms_", "shoes_", "face_"};

    if (item.empty() || item == "0") return {};
    for (const auto& [text, reward] : cards)
        if (item == text) return reward;
    const bool premium = word(item, 1) == "P";
    if (item.starts_with("하트")) return {Hearts, toNumber(word(item, 1))};
    if (item.starts_with("염색")) return {BeautyTicket, 1, premium ? ePremiumDyeing : eNormalDyeing};
    if (item.starts_with("태닝")) return {BeautyTicket, 1, premium ? ePremiumTanning : eNormalTanning};
    if (item.starts_with("재료")) return ingredients(item);
    for (int slot = 0; slot < avatarSlots; ++slot)
        if (item.starts_with(clothes[slot])) return {Clothes, 1, slot};
    return {Furniture, 1};
}

void QuestDataManager::rewardQuest(int quest) {
    const QuestData* record = getquestData_Num(quest);
    if (!record) return;
    StoreVal& player = *StoreVal::shared();
    if (record->rewardFlags / 1000 == 1) player.takeMoney(toNumber(record->rewardGold));
    if (record->rewardFlags / 100 % 10 == 1) player.takeExp(toNumber(record->rewardExp));
    if (record->rewardFlags / 10 % 10 == 1) player.takeCash(toNumber(record->rewardCash));
}

void QuestDataManager::complete_Quest_Data(int quest) {
    if (QuestData* record = getquestData_Num(quest)) record->state = questRewarded;
}

void QuestDataManager::sort_Complete() {
    const auto reached = [this](int quest) {
        return questDataVector[quest].condCount[0] >= questDataVector[quest].condTarget[0];
    };
    auto& all = achievementQuestVector;
    for (size_t i = 0; i < all.size(); ++i)
        for (size_t j = i + 1; j < all.size(); ++j)
            if (!reached(all[i]) && reached(all[j])) std::swap(all[i], all[j]);
}
