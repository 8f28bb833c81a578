#pragma once

#include "engine/scene/Label.h"

// Makes a label as much smaller as it has to be for this width: names and translations come in all lengths.
inline engine::Label* fitted(engine::Label* label, float width) {
    label->setScale(label->size().w > width ? width / label->size().w : 1);
    return label;
}
