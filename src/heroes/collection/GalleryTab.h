#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// The epic, rare and common heroes, in a list for each rarity. Those that the player doesn't have are grey.
class GalleryTab : public Component {
public:
    Ref<SceneObject> listEpic, listRare, listCommon;

    void OnEnabled() override;
};

}  // namespace talvenor
