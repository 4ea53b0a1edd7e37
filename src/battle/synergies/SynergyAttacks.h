#pragma once

#include "battle/actions/NormalAttackCounters.h"
#include "battle/actions/NormalAttackEffects.h"
#include "battle/actions/Trackers.h"

// Synergies of blows, fury and health.
namespace talvenor::KSkill {

/// Humans hurt the silenced more.
class HumanSynergy : public ModifyNormalAttack_ {
public:
    float PercentModifyAttackDamged = 0;

protected:
    void ModifyAttackData(Hero attacker, Hero victim, BasicAttackData& attack) override;
};

/// Beasts who have struck or used skills often enough get an effect for all their further blows.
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

/// Its targets begin with a share of their HP; with one of two bosses among them, nobody loses any.
class UndeadSynergy : public Action {
public:
    float PercentHPSet = 1;  // a share of 1

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

}  // namespace talvenor::KSkill
