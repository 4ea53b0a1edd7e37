#include "pvp/STArenaState.h"

#include "battle/flow/UnitLoader.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"

namespace talvenor {

void STArenaState::EnterState(PopupSetupTeam& dialog) {
    STFightState::EnterState(dialog);
    const PopupSetupTeamParam& param = PopupSetupTeam::param;
    const bool isAttack = !param.opponentHeroes.empty();
    popup->btnSave->Owner().SetActive(!isAttack);
    popup->btnFight->Owner().SetActive(isAttack);
    popup->txtEnemyPowerRating->Owner().SetActive(isAttack);
}

void STArenaState::LoadEnemies() { UnitLoader::LoadEnemyFromList(PopupSetupTeam::param.opponentHeroes); }
std::string STArenaState::Title() const { return EscapeMarkup(PopupSetupTeam::param.opponentName); }

}  // namespace talvenor
