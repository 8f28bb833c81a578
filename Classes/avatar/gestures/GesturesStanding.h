/*
 * Describes as text how each limb moves in the gestures of GesturesStanding.cpp, where the method
 * of the same name picks the text and decides on mood and number of passes. Tracks in one text
 * start together and need not be equally long. Signed turns build on the angle a limb has, so they
 * have to add up to 0 if the limb is to come back; "set" and "to" fix the angle and need no such
 * sum. Tracks above "men:", "women:" or "others:" hold for the whole company, those below for that
 * group.
 */
#pragma once

// What customers do while they walk, wait and talk, and new figures when they are dressed.

#include <string_view>

namespace gestures {

// One pass is 4 units, a stride with each leg. The knee bends by 35 while its thigh swings
// forward, the left in the first half and the right in the second, and the standing leg is
// straight. Limbs end at the angle they were set to, so passes join without a jump. If a track is
// made longer or shorter, the division by 4 in setWalkAction no longer fits.
inline constexpr std::string_view walk = R"(
head: (0,-2)/2, (0,2)/2
left upper leg: set -25; to 15/2, to -25/2; scale (1,0.95)/1, scale (1,1)/1, w2
left lower leg: set 0; to -35/1, to 0/1, w2
right upper leg: set 25; to -15/2, to 25/2; w2, scale (1,0.95)/1, scale (1,1)/1
right lower leg: set 0; w2, to -35/1, to 0/1
men:
left upper arm: set -8; to -20/2, to -8/2
left lower arm: set 10; to 0/2, to 10/2
right upper arm: set 8; to 20/2, to 8/2
right lower arm: set -5; to 15/2, to -5/2
women:
left upper arm: set 0; to -10/2, to 0/2
left lower arm: set -15
right upper arm: set 3; to 13/2, to 3/2
right lower arm: set 10
)";

// The left arm does the work: the shoulder turns +5, +15, +15, -15, +15 and -35, which is 0 again,
// and the elbow opens by 50 + 20 and closes by the same. Both take 30 frames. The body sinks by
// 0.7 + 0.8 + 0.5 and rises by 2 over the last 15.
inline constexpr std::string_view orderAction1 = R"(
body: -2/5, +2/7; (-1,-0.7)/5, (+1,-0.8)/7, (0,-0.5)/3, (0,+2)/15
head: -2.5/5, +2.5/10
left upper arm: +5/5, +15/4, +15/6, -15/4, +15/4, -35/7; (-3,-0.7)/5, (+3,-0.3)/4, (0,-1)/6, (0,+1)/7,
    (-2,-0.7)/4, (+2,+0.7)/4; counter
left lower arm: +50/5, +20/9, w4, -20/8, -50/4
right upper arm: +3/5, -3/7; (-2,-0.7)/5, (+2,-0.8)/7, (0,-0.5)/3, (0,+2)/15; counter
right lower arm: +15/7, -15/9
left upper leg, right upper leg: counter
)";

// The turns of the two arms mirror each other: left shoulder +15 and +5 against right -15 and -5,
// left elbow -60 and -10 against right +60 and +10. They are up after 11 frames, hold for 11 and
// fold back in 8, which makes 30. A change to one arm needs the opposite sign on the other.
inline constexpr std::string_view orderAction2 = R"(
body: -3/5, w21, +3/4; (0,-1)/5, (0,-1)/6, (0,+1)/7, (0,+1)/8
head: -5/4, +5/4
left upper arm: +15/5, +5/6, w11, -5/4, -15/4; (-3,-1.5)/5, (0,-1.5)/6, (0,+1.5)/7, (0,+1.5)/8, (+3,0)/4;
    counter
left lower arm: -60/5, -10/6, w11, +10/4, +60/4
right upper arm: -15/5, -5/6, w11, +5/4, +15/4; (-1,-1)/5, (0,-1)/6, (0,+1)/3, (0,+1)/7, (+1,0)/4; counter
right lower arm: +60/5, +10/6, w11, -10/4, -60/4
left upper leg: +8/4, -5/9, w6, +12/6, -15/5; (0,-1)/4, (0,+1)/9, w6, (0,-1)/6, (0,+1)/5; counter
left lower leg: -8/4, -10/9, w6, +23/6, -5/5
right upper leg: counter
)";

// The left arm is the same for the whole company, the right one is not. Men lift it by 32 + 25 =
// 57 at the shoulder, while the others stir it by no more than 5 at a time. The tracks differ in
// length: the body is done after 60 frames, the left arm's turns after 73.
inline constexpr std::string_view orderAction3 = R"(
body: w8, -2/7, w15, -0.5/15, +2.5/15; (0,-1)/8, (-1,-1)/7, (0,+2)/15, (0,-1.5)/10, (0,-0.5)/5, (+1,+2)/15
head: w5, -5/5, w20, +3/5, w9, -3/11, +5/9
left upper arm: set -8; +8/8, -5/7, w4, -3/5, +0.5/3, -0.5/5, +8/4, w7, -7.5/2, -0.5/6, +8/4, w11, -8/7;
    (0,-2)/15, (0,+2)/15, (0,-2)/15, (0,+2)/15; counter
