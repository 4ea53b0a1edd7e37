#pragma once

#include "engine/values/List.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class UILeaderboardComp;
struct CacheLeaderboardEntry;

/// The players who have earned the most chests on this month's trail.
class UITrailAscensionBoard : public OverPanel {
public:
    Ref<SceneObject> leaderboardContent;
    Ref<UILeaderboardComp> leaderboardMe;

    /// Fetches the list, and then opens this panel.
    void OnClickedLeaderboard();

private:
    void Show(const List<std::shared_ptr<CacheLeaderboardEntry>>& entries);
};

}  // namespace talvenor
