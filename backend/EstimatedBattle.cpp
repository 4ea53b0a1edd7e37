#include "EstimatedBattle.h"

#include <algorithm>
#include <cmath>

#include "StoredPlayer.h"
#include "foundation/UtcTime.h"
#include "foundation/Utils.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/heroes/HeroHelper.h"

namespace talvenor::backend {

int EstimatedBattle::Chance(double power, double powerOfOthers) {
    constexpr double kSteep = 6;  // a team with 20 % more power wins three of four battles
    const double ratio = std::pow(std::max(powerOfOthers, 1.0) / std::max(power, 1.0), kSteep);
    return static_cast<int>(std::lround(100 / (1 + ratio)));
}

static float HealthOf(const HeroTeam& team) {
    float health = 0;
    for (const auto& [slot, hero] : team) health += HeroHelper::FindHeroStats(*hero).maxHP;
    return health;
}

/// Shares the damage among the heroes by their power. Losers deal less than the winners' total health.
List<std::shared_ptr<BattleStatisticsHeroData>> EstimatedBattle::Figures(const HeroTeam& team,
                                                                         const HeroTeam& others, bool isWon) {
    constexpr float kOfLosers = 0.7f;
    const float dealt = HealthOf(others) * (isWon ? 1 : kOfLosers),
                taken = HealthOf(team) * (isWon ? kOfLosers : 1);
    float power = 1;
    for (const auto& [slot, hero] : team) power += static_cast<float>(HeroHelper::FindHeroStats(*hero).power);
    List<std::shared_ptr<BattleStatisticsHeroData>> figures = kEmpty;
    for (const auto& [slot, hero] : team) {
        const float share = static_cast<float>(HeroHelper::FindHeroStats(*hero).power) / power;
        figures.push_back(std::make_shared<BattleStatisticsHeroData>(
            BattleStatisticsHeroData{.heroId = hero->id,
                                     .level = hero->level,
                                     .tier = hero->tier,
                                     .division = hero->division,
                                     .dealDamage = static_cast<int>(std::min(dealt * share, 2e9f)),
                                     .takeDamage = static_cast<int>(std::min(taken * share, 2e9f)),
                                     .idxFormation = slot,
                                     .skinId = hero->skinId}));
    }
    return figures;
}

std::shared_ptr<PFBattleLogInfo> EstimatedBattle::Log(const StoredPlayer& opponent, bool isWon) {
    return std::make_shared<PFBattleLogInfo>(PFBattleLogInfo{.battleId = -Utils::RandomLong(),
                                                             .opponentId = opponent.id,
                                                             .opponentName = opponent.displayName,
                                                             .isPlayerWin = isWon,
                                                             .opponentLevel = opponent.Statistic("level"),
                                                             .time = UtcTime::CurrentSeconds(),
                                                             .avatar = opponent.Statistic("avatar"),
                                                             .frame = opponent.Statistic("frame")});
}

}  // namespace talvenor::backend