left lower arm: +40/8, +45/7, w4, -10/5, +5/3, -5/5, +5/4, w9, -5/6, +5/4, w5, -40/6, -40/7
left upper leg: +5/5, w31, -5/7
left lower leg: -5/5, w31, +5/7
right upper leg: counter
men:
right upper arm: set 8; +32/8, +25/7, -25/7, -32/7; (0,-2)/15, (0,+2)/15, (0,-2)/15, (0,+2)/15; counter
right lower arm: +40/8, +5/7, w4, -10/5, +5/3, -5/5, +10/4, w7, -5/2, -5/6, +10/4, w5, -5/7, -40/6
others:
right upper arm: set 8; -3/8, +5/7, w15, -5/7, +3/6; (0,-2)/15, (0,+2)/15, (0,-2)/15, (0,+2)/15; counter
right lower arm: -5/8, +5/7, w15, -5/7, +5/6
)";

// The right arm shoots up, +60 at the shoulder and +100 at the elbow within 5 frames, and takes 10
// to come down. Meanwhile the left elbow folds in three parts, 40 + 20 + 10 = 70, and opens again
// by 2.5 + 7.5 + 20 + 40. Body and arms fill 60 frames.
inline constexpr std::string_view orderAction4 = R"(
body: +2.5/5, w10, -1.5/4, -1/4, w10, +2.5/7, w10, -2.5/10; (+1,0)/5, (0,-2)/10, (-1,+0.5)/4, (0,+1.5)/11,
    (+1,-2)/15, (0,+1.5)/5, (-1,+0.5)/10
head: w5, -2/10, w10, +4/5, -2/11
left upper arm: +10/5, +5/5, +5/5, w10, -2/5, -3/15, -5/5, -10/10; (+1,0)/5, (-0.5,-2)/10, (-0.2,+0.5)/4,
    (-0.3,+1)/6, (0,+0.5)/5, (0,-2)/15, (+1,+0.5)/5, (-1,+1.5)/10
left lower arm: -40/5, -20/5, -10/5, w10, +2.5/5, +7.5/15, +20/5, +40/10
right upper arm: +60/5, +10/10, -10/4, w3, +5/6, +5/8, -5/5, w4, -5/5, -60/10; (+3,0)/5, (0,-2)/10,
    (-2,+0.5)/4, (0,+1.5)/11, (+2,-2)/15, (0,+0.5)/5, (-3,+1.5)/10
right lower arm: +100/5, +10/10, w7, -5/6, +5/8[back-out], -5/5, w4, -5/5, -100/10
left upper leg, right upper leg: counter
)";

// The body leans over by 5 + 3 + 2 = 10, holds for 10 frames and rises by the same parts in
// reverse order, 40 frames in all. The left upper arm slides 9 to the side where the body slides
// 4. Both come back to where they were, so a change to the way out belongs in the way back too.
inline constexpr std::string_view orderAction5 = R"(
body: -5/5, -3/5, -2/5, w10, +2/5, +3/5, +5/5; (-3,0)/5, (-1,0)/5, (0,-1)/5, (0,-1)/5, w5, (0,+1)/5,
    (+1,+1)/5, (+3,0)/5
head: -2/5, -2/5, +1/10, -1/10, +2/5, +2/5
left upper arm: -10/5, -10/5, w20, +10/5, +10/5; (-5,-2)/5, (-4,-2)/5, (0,-1)/5, (0,-1)/5, w5, (0,+2)/5,
    (+4,+2)/5, (+5,+2)/5
left lower arm: +15/10, w20, -15/10
right upper arm: +5/5, w30, -5/5; (-2,0)/5, (-3,+1)/5, (0,-1)/5, (0,-1)/5, w5, (0,+1)/5, (+2,0)/5, (+3,0)/5
right lower arm: +50/5, +50/5, -10/15, w5, -40/5, -50/5
left upper leg: counter
right upper leg: +9/13, w13, -9/14
)";

// Two different gestures under one name. Men raise both arms and shake them: the left shoulder
// goes up by 25 + 30, swings by 20 back and forth, and comes down by 50 + 25, in 50 frames. Women
// lift the left arm, by 10 + 15 + 20 = 45, while the right shoulder stays within 5; theirs takes
// 51 frames.
inline constexpr std::string_view returnAction1 = R"(
men:
body: w10, -3.5/5, -3.5/5, +3/5, -3/5, +3/5, -3/5, +7/5; w10, (0,+1.5)/5, (-1,-1.5)/5, (0,+1)/5, (0,-1)/5,
    (0,+1)/5, (0,-1)/5, (+1,0)/5
head: w10, +2.5/2, -5/8, +5/5, -2.5/5, +2.5/5, -2.5/5; counter
left upper arm: set -5; w5, +25/5, +30/5, +20/5, -20/5, +20/5, -20/5, +20/5, -50/5, -25/5; w10, (0,+2)/5,
    (0,-2)/5, (0,+2)/5, (0,-2)/5, (0,+2)/5, (0,-2)/5; counter
