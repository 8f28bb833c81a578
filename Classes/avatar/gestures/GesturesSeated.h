/*
 * Holds the gesture texts for a figure on a chair, which play() reads line by line. The sitAction
 * texts contain relative turns and shifts, so fidget() first plays `seated`, which gives them
 * their starting angles. Where "counter" is used, the body line has to come first and its turns
 * have to be in its first track. The texts in `settle` set their own starting angles and turn to
 * absolute ones, so setSitAction() can play any of them without `seated`. Numbers behind a slash
 * or a "w" are key frames, and the newline that closes a text marks the end of its last line for
 * the reader.
 */
#pragma once

// What seated figures do.

#include <string_view>

namespace gestures {

// Only set angles and no tracks, so the pose is taken at once and no action is left running. The
// 80 of the upper legs and the -80 of the lower ones add up to 0. The last text in `settle` starts
// from the same angles.
inline constexpr std::string_view seated = R"(
left upper arm: set -7
left lower arm: set 29
right upper arm: set 33
right lower arm: set 25
left upper leg, right upper leg: set 80
left lower leg, right lower leg: set -80
)";

// The turns of a part add up to 0, so it ends where it began. The right upper arm starts at 33;
// its longest track has 43 key frames, ten more than the body, and move() leads it back to 33 in
// the last three.
inline constexpr std::string_view sitAction5 = R"(
body: w6, -10/7, w15, +10/5; w6, (-5,0)/7, (0,+2)/4, (0,-2)/4, (0,+2)/4, (0,-2)/3, (+5,0)/5
head: -5/13, +2.5/4, -2.5/3, +2.5/5, -2.5/3, +5/10
left upper arm: counter; +35/3, w35, -35/5; w6, (-5,0)/7, w15, (+5,0)/5
left lower arm: w3, +11/3, w32, -11/5
right upper arm: counter; +37/3, w35, -37/5; w6, (-5,0)/7, (0,+2)/4, (0,-2)/4, (0,+2)/4, (0,-2)/3, (+5,0)/5
right lower arm: w3, +11/3, w7, +54/5, -40/5, +40/5, -50/10, -15/5
left upper leg, right upper leg: w13, (0,-2)/4, (0,+2)/4, (0,-2)/4, (0,+2)/3, w5; counter
)";

// The lower legs swing against each other: from -80 the left one goes to -60, -90, -60, -90, -60
// and back to -80, while the right one goes to -90, -60, -90, -60, -90 and back. Both need the
// same 40 key frames.
inline constexpr std::string_view sitAction6 = R"(
body: w5, -5/5, w5, +7/5, -6/7, +6/8, -4/6, +2/4; w5, (-2,-3)/5, (0,+1)/5, (+2,+2)/5, (0,+2)/4, (-2,-2)/3,
    (+2,+2)/3, (0,-0.5)/5, (0,-1.5)/6
head: -5/13, +2.5/4, -2.5/3, +2.5/5, -2.5/3, +5/10
left upper arm: counter; w5, (-2,-2)/5, (+2,+2)/10, (0,+3)/4, (-2,-3)/3, (+2,+3)/3, (0,-3)/5
left lower arm: w15, +10/5, -10/5, w4, +10/5, -10/5
right upper arm: counter; w5, -13/5, +10/10, -20/7, -10/8, +10/6, +23/3; w5, (-5,0)/5, (+5,0)/10, (0,+3)/4,
    (-2,-3)/3, (+2,+3)/3, (0,-3)/5
right lower arm: +10/5, +25/5, +20/5, +20/5, w7, -20/7, -20/6, -35/3
left lower leg: +20/10, -30/6, +30/6, -30/6, +30/6, -20/6
right lower leg: -10/10, +30/6, -30/6, +30/6, -30/6, +10/6
left upper leg, right upper leg: counter
)";

