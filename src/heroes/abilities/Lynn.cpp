#include "heroes/abilities/Lynn.h"

#include <algorithm>
#include <utility>

#include "battle/GameManager.h"
#include "battle/presentation/Shaker.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseController.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(LynnAbility1, Extends<SkillTrigger>());
DESCRIBE(LynnProjectile, Extends<BaseProjectile>());
DESCRIBE(LynnUltimateAbility,
         MEMBERS(TotalTime, Range, AmountBounce, PercentCritical, IsUseEffectOnNormalAttack, CameraShake));

// --- Ability "Follow-up"

void LynnAbility1::Init(Skill& skill) {
    found_ = false;
    SkillTrigger::Init(skill);
    if (skill.SkillController) skill.SkillController->OnSkillUsed.Add<&LynnAbility1::SkillUsed>(this);
}

void LynnAbility1::SkillUsed(const std::shared_ptr<Skill>& used) {
    if (!used->ability.As<LynnUltimateAbility>()) return;
    found_ = true;
    Fire();
}

void LynnAbility1::Exit(Skill& skill) {
    if (skill.SkillController) skill.SkillController->OnSkillUsed.Remove<&LynnAbility1::SkillUsed>(this);
    found_ = false;
    SkillTrigger::Exit(skill);
}

// --- Ultimate "Bouncing Arrows"

void LynnProjectile::SetupBounce(int range, int bounces, bool keepsEffects) {
    Range = range;
    AmountBounce = bounces;
    IsUseEffectOnNormalAttack = keepsEffects;
    IsBound = true;
}

void LynnProjectile::Init(const Ref<SceneObject>& launcher, const Ref<SceneObject>& victim) {
    BaseProjectile::Init(launcher, victim);
    IsBound = false;
    CameraShake.clear();
    amount_ = 0;
    struck_.clear();
}

void LynnProjectile::WhenHit() {
    const bool isInBattle = GameManager::instance && GameManager::instance->IsBattlePhase();
    if (!IsBound || amount_ >= AmountBounce || !hitInfo || !isInBattle) return BaseProjectile::WhenHit();
    // The next enemy is hit as hard, but gives her no fury.
    const BasicAttack next = BasicAttackCreater::Create(*hitInfo);
    next->ManaReceivePercent = 0;
    const BasicAttack attack = std::exchange(hitInfo, next);
    const Ref<ICharacter> victim = targetCharacter;
    if (victim && victim->IsTargetable()) SendMessagesAttackInfo(target, attack);
    struck_.push_back(victim);
    if (!FindNext()) return DoDestroy();
    ++amount_;
    Shaker::Shake(CameraShake);
    if (!IsUseEffectOnNormalAttack) next->EffectsOnNormalAttack.clear();
}

bool LynnProjectile::FindNext() {
    if (!selfCharacter) return false;
    Characters near;
    FinderCharacter::FindAOECharacter(selfCharacter, GetTransform().Position(), static_cast<float>(Range),
                                      RelationShip::Enemies, near);
    const auto next = std::ranges::find_if(
        near, [&](const auto& unit) { return std::ranges::find(struck_, unit) == struck_.end(); });
    if (next == near.end()) return false;
    targetCharacter = next->As<BaseCharacter>();
    target = &(*next)->Owner();
    curTimeDestroy = 0;
    return true;
}

void LynnUltimateAbility::Initialize(AbilityController& controller) {
    time_ = 0;
    if (!Owner_) return Completed();
    Owner_->Controller().ModifyProjectile.Remove<&LynnUltimateAbility::ModifyProjectile>(this);
    Owner_->Controller().ModifyProjectile.Add<&LynnUltimateAbility::ModifyProjectile>(this);
    withoutFuryGain_.AddOnce(this, Owner_);
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), Owner_);
    if (PercentCritical > 0)
        Owner_->Give(Stat::CriticalRate,
                     MakePooled<SoftCCValueTimer>(TotalTime,
                                                  PercentCritical.Accept(controller.GetAllModifier()), 0.0f),
                     this);
}

void LynnUltimateAbility::ModifyProjectile(BaseProjectile& projectile) {
    auto* arrow = dynamic_cast<LynnProjectile*>(&projectile);
    if (!arrow) return;
    arrow->SetupBounce(Range, AmountBounce, IsUseEffectOnNormalAttack);
    arrow->CameraShake = CameraShake;
}

void LynnUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if ((time_ += deltaTime) > TotalTime) Completed();
}

void LynnUltimateAbility::Exit(AbilityController&) {
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    withoutFuryGain_.Clear(this);
    if (Owner_) Owner_->Controller().ModifyProjectile.Remove<&LynnUltimateAbility::ModifyProjectile>(this);
}

}  // namespace talvenor
