#pragma once

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class UILeaderboardComp;
struct CacheLeaderboardEntry;

/// The players who have earned the most chests on this month's trail.
class UITrailAscensionBoard : public Component {
public:
    Ref<SceneObject> leaderboardContent;
    Ref<UILeaderboardComp> leaderboardMe;

    /// Fetches the list, and then opens this panel.
    void OnClickedLeaderboard();
    void Hide();

private:
    void Show(const List<std::shared_ptr<CacheLeaderboardEntry>>& entries);
};

}  // namespace talvenor
