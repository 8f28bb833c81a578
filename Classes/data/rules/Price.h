#pragma once

// A price in one of the two currencies.
struct Price {
    int amount = 0;
    bool diamonds = false;
    static Price gold(int amount) { return {amount, false}; }
    static Price cash(int amount) { return {amount, true}; }
    bool operator==(const Price&) const = default;
};