// The arms do not return to the seated pose: the left upper arm goes from -7 to 40 and then stays
// at 10, the left lower one ends at 60, the right ones at 55 and 50. The next fidget() sets them
// back.
inline constexpr std::string_view sitAction7 = R"(
body: w5, +5/4, -10/4, +9/4, -4/6; w10, (+1,0)/5, (-1,+3)/8, (0,-3)/5, (0,+3)/4, (0,-3)/4
head: w5, +5/4, -10/5, +7.5/5, -2.5/4
left upper arm: counter; +47/10, -30/5[back-out]; (0,+1)/10, (-2,-3)/10, (+3,+3)/4, (-2,+3)/3, (0,-3)/3,
    (0,+3)/5, (0,-3)/5
left lower arm: +51/10, -20/5[back-out]
right upper arm: counter; +52/10, -30/5[back-out]; (+2,0)/10, (-2,+2)/3, (+3,-1)/4, (-3,+3)/6, (0,-3)/5,
    (0,+3)/5, (0,-3)/5
right lower arm: +65/10, -40/5[back-out]
left lower leg: +20/10, -30/5, +30/5, -30/5, +30/5, -20/5
right lower leg: -10/10, +30/5, -30/5, +30/5, -30/5, +10/5
left upper leg, right upper leg: counter
)";

// The lower arms rise in two steps and are up at key frame 15, the left at 29 + 31 + 65 = 125 and
// the right at 25 + 25 + 70 = 120. They waver by 5 and 10, then come down in two steps to 29 and
// 25.
inline constexpr std::string_view sitAction8 = R"(
body: w5, -5/5, w5, +7/5, -6/7, +6/8, -4/6, +2/3; w5, (-2,-3)/5, (0,+1)/5, (+2,+2)/5, (0,+2)/4, (-2,-2)/3,
    (+2,+2)/3, (0,-0.5)/5, (0,-1.5)/6
head: -5/15, +9/5, -6/7, +4/8, -2/6
left upper arm: counter; w5, +32/5, +5/5, +10/5, w15, -25/6, -22/5; w5, (-3,0)/5, (+3,0)/10, (0,+4.5)/4,
    (-2,-4.5)/3, (+2,+4.5)/3, (0,-4.5)/5
left lower arm: +31/10, +65/5, -5/9, +5/5, -5/6, -60/6, -31/3
right upper arm: counter; w5, +37/5, +10/5, +10/5, w15, -20/6, -37/3; w5, (-5,0)/5, (+5,0)/10, (0,+4.5)/4,
    (-2,-4.5)/3, (+2,+4.5)/3, (0,-4.5)/5
right lower arm: +25/10, +70/5, -10/9, +10/5, -10/6, -60/6, -25/3
left lower leg: +20/10, -30/6, +30/6, -30/6, +30/6, -20/6
right lower leg: -10/10, +30/6, -30/6, +30/6, -30/6, +10/6
left upper leg, right upper leg: counter
)";

// The body leans to -10 within 5 key frames, holds that for 50 and returns in 5. "counter" gives
// the upper arms and legs +10 for the same time. The lower arms end slightly off the seated pose,
// the left at 30 and the right at 15.
inline constexpr std::string_view sitAction9 = R"(
body: -10/5, w50, +10/5; (-4,-2)/5, w50, (+4,+2)/5
head: w5, +5/5, w2, -10/8, -5/5, +3/6, -3/5, +3/4, -3/5, +10/10; w5, (+7,0)/5, (-4,0)/5, (-5,0)/5, (-5,0)/5,
    w20, (+7,0)/10
left upper arm: counter; +7/5, -10/15, w25, +10/10, -7/5; (-7,-5)/5, (-2,0)/15, w25, (+2,0)/10, (+7,+5)/5
left lower arm: -19/5, +20/15
right upper arm: counter; +7/5, +30/5, +10/5, w10, +10/5, -10/5, w9, -10/3, -30/7, -7/6; (-7,-1)/5,
    (0,+2)/5, w37, (0,-2)/7, (+7,+1)/6
