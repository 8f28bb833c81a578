/*
 * Keeps up to two built sides of a card, the front at index false and the back at index true, and
 * shows the one that turned_ names. Entering the scene, turning and a change of card all lead to
 * buildWhenSeen, which waits for the view to be on the screen before plane makes the side. What
 * was asked of a side before it existed, such as the mark for new, is remembered and applied then.
 */
#include "Classes/cards/CardView.h"

#include "Classes/data/records/CardManager.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/Loop.h"

using namespace engine;

static constexpr Size cardSize{392, 570};
static constexpr float backHeight = 7;        // the back stands a little higher
static constexpr Rect area{-10, 0, 412, 590}; // with the marks that reach over its edges
static constexpr std::string_view newMark = "new";

// Drops both sides, since they show the old card. The turn and the marks are kept, and the new
// sides take them over.
void CardView::setPlane(Card card) {
    card_ = std::move(card);
    for (auto& side : planes_)
        if (Ref<Sprite> old = std::exchange(side, nullptr)) old->remove();
    buildWhenSeen();
}

void CardView::turnCard(bool back) {
    turned_ = back;
    for (const bool side : {false, true})
        if (planes_[side]) planes_[side]->setVisible(side == turned_);
    buildWhenSeen();
}

// Gives the side, building it on the first call; `side` refers to the slot in planes_, so the
// assignment stores it.
Sprite* CardView::plane(bool back) {
    auto& side = planes_[back];
    if (side) return side;
    side = back ? makeBackPlane(card_, CardSide::OfView) : makeFrontPlane(card_, CardSide::OfView);
    side->setAnchor(0, 0);
    side->setY(back ? backHeight : 0);
    side->setVisible(back == turned_);
    add(side, 0);
    // Only now, because showNewMark looks for the front in planes_.
    if (!back) showNewMark(isNew_);
    return side;
}

// --- Building

void CardView::onEnter() {
    Node::onEnter();
    buildWhenSeen();
}

// At the end of a frame, when everything has its place for the drawing.
void CardView::buildWhenSeen() {
    // With waits_ set, a second request adds no second callback. Outside the scene the waiting
    // ends, and onEnter takes it up again.
    if (waits_ || !inScene() || planes_[turned_]) return;
    waits_ = true;
    // The view may be gone by the end of the frame, so the callback holds it weakly.
    loop().atFrameEnd([self = Weak<CardView>(this)] {
        if (!self) return;
        self->waits_ = false;
        if (self->inScene() && self->isSeen())
            self->plane(self->turned_);
        else
            self->buildWhenSeen();
    });
}

// No picture that is drawn off the screen is larger than it either.
static bool onScreen(const Transform& space) {
    constexpr Rect screen{0, 0, Loop::design.w, Loop::design.h};
    return screen.meets(space.apply(area));
}

bool CardView::isSeen() const { return shown() && onScreen(toWorldSpace()); }

void CardView::visit(Canvas& canvas, const Transform& parent, Color tint) {
    // Off the screen, the children are skipped along with the view.
    if (onScreen(parent * toParentSpace())) Node::visit(canvas, parent, tint);
}

// --- Marks

void CardView::showUsedMark(bool show) {
    // The mark is built when first shown and only hidden later. It hangs on the view, above both
    // sides, so it outlasts turning and setPlane.
    if (!usedMark_ && show) {
        usedMark_ = make<Sprite>();
        usedMark_->setPosition(cardSize.w / 2, cardSize.h / 2);
        usedMark_->setScale(2.06f);
        usedMark_->add(Sprite::file("Temp/CardGuest_Frame_1.png"), 3);
        usedMark_->add(textLabel("card_used", {.size = 30, .color = white, .bold = true}), 4);
        add(usedMark_, 6);
    }
    if (usedMark_) usedMark_->setVisible(show);
}

void CardView::showNewMark(bool show) {
    // Noted even without a front, for plane to apply once it builds one.
    isNew_ = show;
    Sprite* front = planes_[false];
    if (!front) return;
    Node* mark = front->child(newMark);
    if (!mark && show) {
        mark = Sprite::file("UI/MainUI/Info_New.png");
        if (!mark) return;
        mark->setPosition(50, 540);
        mark->setScale(1.8f);
        front->add(mark, 0, std::string(newMark));
    }
    if (mark) mark->setVisible(show);
}

// --- The player's own cards

static CardView* viewOf(const Card* card) { return card ? make<CardView>(*card) : nullptr; }

CardView* cloneCard_uId(std::string_view uuid) { return viewOf(CardManager::shared()->getCard_uId(uuid)); }

CardView* cloneCard_Index(int position) {
    CardManager& cards = *CardManager::shared();
    // A position outside the list gives null instead of reaching getCard_Index.
    return viewOf(position >= 0 && position < cards.getCount() ? cards.getCard_Index(position) : nullptr);
}
