#include "heroes/abilities/Gumiho.h"

#include <algorithm>
#include <utility>

#include "battle/skills/CBehaviour.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/skills/SkillManager.h"
#include "battle/targeting/FinderCharacter.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(GumihoUltimateAbility, MEMBERS(MesmerizeTime, SilentTime, PercentAttackInCrease),
         Member<&Self::Term_>("_Term"), Member<&Self::Knot_>("_Knot"), Member<&Self::Damaged_>("_Damaged"));

static const SkillClass<GumihoUltimate> gumihoUltimate(SkillType::GumihoUltimate);

void GumihoUltimate::CalculateMana() {
    if (owner) owner->SetFury(FuncMana_ ? FuncMana_(*this) : 0);
}

void GumihoUltimate::DoUseSkill() {
    const Ref<BaseCharacter> aim = TargetFounded;  // a copy, because the ability resets it when it starts
    UltimateSkill::DoUseSkill();
    if (!aim || !Perform) return;
    Perform->PositionLookAt_ = aim->Position();
    Perform->IsForceLookAtAnotherPosition = true;
}

void GumihoUltimate::SkillComplete() {
    UltimateSkill::SkillComplete();
    if (Perform) Perform->IsForceLookAtAnotherPosition = false;
}

void GumihoUltimateAbility::Initialize(AbilityController& controller) {
    beHitted_.clear();
    if (!Owner_) return Completed();
    replaced_ = Init ? Init() : nullptr;
    Characters targets = Find(Term_, controller.Marker()->Position());
    if (const auto skill = std::dynamic_pointer_cast<GumihoUltimate>(controller.SkillRef.lock()))
        if (const Ref<BaseCharacter> aim = std::exchange(skill->TargetFounded, nullptr)) targets = {aim};
    Current().Owner = Owner_;
    Current().OnHits.Add<&GumihoUltimateAbility::Hit>(this);
    Current().CreateNew(targets);
    Current().Launch();
}

void GumihoUltimateAbility::Hit(const Ref<ICharacter>& hitter, const Characters& hits, KSkill::Projectile&) {
    if (!hitter) return;
    const Visitors extra = Controller_->GetAllModifier();
    const int team = FinderCharacter::TeamOf(hitter);
    Characters victims;
    for (const Ref<ICharacter>& unit : hits)
        if (unit && unit->IdTeam() != team && std::ranges::find(beHitted_, unit) == beHitted_.end())
            victims.push_back(unit);
    if (victims.empty()) return;
    beHitted_.insert(beHitted_.end(), victims.begin(), victims.end());
    for (const Ref<ICharacter>& victim : victims) Bewitch(hitter, victim, extra);
    if (Damaged_) Damaged_->Act(hitter, victims, extra);
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), victims);
    if (hitter->skillController)
        hitter->skillController->DoAbilityFromAnotherAbilityHit(hitter, victims, extra);
}

void GumihoUltimateAbility::Bewitch(const Ref<ICharacter>& hitter, const Ref<ICharacter>& victim,
                                    const Visitors& extra) const {
    const float time = MesmerizeTime.Accept(extra);
    if (PercentAttackInCrease > 0)
        victim->Give(Stat::AttackDamage, MakePooled<BuffTimer_>(time, PercentAttackInCrease, 0.0f), hitter);
    victim->DoSilent(MakePooled<CCValueTimer>(SilentTime.Accept(extra)), hitter);
    victim->DoMesmerize(MakePooled<CCValueTimer>(time), hitter);
}

void GumihoUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (Current().IsCompletedWhenAllProjectileHit()) return Completed();
    Current().DoUpdate(deltaTime);
}

void GumihoUltimateAbility::Exit(AbilityController&) {
    Current().OnHits.Remove<&GumihoUltimateAbility::Hit>(this);
    Current().Reset();
    beHitted_.clear();
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
}

}  // namespace talvenor
