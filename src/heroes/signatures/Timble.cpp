#include <memory>

#include "battle/actions/Burns.h"
#include "battle/actions/DamageActions.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// A burn that restarts with new damage when it is applied again.
class WalkingFurnace : public Copied<WalkingFurnace, IgniteBurned> {
public:
    FlatValue PercentDamagedWhenReApply;  // replaces PercentBasedOnAttack when it restarts
    Visitors power;                       // the modifiers when it was first applied

    void ReApply() override {
        IgniteBurned::ReApply();
        if (const Ref<ICharacter> caster = owner.As<ICharacter>())
            DamagedCalculated = caster->AttackDamage() * PercentDamagedWhenReApply.Accept(power);
    }
};

/// Timble's skills set enemies on fire. Hitting a burning enemy again restarts the fire and makes it
/// stronger.
class TimbleSign0 : public BaseSignature {
public:
    WalkingFurnace Burned_;
    Ref<KSkill::CreateDamage> BurstDamaged;  // done to enemies that were hit before

protected:
    void SkillsHit(const Characters& units) override {
        const Visitors power = Controller_->GetAllModifier();
        const Characters struck = units;
        Characters stoked;
        for (const Ref<ICharacter>& unit : struck) {
            if (!unit || unit->IsDied()) continue;
            std::shared_ptr<WalkingFurnace>& burn = burns_[unit];
            if (burn) {
                stoked.push_back(unit);
                burn->ReApply();  // even if the fire has gone out
            } else {
                burn = MakePooled<WalkingFurnace>(Burned_);
                burn->owner = Owner_;
                burn->victim = unit;
                burn->power = power;
                burn->CalculateDamagedValue(power);
            }
            BurnedDamagedManager::Apply(Owner_, unit, burn);
        }
        if (BurstDamaged && !stoked.empty()) BurstDamaged->Act(Owner_, stoked, power);
    }

private:
    PooledMap<Ref<ICharacter>, std::shared_ptr<WalkingFurnace>> burns_;
};

DESCRIBE(WalkingFurnace, Extends<IgniteBurned>(), MEMBERS(PercentDamagedWhenReApply));
DESCRIBE(TimbleSign0, Member<&Self::Burned_>("_Burned"), MEMBERS(BurstDamaged));

}  // namespace talvenor