left lower arm: w5, +80/5, +40/5, -10/5, +10/5, -10/5, +10/5, -10/5, -30/5, -80/5
right upper arm: set 5; w5, -30/5, w5, -5/5, +5/5, -5/5, +5/5, -5/5, +5/5, +30/5; w10, (-1,+2)/5, (-1,-2)/5,
    (+1,+2)/5, (-1,-2)/5, (+1,+2)/5, (-1,-2)/5, (+2,0)/5; counter
right lower arm: w5, +85/5, w5, +5/5, -5/5, +5/5, -5/5, +5/5, -5/5, -85/5
left upper leg: w5, +10/5, w35, -10/5; counter
left lower leg: w5, -10/5, w35, +10/5
right upper leg: counter
women:
body: +5/5, w40, -5/6; (+2,0)/5, w40, (-2,0)/6
head: w5, -5/5, +5/5, -7.5/15[back-out], w5, +7.5/15
left upper arm: +10/5, +15/5, +20/5, -25/12, w3, -10/15, -10/6; (+2,0)/5, w18, (0,+1)/4, w3, (0,-1)/9, w6,
    (-2,0)/6
left lower arm: w5, +90/5, +40/5, +10/12, w3, -10/5, -40/4, -90/6
right upper arm: 0/5, -5/10, +5/5, -5/5, w10, +5/5, 0/6; (+4,0)/5, w40, (-4,0)/6
right lower arm: w10, -15/5, +5/5, +10/5
left upper leg: counter
right lower leg: -10/5, -10/10, w24, +10/6, +10/6
)";

// Men and women share this one. The body leans by 2 + 4.5 = 6.5 and stays so for 40 frames. During
// that time the right elbow is held at 70 + 10 = 80 for 38 frames, and the left one bends by 30 +
// 20, drops by 20, rises by 20 and falls back by 50.
inline constexpr std::string_view returnAction2 = R"(
body: w3, +2/3, +4.5/4, w40, -4.5/3, -2/3; w6, (+2,0)/4, w40, (-2,0)/3
head: w5, -5/5, w5, +5/6, -5/4, +5/5, -5/3, +5/3, -5/4, w8, +2.5/3, +2.5/5; counter
left upper arm: set -5; w5, -2.5/5, w5, +7.5/5, +10/5[back-out], -10/4, +15/4, -15/4, -5/6, -7.5/7, +2.5/5;
    w5, (+2,0)/5, w40, (-2,0)/5; counter
left lower arm: w15, +30/5, +20/5, -20/4, +20/4, w4, -50/5
right upper arm: set 5; w5, -15/5, -10/5, w38, +15/7[back-out], +15/5; w5, (+2,0)/5, w40, (-2,0)/5; counter
right lower arm: w5, +70/5, +10/5, w38, -10/7, -70/5
left upper leg, right upper leg: counter
left lower leg: w5, -5/5, w40, +5/5
)";

// Men spread both elbows, -70 and -15 on the left against +70 and +20 on the right, and keep them
// there for 20 frames while the body bobs by 2. Women rock the body by 2 three times, and the
// right upper leg turns by the opposite amount in the same frames, +2/6 against -2/6 and -2/3
// against +2/3, which cancels the rocking for that leg. These keys have to change together.
inline constexpr std::string_view returnAction3 = R"(
men:
body: w5, -3/5, +8/3, w20, -5/5; w5, (0,+2)/5, (+1,-2)/3, (0,+2)/3, (0,-2)/4, (0,+2)/3, (0,-2)/3, (0,+2)/3,
    (-1,-2)/4
head: w5, -2/5, +5/3, +5/3, -3/3, +3/3, -3/3, +3/3, -8/5
left upper arm: set -5; +20/5, w5, +15/3, w16, -15/9, -20/5; w5, (0,+2)/5, (0,-2)/3, (0,+2)/3, (0,-2)/4,
    (0,+2)/3, (0,-2)/3, (0,+2)/3, (0,-2)/4
left lower arm: -70/5, w5, -15/3, w20, +15/5, +70/5
right upper arm: set 5; -20/5, w5, -15/3, w16, +15/7, +20/5; w5, (0,+2)/5, (+2,-4)/3, (0,+2)/3, (0,-2)/4,
    (0,+2)/3, (0,-2)/3, (0,+2)/4, (0,-2)/4, (-2,0)/5
right lower arm: +70/5, w5, +20/3, w20, -20/5, -70/5
left upper leg, right upper leg: counter
women:
body: +5/5, w5, -2/6, +2/3, -2/6, +2/3, -2/6, +2/3, w11, -5/6; (+2,0)/5, w45, (-2,0)/3
head: -2/5, +2/5, -7/7, +5/5, -5/5, +5/5, -5/5, +5/5, w8, +2/6
left upper arm: set -5; +20/5, w5, +15/3, w16, -15/9, -20/5; (+2,0)/5, w10, (0,+1)/5, (0,-1)/4, (0,+1)/4,
    (0,-1)/4, (0,+1)/4, (0,-1)/9, w6, (-2,0)/4
