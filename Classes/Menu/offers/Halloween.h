#pragma once

// The five Halloween packages, from 1 up: four single guest cards, and all of them together.

#include "Classes/data/rules/Purchase.h"

#include <functional>
#include <memory>

namespace halloween {

inline constexpr int packages = 5;

bool check_already_buy(int package);
Purchase purchaseOf(int package);

// Reports the purchase, and once that has arrived, pays and hands out the cards. When it fails, nothing has
// been paid. `waiting` is kept until the server has heard of the new cards.
void buy(int package, std::shared_ptr<void> waiting, std::function<void()> reported);

} // namespace halloween
