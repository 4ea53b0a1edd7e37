#include "heroes/abilities/Swift.h"

#include <utility>

#include "battle/actions/ChangeMaterials.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/skills/SkillManager.h"
#include "engine/core/Pooled.h"
#include "engine/core/Reused.h"
#include "engine/draw/Material.h"

namespace talvenor {

DESCRIBE(SwiftUltimateAbility,
         MEMBERS(Duration, materialToChange, Immortal, PercentAttack, PercentAttackSpeed, PercentStun,
                 TimeStun));

static const SkillClass<SwiftUltimate> swiftUltimate(SkillType::SwiftUltimate);

void SwiftUltimate::RequestUseSkill(const Ref<talvenor::SkillController>& controller) {
    if (controller && controller->owner) controller->owner->RemoveNegativeEffect();
    UltimateSkill::RequestUseSkill(controller);
}

void SwiftUltimateAbility::Initialize(AbilityController& controller) {
    current_ = 0;
    if (!Owner_) return Completed();
    time_ = Duration.Accept(controller.GetAllModifier());
    Owner_->SetFury(0);
    withoutFuryGain_.AddOnce(this, Owner_);
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), Owner_);
    FillColorModel::Change(Owner_, materialToChange);

    // These bonuses run out by themselves, so Exit leaves them alone.
    Owner_->Give(Stat::AttackSpeed, MakePooled<BuffConst_>(time_, PercentAttackSpeed, 0.0f), this);
    if (PercentAttack > 0)
        Owner_->Give(Stat::AttackDamage, MakePooled<BuffTimer_>(time_, PercentAttack, 0.0f), this);
    Owner_->Give(Stat::DebuffResistance, MakePooled<SoftCCValueTimer>(time_, 0.0f, 100.0f), this);
    SetEffect();

    const auto hold = [this](HardState state) {
        states_.Add(Owner_, state, MakePooled<CCConst_>(time_), this);
    };
    hold(HardState::Immune);
    hold(HardState::CantChangedPosition);
    if (Immortal > 0) hold(HardState::Immortal);
}

void SwiftUltimateAbility::SetEffect() {
    if (PercentStun <= 0 || TimeStun <= 0) return;
    effect_ = MakeReused<StunOnHit>();
    effect_->Init();
    effect_->_Owner = Owner_;
    effect_->TimeStun = TimeStun;
    effect_->_PercentApplyEffect = PercentStun;
    Owner_->AddEffectOnNormalAttack(effect_);
}

void SwiftUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    current_ += deltaTime;
    if (current_ >= time_) Completed();
}

void SwiftUltimateAbility::Exit(AbilityController&) {
    states_.TakeBackAll();
    withoutFuryGain_.Clear(this);
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    const auto effect = std::exchange(effect_, nullptr);
    if (!Owner_) return;
    FillColorModel::Remove(Owner_, materialToChange);
    if (effect) Owner_->RemoveEffect(effect);
}

}  // namespace talvenor
