#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace talvenor {

class Label;

/// A tab for one of several teams.
struct SetupTeamTab : Component {
    Ref<Label> txtTeam;
    Ref<SceneObject> Mark, Won;

    void Show(int team, bool isChosen, bool hasWon, std::function<void()> choose);
};

}  // namespace talvenor
