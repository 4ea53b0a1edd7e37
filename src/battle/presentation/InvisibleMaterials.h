#pragma once

#include <memory>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

namespace talvenor {

class Material;
class Renderer;
class SceneObject;

/// Gives sneaking units a pale shimmer. Reset takes it away again.
class InvisibleMaterials {
public:
    Color transCol{1, 1, 1, 0.4f}, transEmissCol{0.6f, 0.6f, 0.6f, 1};

    void AddNew(const Ref<SceneObject>& model);
    void Reset();

private:
    struct CachingMaterials {
        Ref<Renderer> part;
        std::shared_ptr<Material> own, shimmer;
    };
    std::vector<CachingMaterials> caches_;
};

}  // namespace talvenor
