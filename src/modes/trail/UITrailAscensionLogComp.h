#pragma once

#include <memory>

#include "engine/values/List.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

struct PFBattleLogInfo;

/// Lists players who have won a floor of the trail, with their battles.
class UITrailAscensionLogComp : public OverPanel {
public:
    Ref<SceneObject> logContent;

    /// Fetches the list from the server each time.
    void Fetch(int floor);
    void LoadUI(List<std::shared_ptr<PFBattleLogInfo>> logs, int floor);
};

}  // namespace talvenor
