/*
 * Builds a popup with the back of a card, a cross and four buttons that all close it, and offers
 * the scaling of card faces to others.
 */
#include "Classes/Menu/collection/CollectionCardView.h"

#include "Classes/cards/CardFace.h"
#include "engine/actions/Action.h"

using namespace engine;

CollectionCardView::CollectionCardView(const Card& card) {
    const auto leave = [this] { close(modeKept); };
    shadeBehind(*this);
    put(sprite("Card/UI/Basic/Frame_CardInven.png"), {.at = screenMiddle});
    put(cloneBackPlane(card), {.at = {320, 65}, .anchor = byCorner, .scale = 0.975f});
    addCross(*this, {.at = {707.5f, 627.5f}}, 200, leave);
    // The buttons stand 100 apart, from 495 for the first down to 195 for the fourth.
    for (int number = 1; number <= 4; ++number)
        addButton(*this, "UI/Dialog/Button_Orange_1_",
                  styledLabel("버튼" + std::to_string(number), rimmed(40, orangeInk)),
                  {.at = {837.5f, 595 - 100 * float(number)}}, leave);
}

void CollectionCardView::scale_to(FaceSize size, Node& face) {
    // In the order of FaceSize, which begins at 1: largePressed is 3 and takes the third scale,
    // 0.477. A pressed face is nine tenths of its size at rest.
    static constexpr float scales[] = {0.3375f, 0.375f, 0.477f, 0.53f};
    face.run(act::scaleTo(0.2f, scales[size - smallPressed]));
}
