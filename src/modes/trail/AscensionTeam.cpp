#include "modes/trail/AscensionTeam.h"

#include <algorithm>
#include <ranges>
#include <string>

#include "data/Me.h"
#include "foundation/QEVGameConst.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroLevelCap.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/ShopResonate.h"
#include "model/items/EnemyGear.h"
#include "model/items/HeroGearInfo.h"
#include "model/modes/AscensionFloors.h"
#include "model/modes/TrailAscensionInfo.h"

namespace talvenor {

namespace {

struct Rank {
    int tier, division;
};

Rank RankOfEnemies(const ClientDataPlayer& me, int bonus) {
    constexpr int kHighest = 18;
    const ConfigHeroLevelCap& ranks = *GameConfigManager::ConfigHeroLevelCap;
    const auto* own = ranks.GetConfigByHeroTierAndDivision(me.TierAverage, me.DivisionAverage);
    const auto* raised =
        own && bonus ? ranks.GetConfigByRecordId(std::clamp(own->id + bonus, 1, kHighest)) : nullptr;
    return raised ? Rank{static_cast<int>(raised->Tier()), raised->division}
                  : Rank{me.TierAverage, me.DivisionAverage};
}

HeroTeam TeamOfLevel(const AscensionEnemyInfo& floor, Rank rank, int level) {
    HeroTeam team = kEmpty;
    const auto* worn = GameConfigManager::ConfigEnemyGearSignature->GetRecordByLevel(level);
    for (const EnemyFormation& place : floor.formation) {
        const auto* hero = GameConfigManager::configHero->GetConfigRecordById(place.id);
        if (!hero || place.idx < 0 || place.idx >= QEVGameConst::MAX_HERO_EACH_SIDE ||
            team.Contains(place.idx))
            continue;
        auto& enemy = team[place.idx] =
            std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = place.idx,
                                                            .id = place.id,
                                                            .instanceId = std::to_string(place.id),
                                                            .level = level,
                                                            .tier = rank.tier,
                                                            .division = rank.division,
                                                            .levelStrengthen = ShopResonate::StepsTo(level)});
        if (!worn) continue;
        enemy->listGearEquipped = EnemyGear(hero->catalogId, *worn);
        enemy->signatureLevel = worn->levelSignature;
    }
    return team;
}

}  // namespace

HeroTeam AscensionTeam(const AscensionEnemyInfo& floor) {
    const auto& trail = Me().Data.KeyTrailAscension.info;
    if (!trail) return kEmpty;
    const Rank rank = RankOfEnemies(Me(), floor.tierBonus);
    const float wanted = floor.powerRate * static_cast<float>(trail->enemyPowerRating);
    const auto missing = [&](int level) {
        return wanted -
               static_cast<float>(HeroHelper::GetFormationPowerRating(TeamOfLevel(floor, rank, level)));
    };
    // Searches for the level that comes closest to the wanted power. No formula can tell it, because the
    // enemies' gear grows with the level, too, by large steps.
    const int enough = *std::ranges::partition_point(std::views::iota(1, ShopResonate::HighestBlessedLevel()),
                                                     [&](int level) { return missing(level) > 0; });
    const bool isCloserBelow = enough > 1 && missing(enough - 1) < -missing(enough);
    return TeamOfLevel(floor, rank, isCloserBelow ? enough - 1 : enough);
}

}  // namespace talvenor