left lower arm: w5, -85/5, w5, -20/4, +20/4, -20/4, +20/4, -20/4, +20/9, +85/6
right upper arm: set 5; +25/5, +30/5, w34, -30/6, -25/6; (+4,0)/5, w10, (0,+2)/4, (0,-2)/4, (0,+2)/4,
    (0,-2)/4, (0,+2)/4, (0,-2)/9, w6, (-4,0)/6
right lower arm: w5, +120/5, w5, +10/4, -10/4, +10/4, -10/4, +10/4, -10/9, -120/6
left upper leg: counter
right upper leg: 0/5, w5, +2/6, -2/3, +2/6, -2/3, +2/6, -2/3, w11, 0/6
right lower leg: -10/5, -10/5, w34, +10/12, +10/6
)";

// Men and women move the left arm alike but the right one in opposite ways: the elbow goes +120
// for men and -100 for women. The women's hip turns -2, +2, +2, -2 against the body's +2, -2, -2,
// +2, so it does not sway with it. The arms take 30 frames, as long as the bubble that greets
// beside them.
inline constexpr std::string_view minigameTalk1Action = R"(
men:
body: w5, +2/5, -2/5, -2/5, +2/5
left upper arm: -5/5, +13/5, +2/5, w5, -15/5, +5/5
left lower arm: w5, +100/5, -15/5, +15/5, -15/5, -85/5
right upper arm: +5/5, +23/5, +2/5, +2/5, -27/5, -5/5
right lower arm: w5, +120/5, -10/5, +10/5, -10/5, -110/5
left upper leg, right upper leg: w5, -2/5, +2/5, +2/5, -2/5
women:
body: w5, +2/5, -2/5, -2/5, +2/5
head: -2.5/5, +0.5/5, +2/5, +2/5, -2/5
left upper arm: -5/5, +13/5, +2/5, w5, -15/5, +5/5
left lower arm: w5, +100/5, -15/5, +15/5, -15/5, -85/5
right upper arm: +5/5, -17/5, +2/5, +2/5, +13/5, -5/5
right lower arm: w5, -100/5, +15/5, -15/5, +15/5, +85/5
left upper leg, right upper leg: w5, -3/5, +3/5, +3/5, -3/5
hip: w5, -2/5, +2/5, +2/5, -2/5
)";

// The arm that talks is the right one for men and the left one for women, with +125 at the elbow
// and three small strokes of 15. The women's right shoulder gives back its -2 and -3 in two uneven
// parts, 3.666666 + 1.333333, which is 5 but for a millionth.
inline constexpr std::string_view minigameTalk2Action = R"(
men:
body: w5, +2/5, -2/5, -2/5, +2/5
head: -2.5/5, +0.5/5, +2/5, +2/5, -2/5
left upper arm: -5/5, -2/5, +32/5, -3/5, -7/5, -15/5
left lower arm: +5/5, +15/5, +35/10, -55/10
right upper arm: +5/5, +23/5, +2/5, +2/5, -27/5, -5/5
right lower arm: w5, +125/5, -15/5, +15/5, -15/5, w5, -110/5
left upper leg, right upper leg: w5, -3/5, +3/5, +3/5, -3/5
women:
body: w5, +2/4, -2/4, -2/4, +2/8
head: -2.5/5, +0.5/4, +2/4, +2/4, -2/8
left upper arm: +5/5, +23/4, +2/4, +2/4, -2/8, -25/5, -5/5
left lower arm: w5, +125/4, -15/4, +15/4, -15/4, w4, -110/5
right upper arm: +5/5, -2/4, -3/4, +3.666666/4, +1.333333/8, -5/5
right lower arm: w9, -15/4, +15/7
left upper leg, right upper leg: w5, -2/4, +2/4, +2/4, -2/8
)";

// The left arm scratches: it goes up by 50 at the shoulder and 100 at the elbow, then the elbow
// moves +15, -15, +15. The last keys take back what is left over, 50 - 12.5 + 15 - 17.5 = 35 and
// 100 + 15 = 115. The arms need 25 frames, and the drop of sweat is gone after 20.
inline constexpr std::string_view minigameScratchAction = R"(
body: w5, -2.5/5, w5, +2.5/5; w5, (-1,0)/5, w5, (+1,0)/5
head: -3/5, +0.5/5, w5, -0.5/5, +3/5
left upper arm: +50/5, -12.5/5, +15/5, -17.5/5, -35/5
left lower arm: +100/5, +15/5, -15/5, +15/5, -115/5
right upper arm: +10/5, +2.5/5, w5, -2.5/5, -10/5; w5, (-0.5,+0.5)/5, w5, (+0.5,-0.5)/5
left upper leg: w5, +4/5, w5, -4/5; w5, (+1,+1)/5, w5, (-1,-1)/5
right upper leg: w5, +4/5, w5, -4/5; w5, (+1,0)/5, w5, (-1,0)/5
)";

