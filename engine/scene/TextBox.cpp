/*
 * Shows and edits one line of text. The whole text lives in text_, while the label holds only the
 * part that fits, so each change ends in showText(). Whether the box is being edited is no flag of
 * its own but the events' focus, so one box at most edits at a time. Typing and Backspace go
 * through edit(), which tells the changed call; setText() alone tells nobody.
 */
#include "engine/scene/TextBox.h"

#include "engine/draw/Canvas.h"
#include "engine/scene/ScrollView.h"
#include "engine/system/Utf8.h"

#include <ranges>

namespace engine {

static constexpr float margin = 8, cursorWidth = 2;

// The font takes 60% of the height: a box 50 high gets a size of 30.
TextBox::TextBox(Size size, NineSlice* background) : label_(make<Label>("", "", std::round(size.h * 0.6f))) {
    setSize(size);
    setAnchor(0.5f, 0.5f);
    if (background) {
        background->setSize(size);
        background->setPosition(size.w / 2, size.h / 2);
        add(background, -1); // below the cursor
    }
    label_->setAnchor(0, 0.5f);
    label_->setPosition(margin, size.h / 2);
    add(label_);
}

// --- What it shows

void TextBox::setText(std::string text) {
    text_ = std::move(text);
    showText();
}

void TextBox::setFont(std::string file, float fontSize) {
    label_->setFont(std::move(file), fontSize);
    showText();
}

void TextBox::setTextColor(Color color) { label_->setTextColor(color); }

// A text that is too long for the box shows its end while it is edited, else its beginning.
void TextBox::showText() {
    std::string shown = text_;
    std::ranges::replace(shown, '\n', ' ');
    // The letters are views into shown, which must not change after this; their addresses give the
    // byte where a letter starts.
    const auto letters = characters(shown);
    const auto start = [&](size_t letter) {
        return letter < letters.size() ? letters[letter].data() - shown.data() : shown.size();
    };
    // True while the text is still too long without so many letters.
    const auto showWithout = [&](size_t dropped) {
        label_->setText(editing() ? shown.substr(start(dropped))
                                  : shown.substr(0, start(letters.size() - dropped)));
        return label_->size().w > size().w - 2 * margin;
    };
    // A binary search for the fewest letters to drop. With 10 letters and room for 7 it finds 3,
    // and shows letters 3 to 9 while editing, else 0 to 6. The outer call is needed because the
    // last length tried need not be the one found.
    showWithout(*std::ranges::partition_point(std::views::iota(size_t{0}, letters.size()), showWithout));
}

void TextBox::draw(Canvas& canvas) {
    if (!editing()) return;
    // A font size of 30 gives a cursor 36 high, centred, and never higher than the box.
    const float height = std::min(label_->fontSize() * 1.2f, size().h);
    canvas.fill({label_->box().right(), (size().h - height) / 2, cursorWidth, height}, label_->textColor());
}

// --- Touches and keys

void TextBox::onEnter() {
    Node::onEnter();
    TouchListener finger;
    finger.ended = [this](const Touches& touches) {
        // A tap must both start and end on the box, so a finger that slides in or out opens
        // nothing.
        const auto tapped = [this](const auto& touch) { return holds(touch->start()) && holds(touch->at()); };
        if (shown() && std::ranges::any_of(touches, tapped)) openKeyboard();
    };
    listen(std::move(finger));
}

void TextBox::onExit() {
    Node::onExit();
    // Without a call: its owner may be going too.
    if (editing()) events().focus(nullptr);
}

bool TextBox::holds(Vec2 world) const {
    return Rect{0, 0, size().w, size().h}.contains(toNode(world)) && !ScrollView::clipsAway(*this, world);
}

void TextBox::setEnabled(bool enabled) {
    enabled_ = enabled;
    if (!enabled) closeKeyboard();
}

bool TextBox::editing() const { return events().focused() == this; }

// A copy: a call may set others, or let go of what this one belongs to.
static void tell(std::function<void(TextBox&)> call, TextBox& box) {
    if (call) call(box);
}

void TextBox::openKeyboard() {
    if (editing() || !enabled_ || !inScene()) return;
    // The other box hears its ended call before this one hears began.
    if (TextBox* other = events().focused()) other->closeKeyboard();
    // Focus comes before showText(), which asks editing() which end of the text to show.
    events().focus(this);
    showText();
    tell(calls_.began, *this);
}

void TextBox::closeKeyboard() {
    if (!editing()) return;
    events().focus(nullptr);
    showText();
    tell(calls_.ended, *this);
}

void TextBox::typed(std::string_view typed) {
    std::string text = text_;
    auto count = characters(text_).size();
    for (const std::string_view letter : characters(typed)) {
        // Line breaks, tabs and other control characters are single bytes below the space; they
        // are skipped and don't count towards the limit.
        if (letter.size() == 1 && letter[0] < ' ') continue;
        if (limit_ > 0 && count >= static_cast<size_t>(limit_)) break;
        text += letter;
        ++count;
    }
    edit(std::move(text));
}

void TextBox::keyed(Events::Key key) {
    if (key != Events::Key::Backspace) {
        closeKeyboard();
        // The ended call has run by now, so returned comes second.
        if (key == Events::Key::Return) tell(calls_.returned, *this);
    } else if (!text_.empty()) {
        // Takes off the whole last character, which may be several bytes long.
        edit(text_.substr(0, text_.size() - characters(text_).back().size()));
    }
}

// By the player.
void TextBox::edit(std::string text) {
    if (text == text_) return;
    setText(std::move(text));
    tell(calls_.changed, *this);
}

} // namespace engine
