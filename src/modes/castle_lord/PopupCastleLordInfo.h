#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Label;
class PlayerRow;

/// Shows a castle of the player: what it yields, how strong its defenders are, and for how long it is
/// protected from attacks. The parameter is the castle's id.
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
    void ShowIdleTime();
    void ShowPerks();
    void OnReceiveLostOwnership(int castleId);

    int castleId_ = 0;
    Claim claim_{this}, fameClaim_{this};
};

}  // namespace talvenor
