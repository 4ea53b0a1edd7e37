#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class ClientDataPlayer;
class Label;

/// The menu's page to come home to: the campaign's next stage, and the heroes who are going to fight it. They
/// stand on the battlefield behind it already, facing their enemies.
class UIBattleTab : public Component {
public:
    Ref<Label> txtStage, txtPrevStage, txtCurrentStage, txtNextStage;
    Ref<SceneObject> prevStageGO, nextStageGO;
    Ref<Label> txtBattle;
    Ref<Button> btnStartBattle;
    Ref<SceneObject> pnlTeam;

    /// Shows where a stage lies in the campaign, and what the button does there.
    void SetTextStageNode(int stage);
    void OnPlayClick();
    void OnClickedSettings();
    void OnBagClick();
    void OnFastRewardsClick();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFirstFrame() override { Show(); }

private:
    void Show();
    void ShowTeam(const ClientDataPlayer& me);
};

}  // namespace talvenor