right lower arm: +25/5, -20/5, -15/5, w10, -10/5, +10/5
left lower leg: w10, +20/10, -30/6, +30/6, -30/6, +30/6, -20/6
right lower leg: w10, -10/10, +30/6, -30/6, +30/6, -30/6, +10/6
left upper leg, right upper leg: counter
)";

// The arms have no "counter" here, so they lean along with the body by its -5, and move() adds no
// closing turn for them. The lower legs both swing from -80 to -90, -60, -90, -60 and back, the
// left one starting 4 key frames after the right.
inline constexpr std::string_view sitAction10 = R"(
body: w5, -5/4, w41, +5/5; w5, (-2,0)/4, (0,+2)/5, (0,-2)/4, (0,+2)/5, (0,-2)/9, (0,+2)/4, (0,-2)/5,
    (0,+2)/4, (+2,-2)/5
head: w9, -4/5, +4/4, -2.5/5, +2.5/9, w9, -2.5/4, +2.5/5
left upper arm: w5, +34.5/4, -7.5/5, +7.5/4, -7.5/5, w4, +7.5/9, -7.5/5, +7.5/4, -7.5/5, -27/5; w5,
    (-2,0)/4, (0,+2)/5, (0,-2)/4, (0,+2)/5, (0,-1)/4, (0,-1)/9, (0,+1)/5, (0,+1)/4, w5, (+2,-2)/5
left lower arm: w5, +5/4, +13/5, -13/4, +13/5, w4, -13/9, +13/5, -13/4, +13/5, -18/5
right upper arm: w5, +47/4, -5/9, +5/5, -5/4, +5/5, -5/4, +5/5, -5/4, w5, -47/5; w5, (-4,0)/4, (-0.5,+3)/5,
    (-0.5,-3)/4, (+1,+2)/5, (-1,0)/4, (+1,-2)/5, (-1,+2)/4, (+1,-2)/5, (-1,+2)/4, w5, (+5,-2)/5
right lower arm: w5, +7.5/4, +7.5/9, -7.5/5, +7.5/4, -7.5/5, +7.5/4, -7.5/5, +7.5/4, w5, -15/5
left lower leg: w14, -10/8, +30/7, -30/4, +30/8, -20/4
right lower leg: w10, -10/9, +30/6, -30/4, +30/8, -20/4
left upper leg, right upper leg: counter
)";

// From key frame 20 to 45 the body goes down and up by 2 while the upper arms are shifted by the
// opposite amount in the same key frames. That keeps the shoulders level, so the two lines have to
// stay in step.
inline constexpr std::string_view sitAction11 = R"(
body: w10, -5/4, w30, +5/5; w10, (-3,0)/5, w5, (0,-2)/5, (0,+2)/5, (0,-2)/5, (0,+2)/5, (0,-2)/5, (+3,+2)/5
head: w10, -4/5, +6/5, -2/15, +2/5
left upper arm: counter; +37/5, +10/5, +10/5, -5/5, -5/5, +5/5, -5/5, +5/5, -5/5, w5, -10/5, -37/5; w10,
    (-3,0)/5, w5, (0,+2)/5, (0,-2)/5, (0,+2)/5, (0,-2)/5, (0,+2)/5, (+3,-2)/5
left lower arm: +41/5, +40/5, -10/5, w30, +10/5, -40/5, -41/5; w5, (-3,-3)/5, w85, (+3,+3)/5
right upper arm: counter; w15, +17/5, -5/5, +5/5, -10/5, +10/5, -17/5; w10, (-3,0)/5, w5, (0,+2)/5,
    (0,-2)/5, (0,+2)/5, (0,-2)/5, (0,+2)/5, (+3,-2)/5
right lower arm: w10, +23/5, +32/5, -25/5, +10/5, -10/5, +10/5, -17/5, -23/5
left upper leg, right upper leg: counter
)";

