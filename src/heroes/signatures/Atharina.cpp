#include "heroes/abilities/Atharina.h"

#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Adds a share of Atharina's attack damage to her defence.
class AthaSign0 : public BaseSignature {
public:
    float PercentRatio = 0;  // 0.2 is a fifth
    float Interval = 1.0f / 6;

    void Initialize(AbilityController&) override {
        defense_ = Give(Owner_, Stat::Defense, 0, PercentRatio * Owner_->AttackDamage());
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        time_ += deltaTime;
        if (time_ < Interval) return;
        time_ = 0;
        defense_->flatValue = PercentRatio * Owner_->AttackDamage();
    }

private:
    SoftToken defense_;
    float time_ = 0;
};

/// Sets units that hurt Atharina on fire.
class AthaSign30 : public BaseSignature, public IHurt {
public:
    AthaBurned Burn_;

    void Initialize(AbilityController&) override { NotifyDamage().AddVictimNotify(Owner_, this); }
    void Hurt_(Unit attacker, Unit atharina, DamagedHasVistior&) override {
        if (!attacker) return;
        const std::shared_ptr<BurnDamaged> burn = Burn_.DeepCopy();
        burn->owner = atharina;
        burn->victim = attacker;
        burn->CalculateDamagedValue({});  // by the attack damage that the attacker has now
        BurnedDamagedManager::Apply(burn);
    }
};

DESCRIBE(AthaSign0, MEMBERS(PercentRatio, Interval));
DESCRIBE(AthaSign30, Member<&Self::Burn_>("_Burn"));

}  // namespace talvenor
