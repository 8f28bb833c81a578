#pragma once

#include "Classes/cards/CardFace.h"

#include <array>
#include <string_view>

// A card that a screen shows and turns. Each side is built when it first comes into view, so that a long list
// costs no more than what is seen of it.
class CardView : public engine::Node {
public:
    explicit CardView(Card card) : card_(std::move(card)) {}
    const Card& card() const { return card_; }

    void turnCard(bool back);

    // Marks on the card: that it is in use, and on its front that it is new.
    void showUsedMark(bool show);
    void showNewMark(bool show);

    void visit(engine::Canvas& canvas, const engine::Transform& parent, engine::Color tint) override;

    // --- For callers outside this project: the game itself uses none of these
    // The same view with the card as it is by now, for instance after a strengthening.
    void setPlane(Card card);
    // Built now at the latest.
    engine::Sprite* frontPlane() { return plane(false); }
    engine::Sprite* backPlane() { return plane(true); }

protected:
    void onEnter() override;

private:
    engine::Sprite* plane(bool back);
    void buildWhenSeen();
    bool isSeen() const;

    Card card_;
    std::array<engine::Ref<engine::Sprite>, 2> planes_; // front and back
    engine::Ref<engine::Sprite> usedMark_;
    bool turned_ = false, isNew_ = false, waits_ = false;
};

// The player's own card with this uuid, or at this position of the order in which cards are listed; null
// where there is none.
CardView* cloneCard_uId(std::string_view uuid);
CardView* cloneCard_Index(int position);
