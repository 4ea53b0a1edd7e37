#include <algorithm>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/values/TakeOutIf.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// The enemy that Farah attacks hurts her less and often misses her. Her blows taunt, and taunted enemies
/// gain less fury.
class FarahSign0 : public BaseSignature {
public:
    float percentDecreaseDamage = 0;
    int percentDodgeNormalAttack = 0;
    int percentReduceManaRegen = 0;
    float tauntDuration = 0;
    std::shared_ptr<VFXSettings> targetVfxSettings;

    void Initialize(AbilityController&) override {
        Owner_->OnRealDead.Add<&FarahSign0::EndAll>(this);
        Owner_->OnNormalAttackWhenHit.Add<&FarahSign0::Face>(this);
        Owner_->OnCharacterReceiveDamage.Add<&FarahSign0::ReduceDamage>(this);
        Owner_->FDodgeNormalAttack.Add<&FarahSign0::Dodge>(this);
        Owner_->OnNormalAttackHitted.Add<&FarahSign0::Provoke>(this);
        Owner_->OnTauntVictim.Add<&FarahSign0::Dishearten>(this);
    }
    void DoUpdate(AbilityController&, float) override;
    void TurnOffVFX() override { TurnOff(targetVfxSettings); }

private:
    void Face(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim, BasicAttackData&) {
        if (victim == opponent_) return;
        opponent_ = victim;
        TurnOffVFX();
        SpawnOn(targetVfxSettings, victim);
    }
    int ReduceDamage(float damage, DamageType, bool, const Ref<BaseCharacter>& attacker,
                     const Ref<BaseCharacter>&) {
        return IsOpponent(attacker) ? FloorToInt(percentDecreaseDamage * damage / 100) : 0;
    }
    bool Dodge(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>&) {
        return percentDodgeNormalAttack > 0 && IsOpponent(attacker) &&
               percentDodgeNormalAttack >= Random::Battle().Int(1, 101);
    }
    bool IsOpponent(const Ref<BaseCharacter>& attacker) const { return attacker && attacker == opponent_; }

    void Provoke(const Ref<BaseCharacter>& farah, const Ref<BaseCharacter>& victim, BasicAttackData&,
                 const ResultDamaged&) {
        if (tauntDuration > 0 && victim && !victim->IsDied())
            victim->DoTaunt(MakePooled<CCValueTimer>(tauntDuration), farah);
    }
    void Dishearten(const Ref<BaseCharacter>& victim, const CCToken& taunt);
    void EndAll();

    struct Provoked {
        Ref<BaseCharacter> unit;
        CCToken taunt;
    };
    Ref<BaseCharacter> opponent_;
    PooledList<Provoked> provoked_;
};

void FarahSign0::Dishearten(const Ref<BaseCharacter>& victim, const CCToken& taunt) {
    if (percentReduceManaRegen <= 0 || victim->Taunt.Current != taunt) return;
    const auto known = std::ranges::find(provoked_, victim, &Provoked::unit);
    if (known != provoked_.end()) {
        known->taunt = taunt;
        return;
    }
    provoked_.push_back({victim, taunt});
    Give(victim, Stat::FuryGain, static_cast<float>(-percentReduceManaRegen), 0, Kind::Debuff);
}

// Checks in every step, because a cleanse ends a taunt without raising an event.
void FarahSign0::DoUpdate(AbilityController&, float) {
    const auto isCalm = [](const Provoked& each) {
        return !each.unit || !each.unit->IsTaunted() || each.unit->Taunt.Current != each.taunt;
    };
    TakeOutIf(provoked_, isCalm, [&](const Provoked& each) { TakeBack(each.unit); });
}

void FarahSign0::EndAll() {
    opponent_ = nullptr;
    TurnOffVFX();
    for (const Provoked& each : provoked_) TakeBack(each.unit);
    provoked_.clear();
}

DESCRIBE(FarahSign0,
         MEMBERS(percentDecreaseDamage, percentDodgeNormalAttack, percentReduceManaRegen, tauntDuration,
                 targetVfxSettings));

}  // namespace talvenor
