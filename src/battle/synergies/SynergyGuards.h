#pragma once

#include <memory>

#include "battle/actions/AuraAction.h"
#include "battle/skills/Action.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/UnitValues.h"
#include "battle/values/UnitHook.h"

// The synergies of warriors, goblins and knights. The caster of these actions is a side, not a unit.
namespace talvenor::KSkill {

/// Lets a unit with few HP ignore all damage for a while, once in a battle. The unit may also reflect the
/// damage.
class WarriorSynergy : public Action {
public:
    float PercentHPTrigger = 0;
    float TimeIgnoreAllDamaged = 0;
    float PercentReflectionDamaged = 0;  // a share: 0.25 is 25%
    DamageType DamageTypeReflection = DamageType::Physical;
    std::shared_ptr<VFXSettings> VFX_Shield;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override;

private:
    void OnCheckCondition(const Ref<ICharacter>& unit, int percentBefore, int percentAfter);
    void OnPrevCalculateDamaged(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim, float damage);
    UnitHook<&CCharacter::OnPrevCalculateHp, &WarriorSynergy::OnCheckCondition> armed_;
    UnitHook<&CCharacter::OnPrevCalculateTakeDamge, &WarriorSynergy::OnPrevCalculateDamaged> reflecting_;
};

/// Units block some crowd control, which may heal them. What gets through may raise their defence for a
/// while.
class GoblinSynergy : public AuraAction {
public:
    int percentBlockCC = 0;  // blocks if a roll from 1 to 100 is below it
    float percentBuffDefenseOnCC = 0, buffDefenseDuration = 0;
    float percentMaxHealthHeal = 0;
    bool isBuffAllTeam = false;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    bool CheckBlockCC(const Ref<ICharacter>& unit, const CCToken& token);
    void OnReceiveCC(const Ref<ICharacter>& unit, const CCToken& token);
    UnitHook<&CCharacter::FBlockCC, &GoblinSynergy::CheckBlockCC> ccBlocks_;
    UnitHook<&CCharacter::OnAfterReceiveCC, &GoblinSynergy::OnReceiveCC> receivedCC_;
    AppliedTokens<Stat> defense_;
};

/// Units have more defence and block some critical hits.
class KnightSynergy : public Action {
public:
    float PercentDefense = 0;
    float ChanceIgnoreCriticalDamaged = 0;  // blocks if a roll from 1 to 100 is below it

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    void TakeBack(const Ref<ICharacter>& unit);
    AppliedTokens<Stat> defense_;
};

}  // namespace talvenor::KSkill
