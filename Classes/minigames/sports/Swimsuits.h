#pragma once

class Person;

// In place of its clothes: the better the card's grade, the richer the suit.
void putOnSwimsuit(Person& visitor, int grade);
