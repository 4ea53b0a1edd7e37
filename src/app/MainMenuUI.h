#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class CampaignBattle;
class ClientDataPlayer;
class Label;

/// The screen between battles: who the player is and what they own, and the stage that waits for them. Their
/// team stands on the battlefield behind it already, facing the enemies. Whatever changes loads the scene
/// anew.
class MainMenuUI : public Component {
public:
    Ref<Label> txtName, txtLevel, txtGold, txtHeroExp, txtGem, txtStage, txtBattle;
    Ref<SceneObject> pnlTeam;
    Ref<Button> btnBattle;

    void OnPlayClick();

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void ShowTeam(const ClientDataPlayer& me);
    void OnPreparePhase();

    Ref<CampaignBattle> battle_;
};

}  // namespace talvenor
