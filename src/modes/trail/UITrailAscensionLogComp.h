#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

struct PFBattleLogInfo;

/// Lists the players who have won a floor of the trail, with their battles.
class UITrailAscensionLogComp : public Component {
public:
    Ref<SceneObject> logContent;

    /// Fetches the list from the server each time.
    void Fetch(int floor);
    void LoadUI(List<std::shared_ptr<PFBattleLogInfo>> logs, int floor);
    void Hide();
};

}  // namespace talvenor
