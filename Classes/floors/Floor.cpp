/*
 * Sets up the layers that storeys share and moves a storey to its level. The node's origin is in
 * the middle of the storey and 330 above its lower edge, while the object layer counts from the
 * lower-left corner, so places have to be converted between the two.
 */
#include "Classes/floors/Floor.h"

#include "Classes/ui/Discard.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

Floor::Floor(int level) {
    constexpr Vec2 bottomMiddle{0.5f, 0};
    setSize({width, height});
    setLevel(level);
    objectLayer_ = put(sprite("Furniture/test1.png"), {.at = {0, -330}, .anchor = bottomMiddle, .z = 2});
    signBoard_ = put(sprite("Floor/signBoard.png"), {.at = {0, 105}, .anchor = bottomMiddle, .z = 4});
    // Its z of 3 lies between the object layer and the sign board, so the curtain darkens the
    // furniture but not the sign.
    blackCurtain_ = put(sprite("Floor/FloorInfo/All_Shadow.png"), {.at = {0, 0}, .z = 3});
    blackCurtain_->setOpacity(100);
    blackCurtain_->setVisible(false);
}

void Floor::setLevel(int level) {
    level_ = level;
    // Level 2 stands at (1100, 1290); the object layer hangs 330 lower, so its lower edge is at
    // 960.
    setPosition(width / 2, height * float(level) + 330);
}

Sprite* Floor::hangSign(const std::string& text) {
    Sprite* plate = signBoard_->put(sprite("Floor/FloorInfo/FloorSign_BG_1.png"),
                                    {.at = {900, 33}, .anchor = Vec2{0.5f, 1}});
    plate->put(styledLabel(text, {.size = 35, .color = white}), {.at = middleOf(*plate), .z = 2});
    return plate;
}

void Floor::showBlackCurtain(bool show) {
    if (blackCurtain_) blackCurtain_->setVisible(show);
}

void Floor::addGameStartButton() {
    // Keeps it to one button and sets the look back to ready, which is the picture put up next.
    removeGameStartButton();
    startButtonBelow_ = objectLayer_->put(sprite("Vozazi/Button_GameStart.png"),
                                          {.at = {1240, -45}, .z = 500, .scale = 1.3f});
}

void Floor::setStartLook(StartLook look) {
    static constexpr const char* files[] = {"Vozazi/Button_GameStart.png", "Vozazi/Button_GameStart_Non.png",
                                            "Vozazi/Button_GameAuto.png"};
    // The look is stored only while there is a button, and the picture is loaded only on a change.
    // The files follow the order of StartLook.
    if (startButtonBelow_ && std::exchange(startLook_, look) != look)
        startButtonBelow_->setFile(files[int(look)]);
}

void Floor::removeGameStartButton() {
    startLook_ = StartLook::ready;
    discard(startButtonBelow_);
}

bool Floor::holds(const Node* node, Vec2 place) const {
    // A box is measured in its parent's space, so the place goes through world coordinates to get
    // there.
    return node && node->parent() &&
           node->box().contains(node->parent()->toNode(objectLayer_->toWorld(place)));
}

void Floor::buildWalls() {
    put(sprite("Floor/Out_Wall_2.png"), {.at = {-1100, -331}, .anchor = byCorner, .z = 1})->setOpacity(191);
    put(sprite("Furniture/Wall_Test.png"), {.at = {200, -150}, .anchor = Vec2{0.5f, 0}, .z = 1});
}

// After this hangSign must not be called, as it needs the board.
void Floor::openToTheSky() {
    discard(signBoard_);
    discard(blackCurtain_);
}
