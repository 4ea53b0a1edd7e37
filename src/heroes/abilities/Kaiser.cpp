#include "heroes/abilities/Kaiser.h"

#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"
#include "heroes/abilities/HeroHelpers.h"

namespace talvenor {

DESCRIBE(KaiserUltimateAbility, MEMBERS(Duration), Member<&Self::Term_>("_Term"), Member<&Self::Vfx_>("_Vfx"),
         MEMBERS(Attack, DecreaseDamage, Steal));
DESCRIBE(KaiserBossUltTerm);

void KaiserUltimateAbility::Initialize(AbilityController& controller) {
    time_ = {.TotalTime = Duration};
    Target = nullptr;
    if (!Owner_ || !Term_) return Completed();
    Characters found = Find(Term_);
    std::erase(found, Owner_);
    if (!found.empty()) Target = found.front().As<BaseCharacter>();
    if (!Target) return Completed();
    Target->DoTaunt(MakePooled<CCConst_>(Duration), Owner_);
    for (const Ref<BaseCharacter>& unit : {Target, Owner_}) SpawnOn(Vfx_, unit, false, 0, Duration);
    for (const Ref<KSkill::Action>& action : {Attack, DecreaseDamage, Steal})
        if (action) action->Act(Owner_, {Target}, controller.GetAllModifier());
}

void KaiserUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    time_.DoUpdate(deltaTime);
    if (time_.IsCompleted()) Completed();
}

void KaiserUltimateAbility::Exit(AbilityController&) {
    for (const Ref<KSkill::Action>& action : {DecreaseDamage, Steal, Attack})
        if (action) action->Reset();
    TurnOffVFX();
}

void KaiserBossUltTerm::Func(const Ref<IAbilityExecuter>& caster, Vector3, Characters& found) {
    found.clear();
    const Ref<ICharacter> boss = caster.As<ICharacter>();
    if (!boss) return;
    Ref<BaseCharacter> strongest;
    for (const Ref<ICharacter>& unit : LivingEnemies(*boss))
        if (const Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
            hero && (!strongest || hero->totalDealDamage > strongest->totalDealDamage))
            strongest = hero;
    if (strongest) found.push_back(strongest);
}

}  // namespace talvenor
