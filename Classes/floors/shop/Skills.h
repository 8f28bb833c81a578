#pragma once

#include <array>

class VozaziFloor;
struct Display;

// What a regular can do for a shop; the numbers are a card's `skillId`.
struct ShopSkill {
    enum Id { bulkBuyer = 1, quantity, quality, groupGuests, serviceKing, bornSalesman };

    const char* name;
    int scene; // its number among the regulars' scene files
    // By the card's level, and with a jackpot: percent of a display's time, seconds, or the factor of tips.
    std::array<int, 5> byLevel;
    int jackpot;

    // None for the skills of the cooking games.
    static const ShopSkill* of(int id);
    int strength(int level) const { return level >= 1 && level <= 5 ? byLevel[level - 1] : 0; }
};

// The skills that are at work in one shop. Nothing of this is stored.
class Skills {
public:
    explicit Skills(VozaziFloor& shop) : shop_(shop) {}

    void vozaziSkillCheck(int id, int level, bool jackpot);
    void tick(float dt);

    bool groupGuestRush() const { return rush_.on; }
    int tipMultiplier() const { return king_.on ? tipFactor_ : 1; }
    bool bornSalesmanOn() const { return salesman_.on; }

private:
    struct Spell {
        bool on = false;
        float left = 0; // seconds
    };
    void hasten(int id, int percent, bool jackpot);
    void setStart(const Display& display, int start);

    VozaziFloor& shop_;
    Spell rush_, king_, salesman_;
    int tipFactor_ = 1;
};
