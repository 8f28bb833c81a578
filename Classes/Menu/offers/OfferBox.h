#pragma once

#include "Classes/ui/widgets/ConfirmBox.h"
#include "Classes/ui/widgets/TapPopup.h"

// The questions and notices around a package.
class OfferBox : public TapPopup {
public:
    struct Content {
        std::string title = "general_confirm"; // a tag
        std::string text;                      // ready to be read
        float size = 28;
        engine::Vec2 place{340, 220};
        std::optional<Price> price = {};
        bool cancel = false;
        bool middleTitle = false;
        bool mustConfirm = false; // the back key does nothing
    };
    // The function closes the box when it sees fit. Without one, confirming only does that.
    using Confirmed = std::function<void(OfferBox&)>;

    static OfferBox* show(engine::Node& over, const Content& content, Confirmed confirmed = nullptr);
    OfferBox(const Content& content, Confirmed confirmed);

    // Thanks for a package that the server has granted, and restarts the game, whose sign-in brings it. False
    // when there is none, or the box is open already.
    static bool showIfGranted(engine::Node& over);

protected:
    void backPressed() override;

private:
    bool mustConfirm_;
};
