#pragma once

// Makes sounds out of waves and noise: each is a score of notes.

#include <string>
#include <utility>
#include <vector>

namespace desktop {

struct Instrument {
    enum Wave { sine, triangle, saw, noise };
    Wave wave = sine;
    float rise = 0.002f;                                 // seconds until it is at its loudest
    float fade = 0.3f;                                   // and then until it can't be heard
    bool holds = false;                                  // fades only when the note has ended
    std::vector<std::pair<float, float>> overtones = {}; // how many times the pitch, and how strong
    // Only what lies around these pitches is heard, as from a mouth. Noise without any has the note's.
    std::vector<float> bands = {};
};

struct Note {
    const Instrument* instrument = nullptr;
    double start = 0, length = 0; // in seconds
    float from = 0, to = 0;       // Hz; it glides
    float level = 1;
    float pan = 0; // -1 is left, 1 right
};

struct Score {
    std::vector<Note> notes;
    double round = 0;     // it repeats after so many seconds, and what still rings goes on at its start
    float loudness = -22; // in decibels below the loudest possible
};

// The bytes of a wave file.
std::string render(const Score& score);

} // namespace desktop
