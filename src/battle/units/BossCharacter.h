#pragma once

#include "battle/units/BaseCharacter.h"

namespace talvenor {

class FxParticlePlayer;

/// A boss loses no HP when it is hit. It counts the damage, and dies when the count reaches its cap.
class BossCharacter : public BaseCharacter {
public:
    uint32_t DamagedReceive = 0;
    uint32_t MaxDamagedCanReceive = 2147483647;
    uint32_t TotalEnrage = 0;
    float PercentReceive() const;

    Event<void(const Ref<BossCharacter>&, int damage)> OnBossTakeDamaged;
    Event<void()> OnBossLosingAHealthBar, OnBossLose1_5Life;
    Event<void(uint32_t)> OnChangedTotalEnrage;

    void OnHpChanged(int, int) override {}
    using BaseCharacter::Give;
    bool Give(HardState state, const CCToken& token, const Ref<Object>& source) override;
    int CalculateHpRest(const Ref<BaseCharacter>& attacker, int damage) override;
    void InitOriginAttribute(const CharacterAttribute& attributes) override;
    void ClearAllCallback() override;

    /// Returns true if the lord of flames stands on the board against the caster. Some effects of the caster,
    /// such as an ArdentBurn, do nothing then.
    static bool IsWorldBossAgainst(const IAbilityExecuter& caster);

private:
    void OnTakeDamage(const Ref<BossCharacter>& boss, int damage);
    void ShowChest();
    Ref<FxParticlePlayer> vfxOnHit;
    std::vector<Ref<FxParticlePlayer>> vfxChests;
};

}  // namespace talvenor
