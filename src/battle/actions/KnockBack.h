#pragma once

#include "battle/skills/Ability.h"
#include "battle/skills/Action.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/SoftCCValueType.h"
#include "battle/values/UnitHook.h"
#include "engine/values/Map.h"
#include "model/heroes/EGender.h"

namespace talvenor {

class EffectBehaviour;
class VFXSettings;

namespace KSkill {

/// Pushes its targets to a free cell, away from the caster.
class KnockBack : public Action {
public:
    int Range = 1;  // cells
    float Duration = 0.2f;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}  // units in the air land by themselves

    /// Finds the free cell near the target that lies most directly away from the caster. Returns false if
    /// no free cell lies away from the caster.
    bool Func(const IEntity& caster, const Ref<ICharacter>& target, Vector3& point) const;
    /// Finds the first free cell near the target. The player's side searches the cells in reverse order.
    bool FuncForward(const IEntity& caster, const Ref<ICharacter>& target, Vector3& point) const;
};

/// Charms units that the caster hits from now on. The magic resistance of a charmed unit changes for a while,
/// and the unit may deal less damage to the caster. The charm can affect one gender more than the other.
class AllureAction : public Action {
public:
    SoftCCValueTimer MagicResist;
    bool IsDecreaseDamagedFromAnother = false;
    FlatValue PercentDecreaseDamaged;  // a share: 0.25 is 25%
    float PercentAffected = 1;         // a factor for units of `GenderAffect_`
    EGender GenderAffect_{};
    std::shared_ptr<VFXSettings> Vfx;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override;

private:
    struct Charm {
        SoftToken token;
        Ref<EffectBehaviour> effect;
    };
    void ApllyAllureAction(const Ref<ICharacter>& caster, const Ref<ICharacter>& victim);
    void ApllyAllureActionFromNother(const Ref<IAbilityExecuter>& caster, const Characters& units);
    int RecalculateDamaged(float damage, DamageType, bool, const Ref<BaseCharacter>& attacker,
                           const Ref<BaseCharacter>& victim);
    bool IsAffected(const Ref<ICharacter>& unit) const;
    Ref<EffectBehaviour> Show(const Ref<ICharacter>& victim, const SoftCCValueTimer& charm) const;

    Map<Ref<ICharacter>, Charm> BeHitted;
    Ref<ICharacter> casterCaching;
    UnitHook<&CCharacter::WhenAttackHit, &AllureAction::ApllyAllureAction> attacks_;
    UnitHook<&BaseCharacter::OnRecalculateDamaged, &AllureAction::RecalculateDamaged> damage_;
};

}  // namespace KSkill

}  // namespace talvenor
