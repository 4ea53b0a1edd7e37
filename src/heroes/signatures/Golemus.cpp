#include "heroes/abilities/Golemus.h"

#include <algorithm>

#include "battle/services/ManaReceiveSystem.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/math/Numbers.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Makes Golemus's shields stronger, and heals him while he has one. After shieldDurationForMana seconds, the
/// rest of his stone shield turns into fury.
class GolemusSign0 : public BaseSignature {
public:
    float percentShieldAmplify = 0;
    float shieldDurationForMana = 0;  // 0: it stays a shield
    float manaPer1PercentShield = 0, maxManaReceive = 0;
    float percentMaxHealthHeal = 0;

    void Initialize(AbilityController&) override {
        for (const Ref<CreateShield>& running : ShieldManager::Instance().ShieldAction)
            if (running) running->Strengthen(Owner_, running->Remaining(Owner_) * percentShieldAmplify / 100);
        Give(Owner_, Stat::Shielding, 0, percentShieldAmplify, Kind::Buff);
        recovery_ = Give(Owner_, Stat::RecoveryOfMaxHP, 0, 0, Kind::Buff);
    }
    void DoUpdate(AbilityController&, float deltaTime) override;

protected:
    void AfterAbility(AbilityController&, BaseAbility& ability) override {
        if (auto* skin = dynamic_cast<GolemusAbility1*>(&ability)) skin_ = skin;
    }

private:
    void TurnIntoFury(GolemusShieldMaxHp& shield);

    Ref<GolemusAbility1> skin_;
    SoftToken recovery_;
    float shieldAge_ = 0, initialShield_ = 0;  // the stone shield's age in seconds, and its first strength
    float time_ = 0;
};

void GolemusSign0::DoUpdate(AbilityController&, float deltaTime) {
    constexpr float kInterval = 0.5f;
    time_ += deltaTime;
    if (time_ >= kInterval) {
        time_ = 0;
        recovery_->flatValue = ShieldManager::Instance().Total(Owner_) > 0 ? percentMaxHealthHeal / 100 : 0;
    }
    const Ref<GolemusShieldMaxHp> shield = skin_ ? skin_->golemusShieldCache : nullptr;
    if (!shield || !shield->IsContains(Owner_)) {
        shieldAge_ = 0;
        return;
    }
    if (shieldAge_ == 0) initialShield_ = shield->Remaining(Owner_);
    shieldAge_ += deltaTime;
    if (shieldDurationForMana > 0 && shieldAge_ >= shieldDurationForMana) TurnIntoFury(*shield);
}

void GolemusSign0::TurnIntoFury(GolemusShieldMaxHp& shield) {
    const float percentLeft = initialShield_ > 0 ? shield.Remaining(Owner_) / initialShield_ * 100 : 0;
    const float fury = std::clamp(manaPer1PercentShield * percentLeft, 0.0f, maxManaReceive);
    ManaReceiveSystem::Result(Owner_, FloorToInt(fury));
    shield.Break(Owner_);
}

DESCRIBE(GolemusSign0,
         MEMBERS(percentShieldAmplify, shieldDurationForMana, manaPer1PercentShield, maxManaReceive,
                 percentMaxHealthHeal));

}  // namespace talvenor
