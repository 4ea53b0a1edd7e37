#pragma once

#include "social/bosses/GreatBossPage.h"

namespace talvenor {

class AvatarSlotComp;
class Button;
enum class ClanBossType : int;

/// The two bosses that clans hunt, who has hurt them most, and the ways to fight them.
class PopupClanHunting : public GreatBossPage {
public:
    Ref<Button> btnQuickBattle, btnStartHunting, btnEvent;
    Ref<Label> txtHuntingPointQoD;
    Ref<SceneObject> pnlHuntingPointQoD;
    // The member who has dealt the highest damage today.
    Ref<SceneObject> pnlMain, pnlNotYet, pnlRewardHighestDamage;
    Ref<AvatarSlotComp> topPlayer;
    Ref<Label> txtPlayerName, txtHighestDamage;
    // A panel over the page: the reward for repeating the player's best fight.
    Ref<SceneObject> pnlQuickBattle;
    Ref<Label> txtPreviousDamage, txtPreviousReward;
    // A panel over the page: the Halloween event.
    Ref<SceneObject> pnlEvent;
    Ref<CountTimerComp> txtConclue;

    void OnClickedChallengeBoss() override;
    void OnClickedQuickBattle();
    void OnClickedStartHuntingQoD();
    void OnClickedBattleLog();
    void OnClickedChangeBoss();
    void OnShowHidePnlQickBattle();
    void OnShowHidePnlEventInfo();

    void Shown() override;
    void OnEscapePress() override;

private:
    void Setup();
    void SetActiveUIComponents();
    void GetMembersInfo();
    void LoadHighestDamageDealer();
    void LoadDrops();
    int FightsToday() const;
    bool IsLimited() const;

    ClanBossType curBossType_{57};
    bool isSetupSuccess_ = false;
};

}  // namespace talvenor
