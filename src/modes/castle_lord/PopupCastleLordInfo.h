#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Label;
class PlayerRow;

/// A castle of the player's own, opened with its id: what it brings, who defends it, and for how long nobody
/// may attack it.
class PopupCastleLordInfo : public DialogWith<int> {
public:
    Ref<Label> txtCastleName, txtRank;
    Ref<PlayerRow> pnlLord;
    Ref<CountTimerComp> txtStatus;    // how long it is still protected
    Ref<CountTimerComp> txtIdleTime;  // how long income has been piling up
    Ref<SceneObject> pnlResourceAcquiring, pnlPerks;
    Ref<Button> btnCollect;

    void OnClickedDefenseTeam();
    void OnClickedBattleLog();
    void OnClickedManagePerks();
    void OnClickedCollectResource();

    void Init() override;
    void Shown() override;

private:
    void ShowStatus();
    void CountIdleTime();
    void ShowPerks();
    void OnReceiveLostOwnership(int castleId);

    int castleId_ = 0;
    Claim claim_{this}, fame_{this};
};

}  // namespace talvenor
