#include "heroes/abilities/Doridezi.h"

#include "battle/presentation/Shaker.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(DorideziUltimateAbility, Member<&Self::FindPoint_>("_FindPoint"), Member<&Self::Zone_>("_Zone"),
         MEMBERS(Duration, Interval), Member<&Self::Damaged_>("_Damaged"),
         MEMBERS(StunTime, SlowPercent, TimeBonusSlow, SlowBonus),
         Member<&Self::VfxOnTarget_>("_VfxOnTarget"), Member<&Self::VfxZone_>("_VfxZone"),
         Member<&Self::VfxExplosion_>("_VfxExplosion"), Member<&Self::VfxFrozen_>("_VfxFrozen"),
         MEMBERS(ShakeName));
DESCRIBE(DorideziAbility1,
         MEMBERS(effectOnNormalAttackConfig, actionFromAnotherAbilityConfig, frostActionConfig));

// --- Ultimate "Whiteout"

void DorideziUltimateAbility::Initialize(AbilityController&) {
    CurrentTime_ = sampledAt_ = 0;
    pulse_ = {};
    slowed_.clear();
    if (!Owner_ || !FindPoint_ || !Zone_) return Completed();
    Position_ = FindPoint_->Func(Owner_);
    Position_.y = 0;
    SpawnAt(VfxZone_, Position_);
    Shape_ = {};
    Shape_.Interval = Interval;
    Shape_.TimeExists = Duration + Interval;  // never reached, because the ability ends earlier
    Shape_.OnIntoZone.Add<&DorideziUltimateAbility::IntoZone>(this);
    Shape_.OnMoveOut.Add<&DorideziUltimateAbility::MoveOutZone>(this);
    Shape_.OnInZone.Add<&DorideziUltimateAbility::InZone>(this);
    Shaker::Shake("DorideziUltimate");
}

void DorideziUltimateAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    if (!Owner_) return Completed();
    CurrentTime_ += deltaTime;
    if (pulse_.IsDue(CurrentTime_, Interval)) {
        const float sinceLast = CurrentTime_ - std::exchange(sampledAt_, CurrentTime_);
        Shape_.DoUpdate(Owner_, Find(Zone_, Position_), sinceLast, controller.GetAllModifier());
    }
    if (CurrentTime_ <= Duration) return;
    Completed();
    Explode();
}

/// Slows a unit's attacks and movement for some seconds.
static Debuff::Data Chill(const Ref<ICharacter>& unit, float seconds, float percent,
                          const std::shared_ptr<VFXSettings>& vfx, const Ref<Object>& source) {
    if (!unit || unit->IsDied()) return nullptr;
    Debuff::Data slow = MakePooled<D_Slow>(seconds, percent, percent);
    SpawnOn(vfx, unit, true, 0, seconds);
    Debuff::Apply(slow, unit, source);
    return slow;
}

void DorideziUltimateAbility::IntoZone(const Ref<IAbilityExecuter>&, const Characters& units,
                                       const Visitors&) {
    if (SlowPercent <= 0) return;
    for (const Ref<ICharacter>& unit : units)
        slowed_[unit] = Chill(unit, Duration, SlowPercent, VfxOnTarget_, this);
}

void DorideziUltimateAbility::MoveOutZone(const Ref<IAbilityExecuter>&, const Characters& units,
                                          const Visitors&) {
    for (const Ref<ICharacter>& unit : units) {
        const Debuff::Data slow = slowed_.Get(unit);
        if (!slow) continue;
        slowed_.Remove(unit);
        Debuff::Remove(slow);
        if (VfxOnTarget_ && unit) VfxOnTarget_->RemoveFrom(unit->GetTransform());
    }
}

void DorideziUltimateAbility::InZone(const Ref<IAbilityExecuter>& caster, const Characters& units,
                                     const Visitors& extra) {
    if (Damaged_) Damaged_->Act(caster, units, extra);
    OnDealDameToTargets(*this, units);
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), units);
    if (Owner_->skillController)
        Owner_->skillController->DoAbilityFromAnotherAbilityHit(Owner_, units, extra);
}

namespace {
/// The stun of a frozen unit. When it ends the unit is slow for a while, even if the blizzard is long over.
class Ice : public CCValueTimer, public Object {
public:
    Ice(float seconds, const Ref<ICharacter>& unit, const Ref<Object>& source)
        : CCValueTimer(seconds), unit_(unit), source_(source) {}
    float slowTime = 0, slowPercent = 0;
    std::shared_ptr<VFXSettings> vfx;
    void Thaw() { Chill(unit_, slowTime, slowPercent, vfx, source_); }

private:
    Ref<ICharacter> unit_;
    Ref<Object> source_;
};
}  // namespace

void DorideziUltimateAbility::Explode() {
    SpawnAt(VfxExplosion_, Position_);
    Shaker::Shake(ShakeName);
    for (const Ref<ICharacter>& unit : Shape_.CharacterInPlace) {
        if (!unit || unit->IsDied()) continue;
        const auto ice = MakePooled<Ice>(StunTime, unit, Owner_);
        ice->slowTime = TimeBonusSlow;
        ice->slowPercent = SlowBonus;
        ice->vfx = VfxOnTarget_;
        if (TimeBonusSlow > 0) ice->DoTrue.Add<&Ice::Thaw>(ice.get());
        unit->DoStun(ice, this);
        if (unit->IsStunned()) SpawnOn(VfxFrozen_, unit, true, 0, StunTime);
    }
}

void DorideziUltimateAbility::Exit(AbilityController&) {
    slowed_.clear();
    TurnOff(VfxZone_);
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
}

// --- Ability "Frostbite"

void DorideziAbility1::Initialize(AbilityController&) {
    if (!Owner_) return Completed();
    if (effectOnNormalAttackConfig) effectOnNormalAttackConfig->Act(Owner_, {Owner_}, {});
    if (actionFromAnotherAbilityConfig) actionFromAnotherAbilityConfig->Act(Owner_, {Owner_}, {});
}

void DorideziAbility1::Exit(AbilityController&) {
    if (effectOnNormalAttackConfig) effectOnNormalAttackConfig->Reset();
    if (actionFromAnotherAbilityConfig) actionFromAnotherAbilityConfig->Reset();
}

}  // namespace talvenor
