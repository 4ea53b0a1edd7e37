/*
 * Lets one object per name live on across scenes, using a list that all components of this type
 * share.
 */
#include "spare/GlobalData.h"

#include <algorithm>
#include <vector>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(GlobalData);

void GlobalData::OnCreated() {
    static auto& kept = *new std::vector<Ref<SceneObject>>;
    // Objects that are gone leave the list first, or their names would still block a new object.
    std::erase_if(kept, [](const Ref<SceneObject>& object) { return !object || object->IsDying(); });
    if (std::ranges::any_of(kept, [&](const auto& object) { return object->name == Owner().name; }))
        return DestroyNow(&Owner());
    kept.emplace_back(&Owner());
    Owner().KeepBetweenScenes();
}

}  // namespace talvenor
