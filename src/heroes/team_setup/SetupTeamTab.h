#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace talvenor {

class Label;

/// One of several teams that a stage needs, to be chosen.
struct SetupTeamTab : Component {
    Ref<Label> txtTeam;
    Ref<SceneObject> Mark, Won;

    void Show(int team, bool isChosen, bool hasWon, std::function<void()> choose);
};

}  // namespace talvenor
