#include "app/CampaignBattle.h"

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "engine/scene/Scenes.h"
#include "foundation/MessageType.h"
#include "heroes/team_setup/PopupSetupTeam.h"

namespace talvenor {

void CampaignBattle::OnCreated() {
    Messages::Listen<&CampaignBattle::SetOut>(MessageType::OnResetGame, this);
    Messages::Listen<&CampaignBattle::SetOut>(MessageType::OnClosePopupSetupTeam, this);
    Messages::Listen<&CampaignBattle::OnReLoginSuccessful>(MessageType::OnReLoginSuccessful, this);
    SetOut();
}

void CampaignBattle::SetOut() {
    GameManager& battle = *GameManager::instance;
    battle.gameMode = GameMode::CAMPAIGN;
    battle.heroesManager->ClearAll();
    PopupSetupTeam::param = {};
    if (ClientDataPlayer::PlayerMe()) UnitLoader::LoadPlayerHeroes(PopupSetupTeamParam{}, false);
    UnitLoader::LoadEnemyFromCampaignStage(GameManager::GetCurrentStageId());
}

/// In the menu everything may be out of date then.
void CampaignBattle::OnReLoginSuccessful() {
    if (GameManager::instance->gamePhase() == GamePhase::NONE) Scenes::Load("scene_menu");
}

}  // namespace talvenor
