#include "Classes/floors/shop/Stands.h"

#include "Classes/floors/shop/VozaziFloor.h"

using namespace engine;

std::vector<Display> Stands::displays() const {
    auto all = allWork<Display>();
    std::erase_if(all, [&](const Display& display) { return display.floorKind != shop_.getVozazi(); });
    return all;
}

std::vector<Display> Stands::running() const {
    auto all = displays();
    std::erase_if(all, [](const Display& display) { return display.isOver(); });
    return all;
}

Node* Stands::spriteOf(const Display& display) const { return shop_.objectLayer()->child(display.standUuid); }
