#pragma once

#include <memory>

#include "events/sigils/SigilOpponents.h"
#include "items/Claim.h"

namespace talvenor {

class Button;
class Label;
class PlayerRow;
class UIFormationComp;
struct ElderTreeInfo;

/// A panel over the screen of the lost sigils: the opponent to win them from. There is one at a time, who
/// stays until he has been fought or, for a few gems, exchanged for another.
class UISigilChallenger : public Component {
public:
    Ref<PlayerRow> player;
    Ref<UIFormationComp> team;
    Ref<Label> txtChallengeTime;
    Ref<Button> btnRefresh, btnChallenge;

    /// Shows the current opponent, or looks for a new one.
    void Show();
    void OnClickedRefresh();
    void OnClickedChallenge();
    void OnClickedExit();

    /// Returns how many battles are left today, and how many there are each day.
    static std::pair<int, int> Chances();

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
