#pragma once

class TurningCard;

// Turns a card of a pack face up where it lies, with the show and the sound of its grade. One that lies alone
// is larger than one of five.
void playReveal(TurningCard& card, bool premium, bool alone);

constexpr float packCardScale(bool alone) { return alone ? 0.7f : 0.5f; }
