/*
 * Listens to its owner's normal attacks from Initialize to Exit and applies a stackable defence
 * decrease to each victim; the owner's death completes it.
 */
#include "spare/skills/EffectStackable.h"

#include "battle/skills/DescribeSkill.h"

namespace talvenor {

DESCRIBE(EffectStackable, Member<&Self::Decrease_>("_Decrease"));

void EffectStackable::Initialize(AbilityController&) {
    given_.clear();
    if (!Owner_) return Completed();
    Owner_->OnNormalAttackHitted.Add<&EffectStackable::AttackHit>(this);
    Owner_->OnRealDead.Add<&EffectStackable::Completed>(this);
}

void EffectStackable::Exit(AbilityController&) {
    if (!Owner_) return;
    Owner_->OnNormalAttackHitted.Remove<&EffectStackable::AttackHit>(this);
    Owner_->OnRealDead.Remove<&EffectStackable::Completed>(this);
}

void EffectStackable::AttackHit(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim,
                                BasicAttackData&, const ResultDamaged&) {
    EffectStackableMananger::Record& effect = given_[victim];
    // The first hit on a victim makes a deep copy and later hits reuse it, so stacks build up per
    // victim and Decrease_ itself stays unchanged.
    if (!effect) effect = Decrease_.DeepCopy();
    EffectStackableMananger::Apply(attacker, victim, effect);
}

}  // namespace talvenor