// One line drives both upper arms, but from different starting angles: its +32 takes the left one
// from -7 to 25 and the right one from 33 to 65. Without "counter" they follow the slight lean of
// the body.
inline constexpr std::string_view sitAction12 = R"(
body: -2.5/10, +2.5/10; (0,+2)/5, (0,-2)/5, (0,+2)/5, (0,-2)/5
head: -2/5, +2/15
left upper arm, right upper arm: +32/5, +5/5, -5/5, +5/5, -5/5, w16, -32/9; (0,+2)/5, (0,-2)/5, (0,+2)/5,
    (0,-2)/5, (0,+2)/5, w16, (0,-2)/9
left lower arm: +15/5, +21/5, -21/5, +21/5, -21/5, w16, -15/9
right lower arm: +20/5, +10/5, -10/5, +10/5, -10/5, w16, -20/9
left lower leg: w10, -10/9, +30/6, -30/4, +30/8, -20/4
right lower leg: w5, -10/9, +30/6, -30/4, +30/8, -20/4
left upper leg, right upper leg: counter
)";

// The upper arms are shifted but have no turns of their own; what turns them is the "counter"
// alone. The lower arms do the bending: the left goes from 29 over 80 and 100 to 110 and waits,
// the right from 25 over 60 and 90 to reach 110 at key frame 40.
inline constexpr std::string_view sitAction13 = R"(
body: -10/11, w29, +10/5; (-7,-2)/11, (0,+2)/11, (0,-4)/4, (0,+4)/5, (0,-2)/5, (+1,+2)/2, (+6,0)/3
head: +5/3, +3/8, +4/5, -4/6, +4/4, -4/5, +4/5, -4/4, -8/5; (+6,0)/11, w25, (-6,0)/9
left upper arm: counter; (-4,-5)/3, (-5,0)/3, (-2,0)/5, w5, (0,+1)/6, (0,-5)/4, (0,+5)/5, (0,-5)/5, w4,
    (+11,+9)/4
left lower arm: +51/3, +20/3, +10/5, w29, -10/4, -20/3, -51/3
right upper arm: counter; (-4,0)/3, (-5,0)/3, (-4,0)/5, w5, (0,+1)/6, (0,-4)/4, (0,+4)/5, (0,-4)/5, w4,
    (+12,+3)/4, (+1,0)/3
right lower arm: +35/3, +30/3, w29, +20/5, -20/4, -30/3, -35/3
left lower leg: w10, +20/6, -30/6, +30/4, -30/5, +30/5, -20/4
right lower leg: w10, -10/6, +30/6, -30/4, +30/5, -30/5, +10/4
left upper leg, right upper leg: counter
)";

// Body, head and the shifts of the upper arms share one rhythm of 10 + 5 + 45 + 15 = 75 key
// frames, which the picture in Person::sitAction14() follows as well. The arms' own turns take 85,
// so move() settles the upper arms from 82 on.
inline constexpr std::string_view sitAction14 = R"(
body: w10, -5/5, w45, +5/15; w10, (-3,0)/5, w45, (+3,0)/15
head: w10, -3/5, w45, +3/15; w10, (-3,0)/5, w45, (+3,0)/15
left upper arm: counter; +22/5, +5/5, w5, +15/5, w10, -5/5, w5, -10/7, -10/4, +10/4, -10/5, +5/15, w5,
    -22/5; w10, (-3,0)/5, w45, (+3,0)/15
left lower arm: w5, +36/5, w5, -20/5, w10, +25/5, w5, +20/7, -20/4, +20/4, -20/5, -5/15, -36/5
right upper arm: counter; +27/5, +5/5, w5, +15/5, w10, -15/5, +10/4, w4, -10/4, +10/4, w9, -10/15, -5/5,
    -27/5; w10, (-3,0)/5, w45, (+3,0)/15
right lower arm: w5, +25/5, w5, -20/5, w10, +35/5, -10/4, -15/4, +20/4, -5/4, -10/4, w5, +5/15, -25/5
left upper leg, right upper leg: counter
)";

