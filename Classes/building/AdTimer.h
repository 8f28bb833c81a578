#pragma once

class Building;

// Counts down the wait for the next rewarded video, and keeps the ground shop's sign and an open question
// about the video in step with it.
class AdTimer {
public:
    void pass(float dt) { ad_time += dt; }
    // Does its work once in a whole second.
    void check(Building& building);

private:
    float ad_time = 0, ad_time_mark = 0;
};
