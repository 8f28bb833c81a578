#pragma once

#include "Classes/ui/Building.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"

// The base of every storey: the layer on which its things stand, its sign board, and the curtain that darkens
// it while another is being worked on. The building's scroll view hands it the touches of one finger.
class Floor : public engine::Layer, public StoreyTouch {
public:
    static constexpr float width = 2200, height = 480;

    explicit Floor(int level);

    // 0 is the ground shop.
    int getLevel() const { return level_; }
    void setLevel(int level); // and moves there

    // Furniture, figures, trash and bubbles; its origin is the storey's lower-left corner.
    engine::Sprite* objectLayer() const { return objectLayer_; }
    // A place on the screen as one of that layer.
    engine::Vec2 placeOf(engine::Vec2 onScreen) const { return objectLayer_->toNode(onScreen); }
    engine::Sprite* signBoard() const { return signBoard_; }
    engine::Sprite* hangSign(const std::string& text); // on that; gives its plate

    void showBlackCurtain(bool show);
    bool isCurtained() const { return blackCurtain_ && blackCurtain_->visible(); }
    void setTouch(bool enabled) { touchEnabled_ = enabled; }
    bool touchEnabled() const { return touchEnabled_; }

    // The button that starts the game of the storey below hangs here, where nothing covers it. It is only a
    // picture.
    void addGameStartButton();
    void removeGameStartButton();
    enum class StartLook { ready, noHeart, automatic };
    StartLook startLook() const { return startLook_; }
    void setStartLook(StartLook look);
    engine::Sprite* startButtonBelow() const { return startButtonBelow_; }

    // Thirty times a second at most: a storey out of sight gets none.
    virtual void tick(float) {}
    void getTouchBegan(engine::Vec2) override {}
    void getTouchMoved(engine::Vec2, bool) override {}
    void getTouchEnded(engine::Vec2) override {}

    // Once it stands in one.
    Building* building() const { return buildingOf(this); }

protected:
    // A node of this storey, however deep it hangs, is at this place of the object layer.
    bool holds(const engine::Node* node, engine::Vec2 place) const;
    // At its left side and at its back.
    void buildWalls();
    // Takes sign board and curtain away.
    void openToTheSky();

private:
    int level_ = 0;
    bool touchEnabled_ = true;
    StartLook startLook_ = StartLook::ready;
    engine::Ref<engine::Sprite> objectLayer_, signBoard_, blackCurtain_, startButtonBelow_;
};
