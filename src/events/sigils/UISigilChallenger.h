#pragma once

#include <memory>

#include "events/sigils/SigilOpponents.h"
#include "items/Claim.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Button;
class Label;
class PlayerRow;
class UIFormationComp;
struct ElderTreeInfo;

/// A panel that shows the opponent to win sigils from. The opponent stays until the battle or the end of the
/// day, unless the player pays a few gems for another one.
class UISigilChallenger : public OverPanel {
public:
    Ref<PlayerRow> player;
    Ref<UIFormationComp> team;
    Ref<Label> txtChallengeTime;
    Ref<Button> btnRefresh, btnChallenge;

    /// Shows the current opponent, or looks for a new one.
    void Show();
    void OnClickedRefresh();
    void OnClickedChallenge();
    void OnClickedExit() { Hide(); }

    /// Returns how many battles are left today, and how many there are each day.
    static std::pair<int, int> Attempts();

private:
    void ShowLoading();
    void RandomOpponentVisual();
    void Keep(const std::shared_ptr<PlayerMatchmakeProfile>& profile, const HeroTeam& heroes);
    void LoadUI(const PlayerMatchmakeProfile& profile, const HeroTeam& heroes);
    void SetUpTeam(std::shared_ptr<ElderTreeInfo> tree);

    SigilOpponents opponents_{this};
    Claim claim_{this};
    bool isSearching_ = false;
};

}  // namespace talvenor
