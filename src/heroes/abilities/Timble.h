#pragma once

#include <list>

#include "battle/actions/ReactiveArmor.h"
#include "battle/actions/ShieldActions.h"
#include "battle/actions/SubAction.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Worth a part of his attack and a part of his defence.
class TimbleShieldByAttackOrDefense : public KSkill::BuffShield {};

/// Every blow hardens him for a while. Once he can't get any harder, he has a shield now and then.
class TimbleAbility1 : public HeroAbility {
public:
    int maxStack = 6;
    float stackDuration = 8;
    float percentRecoveryBonusPerStack = 0, percentDefenseBonusPerStack = 0;
    bool isAbilityLv3 = false;
    Ref<TimbleShieldByAttackOrDefense> timbleShieldConfig;
    float shieldCooldown = 0;  // from the end of one to the next

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    void OnReceiveNormalAttack(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData&);
    void UpdateStack(int count);

    int currentStack_ = 0;
    float currentStackDuration_ = 0, currentShieldCooldown_ = 0;
    bool isShielded_ = false;
    SoftToken recovery_, defense_;
};

/// The same for whoever is to have it: runs further actions on a unit while its armour is at its hardest.
class TimblePassive1Level3 : public KSkill::ReactiveArmor {
public:
    KSkill::SubActionOT subAction;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                  const Visitors& extra) override;
    bool IsResting() const override { return false; }
    void DoWhenReachMaxStack(const Ref<ICharacter>& unit) override;

protected:
    void RemoveStack(const Ref<ICharacter>& unit) override;

private:
    struct Running {
        Ref<ICharacter> unit;
        KSkill::SubActionOT action;
    };
    std::list<Running> running_;
    Ref<IAbilityExecuter> caster_;
    Visitors extra_;
};

}  // namespace talvenor
