#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// Every hero that there is, in a list for each rarity; grey are those whom the player lacks.
class GalleryTab : public Component {
public:
    Ref<SceneObject> listEpic, listRare, listCommon;

    void OnEnabled() override;
};

}  // namespace talvenor
