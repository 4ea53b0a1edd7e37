#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class Label;
class Slider;
class UIPlayerInfoComp;
struct ClanTowerDefenseBasePlayer;

/// A base of a tower: who defends it with which team. On days of preparation players place their own
/// team here, and leaders can move any team; on days of battle the player attacks the enemy's.
class UIClanTowerBaseSetupTeamComp : public Component {
public:
    Ref<UIPlayerInfoComp> playerComp;
    Ref<SceneObject> heroContent, txtFreePlace;
    Ref<Button> btnSetting, btnDeploy, btnMove, btnEditFormation, btnAttack;
    Ref<SceneObject> pnlSetting;  // what can be done with the team
    Ref<SceneObject> pnlBattle;   // how the team has defended it
    Ref<Label> txtNumDefSuccess, txtNumDefFailed, txtStatusConquest, txtDefBaseStatus, txtWarTicketRemain;
    Ref<Slider> statusConquest;

    using Base = std::shared_ptr<ClanTowerDefenseBasePlayer>;
    void LoadUIPreparePhase(int tower, const Base& base);
    void LoadUIBattlePhase(int tower, const Base& base, bool isOpponent);

    void OnClickedSetting();
    void OnClickedDeploy();
    void OnClickedEditFormation();
    void OnClickedMoveTeam();
    void OnClickedOpenUIMoveTeam();
    void OnClickedWithdraw();
    void OnClickedAttack();

    void OnDisabled() override;

private:
    void ShowTeam(bool isBattle);
    void ShowSettings(bool isShown);
    void ShowButtons(bool deploys, bool moves, bool attacks);
    void SetUpTeam() const;

    int towerId = 0;
    bool isOpponentBase = false;
    Base defBase;
};

}  // namespace talvenor