// The body bobs up and down by 2 in frames 13 to 42 for men, and the upper legs shift by the
// opposite amount in the same 6, 6, 9 and 8 frames, so the feet keep their place. Whoever changes
// the bobbing has to change both leg tracks as well. Women bend down first, by 8 + 1, and do their
// bobbing afterwards, from frame 21. The limbs of both groups run for 55 frames, while the men's
// body is done after 50.
inline constexpr std::string_view minigameMumbleAction = R"(
men:
body: w5, +10/5, w35, -10/5; w5, (+5,0)/5, w3, (0,+2)/6, (0,-2)/6, (0,+2)/9, (0,-2)/8, w3, (-5,0)/5
head: w5, -10/5, w3, -5/8, w17, +2.5/5, +1/2, +7.5/3, +4/2; w5, (-10,0)/5, w3, (0,-2)/6, (0,+2)/6, (0,-2)/9,
    (0,+2)/8, w3, (+10,0)/5
left upper arm: +50/5, +40/5, +10/5, w25, -10/5, -40/5, -50/5; w5, (+5,0)/5, w35, (-5,0)/5
left lower arm, right lower arm: +140/15, w25, -140/15
right upper arm: +72.5/5, +62.5/5, +10/5, w25, -10/5, -62.5/5, -72.5/5; w5, (+5,0)/5, w35, (-5,0)/5
left upper leg: w5, -10/5, +10/5, w30, +5/5, -5/5; w5, (-1,0)/5, w3, (0,-2)/6, (0,+2)/6, (0,-2)/9, (0,+2)/8,
    w3, (+1,0)/5
left lower leg: w10, -5/3, -20/3, w29, +10/5, +15/5
right upper leg: w5, -10/5, +10/5, w27, -1.875/3, +6.875/5, -5/5; w5, (-1,0)/5, w3, (0,-2)/6, (0,+2)/6,
    (0,-2)/9, (0,+2)/8, w3, (+1,0)/5
right lower leg: w10, -15/5, w27, +7.5/8, +7.5/5
women:
body: -8/7, -1/5, w3, +3/6, w29, +6/5; (-4,-2)/7, (-1,-1)/5, w3, (+2,+1)/6, (0,+2)/5, (0,-2)/8, (0,+2)/8,
    w3, (0,-2)/5, (+3,+2)/5
head, back hair: w12, -3.5/11, w15, +1/5, +2.5/5; (+4,0)/7, (+1,+1)/5, w3, (-2,-1)/6, (0,-4)/5, (0,+4)/8,
    (0,-4)/8, w3, (0,+4)/5, (-3,0)/5
left upper arm: +18/7, +1/5, w3, -3/6, w24, -5/5, -11/5; (-2,0)/7, (-1,-1)/5, w3, (0,+1)/6, w29, (+3,0)/5
left lower arm: -70/7, -5/5, w3, +5/6, w24, +70/10
right upper arm: +68/7, -4/5, w3, +2/6, w3, -30/5, -36/5; (-2,+1)/7, (-1,0)/5, w3, (+1,0)/6, w29, (+2,-1)/5
right lower arm: +120/7, +10/5, w3, -10/6, w24, -120/10
left upper leg: +23/7, +6/5, w3, -3/6, w24, -10/5, -16/5; (+5,0)/7, (+1,0)/5, w3, (-2,-1)/6, (0,-2)/5,
    (0,+2)/8, (0,-2)/8, w3, (-0.5,+4.5)/5, (-3.5,-1.5)/5
left lower leg: -35/7, -15/5, w33, +50/10
right upper leg: +18/7, +1/5, w3, -3/6, w24, -5/5, -11/5; (+3,0)/7, (+1,+1)/5, w3, (-2,-1)/6, (0,-2)/5,
    (0,+2)/8, (0,-2)/8, w3, (-0.75,+2)/5, (-1.25,0)/5
right lower leg: -10/7, w38, +10/10
)";

// The hands come together at 180 and 170 and open three times in between, to 155 on the left and
// 150 on the right. The signs are opposite because the arms face each other. Elbows and shoulders
// both take 30 frames: the shoulders wait for 17 while the elbows clap.
inline constexpr std::string_view setClapAction = R"(
left upper arm: set -13; to 0/5, w17, to -13/8
left lower arm: set 0; to -180/5, to -155/4, to -170/3, to -155/4, to -170/4, to -155/3, to 0/7
right upper arm: set 13; to 0/5, w17, to 13/8
right lower arm: set 0; to 180/5, to 150/4, to 170/3, to 150/4, to 170/4, to 150/3, to 0/7
)";

// Two nods of 5 in 30 frames. The back hair shares the line of the head, or it would stay behind
// when the head tilts. The upper arms swing by 2 in the same rhythm and end at -2 and 1, where
// they were set.
inline constexpr std::string_view setYesAction = R"(
head, back hair: to -5/6, to 0/6, to -5/6, to 0/9, w3
left upper arm: set -2; to -4/6, to -2/6, to -4/6, to -2/9, w3
right upper arm: set 1; to 3/6, to 1/6, to 3/6, to 1/9, w3
)";

