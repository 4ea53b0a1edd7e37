#include "battle/flow/FinishedBattle.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/replay/ReplayManager.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "battle/units/BossCharacter.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/rules/GameFormula.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

static FinishedBattle::Unit StateOf(AIController& controller) {
    const BaseCharacter& unit = *controller.Character();
    return {.isPlayer = controller.IsPlayer(),
            .heroId = controller.Id(),
            .idxFormation = controller.idxFormation,
            .instanceId = Text(unit.InstanceId),
            .hpPercent =
                unit.IsDied() || unit.MaxHP() == 0 ? 0 : unit.CurrentHp() / static_cast<float>(unit.MaxHP()),
            .mana = static_cast<int>(unit.Fury()),
            .status = unit.IsDied() ? HeroStatus::DIED : HeroStatus::ALIVE,
            .signatureLevel = unit.levelSignature,
            .levelTree = unit.levelTree,
            .isSuperMech = KRulesFind::IsSuperMech(controller.Character())};
}

static std::shared_ptr<BattleStatisticsHeroData> AccountOf(AIController& controller) {
    const BaseCharacter& unit = *controller.Character();
    return std::make_shared<BattleStatisticsHeroData>(
        BattleStatisticsHeroData{.heroId = controller.Id(),
                                 .level = unit.level,
                                 .tier = unit.tier,
                                 .division = unit.division,
                                 .dealDamage = unit.totalDealDamage,
                                 .heal = unit.totalHeal,
                                 .takeDamage = unit.totalTakeDamage,
                                 .idxFormation = controller.idxFormation,
                                 .skinId = unit.skinId});
}

/// Returns the name of the enemies. Players and bosses have names of their own, which are empty for players
/// who haven't chosen one. Other enemies are named after the strongest of them.
static Text NameOfEnemies(const GameManager& battle, const BattleSetup& setup) {
    if (!setup.opponentName.empty() || !setup.opponentId.empty()) return setup.opponentName;
    const List<BattleHeroInfo> enemies = battle.heroesManager->ListOnBoardToBattleHero(false);
    const auto strongest = std::ranges::max_element(enemies, {}, GameFormula::GetHeroPowerRating);
    const auto* hero = strongest == enemies.end()
                           ? nullptr
                           : GameConfigManager::configHero->GetConfigRecordById(strongest->id);
    return hero ? Text(GameUtils::GetNameHero(*hero)) : Text(kEmpty);
}

std::shared_ptr<FinishedBattle> FinishedBattle::Of(const GameManager& battle, BattleResult result) {
    auto finished = std::make_shared<FinishedBattle>();
    finished->result = result;
    finished->setup = battle.setup;
    finished->seconds = battle.TimeElapsed();
    if (const auto recorder = ReplayManager::Instance()) finished->replay = recorder->snapshots();
    finished->log = std::make_shared<PFBattleLogInfo>(
        PFBattleLogInfo{.opponentId = finished->setup.opponentId,
                        .opponentName = NameOfEnemies(battle, finished->setup),
                        .isPlayerWin = result == BattleResult::WIN,
                        .opponentLevel = finished->setup.opponentLevel,
                        .avatar = finished->setup.opponentAvatar,
                        .playerStatistics = kEmpty,
                        .opponentStatistics = kEmpty,
                        .frame = finished->setup.opponentFrame});
    for (const Ref<AIController>& unit : battle.heroesManager->listHeroOnBoard) {
        if (!unit) continue;
        finished->units.push_back(StateOf(*unit));
        PFBattleLogInfo& log = *finished->log;
        (unit->IsPlayer() ? log.playerStatistics : log.opponentStatistics).push_back(AccountOf(*unit));
        const Ref<BossCharacter> boss = unit->Character().As<BossCharacter>();
        if (boss && !finished->boss)
            finished->boss = {boss->DamagedReceive, boss->PercentReceive() * 100, boss->TotalEnrage};
    }
    return finished;
}

}  // namespace talvenor
