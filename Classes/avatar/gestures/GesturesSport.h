/*
 * Notes the sport movements as text, which the methods of the same name hand on to be played; the
 * ball's tracks go through readTrack. A line names one or more limbs, then its keys: commas put
 * keys one after another, semicolons start a track that runs alongside. The number after the slash
 * is the length. Signed turns and bracketed shifts add to what is there, while "set" and "to" give
 * an angle outright, and w waits. Lines below "men:" or "women:" are for these figures.
 */
#pragma once

// What players do.

#include <string_view>

namespace gestures {

// Four fixed angles without lengths: a pose, not a movement.
inline constexpr std::string_view readyToBowling = R"(
left upper arm: set 40
left lower arm: set 120
right upper arm: set 95
right lower arm: set 90
)";

// The head turns by 3 + 7 + 3 + 4 + 2 = 19 while the body goes to -19 in the same five steps, so
// the two cancel out. Men and women both slide 60 to the left and 6 down, and nothing brings them
// back.
inline constexpr std::string_view setBowlingAction = R"(
head: set 0; (13.5,-3)/30; +3/3, +7/3, +3/3, +4/3, +2/3
back hair: (9,3)/30; +3/3, +7/3, +3/3, +4/3, +2/3
left upper arm: set 0; +23/3, -3/3, -22/3, -41/3, -18/3
left lower arm: set 0; +48/3, -18/3, -2/3, -21/3, -3/3
right upper arm: set 0; w3, -33/3, +43/3, +54/3, +37/3, +50/3
right lower arm: set 110; -47/3, -68/3, -9/3, +10/3, +9/3
men:
body: (-19,0)/3, (-19,-2)/3, (-10,-2)/3, (-8,-3)/3, (-4,1)/3; to -3/3, to -10/3, to -13/3, to -17/3,
    to -19/3
left upper leg: set 0; -22/3, +54/3, +5/3, +6/3, +4/3
left lower leg: set 0; -5/3, -3/3, -10/3, -9/3, +2/3
right upper leg: set 0; +43/3, -38/3, w3, +1/3, -4/3
right lower leg: set 0; -20/3, +15/3, -15/3, -4/3, +4/3
women:
body: (-19,0)/3, (-19,-2)/3, (-9.5,-2)/3, (-8.5,-3)/3, (-4,1)/3; to -3/3, to -10/3, to -13/3, to -17/3,
    to -19/3
left upper leg: set 0; -22/3, +27/3, w3, +7/3, w3
left lower leg: set 0; -5/3, +10/3, w3, -2/3, -2/3
right upper leg: set 0; +43/3, -28/3, w3, -1/3, 0/3
right lower leg: set 0; -20/3, +5/3, -5/3, w3, -15/3
)";

// Both upper arms get the same four turns, so the angle between them stays 60 and the hands keep
// together on the club.
inline constexpr std::string_view setGolfAction2 = R"(
left upper arm: set -20; -15/1, +15/1, +15/1, -15/1
left lower arm: set -30
right upper arm: set 40; -15/1, +15/1, +15/1, -15/1
)";

// Each track lasts 60 and its turns and shifts add up to 0, so the loop closes without a jerk. A
// changed key needs its counterpart elsewhere in the track.
inline constexpr std::string_view setCatchBallAlone = R"(
body: (3,0)/10, (-5,0)/10, (0,0)/20, (5,0)/6, (-3,0)/4, (0,0)/10; +5/10, -5/10, 0/5[sine-out],
    +5/11[sine-out], -5/4, +5/6, -5/4, 0/10
head: -10/10, +5/10, +17/16, -7/4, -15/6, +5/4, +5/10
left upper leg: +5/10, -5/10, -3/16, +3/4, -5/6, +5/14
left lower leg: -10/10, +10/10, -5/16, +5/4, 0/20
left upper arm: set -10; -5/10, -7.5/5, +7.5/5, -9/16, +4/4, 0/6, 0/4, +10/5, 0/5
left lower arm: 0/10, +15/5, 0/5, +15/16, -5/4, -10/6, 0/4, -15/5, 0/5
right upper arm: -5/10, +52.5/5, +27.5/5, +25/5[bounce-out], -2/5, +6.2/6, +11.2/4, +2.1/3,
    -47.5/3[sine-out], -20/4, -30/5, -20/5
right lower arm: set 10; +100/10, -50/5, -30/5, -30/5, 0/5, +10/6, +30/4, -15/6, +35/4, -30/5, -20/5
right upper leg: -5/10, 0/10, 0/16, +5/4, -5/6, +5/4, 0/5, 0/5
right lower leg: -3/10, +8/10, -10/16, +3/4, +2/6, 0/14
)";

