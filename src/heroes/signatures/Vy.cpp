#include <algorithm>
#include <memory>

#include "battle/actions/ShieldActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Makes Vy faster and stronger for a while after each ultimate.
class VySign0 : public BaseSignature {
public:
    float buffDuration = 0;
    float attackSpeedBuffPercent = 0, attackDamageBuffPercent = 0;

protected:
    void SkillUsed(Skill& skill) override {
        if (!IsUltimate(skill)) return;
        GiveFor(buffDuration, Owner_, Stat::AttackSpeed, attackSpeedBuffPercent);
        GiveFor(buffDuration, Owner_, Stat::AttackDamage, attackDamageBuffPercent);
    }
};

/// Blocks an effect of crowd control now and then, and gives Vy a shield when it does.
class VySign20 : public LastingSign {
public:
    float removeDebuffCooldown = 0;
    Ref<KSkill::CreateShield> createShieldConfig;
    std::shared_ptr<VFXSettings> titaniumGaunletVfxSettings;

    void Initialize(AbilityController&) override {
        Owner_->OnBlockCCByImmune.Add<&VySign20::OnBlockCCByImmune>(this);
    }
    void DoUpdate(AbilityController& controller, float deltaTime) override {
        GoOn(controller, deltaTime);
        if (isReady_ || (untilReady_ -= deltaTime) > 0) return;
        isReady_ = true;
        SetImmune(true);
    }
    void TurnOffVFX() override { TurnOff(titaniumGaunletVfxSettings); }

private:
    void OnBlockCCByImmune() {
        if (!isReady_) return;
        isReady_ = false;
        untilReady_ = removeDebuffCooldown;
        SetImmune(false);
        TurnOffVFX();
        SpawnOn(titaniumGaunletVfxSettings, Owner_);
        if (createShieldConfig) Start(createShieldConfig, {Owner_});
    }

    bool isReady_ = false;
    float untilReady_ = 0;
};

/// Makes Vy faster and stronger with each ultimate. These bonuses add up and last for the rest of the battle.
class VySign30 : public BaseSignature {
public:
    int maxStack = 0;
    float attackSpeedBuffPercent = 0, attackDamageBuffPercent = 0;  // for each ultimate

protected:
    void SkillUsed(Skill& skill) override {
        if (!IsUltimate(skill) || maxStack < 1) return;
        // An effect that removes her bonuses removes all of them, so the count starts again from one.
        const bool isThere = speed_ && !speed_->IsCompleted();
        stack_ = isThere ? std::min(stack_ + 1, maxStack) : 1;
        if (!isThere) {
            TakeBack(Owner_);
            speed_ = Give(Owner_, Stat::AttackSpeed, 0, 0, Kind::Buff);
            attack_ = Give(Owner_, Stat::AttackDamage, 0, 0, Kind::Buff);
        }
        speed_->percent = attackSpeedBuffPercent * static_cast<float>(stack_);
        attack_->percent = attackDamageBuffPercent * static_cast<float>(stack_);
    }

private:
    SoftToken speed_, attack_;
    int stack_ = 0;
};

DESCRIBE(VySign0, MEMBERS(buffDuration, attackSpeedBuffPercent, attackDamageBuffPercent));
DESCRIBE(VySign20, MEMBERS(removeDebuffCooldown, createShieldConfig, titaniumGaunletVfxSettings));
DESCRIBE(VySign30, MEMBERS(maxStack, attackSpeedBuffPercent, attackDamageBuffPercent));

}  // namespace talvenor
