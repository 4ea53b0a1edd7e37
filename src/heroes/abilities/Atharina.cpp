#include "heroes/abilities/Atharina.h"

#include <algorithm>

#include "battle/services/ManaReceiveSystem.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/values/TakeOutIf.h"
#include "engine/core/Pooled.h"
#include "foundation/Utils.h"

namespace talvenor {

DESCRIBE(AtharinaAbility1, MEMBERS(PercentAttackReceive, ManaReceive, TimeMarked, TimeToRemarked),
         Member<&Self::Vfx_>("_Vfx"));
DESCRIBE(AtharinaUltimateAbility,
         MEMBERS(Terms, EffectOnCaster, EffectRange, PercentDecreaseDamaged, DamagedPerTick, Duration, Tick),
         Member<&Self::GrievousWounds_>("_GrievousWounds"), MEMBERS(MaxUnit));
DESCRIBE(AthaBurned, Extends<IgniteBurned>());

// --- Ability "Last Dance"

void AtharinaAbility1::Initialize(AbilityController&) {
    marks_.clear();
    if (!Owner_) return Completed();
    Attack_ = MakePooled<SoftCCValueTimer>(AbilityManager::TIME_BATTLE, 0.0f, 0.0f);
    Owner_->Give(Stat::AttackDamage, Attack_, this);
    NotifyDamage().AddAttackNotify(Owner_, Ref<IHurt>(this));
}

void AtharinaAbility1::Hurt_(const Ref<ICharacter>&, const Ref<ICharacter>& victim, DamagedHasVistior&) {
    const auto mark = std::ranges::find(marks_, victim, &Mark::unit);
    if (mark == marks_.end())
        marks_.push_back({victim});
    else if (mark->CurrentTIme >= TimeMarked && mark->CurrentRemarked >= TimeToRemarked)
        mark->CurrentTIme = 0;
}

void AtharinaAbility1::Advance(Mark& mark, float deltaTime) const {
    if (mark.CurrentTIme < TimeMarked) {
        mark.CurrentTIme += deltaTime;
        mark.CurrentRemarked = 0;
    } else {
        mark.CurrentRemarked += deltaTime;
    }
}

void AtharinaAbility1::DoUpdate(AbilityController&, float deltaTime) {
    if (!Owner_) return;
    const auto isOver = [&](Mark& mark) {
        Advance(mark, deltaTime);
        return !mark.unit || (mark.unit->IsDied() && mark.CurrentTIme < TimeMarked);
    };
    TakeOutIf(marks_, isOver, [&](const Mark& mark) {
        if (mark.unit) Reward(mark.unit);
    });
}

void AtharinaAbility1::Reward(const Ref<ICharacter>& fallen) {
    SpawnAt(Vfx_, fallen->Position());
    if (PercentAttackReceive > 0)
        Attack_->flatValue =
            std::min(Attack_->flatValue + PercentAttackReceive * fallen->OriginAttackDamge / 100,
                     Owner_->OriginAttackDamge);
    if (ManaReceive > 0)
        Owner_->SetFury(ManaReceiveSystem::ReceiveIgnoreEverythingDebuff(Owner_, ManaReceive));
}

void AtharinaAbility1::Exit(AbilityController&) {
    if (Owner_) NotifyDamage().RemoveAttacker(Owner_, Ref<IHurt>(this));
}

// --- Ultimate "Whirl of Ribbons"

void AtharinaUltimateAbility::Initialize(AbilityController&) {
    CurrentTime_ = 0;
    pulse_ = {};
    if (!Owner_) return Completed();
    withoutFuryGain_.AddOnce(this, Owner_);
    SpawnOn(EffectOnCaster, Owner_, false, 0, Duration);
    SpawnOn(EffectRange, Owner_, false, 0, Duration);
    if (PercentDecreaseDamaged > 0)
        Give(Owner_, Stat::DamageReduction, 0, PercentDecreaseDamaged, Kind::Plain, Duration);
}

void AtharinaUltimateAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    if (pulse_.IsDue(CurrentTime_, Tick)) DoActions(controller, deltaTime);
    CurrentTime_ += deltaTime;
    if (CurrentTime_ > Duration || KRules::IsKataInterup(Owner_)) Completed();
}

void AtharinaUltimateAbility::DoActions(AbilityController& controller, float) {
    Characters units = Find(Terms);
    Utils::Shuffle(units);
    if (static_cast<int>(units.size()) > MaxUnit) units.resize(MaxUnit);
    if (DamagedPerTick) DamagedPerTick->Act(Owner_, units, controller.GetAllModifier());
    std::erase_if(units, [](const Ref<ICharacter>& unit) { return !unit || unit->IsDied(); });
    GrievousWoundsManager::Apply(Owner_, units, GrievousWounds_);
}

void AtharinaUltimateAbility::Exit(AbilityController&) {
    withoutFuryGain_.Clear(this);
    TakeBackAll();
    TurnOffVFX();
}

float AthaBurned::CalculateDamagedValue(const Visitors& extra) {
    if (DamagedCalculated == 0 && victim)
        DamagedCalculated = victim->AttackDamage() * PercentBasedOnAttack.Accept(extra);
    return DamagedCalculated;
}

}  // namespace talvenor
