#pragma once

#include "Classes/ui/ShopPage.h"

#include <array>

class TurningCard;
struct Card;
struct CardPack;

// The shop's page of card packs, and the opening of one: its cards are dealt face down and turned up one by
// one. In a tutorial it hears no touches, and advances after the deal and when the opening is left.
class MainCardLayer : public ShopPage {
public:
    explicit MainCardLayer(ShopFrame& shop);
    void open(std::optional<int> tab, const std::string& search) override;

    void purchaseCard(const CardPack& pack, bool again);
    void shopCardGetcha(int kind); // for nothing
    // Slots count from 1 to 5; a single card lies in the third.
    void openCard(int slot);
    // Turns up what is still face down, and offers to go on.
    void remainCradShow();
    void exitGetchaLayer();

private:
    struct Slot {
        TurningCard* card = nullptr;
        bool turned = false, revealDone = false;
    };

    void addColumn(const CardPack& pack, int number);
    std::function<void(const std::vector<Card>&)> awaitCards(const CardPack& pack);
    void deal(const std::vector<Card>& cards);
    void layDown(int slot, const Card& card);
    void endOpenCard();
    void after(float frames, std::function<void()> step);
    void advanceGuide();

    const CardPack* pack_ = nullptr; // that is being opened
    engine::Ref<engine::Node> opening_;
    std::array<Slot, 5> slots_;
    bool ended_ = false;
    Hold frameButtons_, dealing_;
};
