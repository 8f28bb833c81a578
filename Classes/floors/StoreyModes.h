#pragma once

class GameFloor;
class Storeys;

// Work on one storey while the rest of the building is darkened: decorating it, or setting out food.
class StoreyModes {
public:
    enum Work { none, interior, display };

    explicit StoreyModes(Storeys& storeys) : storeys_(storeys) {}

    Work work() const { return work_; }
    int storey() const { return storey_; } // 0 until one has been chosen

    // The whole building is darkened, and waits for a storey to be chosen.
    void decorate();
    // On this storey; also from another one.
    void begin(Work work, GameFloor& storey);
    // Back to the building, with the storey that was worked on as the one in view.
    void finish();

    // What a mode of the building shows of the storeys. The ordinary view ends all work.
    void showMode(int mode);

private:
    void darken(bool dark);
    void tidyUp();

    Storeys& storeys_;
    Work work_ = none;
    int storey_ = 0;
};
