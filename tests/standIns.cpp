// Tests and benchmarks have the desktop program's pictures and sounds.

#include "desktop/pictures/StandIns.h"
#include "desktop/sounds/StandInSounds.h"

[[maybe_unused]] static const bool used =
    (desktop::useStandInPictures(), engine::setSoundSource(desktop::standInSounds), true);
