#include "battle/synergies/SynergyGuards.h"

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/services/HealingSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/AIController.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"

namespace talvenor::KSkill {
// --- Warriors

void WarriorSynergy::Act(Caster, const Characters& targets, const Visitors&) {
    armed_.Clear(this);
    for (const Ref<ICharacter>& target : targets) {
        armed_.AddOnce(this, target);
        if (target) OnCheckCondition(target, 0, FloorToInt(target->CurrentHpPercent() + 0.5f));
    }
}
void WarriorSynergy::OnCheckCondition(const Ref<ICharacter>& unit, int, int percentAfter) {
    constexpr float kSurvivesThisHit = 0.1f;
    if (static_cast<float>(percentAfter) > PercentHPTrigger || unit->IsDied() || !armed_.Remove(this, unit))
        return;
    const CCToken guard = MakePooled<CCValueTimer>(TimeIgnoreAllDamaged);
    if (PercentReflectionDamaged > 0) {
        reflecting_.AddOnce(this, unit);
        guard->DoTrue.Add(Ref<WarriorSynergy>(this),
                          [this, unit = Ref(unit)] { reflecting_.Remove(this, unit); });
    }
    unit->DoIgnoreAllDamage(guard, this);
    unit->DoImmortal(MakePooled<CCValueTimer>(kSurvivesThisHit), this);
    SpawnOn(VFX_Shield, unit, true);
}
void WarriorSynergy::OnPrevCalculateDamaged(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
                                            float damage) {
    const Ref<BaseCharacter> struck = attacker.As<BaseCharacter>();
    if (!struck || struck->IsDied()) return;
    const ResultDamaged result =
        struck->OnTakeDamagedIgnoreNotify({.amount = PercentReflectionDamaged * damage,
                                           .type = DamageTypeReflection,
                                           .attacker = victim.As<BaseCharacter>()});
    HUDTextManager::SpawnHUD(result, struck->Position());
}
void WarriorSynergy::Reset() {
    armed_.Clear(this);
    reflecting_.Clear(this);
    TurnOff(VFX_Shield);
}

// --- Goblins

void GoblinSynergy::Act(Caster, const Characters& targets, const Visitors&) {
    Characters all = targets;
    if (isBuffAllTeam && !targets.empty() && targets[0])
        for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listUnitOnBoard)
            if (unit && unit->Character()->IdTeam() == targets[0]->IdTeam() &&
                std::ranges::find(all, unit->Character()) == all.end())
                all.push_back(unit->Character());
    for (const Ref<ICharacter>& unit : all) {
        if (!unit) continue;
        ShowAura(unit);
        ccBlocks_.AddOnce(this, unit);
        if (percentBuffDefenseOnCC > 0) receivedCC_.AddOnce(this, unit);
    }
}
bool GoblinSynergy::CheckBlockCC(const Ref<ICharacter>& unit, const CCToken&) {
    if (unit->IsImmuned() || Random::Battle().Int(1, 101) >= percentBlockCC) return false;
    if (percentMaxHealthHeal > 0)
        HealingSystem::Heal(unit, {unit}, percentMaxHealthHeal * static_cast<float>(unit->MaxHP()) / 100, {},
                            0);
    return true;
}
void GoblinSynergy::OnReceiveCC(const Ref<ICharacter>& unit, const CCToken&) {
    defense_.TakeBack(unit);
    defense_.Add(unit, Stat::Defense,
                 MakePooled<BuffTimer_>(buffDefenseDuration, percentBuffDefenseOnCC, 0.0f), this);
}
void GoblinSynergy::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& unit : targets) {
        ccBlocks_.Remove(this, unit);
        receivedCC_.Remove(this, unit);
        EndAura(unit);
    }
}
void GoblinSynergy::Reset() {
    ccBlocks_.Clear(this);
    receivedCC_.Clear(this);
    defense_.TakeBackAll();
    EndAllAuras();
}

// --- Knights

void KnightSynergy::Act(Caster, const Characters& targets, const Visitors&) {
    constexpr float kSeconds = 99;
    for (const Ref<ICharacter>& target : targets) {
        const Ref<BaseCharacter> unit = target.As<BaseCharacter>();
        if (!unit || defense_.Holds(target)) continue;
        defense_.Add(target, Stat::Defense, MakePooled<SoftCCValueTimer>(kSeconds, PercentDefense, 0.0f),
                     this);
        unit->ChanceIgnoreCriticalDamaged += ChanceIgnoreCriticalDamaged;
    }
}
void KnightSynergy::TakeBack(const Ref<ICharacter>& unit) {
    if (!defense_.Holds(unit)) return;
    defense_.TakeBack(unit);
    if (const Ref<BaseCharacter> hero = unit.As<BaseCharacter>())
        hero->ChanceIgnoreCriticalDamaged -= ChanceIgnoreCriticalDamaged;
}
void KnightSynergy::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) TakeBack(target);
}
void KnightSynergy::Reset() {
    while (!defense_.Entries().empty()) TakeBack(Ref(defense_.Entries().front().unit));
}

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
DESCRIBE(WarriorSynergy,
         MEMBERS(PercentHPTrigger, TimeIgnoreAllDamaged, PercentReflectionDamaged, DamageTypeReflection,
                 VFX_Shield));
DESCRIBE(GoblinSynergy, Extends<AuraAction>(),
         MEMBERS(percentBlockCC, percentBuffDefenseOnCC, buffDefenseDuration, percentMaxHealthHeal,
                 isBuffAllTeam));
DESCRIBE(KnightSynergy, MEMBERS(PercentDefense, ChanceIgnoreCriticalDamaged));
}  // namespace talvenor
