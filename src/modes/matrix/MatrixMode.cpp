#include "modes/matrix/MatrixMode.h"

#include "engine/describe/Describe.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "heroes/team_setup/HeroConfigInfo.h"
#include "items/PFItemRune.h"

namespace talvenor {

DESCRIBE(StageFloor, Member<&StageFloor::stage>(0, "s"), Member<&StageFloor::floor>(1, "f"));
DESCRIBE(MatrixTileInfo, Member<&MatrixTileInfo::countdownProgress>(0, "c"),
         Member<&MatrixTileInfo::listEnemies>(1, "l"), Member<&MatrixTileInfo::listRunesId>(2, "r"),
         Member<&MatrixTileInfo::listHeroSupport>(3, "h"),
         Member<&MatrixTileInfo::beDisabledAbility>(4, "d"));
DESCRIBE(MatrixFloor, Member<&MatrixFloor::matrix>(0, "m"), Member<&MatrixFloor::tilesInfo>(1, "t"));
DESCRIBE(MatrixStage, Member<&MatrixStage::floors>(0, "f"), Member<&MatrixStage::progression>(1, "p"));
DESCRIBE(MatrixClaimedReward, Member<&MatrixClaimedReward::stage>(0, "s"),
         Member<&MatrixClaimedReward::floor>(1, "f"), Member<&MatrixClaimedReward::listIndexClaimed>(2, "r"));
DESCRIBE(MatrixMode, Member<&MatrixMode::stages>(0, "0"), Member<&MatrixMode::listHeroes>(1, "1"),
         Member<&MatrixMode::listRunes>(2, "2"), Member<&MatrixMode::currentStageFloor>(3, "3"),
         Member<&MatrixMode::listItemsCollected>(4, "4"), Member<&MatrixMode::listClaimedReward>(5, "5"),
         Member<&MatrixMode::hpStatus>(6, "6"), Member<&MatrixMode::manaStatus>(7, "7"),
         Member<&MatrixMode::notifiedStages>(8, "8"));

}  // namespace talvenor
