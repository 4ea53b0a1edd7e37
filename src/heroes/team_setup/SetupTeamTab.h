#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Label;

/// One of several teams that a stage needs, to be chosen.
struct SetupTeamTab : Component {
    Ref<Label> txtTeam;
    Ref<SceneObject> Mark, Won;
};

}  // namespace talvenor
