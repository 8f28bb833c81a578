#pragma once

// Drawing from a table whose rows have a `weight`: each takes that many rolls, the first row the lowest.

#include "engine/system/Device.h"

#include <iterator>

template<class Table> constexpr int totalWeight(const Table& table) {
    int total = 0;
    for (const auto& row : table) total += row.weight;
    return total;
}

template<class Table> constexpr const auto& rowOfRoll(const Table& table, int roll) {
    for (const auto& row : table)
        if ((roll -= row.weight) < 0) return row;
    return *std::rbegin(table);
}

template<class Table> const auto& drawFrom(const Table& table) {
    return rowOfRoll(table, engine::dice().below(totalWeight(table)));
}