// "counter" undoes turns but not shifts, so the upper legs carry the body's second track with
// reversed signs: (-2,0) against (+2,0), (0,-1) against (0,+1) and so on. That keeps them in place
// on the chair while the body moves; a change to one line needs the same change in the other.
inline constexpr std::string_view sitAction15 = R"(
body: w5, -5/5, -5/5, w15, +5/5, +5/5; w5, (-2,0)/5, (0,-1)/2, (-1.5,0)/3, w15, (+1.5,+1)/5, (+2,0)/5
head: -3/5, -7/7, w23, +7/5, +3/5; w5, (-7,0)/7, w23, (+7,0)/5
left upper arm: counter; w5, -3/5, +3/30; w5, (-4,0)/5, (+4,0)/30
left lower arm: w5, +11/5, w5, +15/5, -15/5[back-out], +15/5, -15/5[back-out], -11/10
right upper arm: counter; +12/5, +30/5, w24, -35/5, -7/5; w5, (-2,0)/5, (-4,+1)/5, w14, (+2,0)/2, (+2,-1)/3,
    (+2,0)/5
right lower arm: +35/5, -25/5, -5/7, w12, +10/3, -10/3, -5/9
left upper leg, right upper leg: w5, (+2,0)/5, (0,+1)/2, (+1.5,0)/3, w15, (-1.5,-1)/5, (-2,0)/5; counter
)";

// By which a figure settles on its chair.
inline constexpr std::string_view settle[] = {
    R"(
head, back hair: to 1/15, to 0/15
left upper arm: set -5; to -3/15, to -5/15
left lower arm: set 27; to 25/15, to 27/15
right upper arm: set 33; to 34/15, to 33/15
right lower arm: set 25; to 23/15, to 25/15
left upper leg, right upper leg: set 80
left lower leg: set -90; to -80/15[sine], to -90/15[sine]
right lower leg: set -70; to -80/15[sine], to -70/15[sine]
)",
    R"(
body: (0,2)/15, (0,-2)/15
left upper arm: set -5; to -3/15, to -5/15
left lower arm: set 27; to 23/15, to 27/15
right upper arm: set 33; to 36/15, to 33/15
right lower arm: set 25; to 20/15, to 25/15
left upper leg, right upper leg: set 80; (0,-2)/15, (0,2)/15
left lower leg, right lower leg: set -80
)",
    R"(
head, back hair: to -2/10, to 0/5, to -1.5/5, to 0/5, to -1.5/5, to 0/3, w12
left upper arm: set -5; to -20/14, to 5/12, to -10/11, to -5/8
left lower arm: set 27; to 60/14, to 30/12, to 40/11, to 27/8
right upper arm: set 33; to 100/10, to 70/3, to 100/7, to 70/6, to 90/4, to 70/4, to 33/11
right lower arm: set 25; to 15/10, to 40/3, to 15/6, to 25/26
left upper leg, right upper leg: set 80
left lower leg: set -80; to -85/23[sine], to -80/22[sine]
right lower leg: set -80; to -90/23[sine], to -80/22[sine]
)",
    R"(
body: w10, to 2/5, to 0/5, to 2/5, to 0/5, w10
left upper arm: set -7; w10, to -5/5, to -7/5, to -5/5, to -7/5, w10
left lower arm: set 29; w10, to 27/5, to 29/5, to 27/5, to 29/5, w10
right upper arm: set 33; to 70/10, to 80/5, to 70/5, to 80/5, to 70/5, to 33/10
right lower arm: set 25; to 100/10, w20, to 25/10
left upper leg, right upper leg: set 80
left lower leg: set -80; to -60/10[sine], to -90/5[sine], to -60/5[sine], to -90/5[sine], to -60/5[sine],
    to -80/5[sine], w5
right lower leg: set -80; to -90/10[sine], to -60/5[sine], to -90/5[sine], to -60/5[sine], to -90/5[sine],
    to -80/5[sine], w5
)",
};

} // namespace gestures
