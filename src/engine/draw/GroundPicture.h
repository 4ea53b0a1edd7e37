#pragma once

#include <string>

#include "engine/draw/Material.h"

namespace talvenor {

/// A picture that lies on the ground, for a camera that looks forward.
class GroundPicture : public Renderer {
public:
    std::string picture;  // the path of an SVG file below Pictures/
    Vector2 size{1, 1};
    int strips = 24;  // more of them make long straight edges smoother

    void Draw(Painter& painter, const Camera* camera) override;
};

}  // namespace talvenor
