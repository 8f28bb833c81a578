/*
 * Finds the boxes among the interaction records, turns a drawn table row into a Reward, and swaps
 * a box for it. The caller draws and calls rewardOf before open, so that it can show the very
 * reward that is given.
 */
#include "Classes/Menu/prizes/RandomBox.h"

#include "Classes/Menu/prizes/RandomIngredient.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/InterActionDataManager.h"

namespace randomBox {

std::vector<std::string> unopened() {
    std::vector<std::string> uuids;
    InterActionDataManager& records = *InterActionDataManager::shared();
    for (int i = 0; i < records.processedCount(); ++i)
        if (records.getData(i)->type == giftRandomBox) uuids.push_back(records.getData(i)->uuid);
    return uuids;
}

// A word that ofWord doesn't know counts as a random ingredient, so a misspelt word in the table
// would give one too.
Reward rewardOf(const Prize& prize, const Storeys& storeys) {
    const auto named = Reward::ofWord(prize.word, prize.amount);
    return named ? *named : randomIngredient(storeys, prize.amount);
}

bool open(const std::string& uuid, const Prize& prize, const Reward& reward) {
    // Checked first, so that a missing box is neither counted nor paid.
    if (!interactions::cached(uuid)) return false;
    quests::count(condition::randomBoxOpened);
    // Finishing the box is left to this callback, which runs once the mail is sent or is handed to
    // grant.
    const auto stored = interactions::redeem(uuid);
    if (reward.goesByMail())
        // From the player rather than from the game: so it waits for three days only.
        interactions::send(interactions::own(reward.type, reward.amount, std::string(prize.message)),
                           Keep::Now, {.done = [stored](const std::string&) { stored(); }});
    else
        reward.grant({}, stored);
    return true;
}

} // namespace randomBox