// Men lift both elbows, hold them for 15 frames and sink back to the angles they were set to.
// Women jump twice: the body dips by 12, rises by 25 and lands by 13, which adds up to 0, in 17
// frames and then again in 13. The knees bend and the lower legs shorten to 0.85 with the first
// dip. Body and upper legs both take 30 frames, so the bends fall on take-off and landing.
inline constexpr std::string_view setHappyAction = R"(
men:
body: (0,2)/7, (0,-2)/4, (0,2)/4, (0,-2)/4, (0,2)/3, (0,-2)/8
head, back hair: to 3/7, w15, to 0/8
left upper arm: set -8; to 20/7, w15, to -8/8
left lower arm: set 0; to -80/7, w15, to 0/8
right upper arm: set 8; to -30/7, w15, to 8/7
right lower arm: set 5; to 85/7, w15, to 0/8
women:
body: (0,-12)/2, (0,25)/8, (0,-13)/7, (0,-12)/2, (0,25)/4, (0,-13)/7
left upper arm: set -15; to 90/9, to 70/2, to 90/2, to 50/6, to 90/6, w5
left lower arm: set 200; to 100/4.5, to 0/4.5, to 50/2, to 0/2, to 70/6, to 0/6, w5
right upper arm: set 15; to -90/9, to -70/2, to -90/2, to -50/6, to -90/6, w5
right lower arm: set -200; to -100/4.5, to 0/4.5, to -50/2, to 0/2, to -70/6, to 0/6, w5
left upper leg, right upper leg: set 0; to 15/2, to 0/8, to 10/3, to 0/4, to 15/2, to 0/4, to 10/3, to 0/4
left lower leg, right lower leg: set 0; to -35/2, to 0/8, to -100/3, to 0/4, to -35/2, to 0/4, to -100/3,
    to 0/4; scale (1,0.85)/2, scale (1,1)/8, w8, scale (1,0.85)/2, scale (1,1)/4, w7
)";

// The same wave twice, 20 frames in all. It has no part for men, since setHappyAction chooses it
// for women alone. The last keys repeat the set angles, so the arms end as they began.
inline constexpr std::string_view waveHappily = R"(
left upper arm: set -2; to 18/5, to -2/5, to 18/5, to -2/5
left lower arm: set -2; to 10/5, to -2/5, to 10/5, to -2/5
right upper arm: set 1; to -20/5, to 1/5, to -20/5, to 1/5
right lower arm: set 3; to -10/5, to 3/5, to -10/5, to 3/5
)";

// The figure settles down by 8, and from frame 11 to 39 the body and both upper arms rise and sink
// by 3 twice. The three have this in the same frames, after 6 + 5 of lead-in, or the arms would
// come loose from the shoulders. The legs lack these keys, so the feet stay still. The way back
// repeats the way in with opposite signs.
inline constexpr std::string_view set_patron_action = R"(
body: +8/7, w36, -8/7; w6, (2,-8)/5, (0,3)/7, (0,-3)/7, (0,3)/7, (0,-3)/7, w6, (-2,8)/5
left upper arm: +45/5, w40, -45/5; (8,-7)/6, w5, (0,3)/7, (0,-3)/7, (0,3)/7, (0,-3)/7, w5, (-8,7)/6
left lower arm: -45/5, -35/2, w34, +35/2, +45/5
right upper arm: +80/6, +170/3, -10/2, w28, +10/2, -170/3, -80/6; (4,-11)/6, (0,-2)/5, (0,3)/7, (0,-3)/7,
    (0,3)/7, (0,-3)/7, (0,2)/5, (-4,11)/6
right lower arm: +75/4, -75/2, w34, +75/2, -75/6
left upper leg: (0,-2)/3, (0,-8)/2, w40, (0,8)/2, (0,2)/3; +45/5, w40, -45/5
left lower leg: -60/4, w40, +60/5
right upper leg: (-2,-5)/5, w40, (2,5)/5; -12.5/3, w40, +12.5/5
right lower leg: -20/3, w40, +20/5
)";

// The head turns by half the body's lean, -2.5 against +5, in the same 7, 17 and 9 frames, and so
// stays more upright. The left elbow waves by 20 to 30 after its first +70 and returns to 0 after
// 33 frames. Men bend the right elbow by +10 twice, the others by -10 twice.
inline constexpr std::string_view createAction1 = R"(
body: +5/7, w17, -5/9; (2,0)/4, w3, (0,2)/8, (0,-2)/9, w5, (-2,0)/4
head: -2.5/7, w17, +2.5/9
left upper arm: counter; +50/7, +10/4, w13, -10/5, -50/4
left lower arm: +70/7, -20/3, +30/7, -30/3, +30/5, -10/5, -70/3
left upper leg: +2.5/7, w18, -2.5/7
left lower leg: -5/7, w18, +5/7
right upper leg: counter
men:
right upper arm: counter; +10/7, -5/4, w7, +5/5, -10/9
right lower arm: +10/5, +10/4, w5, -10/5, -10/9
others:
right upper arm: counter; +10/7, -5/4, w8, +5/5, -10/9
right lower arm: -10/7, -10/4, w8, +10/5, +10/9
)";

