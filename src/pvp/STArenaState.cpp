#include "pvp/STArenaState.h"

#include <string>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"

namespace talvenor {

void STArenaState::EnterState(PopupSetupTeam& dialog) {
    STBaseState::EnterState(dialog);
    PopupSetupTeamParam& param = PopupSetupTeam::param;
    GameManager& battle = *GameManager::instance;
    UnitLoader::LoadPlayerHeroes(param, true);
    UnitLoader::LoadEnemyFromList(param.opponentHeroes);
    battle.opponentName = param.opponentName;
    popup->txtEnemyPowerRating->SetText(std::to_string(battle.heroesManager->GetEnemyPowerRating()));
    popup->txtStage->SetText(EscapeMarkup(param.opponentName));
    popup->btnSave->Owner().SetActive(param.opponentHeroes.empty());
    popup->btnFight->Owner().SetActive(!param.opponentHeroes.empty());
}

}  // namespace talvenor
