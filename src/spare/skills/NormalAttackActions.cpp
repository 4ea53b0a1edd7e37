#include "spare/skills/NormalAttackActions.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/BaseController.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {
namespace KSkill {

bool CriticalNormalAttack::OnCritical(Hero attacker) {
    if (!Count()) return false;
    if (attacker) SpawnAt(_VFXAtCaster, attacker->Position());
    return true;
}

void EffectOnTakeNormalAttack::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets)
        if (target)
            target->EffectOnCasterWhenAttack_AddEffect(
                EffectOnNormalAttack::CopyFor(target, effect, EEffectOnNormalAttack::OnCaster));
}

void DoSubWhenNormalAttack::Act(Caster caster, const Characters& targets, const Visitors&) {
    caster_ = caster;
    for (const Ref<ICharacter>& target : targets) {
        if (!target || hooked_.Contains(target)) continue;
        hooked_.Add(this, target);
        tracked_.push_back(target);
    }
}

void DoSubWhenNormalAttack::AttackData(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& target) {
    copies_.Start(SubActionOT, caster_, target, PowerOf(attacker));
}

void DoSubWhenNormalAttack::DoUpdate(Caster, const Characters&, float deltaTime, const Visitors& extra) {
    if (!IsCompleted && !tracked_.empty()) copies_.DoUpdate(caster_, tracked_, deltaTime, extra);
}

void DoSubWhenNormalAttack::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    copies_.Remove(caster, targets, extra);
    for (const Ref<ICharacter>& target : targets) {
        hooked_.Remove(this, target);
        std::erase(tracked_, target);
    }
}

void DoSubWhenNormalAttack::Reset() {
    if (IsResetWhenEndSkill) {
        hooked_.Clear(this);
        tracked_.clear();
    }
    copies_.Reset();
}

/// Changes a unit's target rule. Units without a BaseAIBehavior have none.
static void Switch(const Ref<ICharacter>& unit, FindTargetType rule) {
    if (!unit) return;
    if (BaseAIBehavior* mind = unit->Owner().Get<BaseAIBehavior>())
        mind->SwitchFindTargetBehaviour(static_cast<int>(rule));
}

void ChangeFindTargetBehaviour::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        Switch(target, type);
        caching_.push_back(target);
    }
}

void ChangeFindTargetBehaviour::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        Switch(target, FindTargetType::Default);
        if (auto at = std::ranges::find(caching_, target); at != caching_.end()) caching_.erase(at);
    }
}

void ChangeFindTargetBehaviour::Reset() {
    for (const Ref<ICharacter>& unit : caching_) Switch(unit, FindTargetType::Default);
    caching_.clear();
}

}  // namespace KSkill

using namespace KSkill;

DESCRIBE(CriticalNormalAttack, Extends<ActionStackCounter>(), MEMBERS(_VFXAtCaster));

DESCRIBE(EffectOnTakeNormalAttack, MEMBERS(effect));

void ConvertNormalAttackDamageToMagical::Act(Caster caster, const Characters& targets, const Visitors&) {
    casterCaching_ = caster.As<ICharacter>();
    for (const Ref<ICharacter>& target : targets) hooked_.AddOnce(this, target);
}

void ConvertNormalAttackDamageToMagical::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) hooked_.Remove(this, target);
}

void ConvertNormalAttackDamageToMagical::ConvertDamaged(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&,
                                                        BasicAttackData& attack) {
    attack.dmgType = dmgTypeConvertTo;
    attack.dmgDealt *=
        1 + (casterCaching_ ? percentIncreaseDamaged.Accept(casterCaching_->GetPowerSpellFactor())
                            : percentIncreaseDamaged.value_);
}

DESCRIBE(ConvertNormalAttackDamageToMagical, MEMBERS(dmgTypeConvertTo, percentIncreaseDamaged));

DESCRIBE(DoSubWhenNormalAttack, MEMBERS(IsResetWhenEndSkill, SubActionOT));

DESCRIBE(ChangeFindTargetBehaviour, MEMBERS(type));

void EmpoweredBasicttack::Act(KSkill::Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        const Ref<BaseCharacter> hero = target.As<BaseCharacter>();
        if (!hero) continue;
        caching_.push_back(target);
        hero->Controller().EmpoweredBasicttack_.Add<&EmpoweredBasicttack::SuccubusBossAttack>(this);
        if (!EffectHitname.empty()) hero->Controller().RangerTypeData_.hitFx = EffectHitname;
    }
}

void EmpoweredBasicttack::Release(const Ref<ICharacter>& unit) {
    if (const Ref<BaseCharacter> hero = unit.As<BaseCharacter>())
        hero->Controller().EmpoweredBasicttack_.Remove<&EmpoweredBasicttack::SuccubusBossAttack>(this);
}

void EmpoweredBasicttack::Remove(KSkill::Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets)
        if (std::ranges::find(caching_, target) != caching_.end()) Release(target);
}

void EmpoweredBasicttack::Reset() {
    for (const Ref<ICharacter>& unit : caching_) Release(unit);
    caching_.clear();
}

void EmpoweredBasicttack::SuccubusBossAttack(BaseController& controller, const BasicAttack& attack) {
    const Ref<BaseCharacter> boss = controller.Character();
    const Vector3 place = boss->Position();
    if (controller.target()) SpawnAt(EffectAttack, place, controller.target()->Position() - place);
    SfxManager::Play3D_SKillBeHitted(SfxAttack, boss->Id(), place);
    if (Finder) Finder->Func(boss, place, found_);
    for (size_t i = 0; i < found_.size(); ++i)
        if (const Ref<BaseCharacter> victim = found_[i].As<BaseCharacter>())
            victim->Controller().TakeDamgedBasicAttack_(*BasicAttackCreater::Create(*attack));
    SfxManager::Play3D_SKillBeHitted(SfxHit, boss->Id(), place);
}

DESCRIBE(EmpoweredBasicttack, MEMBERS(Finder, EffectAttack, EffectHitname, SfxAttack, SfxHit));

}  // namespace talvenor
