#pragma once

// One line that the player types into.

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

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
    // In characters, not bytes; 0 is no limit.
    void setLimit(int characters) { limit_ = characters; }
    // Off ends its editing and lets no touch begin one.
    void setEnabled(bool enabled);
    bool enabled() const { return enabled_; }

    // The program may also open and close the keyboard itself.
    void openKeyboard();
    void closeKeyboard();
    bool editing() const;
    // Whether a finger there is on it.
    bool holds(Vec2 world) const;

    // From the keyboard, by way of the events.
    void typed(std::string_view text);
    void keyed(Events::Key key);

    void draw(Canvas& canvas) override;

protected:
    void onEnter() override;
    void onExit() override;

private:
    void edit(std::string text);
    void showText();

    std::string text_;
    Ref<Label> label_;
    Calls calls_;
    int limit_ = 0;
    bool enabled_ = true;
};

} // namespace engine
