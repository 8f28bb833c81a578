#pragma once

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

#include <array>
#include <optional>

// The ingredient store's grid of the kinds that the player's shops use, each with its stock. It lies on the
// screen as it is, so that goods can fly between it and the list of deliveries.
class IngredientShelves : public engine::Node {
public:
    IngredientShelves();
    // None for a kind that is locked.
    engine::Sprite* icon(int kind) const;

    // How much an order would bring, on every kind; or nothing.
    void showOrderAmount(std::optional<int> amount);
    void update_text(int kind);

    // To and from a row of the list at this height.
    void showOrdered(int kind, float y);
    void showReceived(int kind, float y);

private:
    struct IngredientUI {
        engine::Sprite *icon = nullptr, *countFrame = nullptr;
        engine::Label *orderAmountLabel = nullptr, *stockLabel = nullptr;
    };
    std::array<IngredientUI, 10> ingredientUI_; // by eIngredientType
};
