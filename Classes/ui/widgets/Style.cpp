/*
 * Makes labels and a text field in the fonts that StoreVal names at that moment; a later change of
 * font is not passed on to them from here.
 */
#include "Classes/ui/widgets/Style.h"

#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "engine/scene/TextBox.h"

using namespace engine;

Label* styledLabel(const std::string& text, const TextStyle& style) {
    const StoreVal& store = *StoreVal::shared();
    std::string font = style.bold ? store.selected_font_B : store.selected_font_A;
    // The start-up screen may have to say something before there is a language.
    if (font.empty()) font = style.bold ? "Fonts/GodoB.otf" : "Fonts/GodoM.otf";
    auto* label = make<Label>(text, std::move(font), style.size);
    label->setTextColor(style.color);
    label->setOutline(style.outline, style.outlineWidth);
    label->setWrapWidth(style.wrap);
    label->setAlign(style.align);
    return label;
}

Label* textLabel(const std::string& tag, const TextStyle& style) { return styledLabel(textOf(tag), style); }

Label* fitted(Label* label, float width) {
    const float whole = label->size().w;
    // A label 300 wide is scaled to 0.5 for a width of 150, and one 100 wide stays at 1. A width
    // of 0 or less counts as no limit.
    label->setScale(whole > width && width > 0 ? width / whole : 1);
    return label;
}

TextBox* typingField(Size size) {
    auto* field = make<TextBox>(size, NineSlice::file("UI/clear.png"));
    // Has no fallback like that of styledLabel(), so the font must have been chosen before.
    field->setFont(StoreVal::shared()->selected_font_A, 24);
    field->setTextColor(black);
    return field;
}
