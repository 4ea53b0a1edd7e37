#pragma once

#include <memory>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Material;

/// Keeps the picture on a material shifted by what animations and other code make of `offset`.
class OffsetUVs : public Component {
public:
    std::shared_ptr<Material> mat;  // that of the object itself unless code gives another one
    Vector2 offset{0};

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;
};

/// Lets the picture on a material run, in pictures a second.
class ScrollUVs : public OffsetUVs {
public:
    float USpeed = 0, VSpeed = 0;
    void OnFrame() override;
};

}  // namespace talvenor