// The shifts add up to (0,0) in 60 frames: 67 to one side and 67 back, 152 up and 152 down.
// Otherwise the ball would drift away from the hand with each loop.
inline constexpr std::string_view practiceBallFlight =
    R"((18.5,16)/5, (7.5,26)/5, (30,2)/5, (11,5)/5, (0,103)/5[sine-out], (0,-65)/18[back-in], (-5,-45)/3,
(-6,-3)/4, (-8.8,-16.8)/2, (-18.2,-20.2)/3, (-29,-2)/5)";

// The turns add up to 360 in 60 frames, one full turn for each flight.
inline constexpr std::string_view practiceBallSpin = R"(-40/5, +30/15, +335/26, -25/4, +60/10)";

// --- Played by nobody so far

inline constexpr std::string_view battingAction = R"(
body: scale (0.75,1)/6, scale (1,1)/6
left upper arm: scale (0.1,0.1)/6, scale (1,1)/6
left lower arm: -90/6, +90/6; scale (0.1,0.1)/6, scale (1,1)/6
right upper arm: +90/6, -90/6
right lower arm: -150/6, +150/6
)";

// Each track lasts 6 and its turns add up to 0. The lower arms shrink and grow back on the way.
inline constexpr std::string_view setGolfAction1 = R"(
left upper arm: set -20; -100/1.5, +140/2.5, +60/1, -100/1
left lower arm: set -45; +30/3, -200/2, +170/1; w3, scale (0.4,0.4)/2, scale (1,1)/1
right upper arm: set 70; -170/1.5, +190/2.5, +40/1, -60/1
right lower arm: +30/1.5, -30/2.5, -30/1, +30/1; scale (0.5,0.5)/1, w0.5, scale (1,1)/1, w3.5
)";

// The right arm snaps forward in frames 20 to 23, by -84 and -90, and the ball leaves the hand at
// 23.
inline constexpr std::string_view setCatchBallAction1 = R"(
body: (2,0)/10, (-4,-1)/13, (2,1)/13, w23
head: -3/10, +6/13, -3/12, w23
left upper arm: set -10; +72/6, -10/10, -32/7, -30/12, w23
left lower arm: set 10; +30/6, -10/10, -20/19, w23
right upper arm: set 10; +40/10, +50/10, -84/3, -16/6, +10/6, w23
right lower arm: +120/4, -20/16, -90/3, -10/12, w23
left upper leg: +20/12, -35/8, +15/15, w23
left lower leg: -15/12, +15/8, w38
right upper leg: -5/12, +15/8, -10/15, w23
right lower leg: -5/20, +5/15, w23
)";

// Lasts 23 frames and carries the ball by (-10,44), from (15,30) to (5,74), where the throw
// begins.
inline constexpr std::string_view windUp =
    R"((2,4)/3, (4,8)/3, (4,10)/3, (2,12)/3, (-4,10)/4, (-8,4)/4, (-10,-4)/3)";

// The 23 frames of waiting match the wind-up of setCatchBallAction1, and both arms run to 58 there
// as here, so two players who start together stay together.
inline constexpr std::string_view setCatchBallAction2 = R"(
body: w23, -4/5, -8/5, +3/5, +2/5, +3/5, +2/5, +2/5; w23, (3,0)/5, (6,-2)/5, (-2,0)/5, (-2,1)/5, (-2,1)/5,
    (-2,0)/5, (-1,0)/5
head: set -5; w23, +5/5, +5/5, -4/5, -2/5, -2/5, -1/5, -1/5
left upper arm: set -10; w23, -35/5, +10/5, +5/5, +5/5, +5/5, +5/5, +5/5
left lower arm: set 10; w23, +20/5, +10/5, -5/5, -10/5, -5/5, -5/5, -5/5
right upper arm: set 10; w23, +45/5, +29/5, -64/5, +10/5, -10/5, -10/10
right lower arm: w23, +110/5, -10/5, -100/5, +10/5, -5/5, -5/5, 0/5
left upper leg: w23, +10/5, +5/5, -5/5, -3/5, -3/5, -2/5, -2/5
left lower leg: set -10; w23, -5/5, -5/5, +2/5, +2/5, +2/5, +2/5, +2/5
right upper leg, right lower leg: w23, -5/5, -5/5, +2/5, +2/5, +2/5, +2/5, +2/5
)";

} // namespace gestures
