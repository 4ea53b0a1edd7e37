#include "battle/flow/BattleAnalytics.h"

#include "battle/flow/FinishedBattle.h"
#include "data/PFDataManager.h"
#include "engine/io/Preferences.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerNotice.h"

namespace talvenor {

Losses Losses::Count(const char* preference, BattleResult result, int PlayerNotice::*first) {
    Losses losses{.before = Preferences::GetInt(preference)};
    Preferences::SetInt(preference, result == BattleResult::LOSE ? losses.before + 1 : 0);
    if (result != BattleResult::LOSE) return losses;
    Preferences::Save();
    const auto& notices = PFDataManager::Instance().notices;
    losses.isFirst = first && notices && (*notices).*first == 0;
    if (losses.isFirst)
        PFDataManager::Instance().EditNotices([first](PlayerNotice& seen) { seen.*first = 1; });
    return losses;
}

static Text FormatHeroAmount(const std::shared_ptr<BattleStatisticsHeroData>& hero,
                             int BattleStatisticsHeroData::*amount) {
    const auto* record = hero ? GameConfigManager::configHero->GetConfigRecordById(hero->heroId) : nullptr;
    return record ? "hero_" + std::string(record->name) + "," + std::to_string((*hero).*amount)
                  : Text(kEmpty);
}

GameAnalytic::BestHeroes BestHeroesOf(const FinishedBattle& battle) {
    using Data = BattleStatisticsHeroData;
    if (!battle.log) return {kEmpty, kEmpty, kEmpty};
    return {FormatHeroAmount(battle.log->GetPlayerHeroDealHighestDamage(), &Data::dealDamage),
            FormatHeroAmount(battle.log->GetPlayerHeroHighestAmountHealed(), &Data::heal),
            FormatHeroAmount(battle.log->GetPlayerHeroHighestTakenDamage(), &Data::takeDamage)};
}

}  // namespace talvenor
