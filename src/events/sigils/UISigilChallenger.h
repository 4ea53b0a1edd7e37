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

/// Over the screen of the lost sigils: whom to win them from. The player is offered one at a time, who stays
/// until he has been fought or, for a few gems, exchanged for another.
class UISigilChallenger : public Component {
public:
    Ref<PlayerRow> player;
    Ref<UIFormationComp> team;
    Ref<Label> txtChallengeTime;
    Ref<Button> btnRefresh, btnChallenge;

    /// With the one who is offered already, or somebody new.
    void Show();
    void OnClickedRefresh();
    void OnClickedChallenge();
    void OnClickedExit();

    /// How many battles are left today, of how many.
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
