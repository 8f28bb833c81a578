#include "Classes/floors/Storeys.h"

Storeys::Storeys(Building& building, CustomScrollView& view, Maker maker)
    : building_(building), view_(view), make_(std::move(maker)) {}

void Storeys::assemble(bool) {}
void Storeys::tick(float) {}
void Storeys::showMode(int) {}
