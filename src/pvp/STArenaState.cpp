#include "pvp/STArenaState.h"

#include "battle/GameManager.h"
#include "battle/flow/UnitLoader.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"

namespace talvenor {

void STArenaState::EnterState(PopupSetupTeam& dialog) {
    STFightState::EnterState(dialog);
    const bool isAttack = !Setup().opponentHeroes.empty();
    popup->btnSave->Owner().SetActive(!isAttack);
    popup->btnFight->Owner().SetActive(isAttack);
    popup->txtEnemyPowerRating->Owner().SetActive(isAttack);
}

void STArenaState::LoadEnemies() { UnitLoader::LoadEnemyFromList(Setup().opponentHeroes); }

}  // namespace talvenor
