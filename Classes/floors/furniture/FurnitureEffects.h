#pragma once

// What rises over a piece of furniture. It all stands beside the piece's sprite, and removes itself.

#include "Classes/data/rules/Price.h"
#include "engine/scene/Node.h"

struct ItemData;

// Over a piece whose answer is awaited; it stops short of its end until that has come.
class LoadingBar : public engine::Node {
public:
    static LoadingBar* putBeforeLoadingEffect(const engine::Node& sprite, const ItemData& item);
    explicit LoadingBar(float indent = 0);
    // Fills up and goes. Gives the seconds that this takes.
    float finish();
    // For one that waits for nothing: it runs on to its end, and stays.
    void runThrough(std::function<void()> done);

private:
    engine::Node* bar_;
};

// The money, and half a second later what so many of the piece bring the storey; below 0 what it loses.
void putAfterLoadingEffect(const engine::Node& sprite, const ItemData& item, Price money, int count,
                           float wait = 0);
// Only what it brings.
void putAfterConfirmEffect(const engine::Node& sprite, const ItemData& item);
void showArrangeNotice(const engine::Node& sprite, const char* textTag);
