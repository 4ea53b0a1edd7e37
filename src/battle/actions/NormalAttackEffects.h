#pragma once

#include "battle/presentation/VFXOnRig.h"
#include "battle/skills/EffectOnNormalAttack.h"
#include "battle/units/CCharacter.h"
#include "engine/describe/Enum.h"

namespace talvenor {

class EffectBehaviour;

ENUM(EEffectOnNormalAttack, int, OnCaster = 1, OnTarget = 2, All = 3)

namespace EffectOnNormalAttack {

/// An effect that a unit carries and that fires on every n-th of its attacks: on the victim of the attack, or
/// on the unit itself.
class CountedEffect : public Effect_ {
public:
    float _PercentApplyEffect = 100;
    int stack = 1;
    int AmountExecuteEffect = -1;    // how often it can fire; -1: no limit
    std::shared_ptr<VFXOnRig> _Vfx;  // shown on the unit that carries it
    std::string NewProjectileName;

    Ref<ICharacter> _Owner;
    EEffectOnNormalAttack type = EEffectOnNormalAttack::OnTarget;

    bool IsCompleted() const override { return AmountExecuteEffect == amount_; }
    bool IsTrigger() const override { return current_ >= stack - 1; }
    void DoIncreaseCounter() override;
    void IncreaseAmountCounter() override;
    void TurnOffVFXWhenAttack() override;
    /// Forgets the last use of the effect.
    virtual void Init() { current_ = amount_ = 0; }
    virtual void Reset();

protected:
    void CountActivation();

private:
    int current_ = 0, amount_ = 0;
    Ref<EffectBehaviour> rigInGame_;
};

/// An effect that runs actions.
class Effect : public CountedEffect {
public:
    std::vector<Ref<KSkill::Action>> _Acts;
    Event<void(Effect&)> OnAttackted;

    /// Copies the actions that the effect runs. The copies belong to `lender`, which gets them back later.
    /// Without a lender, the effect keeps them for the rest of the battle.
    void CopyActions(BattleCopies* lender);
    void GiveActionsBack(BattleCopies& lender) const;
    void DoAct(KSkill::Caster executer, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    bool ContainsAction(const KSkill::Action& action) const;

private:
    std::vector<Ref<KSkill::Action>> actions_;
};

/// Copies an effect for a unit. Without a lender, the copy owns its actions.
std::shared_ptr<Effect> CopyFor(const Ref<ICharacter>& unit, const Effect& effect, EEffectOnNormalAttack type,
                                BattleCopies* lender = nullptr);

}  // namespace EffectOnNormalAttack

/// Weakens the defence of the units it hits, more with each hit up to `MaxStack`.
class DecreaseDefenseOnHit : public EffectOnNormalAttack::CountedEffect {
public:
    float Duration = 0;
    float Percent = 0;
    int MaxStack = 1;

    void Init() override;
    void DoAct(KSkill::Caster executer, const Characters& targets, const Visitors& extra) override;

private:
    Map<Ref<ICharacter>, SoftToken> caching_;  // some may have run out
};

class StunOnHit : public EffectOnNormalAttack::CountedEffect {
public:
    float TimeStun = 0;
    void DoAct(KSkill::Caster executer, const Characters& targets, const Visitors& extra) override;
};

namespace KSkill {

/// Gives its targets an effect that their normal attacks carry.
class GiveEffectOnNormalAttack : public Action {
public:
    EEffectOnNormalAttack type = EEffectOnNormalAttack::OnTarget;
    EffectOnNormalAttack::Effect effect;
    /// Raised when an attack has triggered an effect that this action gave.
    Event<void(EffectOnNormalAttack::Effect&)> OnAttackted;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    void OnFired(EffectOnNormalAttack::Effect& fired) { OnAttackted(fired); }
    Map<Ref<ICharacter>, std::shared_ptr<EffectOnNormalAttack::Effect>> given_;
    BattleCopies lent_;
};

}  // namespace KSkill
}  // namespace talvenor
