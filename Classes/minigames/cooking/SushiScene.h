#pragma once

#include "Classes/minigames/cooking/CookingGame.h"

namespace cooking {

// The sushi kitchen. The hand presses rice and a slice of fish into a piece, which waits on the plate of its
// kind; pieces and side dishes go from there to the chosen customer's dish, and are judged.
class SushiScene : public CookingGame {
public:
    enum Item { firstFish, secondFish, firstSide, secondSide };
    explicit SushiScene(const Setup& setup);

    // --- What a tutorial does in the finger's stead
    void riceClickedForTuto() { takeRice(); }
    void fish1ClickedForTuto() { layFish(firstFish); }
    void fish2ClickedForTuto() { layFish(secondFish); }
    void dish1ClickedForTuto() { servePiece(firstFish); }
    void dish2ClickedForTuto() { servePiece(secondFish); }
    void laySushi1OnCustomer() { servePiece(firstFish); }
    void laySushi2OnCustomer() { servePiece(secondFish); }
    void sweetPotatoClickedForTuto() { serveSide(firstSide); }

    // --- Friends as customers, who pay three times the price. No round asks for them by itself.
    void loadAvatarData();
    // One of those whose looks have come, at the first free seat.
    void createFriendAvatar();

private:
    struct Fish {
        engine::Ref<engine::Sprite> dish, plate;
        std::array<engine::Ref<engine::Sprite>, 5> slices;
        std::vector<engine::Ref<engine::Sprite>> pieces; // on the plate, the oldest first
        engine::Ref<engine::Label> more;                 // than there is room for
        float sliceY = 0, pieceY = 0;
    };

    void buildFish(int item, float dishY, float sliceY, float plateY);
    void takeRice();
    void layFish(int item);
    void startHandAnim(int item);
    void finishSushi(int item);
    void moveAndRotate(int item);
    void countPieces(Fish& fish);
    void servePiece(int item);
    void serveSide(int item);
    std::string fishNumber(int item) const;
    std::string sideName(int item) const;

    void press(engine::Vec2 at) override;
    void drawOrder(engine::Node& bubble, int seat, bool again) override;
    void judged(int seat, Verdict verdict) override;
    void timeUp() override;

    enum { idle, holdingRice, pressing } work_ = idle;
    std::array<Fish, 2> fish_;
    std::array<engine::Ref<engine::Sprite>, 2> sides_;
    std::array<engine::Ref<engine::Sprite>, seatCount> dishes_;
    engine::Ref<engine::Sprite> riceDish_, hand_;
    std::vector<Look> friends_;
};

} // namespace cooking
