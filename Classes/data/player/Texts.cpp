/*
 * Looks an interface text up by its tag in the shared StoreVal and fills its markers, one filling
 * after another.
 */
#include "Classes/data/player/Texts.h"

#include "Classes/StoreVal.h"

std::string textOf(std::string_view tag) { return StoreVal::shared()->getUITextByTag(tag); }

std::string textOf(std::string_view tag, std::initializer_list<Filling> fillings) {
    std::string text = textOf(tag);
    for (const auto& [marker, value] : fillings) text = StoreVal::filterUIText(text, marker, value);
    return text;
}
