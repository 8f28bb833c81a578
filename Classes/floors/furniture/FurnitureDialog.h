#pragma once

#include "Classes/data/rules/Price.h"
#include "Classes/ui/UpperLayer.h"
#include "Classes/ui/widgets/Style.h"

struct ItemData;

// Why there is no spot for a piece: a tag.
const char* noSpotText(const ItemData& piece);

// The questions and refusals of the furniture editor: a notice, or a card that shows the piece.
class FurnitureDialog : public UpperLayer {
public:
    enum Type { noGold, noDiamonds, buyAll, noRoom, atLimit, noneOwned, sell, buyAnother, takeOut, layAll };
    struct Content {
        Type type;
        const ItemData* item = nullptr; // of a card, or without a spot
        Price number = {};              // or a count
        std::function<void()> yes = nullptr, no = nullptr;
    };
    static void widgetSellItem(Building& building, const Content& content);
    explicit FurnitureDialog(const Content& content);

protected:
    // As its cancel button, or as the only one.
    void backPressed() override { answer(back_); }

private:
    void buildNotice(const Content& content);
    void buildCard(const Content& content);
    void addButton(const std::string& picture, engine::Vec2 place, engine::Label* caption,
                   std::function<void()> action);
    void answer(const std::function<void()>& action);

    std::function<void()> back_;
};
