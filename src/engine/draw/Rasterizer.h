#pragma once

#include <cstdint>

namespace talvenor {

class DrawList;

/// Draws a list with the processor alone, for machines without a graphics card and for pictures of the game.
/// `pixels` has the list's size, rows from the top, each `stride` pixels after the one before.
void Rasterize(const DrawList& list, uint32_t* pixels, int stride);

}  // namespace talvenor
