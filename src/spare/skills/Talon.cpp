/*
 * Counts hits on each target and rewards reaching Stack with a stronger attack, a bleed and a
 * heal. Attacks report to Hit directly and abilities through HitAll, so both feed the same count
 * in BeHitted. At Stack, Hit subscribes to the target's incoming attack data; TalonHitNormalAttack
 * then changes the attack and subscribes Healing, which waits for the damage dealt.
 */
#include "spare/skills/Talon.h"

#include "battle/services/HealingSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/values/ResultDamaged.h"

namespace talvenor {
using KSkill::Caster, KSkill::DaggerEnd;

DESCRIBE(DaggerEnd, MEMBERS(Stack, Bleed, PercentDamageDeal, PercentHpLeech));

void DaggerEnd::Act(Caster caster, const Characters&, const Visitors&) {
    // Kept so that Reset unsubscribes from the same unit that was subscribed here.
    casterCaching = caster.As<BaseCharacter>();
    if (!casterCaching) return;
    casterCaching->WhenAttackHit.Add<&DaggerEnd::Hit>(this);
    if (const Ref<SkillController> skills = casterCaching->SkillController_())
        skills->OnAnotherAbility.Add<&DaggerEnd::HitAll>(this);
}
void DaggerEnd::Reset() {
    BeHitted.clear();
    if (!casterCaching) return;
    casterCaching->WhenAttackHit.Remove<&DaggerEnd::Hit>(this);
    if (const Ref<SkillController> skills = casterCaching->SkillController_())
        skills->OnAnotherAbility.Remove<&DaggerEnd::HitAll>(this);
    casterCaching = nullptr;
}
void DaggerEnd::HitAll(const Ref<IAbilityExecuter>& caster, const Characters& targets) {
    for (size_t i = 0; i < targets.size(); ++i) Hit(caster.As<ICharacter>(), targets[i]);
}
void DaggerEnd::Hit(const Ref<ICharacter>&, const Ref<ICharacter>& target) {
    // Only BaseCharacter targets are counted. Testing for equality subscribes once, at the hit
    // that reaches Stack: with Stack at 3, hits 1 and 2 only count.
    if (const Ref<BaseCharacter> hero = target.As<BaseCharacter>(); hero && ++BeHitted[target] == Stack)
        hero->OnTakeNormalAttackData.Add<&DaggerEnd::TalonHitNormalAttack>(this);
}
void DaggerEnd::TalonHitNormalAttack(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim,
                                     BasicAttackData& attack) {
    if (BeHitted.Get(Ref<ICharacter>(victim)) != Stack || !attacker) return;
    // If Accept gives 0.2, damage of 100 becomes 120.
    attack.dmgDealt *= 1 + PercentDamageDeal.Accept(attacker->GetPowerSpellFactor());
    // Each victim gets its own bleed; setting owner and victim on Bleed itself would change the
    // shared settings.
    const std::shared_ptr<BurnDamaged> bleed = Bleed.DeepCopy();
    bleed->owner = attacker;
    bleed->victim = victim;
    BurnedDamagedManager::Apply(bleed);
    // With the entry gone, the next hit counts as 1 again.
    BeHitted.Remove(Ref<ICharacter>(victim));
    victim->OnTakeNormalAttackData.Remove<&DaggerEnd::TalonHitNormalAttack>(this);
    attacker->DamageDealOnViaNormalAttack.Add<&DaggerEnd::Healing>(this);
}
void DaggerEnd::Healing(const Ref<BaseCharacter>& attacker, const ResultDamaged& dealt) {
    // A leech of 0.2 on 300 damage dealt heals 60.
    HealingSystem::Heal(attacker, {attacker}, PercentHpLeech * dealt.Damaged, {}, 0);
    // Unsubscribes itself, so that one empowered attack gives one heal.
    attacker->DamageDealOnViaNormalAttack.Remove<&DaggerEnd::Healing>(this);
}

}  // namespace talvenor
