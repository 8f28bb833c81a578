#pragma once

#include "Classes/data/Singleton.h"

#include <string>
#include <vector>

// A place for a card whose guest comes to the building.
struct Consumer {
    int slotIndex = 0; // from 0
    int cardNumber = 0;
    std::string cardUuid; // "0" while it is empty
    int slotNumber = 0;   // from 1
    bool open = false;

    bool operator==(const Consumer&) const = default;
};

// The places, each at the position of its index.
class ConsumerManager : public Singleton<ConsumerManager> {
public:
    static constexpr int get_ConsumerMax() { return 12; }
    static int levelOf(int slotIndex); // the player's, from which one of the first eight is open

    std::vector<Consumer> slots;
    int get_ConsumerSize() const { return int(slots.size()); }
    Consumer* get_Consumer(int position) { return &slots[position]; }
    bool isOpen(int position) const { return slots[position].open; }
    void add_Consumer(Consumer slot) { slots.push_back(std::move(slot)); }
    void update_Consumer(const Consumer& slot); // at its index
    void setConsumer();                         // adds all, empty
    Consumer* createConsumer(int slotIndex);
    void update_Consumer_Slot(); // opens what the player's level allows
};
