#pragma once

#include "Classes/data/rules/Strengthening.h"
#include "Classes/data/rules/Synthesis.h"
#include "Classes/ui/widgets/ClickingLayer.h"

class TurningCard;

// Two cards fly together, and what has come of them stands in the middle until the player confirms it. All
// has been decided and stored before; the back key does nothing.
class MergeShow : public ClickingLayer {
public:
    // Frames from the start until the card can be turned over, and a tutorial goes on.
    static constexpr float strengthenedAt = 120, notStrengthenedAt = 155.5f, resultAt = 85;

    MergeShow(const strengthening::Outcome& outcome, bool guided);
    explicit MergeShow(const synthesis::Outcome& outcome);
    // The end of a strengthening's show, at once. No screen asks for it.
    MergeShow(const Card& card, bool success);

protected:
    void backPressed() override {}

private:
    void at(float frame, std::function<void()> step);
    TurningCard* resultCard(const Card& card, float turnsFrom);
    void showVerdict(bool strengthened);
    void showResultScene(const std::string& folder, const std::string& sequence, engine::Vec2 place, int z);
    void createConfirmButton(engine::Vec2 place);
};
