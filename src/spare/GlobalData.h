#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Keeps its object when the scene changes. Of several objects with the same name only the first stays.
struct GlobalData : Component {
    void OnCreated() override;
};

}  // namespace talvenor
