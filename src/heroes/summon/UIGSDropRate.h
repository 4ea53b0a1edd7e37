#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// What the grand summon can bring, and how likely. The first two are the heroes that the player can choose.
class UIGSDropRate : public Component {
public:
    Ref<SceneObject> pnlItems;

    void OnEnabled() override;
};

}  // namespace talvenor
