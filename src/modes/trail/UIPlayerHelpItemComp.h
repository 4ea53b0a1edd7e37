#pragma once

#include <memory>

#include "ui/widgets/PlayerRow.h"

namespace talvenor {

class Button;
struct PFBattleLogInfo;
struct TrailAscensionPlayerHelpInfo;

/// A player on the trail who calls for help, has given or received it, or has won a floor.
class UIPlayerHelpItemComp : public PlayerRow {
public:
    Ref<Label> txtFloorRequest;
    Ref<Button> btnHelp, btnStatistics;

    std::shared_ptr<TrailAscensionPlayerHelpInfo> playerInfo;

    void LoadUI(const std::shared_ptr<TrailAscensionPlayerHelpInfo>& info, bool callsForHelp);
    /// Shows a player who has won a floor.
    void LoadUI(const std::shared_ptr<PFBattleLogInfo>& log, int floor);

    void OnClickedSendHelp();
    void OnClickedShowBattleStatistics();
};

}  // namespace talvenor
