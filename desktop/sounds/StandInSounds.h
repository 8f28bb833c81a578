#pragma once

// The sounds that stand in for those made elsewhere, as lists of notes.
//
//   instrument "bell" sine rise 0.002 fade 0.9 over 2.76 0.4    its wave, and a tone over it: 2.76 times as
//                                                               high, 0.4 times as strong
//   instrument "ah" saw holds fade 0.05 band 800 band 1200      sounds as long as its note, through a mouth
//   "Sound/ogg/Coins.ogg" beat 0.1                              a sound; beats are seconds unless told so
//     "bell" step 0.5 level 0.8 C6 E6 - C5+G5                   the notes, half a beat each
//     "ah" at 4 at 12 pan -0.3 A3>E3 _ 900>300                  begins at these beats; glides; Hz
//
// `-` is a rest, and `_` makes the note before it longer. A sound that repeats has its length: `round 32`.
// One that is to be softer, or louder, than the others says by how many decibels: `louder -6`.

#include "engine/system/Sound.h"

namespace desktop {

std::shared_ptr<engine::SoundSource> standInSounds();

} // namespace desktop
