#pragma once

namespace talvenor {

struct BattleHeroInfo;

/// One hero's account of a battle.
struct BattleStatisticsHeroData {
    int heroId = 0, level = 0, tier = 0;
    int division = 0;  // stars minus one
    int dealDamage = 0, heal = 0, takeDamage = 0;
    int idxFormation = 0;  // its slot
    int skinId = 0;        // 0: its own look

    /// Who it was, without what it did.
    BattleHeroInfo ToBattleHeroInfo() const;
};

}  // namespace talvenor
