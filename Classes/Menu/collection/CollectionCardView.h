#pragma once

#include "Classes/ui/widgets/TapPopup.h"

struct Card;

// The back of one card of the collection book, large, over the book. Each of its buttons closes it. No screen
// opens it.
class CollectionCardView : public TapPopup {
public:
    explicit CollectionCardView(const Card& card);

    // A card's face shrinks under the finger, and grows back.
    enum FaceSize { smallPressed = 1, small, largePressed, large };
    static void scale_to(FaceSize size, engine::Node& face);
};
