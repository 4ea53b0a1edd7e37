#include "pvp/STArenaState.h"

#include "battle/flow/UnitLoader.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/ui/Button.h"
#include "heroes/team_setup/PopupSetupTeam.h"

namespace talvenor {

void STArenaState::EnterState(PopupSetupTeam& dialog) {
    STFightState::EnterState(dialog);
    const PopupSetupTeamParam& param = PopupSetupTeam::param;
    popup->btnSave->Owner().SetActive(param.opponentHeroes.empty());
    popup->btnFight->Owner().SetActive(!param.opponentHeroes.empty());
}

void STArenaState::LoadEnemies() { UnitLoader::LoadEnemyFromList(PopupSetupTeam::param.opponentHeroes); }
std::string STArenaState::Title() const { return EscapeMarkup(PopupSetupTeam::param.opponentName); }

}  // namespace talvenor