// Men throw the right arm up, by 100 at the shoulder in the first 4 frames and by 40 more later,
// and bring it down by 20 + 45 + 75 = 140. Women snap the left elbow up by 140 in 5 frames, then
// let it fall by 100, a little too far at first because of back-out, and by 40 at last.
inline constexpr std::string_view createAction2 = R"(
men:
body: w4, (0,2)/6, (0,-2)/6
head: -3/5, w10, +3/7
left upper arm: +15/3, +5/3, w14, -5/2, -15/2; w4, (0,2)/6, (0,-2)/6
left lower arm: -50/3, -10/3, w14, +10/2, +50/2
right upper arm: +50/2, +50/2, w7, +20/3, +20/3, w7, -20/2, -45/2, -75/3; w4, (0,2)/6, (0,-2)/6
right lower arm: +100/2, w2, +25/3, +15/2, -10/3, +10/3, w5, -65/2, -75/2
women:
body: w5, +3.5/4, w11, -3.5/4; w5, (1,0)/4, (0,2)/5, (0,-2)/6, (-1,0)/4
head: w4, -3/5, w4, +3/7
left upper arm: counter; +20/5, +20/4, w13, +10/3, -50/7; w9, (0,2)/3, (0,-2)/8
left lower arm: +140/5, w5, -100/9[back-out], -40/5
right upper arm: counter; +10/9, w11, -10/4; (4,-1)/4, w5, (0,2)/5, (0,-2)/4, (-4,1)/6
left upper leg, right upper leg: counter
)";

// Just the head moves, and this gesture is repeated forever. Its turns have to add up to 0, +1 - 3
// + 2, or the head would tilt further with each round of 20 frames.
inline constexpr std::string_view createAction3 = R"(
head: w3, +1/8, -3/4, +2/5
)";

// Men hold the left elbow at -50 - 10 = -60 for 14 frames and the right one at 70 for 12. The
// others sway a little, and their arms mirror each other: -5, +5, -5, +5 at the left shoulder
// against +5, -5, +5, -5 at the right. Both groups rise by 2 and sink again, starting at frame 4,
// with the shifts of the upper arms close beside it.
inline constexpr std::string_view createAction4 = R"(
men:
body: w4, +3/3, w6, -3/3; w4, (0,2)/6, (0,-2)/6
head: w2, -3/5, +3/3
left upper arm: counter; +20/3, w14, -20/3; w4, (0,2)/6, (0,-2)/6
left lower arm: -50/3, -10/3, w14, +10/2, +50/2
right upper arm: counter; -20/4, w12, +20/4; w4, (0,2)/6, (0,-2)/6
right lower arm: +70/4, w12, -70/4
left upper leg, right upper leg: counter
others:
body: w4, (0,2)/6, (0,-2)/7
head: w7, -2/5, +2/5
left upper arm: -5/3, +5/6, -5/5, +5/6; w5, (0,2)/6, (0,-2)/6
left lower arm: w5, +5/4, -5/4
right upper arm: +5/3, -5/6, +5/5, -5/6; w5, (0,2)/6, (0,-2)/6
right lower arm: w5, -5/4, +5/4
)";

// --- Played by nobody so far

inline constexpr std::string_view orderAction6 = R"(
body: -15/5, w23, +15/4; (-7,-5)/5, (-2,0)/5, (0,-2)/4, (0,+2)/5, (0,-2)/4, (+2,+2)/5, (+7,+5)/4
head: w2, +3/4, w4, -6.5/4, +3.5/5, -3.5/4, +3.5/5
right upper arm: -10/5, +30/5, -30/4, +10/5, -10/4, +10/5; (-15,-2)/5, w5, (0,-2)/4, (0,+2)/5, (0,-2)/4,
    (0,+2)/5, (+15,+2)/4; counter
right lower arm: +120/5, +20/5, -10/4, +10/5, -10/4, +10/5, -140/4
left upper arm: -10/5, +20/5, -20/4, +10/5, -10/4, +10/5; (-13,-11)/5, (-2,0)/5, (0,-2)/4, (0,+2)/5,
    (0,-2)/4, (0,+2)/5, (+15,+11)/4; counter
left lower arm: +120/5, +20/5, -10/4, +10/5, -10/4, +10/5, -140/4; (-3.6,-3.4)/5, w23, (+3.6,+3.4)/4
left upper leg: w7, +15/7, -15/5, +15/4, -15/5; w7, (0,-2)/7, (0,+2)/5, (0,-2)/4, (0,+2)/5; (0,+5)/5,
    (0,0)/5, (0,0)/4, (0,0)/5, (0,0)/4, (0,0)/5, (0,-5)/4; counter
right upper leg: w7, +15/7, -15/5, +15/4, -15/5; w7, (0,-2)/7, (0,+2)/5, (0,-2)/4, (0,+2)/5; counter
left lower leg, right lower leg: w7, -30/7, +30/5, -30/4, +30/5
)";

// Body, head and the turns of the arms are spread over 70 frames. The figure bends by 15 and
// rises, and later leans by 5 once more. The left elbow starts at frame 27, after the first bend
// is over, and its ten turns add up to 0. The right lower arm has no track here; the method raises
// the lower arms separately.
inline constexpr std::string_view orderAction_employee = R"(
body: -15/10, w8, +15/7, w12, -5/10, w10, +5/13; (-7,-2)/10, (0,+1)/8, (+7,+1)/7, (0,-1)/7, (0,-1)/8,
    (-2,+1)/7, (0,+1)/10, (+2,0)/13
