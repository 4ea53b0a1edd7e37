#include "spare/KaiserEventBoss.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/math/Numbers.h"
#include "model/config/ConfigHeroPowerMatrixEvent.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

void KaiserEventBoss::TakeStrengthFromPlayer() {
    const ClientDataPlayer* me = PlayerMe();
    if (!me) return;
    constexpr float kTeam = 7;
    const int power = RoundHalfEven(static_cast<float>(me->Statistic.PowerLostSigil) / kTeam);
    tier = me->TierAverage;
    division = me->DivisionAverage;
    using namespace ConfigSingleValueName;
    factorHP_ = ConfigSingleValue::GetIntValue(BOSS_EVENT_FACTOR_HP);
    factorLevel_ = std::max(1, ConfigSingleValue::GetIntValue(BOSS_EVENT_FACTOR_LEVEL));
    level = std::min(SaturatedSum(ConfigHeroPowerMatrixEvent::GetLevel(tier, division, power),
                                  ConfigSingleValue::GetIntValue(BOSS_EVENT_EXTRA_LEVEL)),
                     ConfigSingleValue::GetIntValue(BOSS_EVENT_MAX_LEVEL));
}

void KaiserEventBoss::InitAttribute(const std::shared_ptr<CharacterData>& data) {
    TakeStrengthFromPlayer();
    ClearAllCallback();
    InitCharacterAttribute(data);
    const int steps = level / factorLevel_;
    const int factor = SaturatedSum(factorHP_, steps);
    BaseAttribute& stats = charAttr->baseAttr;
    stats.defense = static_cast<int>(std::min<int64_t>(int64_t{factor} * stats.defense, INT32_MAX));
    MaxDamagedCanReceive =
        static_cast<uint32_t>(std::min<int64_t>(int64_t{factor} * stats.maxHP, UINT32_MAX));
    constexpr float kResistOfStep = 3, kMaxResist = 65;
    for (float* resist : {&stats.physicResist, &stats.magicResist})
        *resist = std::min(*resist + kResistOfStep * static_cast<float>(steps), kMaxResist);

    IsCanMoveOnPerforming = false;
    totalDealDamage = totalTakeDamage = totalHeal = 0;
    AttributeRef = charAttr;
    InitOriginAttribute(*charAttr);
    recoverTimer = 0;
    Type_ = CharacterType::Boss;
}

}  // namespace talvenor
