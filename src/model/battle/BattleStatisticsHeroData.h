#pragma once

namespace talvenor {

struct BattleHeroInfo;

/// What one hero did in a battle.
struct BattleStatisticsHeroData {
    int heroId = 0, level = 0, tier = 0;
    int division = 0;  // stars minus one
    int dealDamage = 0, heal = 0, takeDamage = 0;
    int idxFormation = 0;  // its slot
    int skinId = 0;        // 0: the default look

    /// Returns the hero without its results in the battle.
    BattleHeroInfo ToBattleHeroInfo() const;
};

}  // namespace talvenor
