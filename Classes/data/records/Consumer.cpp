/*
 * Builds the list of card places and answers from which level or floor each one opens. setConsumer
 * appends them by index through createConsumer, so position and index agree when the list starts
 * empty.
 */
#include "Classes/data/records/Consumer.h"

#include "Classes/StoreVal.h"

// The player's level from which a place is open. The last four ask for floors instead.
static constexpr std::array levels{0, 10, 15, 20, 0, 10, 15, 20};

static bool openByLevel(int slotIndex) {
    // The size is tested first, so an index of 8 or more gives false without reading past the
    // array.
    return slotIndex < int(levels.size()) && StoreVal::shared()->Level >= levels[slotIndex];
}

// Throws std::out_of_range from index 8 on, as those places have no level.
int ConsumerManager::levelOf(int slotIndex) { return levels.at(slotIndex); }

void ConsumerManager::setConsumer() {
    for (int i = 0; i < get_ConsumerMax(); ++i) createConsumer(i);
}

Consumer* ConsumerManager::createConsumer(int slotIndex) {
    // Index 8 needs a maxfloor of at least 7, index 11 one of at least 10.
    const bool byFloors = slotIndex >= int(levels.size());
    add_Consumer({.slotIndex = slotIndex,
                  .cardUuid = "0",
                  .slotNumber = slotIndex + 1,
                  .open = byFloors ? slotIndex <= StoreVal::shared()->maxfloor + 1 : openByLevel(slotIndex)});
    return get_Consumer(slotIndex);
}

void ConsumerManager::update_Consumer(const Consumer& slot) {
    if (slot.slotIndex >= 0 && slot.slotIndex < get_ConsumerSize()) slots[slot.slotIndex] = slot;
}

void ConsumerManager::update_Consumer_Slot() {
    for (int i = 0; i < std::min(get_ConsumerMax(), get_ConsumerSize()); ++i) slots[i].open = openByLevel(i);
}
