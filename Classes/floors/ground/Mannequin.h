#pragma once

class Person;

// Makes a bare shop dummy of a figure, with the arms of its gender. No screen uses it.
void Set_mannequin(Person& figure);
