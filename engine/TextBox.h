#pragma once

// One line that the player types into.

#include "engine/Label.h"
#include "engine/Sprite.h"

#include <functional>
#include <string>

namespace engine {

// A touch on it opens the keyboard, which it has alone until the editing ends: with the return key, the back
// key, or a touch elsewhere.
class TextBox : public Node {
public:
    struct Calls {
        std::function<void(TextBox&)> began, changed, ended, returned;
    };

    TextBox(Size size, NineSlice* background);

    void setCalls(Calls calls) { calls_ = std::move(calls); }
    std::string_view text() const override { return text_; }
    // By program; none of the calls hears of it.
    void setText(std::string text);
    void setFont(std::string file, float fontSize);
    void setTextColor(Color color);
    // Shown while it is empty.
    void setHint(std::string text, Color color);
    // In characters, not bytes; 0 is no limit.
    void setLimit(int characters) { limit_ = characters; }
    void setSecret(bool secret);
    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool enabled() const { return enabled_; }

    void openKeyboard();
    void closeKeyboard();
    bool editing() const;

    // From the keyboard, by way of the events.
    void typed(std::string_view text);
    void keyed(Events::Key key);

protected:
    void onEnter() override;
    void onExit() override;

private:
    void showText();
    void finish(bool returned);

    std::string text_, hint_;
    Ref<NineSlice> background_;
    Ref<Label> label_;
    Calls calls_;
    Color textColor_ = white, hintColor_{166, 166, 166, 255};
    int limit_ = 0;
    bool enabled_ = true, secret_ = false;
};

} // namespace engine
