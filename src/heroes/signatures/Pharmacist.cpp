#include "battle/BattleSignals.h"
#include "battle/services/HealingSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Skill.h"
#include "battle/targeting/FinderCharacter.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Does nothing: the fury that this level of the item gives comes from an action in the hero's file of
/// skills.
class PharmacistSign0 : public BaseSignature {};

/// Pharmacist's ultimate also heals him, and he takes less damage for a while when an enemy dies during it.
class PharmacistSign10 : public BaseSignature {
public:
    float PercentHealingMissing = 0;  // the share of the missing HP that is healed
    float PercentDecreaseDamaged = 0, DurationDecreaseDamaged = 0;
    bool IsImmuneCrownControl = false;  // during the ultimate

    void Initialize(AbilityController&) override {
        Messages::Listen<&PharmacistSign10::HeroDied>(MessageType::OnHeroDied, this);
    }

protected:
    void SkillUsed(Skill& skill) override {
        if (!IsUltimate(skill)) return;
        const float missing = static_cast<float>(Owner_->MaxHP()) * (1 - Owner_->CurrentHpPercent() / 100);
        HealingSystem::Heal(Owner_, {Owner_}, PercentHealingMissing * missing, {}, 0);
        isUsing_ = true;
        isStarted_ = false;
        if (IsImmuneCrownControl) SetImmune(true);
    }
    void AfterAbility(AbilityController& use, BaseAbility&) override {
        if (!IsUltimate(use)) return;
        isStarted_ = true;
        Follow<&PharmacistSign10::Completed_>(use.OnCompleted, this);
    }
    void SkillCompleted(Skill& skill) override {
        if (IsUltimate(skill) && !isStarted_) Completed_();  // it was interrupted before it began
    }

private:
    void Completed_() {
        isUsing_ = false;
        SetImmune(false);
        if (Owner_) TakeBack(Owner_);
    }
    void HeroDied(const Ref<SceneObject>& body) {
        if (!isUsing_ || PercentDecreaseDamaged <= 0) return;
        const Ref<BaseCharacter> fallen = body ? body->Get<BaseCharacter>() : nullptr;
        if (fallen && Owner_ && KRulesFind::IsNotFriend(fallen, Owner_))
            GiveFor(DurationDecreaseDamaged, Owner_, Stat::DamageReduction, 0, PercentDecreaseDamaged);
    }

    bool isUsing_ = false, isStarted_ = false;
};

DESCRIBE(PharmacistSign0);
DESCRIBE(PharmacistSign10,
         MEMBERS(PercentHealingMissing, PercentDecreaseDamaged, DurationDecreaseDamaged,
                 IsImmuneCrownControl));

}  // namespace talvenor
