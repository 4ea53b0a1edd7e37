#include "heroes/abilities/Midu.h"

#include "battle/services/ManaReceiveSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Lends a part of Midu's strength to the ally that he rides, and gives it fury. At the highest level, he
/// uses his ultimate as soon as he can.
class MiduSign0 : public BaseSignature {
public:
    float attackPercentTransfer = 0;
    int manaBuffAmount = 0;
    float delayBetweenManaBuff = 1;
    bool isSign30 = false;
    float manaForCastingUlti = 0;        // the fury that he needs to use his ultimate early
    Ref<TargetBehaviour> Teammate2Cell;  // the allies that he can ride

    void Initialize(AbilityController&) override {
        if (!isSign30) return;
        Owner_->OnFuryChange.Add<&MiduSign0::UseFirstUltimate>(this);
        UseFirstUltimate();
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        if (!ally_ || manaBuffAmount < 1) return Sleep();
        if ((untilGift_ -= deltaTime) > 0) return;
        untilGift_ = delayBetweenManaBuff;
        ManaReceiveSystem::Result(ally_, manaBuffAmount);
    }

protected:
    void BeforeAbility(AbilityController& use, BaseAbility& ability) override {
        auto* ride = dynamic_cast<MiduUltimateAbility*>(&ability);
        if (!ride) return;
        Follow<&MiduSign0::BuffAlly>(ride->OnAttached, this);
        Follow<&MiduSign0::EndBuffAlly>(use.OnCompleted, this);
    }

private:
    void BuffAlly(AbilityController&, const Ref<BaseAbility>& ride) {
        const float strength = Owner_->AttackDamage() * attackPercentTransfer / 100;
        ally_ = ride.As<MiduUltimateAbility>()->AllyAttach;
        untilGift_ = delayBetweenManaBuff;
        Wake();
        Give(Owner_, Stat::AttackDamage, 0, -strength);
        Give(ally_, Stat::AttackDamage, 0, strength);
    }
    void EndBuffAlly() {
        TakeBack(Owner_);
        if (const Ref<BaseCharacter> ally = std::exchange(ally_, nullptr)) TakeBack(ally);
    }
    void UseFirstUltimate() {
        const std::shared_ptr<Skill> ultimate = Owner_->skillController->FindUltimateSkill();
        if (ultimate && Owner_->IsAlive() && Owner_->Fury() >= manaForCastingUlti &&
            !Find(Teammate2Cell).empty())
            ultimate->RequestUseSkill();
    }

    Ref<BaseCharacter> ally_;
    float untilGift_ = 0;
};

DESCRIBE(MiduSign0,
         MEMBERS(attackPercentTransfer, manaBuffAmount, delayBetweenManaBuff, isSign30, manaForCastingUlti,
                 Teammate2Cell));

}  // namespace talvenor
