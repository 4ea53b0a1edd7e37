#include <algorithm>

#include "battle/flow/UnitLoader.h"
#include "battle/units/SpecialUnits.h"
#include "config/ConfigHero.h"
#include "config/ConfigSingleValue.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "modes/STRunState.h"
#include "modes/dungeon/DungeonMode.h"

namespace talvenor {

/// A fight on the way through the dungeon.
class STDungeonState : public STRunState {
protected:
    void LoadEnemies() override {
        PopupSetupTeamParam& param = PopupSetupTeam::param;
        // After a lost fight the run knows better than whoever has opened the dialog.
        const auto& run = player() ? player()->Data.KeyGameMode.DungeonMode : nullptr;
        if (run && run->nextNode && run->nextNode->nodeChosen >= 0) {
            const auto known = run->nextNode->GetListEnemies();
            if (!known.empty()) param.listEnemies = known;
        }
        if (!param.isDungeonMysteryBoss) return STRunState::LoadEnemies();
        constexpr float kScale = 2.8f;
        const auto* lord = GameConfigManager::configHero->GetConfigRecordById(kLordOfLight);
        UnitLoader::LoadMysteryBoss(
            param.listEnemies.empty() ? nullptr : param.listEnemies[0], kScale,
            ConfigSingleValue::GetFloatValue(ConfigSingleValueName::DUNGEON_BOSS_HP_MUL, 1),
            ConfigSingleValue::GetFloatValue(ConfigSingleValueName::DUNGEON_BOSS_CRIT_CHANCE, 1),
            lord ? lord->abilityList : "");
    }
};

static const SetupState<STDungeonState> kState{GameMode::DUNGEON};

}  // namespace talvenor
