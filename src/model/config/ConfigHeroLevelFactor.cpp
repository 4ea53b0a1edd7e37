#include "model/config/ConfigHeroLevelFactor.h"

#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {
namespace {

using Factor = ConfigHeroLevelFactorRecord;
constexpr float Factor::*kGrowth[] = {
    &Factor::common,    &Factor::rare1,     &Factor::rare2,      &Factor::rare3,      &Factor::epic1,
    &Factor::epic2,     &Factor::epic3,     &Factor::legendary1, &Factor::legendary2, &Factor::legendary3,
    &Factor::immortal1, &Factor::immortal2, &Factor::immortal3,  &Factor::ultimate1,  &Factor::ultimate2,
    &Factor::ultimate3, &Factor::ultimate4, &Factor::ultimate5};

constexpr int kFirstOfTier[] = {0, 1, 4, 7, 10, 13, 18};

/// Returns the index of the column for a tier and division, or -1.
int PlaceOf(int tier, int division) {
    if (tier < 0 || tier > 5 || division < 0) return -1;
    int place = kFirstOfTier[tier] + division;
    return place < kFirstOfTier[tier + 1] ? place : -1;
}

}  // namespace

COLUMNS(ConfigHeroLevelFactorRecord, level, common, rare1, rare2, rare3, epic1, epic2, epic3, legendary1,
        legendary2, legendary3, immortal1, immortal2, immortal3, ultimate1, ultimate2, ultimate3, ultimate4,
        ultimate5);
TABLE(ConfigHeroLevelFactor);
TABLE(ConfigStrengthenLevelFactor);

void LevelFactorTable::RebuildIndex() {
    factors_.clear();
    for (const Factor* record : Records()) {
        const auto* before = record->level >= 2 ? factors_.Find(record->level - 1) : nullptr;
        std::array<float, 18> factors;
        for (size_t i = 0; i < factors.size(); ++i) {
            factors[i] = record->*kGrowth[i];
            if (before && (*before)[i] > 0) factors[i] *= (*before)[i];
        }
        factors_[record->level] = factors;
    }
}

float LevelFactorTable::FactorOf(int level, int tier, int division, int highest) const {
    const auto* factors = factors_.Find(level);
    if (!factors && level > highest) factors = factors_.Find(highest);
    int place = PlaceOf(tier, division);
    return factors && place >= 0 && (*factors)[place] > 0 ? (*factors)[place] : 1;
}

float ConfigHeroLevelFactor::GetLevelFactor(int level, int tier, int division) {
    const auto& table = *GameConfigManager::configHeroLevelFactor;
    return table.FactorOf(level, tier, division, table.factors_.Count() - 1);
}
float ConfigStrengthenLevelFactor::GetLevelFactor(int level, int tier, int division) {
    return GameConfigManager::configStrengthenLevelFactor->FactorOf(level, tier, division, 2000);
}

}  // namespace talvenor
