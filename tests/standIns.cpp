// Tests and benchmarks have the desktop program's pictures.

#include "desktop/pictures/StandIns.h"

[[maybe_unused]] static const bool used = (desktop::useStandInPictures(), true);
