#pragma once

// The building in its scenery: the layer that holds the storeys, and hands each touch to the one under it.

#include "Classes/ui/Building.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"

#include <vector>

// Storeys are children with their number as tag, from 1 to maxFloor. The building scene scrolls and zooms by
// moving and scaling the view.
class CustomScrollView : public engine::Layer {
public:
    static constexpr float storeyHeight = 480;
    enum Tag { roof = 96, groundShop = 98, emptyStorey = 99, scenery = 1001 };

    CustomScrollView();

    int maxFloor = 1;
    // The building follows the finger; over with the release.
    void setTouchMoving(bool moving) { touchMoving_ = moving; }

    // Ends what `blockTouch` has begun.
    void resetTouch() { holder_ = 0; }

    // The outline of the building as high as it is now, in place of the one before.
    void createLineBG();
    // Let a cloud, or some petals, drift by; both depend on the season.
    void createCloud();
    void createSnow();
    // The side scenery shows only from far away.
    void setViewMode();

    // How much higher the view scrolls for a storey that is still empty.
    void setEmptyFloorMode(bool on) { rooftopHeight_ = on ? storeyHeight : 0; }
    float getRoottopHeight() const { return rooftopHeight_; }
    // The one in the middle of the screen, from 1 to maxFloor.
    int storeyInView() const;

    // --- For callers outside this project: the game itself uses none of these
    bool isTouchMoving() const { return touchMoving_; }
    // One storey gets all touches, until the reset.
    void blockTouch(int storey) { holder_ = storey; }
    void setManagementMode(bool on);
    void moveScroll(float dy);

protected:
    void onEnter() override;

private:
    void onTouchesBegan(const engine::Touches& touches);
    void onTouchesMoved(const engine::Touches& touches);
    void onTouchesEnded(const engine::Touches& touches);
    // The gate, when the finger is among these and the storeys may hear of it.
    TouchGate* follow(const engine::Touches& touches);
    void dropFinger();

    int storeyAt(engine::Vec2 place) const;
    bool isBuilt(int number) const { return number >= 1 && number <= maxFloor; }
    // False while another storey gets all touches, and beside a building that is shown smaller than it is.
    bool reaches(int number, engine::Vec2 place) const;
    StoreyTouch* storey(int number) const { return child<StoreyTouch>(number); }
    // What stands at this height: a storey, or what lies below and above them.
    StoreyTouch* standingAt(int number) const;

    engine::Frame someCloud();
    // As many storeys over the highest one, more or less.
    float driftHeight(float storeys);
    engine::Vec2 somewhereAbove(float left);
    void createStar(float left);
    void createPetal(float left);

    engine::Ref<engine::Sprite> base_, top_; // of the outline
    std::vector<engine::Ref<engine::Sprite>> sides_;
    float rooftopHeight_ = 0;
    int holder_ = 0;                    // the storey that gets all touches, or 0
    int gesture_ = 0;                   // the storey that the finger is on
    engine::Ref<engine::Touch> finger_; // storeys hear of one, and of none while two zoom
    bool touchMoving_ = false;
};
