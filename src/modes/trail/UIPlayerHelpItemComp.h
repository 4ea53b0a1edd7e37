#pragma once

#include <memory>

#include "ui/widgets/PlayerRow.h"

namespace talvenor {

class Button;
struct PFBattleLogInfo;
struct TrailAscensionPlayerHelpInfo;

/// Another player on the trail: who calls for help, who has given or received it, or who has won a floor.
class UIPlayerHelpItemComp : public PlayerRow {
public:
    Ref<Label> txtFloorRequest;
    Ref<Button> btnHelp, btnStatistics;

    std::shared_ptr<TrailAscensionPlayerHelpInfo> playerInfo;

    void LoadUI(const std::shared_ptr<TrailAscensionPlayerHelpInfo>& info, bool callsForHelp);
    /// Whoever has won there.
    void LoadUI(const std::shared_ptr<PFBattleLogInfo>& log, int floor);

    void OnClickedSendHelp();
    void OnClickedShowBattleStatistics();
};

}  // namespace talvenor
