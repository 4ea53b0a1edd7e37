#include <memory>

#include "battle/actions/UnitMotions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// The base of signatures that react to changes of their hero's HP.
class FollowsHealth : public BaseSignature {
public:
    void Initialize(AbilityController&) override {
        Owner_->OnChangeHPPercent.Add<&FollowsHealth::Changed>(this);
    }

protected:
    virtual void HealthChanged(float percentBefore, float percent) = 0;

private:
    void Changed(const Ref<ICharacter>&, float before, float now) { HealthChanged(before, now); }
};

/// Throws the nearest enemy into the air whenever Tranqui has lost enough HP.
class TranquiSign0 : public FollowsHealth {
public:
    float hpPercentForKnockup = 0, knockUpDuration = 0;
    std::shared_ptr<VFXSettings> weatheredTotemVfxSettings;

    void TurnOffVFX() override { TurnOff(weatheredTotemVfxSettings); }

protected:
    void HealthChanged(float before, float now) override {
        if (now < before) lost_ += before - now;
        if (lost_ < hpPercentForKnockup) return;
        lost_ = 0;
        const Ref<ICharacter> enemy = FindNearestEnemy();
        if (!enemy) return;
        SpawnAt(weatheredTotemVfxSettings, enemy->Position());
        constexpr float kSeconds = 0.5f, kHeight = 6;
        if (enemy->Give(HardState::AirBone, MakePooled<CCValueTimer>(knockUpDuration), Owner_))
            ThrowSystem::KnockUp(enemy, kSeconds, kHeight);
    }

private:
    float lost_ = 0;  // percent of HP lost since the last throw
};

/// Increases all healing that Tranqui receives.
class TranquiSign20 : public BaseSignature {
public:
    float healthAmplifyFlatvalue = 0;

    void Initialize(AbilityController&) override {
        Give(Owner_, Stat::Healing, 0, healthAmplifyFlatvalue, Kind::Buff);
    }
};

/// Makes Tranqui immune to magic damage for a while, the first time that his HP is low.
class TranquiSign30 : public FollowsHealth {
public:
    float hpPercentTriggerAbility = 0, immuneMagicDuration = 0;

    void Initialize(AbilityController& controller) override {
        FollowsHealth::Initialize(controller);
        HealthChanged(100, Owner_->CurrentHpPercent());
    }

protected:
    void HealthChanged(float, float now) override {
        if (isUsed_ || now >= hpPercentTriggerAbility) return;
        isUsed_ = true;
        Owner_->DoIgnoreMagicDamage(MakePooled<CCValueTimer>(immuneMagicDuration), this);
    }

private:
    bool isUsed_ = false;
};

DESCRIBE(TranquiSign0, MEMBERS(hpPercentForKnockup, knockUpDuration, weatheredTotemVfxSettings));
DESCRIBE(TranquiSign20, MEMBERS(healthAmplifyFlatvalue));
DESCRIBE(TranquiSign30, MEMBERS(hpPercentTriggerAbility, immuneMagicDuration));

}  // namespace talvenor
