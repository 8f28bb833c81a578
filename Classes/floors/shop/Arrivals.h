#pragma once

// When customers come to a cooking shop, and how many it takes.

// Seconds between two of them.
float arrivalAtHome(int attraction, int freeChairs);
inline constexpr int chairsThatDraw = 4; // more free ones bring nobody sooner
float arrivalOnVisit(int attraction, int orders);
inline constexpr float arrivalInRush = 2;
// With less, nobody comes.
inline constexpr int leastAttraction = 5;

// How many may be in the shop at once swells and ebbs with the number who have been let in.
class AdmissionWave {
public:
    // `room` is what the shop is good for. Each yes counts as one who came in.
    bool admits(int present, int room);
    int enterCap() const { return cap_; }

private:
    void advance(int room);

    int cap_ = 1, count_ = 0;
};
