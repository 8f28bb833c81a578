#pragma once

// Texts: from fonts, and from strips of digit pictures.

#include "engine/draw/Fonts.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Node.h"

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

enum class Align { Left, Middle, Right };
enum class VAlign { Top, Middle, Bottom };

// A text in a TrueType font. Its size is right as soon as the text is set; it is painted when first drawn.
class Label : public Node {
public:
    // A missing font file falls back to an installed one that has Korean. Size 0 keeps its text and draws
    // nothing.
    Label(std::string text, std::string font, float fontSize);

    std::string_view text() const override { return text_; }
    void setText(std::string text);
    const std::string& font() const { return font_; }
    void setFont(std::string file, float fontSize);
    float fontSize() const { return fontSize_; }
    // The letters' own colour; the node's colour tints the whole.
    void setTextColor(Color color);
    Color textColor() const { return ink_.letters; }
    // Around and below the letters, whose place and size stay as they are. A width of 0 takes it away.
    void setOutline(Color color, float width);
    // Longer lines are broken between words; 0 is no limit.
    void setWrapWidth(float width);
    // A fixed box in which the text is aligned; a side of 0 follows the text. Lines that don't fit are left
    // out, but never the first.
    void setBox(Size box);
    void setSize(Size box) override { setBox(box); }
    void setAlign(Align align, VAlign vertical = VAlign::Top);
    // The distance between lines; 0 is the font's own.
    void setLineHeight(float height);
    int lineCount() const;

    Size size() const override;
    void draw(Canvas& canvas) override;

private:
    struct Layout {
        Font* font = nullptr;
        std::vector<Font::Line> lines; // those that show
        int lineCount = 0;
        Size block; // around the lines
        Size size;
    };
    const Layout& layout() const;
    // Games set the same values again and again: only a new one costs anything.
    template<class T> void set(T& field, std::type_identity_t<T> value);

    std::string text_, font_;
    float fontSize_;
    Font::Ink ink_;
    float wrapWidth_ = 0, lineHeight_ = 0;
    Size box_;
    Align align_ = Align::Left;
    VAlign vertical_ = VAlign::Top;
    mutable std::optional<Layout> layout_;
    Frame painted_;
};

// Digits and signs cut from a picture of equal cells, the first of which shows `first`. Its size is theirs.
class DigitLabel : public Node {
public:
    DigitLabel(std::string text, std::string_view file, Size cell, char first = '0');

    std::string_view text() const override { return text_; }
    void setText(std::string text);
    Size size() const override;
    void draw(Canvas& canvas) override;

private:
    std::string text_;
    Frame strip_;
    Size cell_;
    char first_;
};

} // namespace engine
