#pragma once

#include "Classes/data/rules/Price.h"
#include "Classes/ui/UpperLayer.h"
#include "Classes/ui/widgets/Style.h"

struct ItemData;

// Why there is no spot for a piece: a tag.
const char* noSpotText(const ItemData& piece);

// A question of the furniture editor, on a card that shows the piece.
class FurnitureDialog : public UpperLayer {
public:
    enum Type { sell, buyAnother, takeOut, layAll };
    struct Content {
        Type type;
        const ItemData& item;
        Price number; // or a count
        std::function<void()> yes = nullptr, no = nullptr;
    };
    static FurnitureDialog& widgetSellItem(Building& building, const Content& content);
    explicit FurnitureDialog(const Content& content);

protected:
    void backPressed() override { answer(no_); }

private:
    void addButton(const std::string& picture, engine::Vec2 place, engine::Label* caption,
                   std::function<void()> action);
    void answer(const std::function<void()>& action);

    std::function<void()> no_;
};
