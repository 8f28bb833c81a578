#pragma once

#include "Classes/data/rules/Price.h"
#include "Classes/floors/Floor.h"

#include <memory>

class BuildSite;

// The highest storey while nothing has been opened on it. It is built behind shutters first; after that its
// sign leads to the choice of a shop or a sport.
class EmptyFloor : public Floor {
public:
    explicit EmptyFloor(int level, bool withSign = true);

    // It has just been bought: takes the price, plays the show and records the work.
    void addFloorAnim(Price price);

    // Lets the site follow the record of the work and the game clock.
    void tick(float) override;
    void getTouchBegan(engine::Vec2 place) override;
    void getTouchEnded(engine::Vec2 place) override;

    // --- A shorter way to a kind, which only marks the storey's record: a hidden menu with a button for
    // each. No screen opens it.
    engine::Node* setStoreBuyButton();
    void onHttpStoreRequest(int kind);
    // The answer begins with the uuid of its seller's card.
    void onCardRequestCompleted(std::string_view answer);

protected:
    ~EmptyFloor() override;

private:
    bool tapSign(engine::Vec2 place); // which leads to the choice of a kind
    void tapPanel();

    std::unique_ptr<BuildSite> site_;
    engine::Ref<engine::Node> warningSprite, buyButtons_;
    engine::Vec2 touchStart;
    int chosenKind_ = 0;
};
