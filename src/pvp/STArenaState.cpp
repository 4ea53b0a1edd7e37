#include "pvp/STArenaState.h"

#include "battle/GameManager.h"
#include "battle/flow/UnitLoader.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"

namespace talvenor {

void STArenaState::EnterState(PopupSetupTeam& dialog) {
    STFightState::EnterState(dialog);
    const BattleSetup& param = GameManager::setup;
    const bool isAttack = !param.opponentHeroes.empty();
    popup->btnSave->Owner().SetActive(!isAttack);
    popup->btnFight->Owner().SetActive(isAttack);
    popup->txtEnemyPowerRating->Owner().SetActive(isAttack);
}

void STArenaState::LoadEnemies() { UnitLoader::LoadEnemyFromList(GameManager::setup.opponentHeroes); }
std::string STArenaState::Title() const { return EscapeMarkup(GameManager::setup.opponentName); }

}  // namespace talvenor