head: -5/10, w8, +5/7, w12, -4.5/3, w20, +4.5/10
left upper arm: -20/10, w8, +20/7, w2, +20/5, +10/8, -15/7, w5, +15/5, w4, -15/5, -15/4; (-14,-7)/10,
    (0,+1)/8, (+14,+6)/7, (0,-1)/7, (0,-1)/8, (-5,+1)/7, (0,+1)/10, (+5,0)/9; counter
left lower arm: w27, +40/5, +40/4, -10/4, +20/4, -25/5, +25/5, -50/3, +30/4, -20/5, -50/4; w27, (-4.1,-3)/9,
    (+1.6,+1.1)/13, (-0.7,-1.3)/12, (+3.2,+3.2)/9
right upper arm: +35/10, w8, -35/7, w15, +20/7, w18, -20/5; (-10,-2)/10, (0,+1)/8, (+10,+1)/7, (0,-1)/7,
    (0,-1)/8, (-3,+1)/7, (0,+1)/10, (+3,0)/13; counter
left upper leg, right upper leg: (0,+2)/10, (0,0)/8, (0,0)/7, (0,0)/7, (0,0)/8, (0,-1)/7, (0,-1)/10,
    (0,0)/13; counter
)";

// Both legs do the same: thighs up by 22.5 and knees back by 30, then four swings of 10 and 20 in
// opposite directions, and down again. The arms swing in the same 7, 5, 5, 5, 5 and 7 frames, so
// the limbs keep one beat.
inline constexpr std::string_view minigameFunnyAction = R"(
body: -7.5/5, w22, +7.5/5; (0,2)/8, (0,-2)/8, (0,2)/8, (0,-2)/8
left upper arm: +5/7, -5/5, +5/5, -5/5, +5/5, -5/7
left lower arm: +10/7, -10/5, +10/5, -10/5, +10/5, -10/7
right upper arm: +87.5/7, -10/5, +10/5, -10/5, +10/5, -87.5/7
right lower arm: +110/7, -10/5, +10/5, -10/5, +10/5, -110/7
left upper leg, right upper leg: +22.5/7, -10/5, +10/5, -10/5, +10/5, -22.5/7
left lower leg, right lower leg: -30/7, +20/5, -20/5, +20/5, -20/5, +30/7
)";

// Quiet breathing, repeated forever: the body rises by 2 in 23 frames and sinks in 22, and the
// arms move by 2 to 5 degrees with it. Each limb ends at the angle it was set to, so a round of 45
// frames runs into the next without a jump.
inline constexpr std::string_view setStandAction = R"(
body: (0,2)/23, (0,-2)/22
men:
left upper arm: set -8; to -6/23, to -8/22
left lower arm: set 0; to 5/23, to 0/22
right upper arm: set 8; to 6/23, to 8/22
right lower arm: set 5; to 0/23, to 5/22
others:
left upper arm: set -2; to 0/23, to -2/22
right upper arm: set 1; to -1/23, to 1/22
right lower arm: set 0; to -2/23, to 0/22
)";

// Men stamp twice with the left leg, to 20 and back to 5, in frames 10 to 30, while the body dips
// once at the start of it. The others stamp at once and much higher, to 100 and down to 0, twice
// in 20 frames. The last keys leave the arms raised, the men's left at 25 and -75 for example, so
// the pose stays until something else turns them. The limbs take 45 frames for men and 60 for the
// others.
inline constexpr std::string_view setAngryAction = R"(
men:
body: w10, (0,-2)/5, (0,2)/5, w15
left upper arm: set -8; to 30/6[back-out], to 25/4, w35
left lower arm: set 0; to -80/6, to -75/4, w35
right upper arm: set 8; w6, to 60/9, to 40/3[sine-in], to 60/8, to 50/3[sine-in], to -25/6, to -30/5,
    to -25/5
right lower arm: set 5; w6, to 80/9, to 40/3, to 80/8, to 40/3, to 75/6, to 80/5, to 75/5
left upper leg: w10, to 20/5, to 5/5, to 20/5, to 5/5, w15
left lower leg: w10, to -20/5, to -5/5, to -20/5, to -5/5, w15
others:
body: (0,-2)/5, (0,2)/5, (0,-2)/5, (0,2)/5, (0,-2)/13, (0,2)/9, (0,-2)/9, (0,2)/9
left upper arm: set -2; to 90/5, to 50/5, to 90/5, to 50/5, to 30/2, to 35/11, to 30/9, to 35/9, to 30/9
left lower arm: set 0; to -115/5, to -80/5, to -115/5, to -80/5, to -95/2, to -100/11, to -95/9, to -100/9,
    to -95/9
right upper arm: set 1; to -95/5, to -55/5, to -95/5, to -55/5, to -28/2, to -33/11, to -28/9, to -33/9,
    to -28/9
right lower arm: set 0; to 120/5, to 90/5, to 120/5, to 90/5, to 95/2, to 100/11, to 95/9, to 100/9, to 95/9
left upper leg: to 100/5, to 0/5, to 100/5, to 0/5, w40
left lower leg: to -100/5, to 0/5, to -100/5, to 0/5, w40
)";

} // namespace gestures
