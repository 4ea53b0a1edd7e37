#include "battle/presentation/InvisibleMaterials.h"

#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

void InvisibleMaterials::AddNew(const Ref<SceneObject>& model) {
    if (!model) return;
    for (const Ref<Renderer>& part : model->GetAllInChildren<Renderer>(true)) {
        auto shimmer =
            part->material ? std::make_shared<Material>(*part->material) : std::make_shared<Material>();
        shimmer->colors["_Color"] = transCol;
        shimmer->colors["_Emission"] = transEmissCol;
        caches_.push_back({part, part->material, shimmer});
        part->material = std::move(shimmer);
    }
}

/// Restores the looks of all parts, except parts that have got another look from a skill meanwhile.
void InvisibleMaterials::Reset() {
    for (const CachingMaterials& cached : caches_)
        if (cached.part && cached.part->material == cached.shimmer) cached.part->material = cached.own;
    caches_.clear();
}

}  // namespace talvenor
