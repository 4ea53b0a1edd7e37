#pragma once

#include <vector>

#include "engine/math/Rect.h"

namespace talvenor {

class Camera;
class Drawable;
class Painter;

/// What the player sees, measured in the units that Painter explains. Without a window it is 1080 x 1920.
class Screen {
public:
    static Vector2 Size();
    /// The window, or the picture to be made, has so many pixels.
    static void SetPixels(int width, int height);
    static float PixelsPerUnit();

    /// False when nobody will ever look: then effects need not even move.
    static bool IsWatched();
    static void SetWatched(bool watched);

    /// The canvases and other things before the world, in the order they are drawn.
    static std::vector<Drawable*> OnTop();
    /// Everything there is to see at this moment.
    static void Draw(Painter& painter);
    /// What one camera sees of the world.
    static void Draw(Painter& painter, const Camera& camera);
};

}  // namespace talvenor
