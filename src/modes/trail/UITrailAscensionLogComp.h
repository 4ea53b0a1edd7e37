#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

struct PFBattleLogInfo;

/// Who has won a floor of the trail, and how.
class UITrailAscensionLogComp : public Component {
public:
    Ref<SceneObject> logContent;

    /// The list comes from the server each time.
    void Fetch(int floor);
    void LoadUI(List<std::shared_ptr<PFBattleLogInfo>> logs, int floor);
    void Hide();
};

}  // namespace talvenor
