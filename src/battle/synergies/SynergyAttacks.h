#pragma once

#include "battle/actions/NormalAttackCounters.h"
#include "battle/actions/NormalAttackEffects.h"
#include "battle/actions/Trackers.h"

// Synergies that change attacks, fury and HP.
namespace talvenor::KSkill {

/// The normal attacks of humans do more damage to silenced units.
class HumanSynergy : public ModifyNormalAttack_ {
public:
    float PercentModifyAttackDamged = 0;

protected:
    void ModifyAttackData(Hero attacker, Hero victim, BasicAttackData& attack) override;
};

/// Works like TrackingCharacter, and may run one more action on a beast that reaches `Limit`.
class BeastSynergy : public TrackingCharacter {
public:
    Ref<Action> ActionAtMaxStack;

    void Reset() override;

protected:
    void DoMaxStack(const Ref<ICharacter>& unit, const Ref<ICharacter>& victim) override;

private:
    std::vector<Ref<Action>> given_;
};

/// Warlocks gain fury by themselves, at each interval of their ability.
class WarlockSynergy : public ActionOverTime {
public:
    float ManaReceive = 0;

    void Act(Caster, const Characters&, const Visitors&) override {}
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;
};

/// Lowers the HP of its targets to a share of it. If one of two bosses is among them, no unit loses any HP.
class UndeadSynergy : public Action {
public:
    float PercentHPSet = 1;  // a share: 1 changes nothing

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

}  // namespace talvenor::KSkill
