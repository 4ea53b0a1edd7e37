#pragma once

#include <memory>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Material;

/// Shifts the picture on a material by `offset`, which other code may change.
class OffsetUVs : public Component {
public:
    std::shared_ptr<Material> mat;  // the object's material, unless code sets another
    Vector2 offset{0};

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;
};

/// Scrolls the picture on a material. Speeds are in pictures a second.
class ScrollUVs : public OffsetUVs {
public:
    float USpeed = 0, VSpeed = 0;
    void OnFrame() override;
};

}  // namespace talvenor
