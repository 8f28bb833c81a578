#pragma once

// A gesture is a text with a line for each part of the figure that it moves, in the notation of Keyframes.h:
//
//   body: -3/5, w21, +3/4; (0,-1)/5, (0,+1)/8
//   left upper arm, right upper arm: set -8; +8/8, -8/7; counter
//   men:
//   right lower arm: +40/8, -40/7
//
// "set" is an angle that the part takes at once. The tracks behind it run at the same time; where two of them
// turn the part, the later one shows. "counter" undoes the turns of the body, whose line comes first: what
// hangs on the body keeps its angle while the body leans. What follows "men:", "women:" or "others:", which
// is all but men, is for them alone.

#include "Classes/avatar/gestures/Keyframes.h"

class Person;

constexpr int forever = 0;

// What the next reset takes away: things in the hands of a seated figure and over it, and the ball of a
// player.
constexpr int propTag = 100, secondPropTag = 101;
constexpr std::string_view practiceBall = "practice ball";

// Goes on from the pose that it finds.
void play(Person& person, std::string_view gesture, int passes = 1, float frame = keyframe);
void stopLimbs(const Person& person);
void straightenLegs(const Person& person);
// To these z-orders; nothing lowers them again.
void raiseLowerArms(const Person& person, int left, int right);
// From the rest pose, with a good mood.
void playGladly(Person& person, std::string_view gesture, int passes = 1, float frame = keyframe);
// A thought that rises beside the head, from this height on.
void showThought(Person& person, float height);
// Moves any node the other way than the gesture does the body of a figure.
void playMirrored(engine::Node& node, std::string_view gesture, int gender);
