#pragma once

#include "Classes/ui/UpperLayer.h"

struct LevelNews;

// Greets a new level, and shows what it opens. Only its button closes it.
class LevelUp : public UpperLayer {
public:
    explicit LevelUp(int level);

protected:
    void backPressed() override {}

private:
    void addList(const LevelNews& news);
    void createEffect();
    void confirm();

    engine::Sprite* dialog_;
};
