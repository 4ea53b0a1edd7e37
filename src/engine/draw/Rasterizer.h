#pragma once

#include <cstdint>
#include <span>

namespace talvenor {

class DrawList;
struct PixelBox;

/// Draws a list with the processor alone, for machines without a graphics card and for pictures of the game.
/// `pixels` has the list's size, rows from the top, each `stride` pixels after the one before.
void Rasterize(const DrawList& list, uint32_t* pixels, int stride);
/// Draws these areas, and perhaps again what lies between them. All other pixels stay as they are.
void Rasterize(const DrawList& list, uint32_t* pixels, int stride, std::span<const PixelBox> places);

}  // namespace talvenor
