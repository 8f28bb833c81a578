#pragma once

// The three pages of the settings, each as things stand when it is made.

class OptionLayer;
class UpperLayer;

UpperLayer* basic_Layer(OptionLayer& frame);    // volumes, and the ways out of the game
UpperLayer* alert_Layer(OptionLayer& frame);    // what the phone announces while the game is closed
UpperLayer* language_Layer(OptionLayer& frame); // of texts and pictures
