#pragma once

// How large an image is, before anyone unpacks it.

#include "engine/Geometry.h"

#include <optional>
#include <string_view>

namespace engine {

// Nothing for what is no whole PNG or JPEG, and for one with a side that no device can show: a few bytes may
// claim any size.
std::optional<Size> imageSize(std::string_view bytes);

} // namespace engine
