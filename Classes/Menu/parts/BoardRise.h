#pragma once

// How far a board that points at something on a storey is lifted at the building's zoom, by whether it hangs
// below that or stands above it.
constexpr float boardRise(bool below, float zoom) {
    if (zoom > 1.35f || zoom < 0.24f) return 0;
    if (below) return (zoom > 0.9f ? 10.f : zoom > 0.4f ? 25.f : 15.f) / zoom - 100 * zoom;
    return (zoom > 0.9f ? 10.f : zoom > 0.3f ? 30.f : 25.f) / zoom + 100 * zoom;
}
