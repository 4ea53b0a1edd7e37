#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Its object outlives the scene. Of one name there is only the first.
struct GlobalData : Component {
    void OnCreated() override;
};

}  // namespace talvenor
