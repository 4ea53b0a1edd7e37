#pragma once

#include <vector>

#include "engine/math/Rect.h"

namespace talvenor {

class Camera;
class Drawable;
class Painter;

/// What the player sees, measured in the units that Painter explains.
class Screen {
public:
    static Vector2 Size();
    /// Sets how many pixels the window, or the picture to be made, has.
    static void SetPixels(int width, int height);
    static float PixelsPerUnit();

    /// Returns false if nobody watches the screen, as on a server. Then effects don't need to move.
    static bool IsWatched();
    static void SetWatched(bool watched);

    /// Returns the canvases and other things in front of the world, in the order they are drawn.
    static std::vector<Drawable*> DrawablesInFront();
    /// Draws everything that can be seen at this moment.
    static void Draw(Painter& painter);
    /// Draws what one camera sees of the world.
    static void Draw(Painter& painter, const Camera& camera);
};

}  // namespace talvenor
