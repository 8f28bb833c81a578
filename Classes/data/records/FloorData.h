#pragma once

// One storey of a building, as the server keeps it.

#include <array>
#include <string>

struct FloorData {
    std::string uuid;
    std::string user_id;
    int floor_num = 0; // from 1 up
    int money = 0;     // 1 once its cashier stands
    std::string tile_tag, wallpaper_tag;
    std::string expansion; // "0" to "6", how far it has been widened
    int floor_kind = 0;    // FloorKind
    std::string sign;
    int week_money = 0, high_money = 0, total_money = 0;
    std::string shop_card_id = "0", vozazi_card_id = "0"; // uuids of the cards in its two places
    int order_count = 0;                                  // that a shop starts from
    std::array<int, 13> extra{};                          // carried for the server

    bool operator==(const FloorData&) const = default;
};
