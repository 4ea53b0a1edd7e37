#include "battle/presentation/VFXSettings.h"
#include "battle/services/HazardMarkedManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/values/UnitHook.h"
#include "engine/math/Numbers.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Marks the weakest enemy. Units that hurt this enemy attack faster and more critically for a while.
class HazardSign0 : public BaseSignature {
public:
    float DelayTime = 0;
    std::shared_ptr<VFXSettings> VFxMarked;
    bool IsReMarked = false;  // marks another enemy when the marked one dies
    float PercentAttackSpeed = 0, TimeIncreaseAttackSpeed = 0;
    float PercentCritical = 0, TimeIncreaseCritical = 0;
    float PercentIncreaseDamaged = 0;  // extra damage that the marked enemy takes: 0.2 is 20%

    void Initialize(AbilityController&) override {
        mark_ = std::make_shared<HazardMarked>();
        mark_->Owner_ = Owner_;
        mark_->OnHurt_.Add<&HazardSign0::BuffAttacker>(this);
        Owner_->OnRealDead.Add<&HazardSign0::RemoveMark>(this);
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        time_ += deltaTime;
        if (!isUsed_ && time_ >= DelayTime) isUsed_ = Mark();
    }
    void Exit(AbilityController& controller) override {
        RemoveMark();
        BaseSignature::Exit(controller);
    }
    void TurnOffVFX() override { TurnOff(VFxMarked); }

private:
    bool Mark();
    void RemoveMark();
    void MarkNext() {
        RemoveMark();
        marked_.Clear(this);
        // Machines that leap out of a great one can't be marked yet, so it tries again in the next steps.
        isUsed_ = Mark() || Owner_->IsDied();
    }
    int IncreaseDamage(float damage, DamageType, bool, const Ref<BaseCharacter>&, const Ref<BaseCharacter>&) {
        return RoundHalfEven(damage * PercentIncreaseDamaged);
    }
    void BuffAttacker(Unit attacker, Unit, DamagedHasVistior&);

    struct Encouraged {
        Ref<ICharacter> unit;
        SoftToken speed, critical;
    };
    std::shared_ptr<HazardMarked> mark_;
    UnitHook<&BaseCharacter::OnRecalculateDamaged, &HazardSign0::IncreaseDamage> weakened_;
    UnitHook<&CCharacter::OnRealDead, &HazardSign0::MarkNext> marked_;
    PooledList<Encouraged> encouraged_;
    float time_ = 0;
    bool isUsed_ = false;
};

bool HazardSign0::Mark() {
    const Ref<ICharacter> weakest = Owner_->IsDied() ? nullptr : HazardMarkedManager::Find(Owner_);
    if (!weakest) return false;
    mark_->Victim_ = weakest;
    HazardMarkedManager::Apply(mark_);
    if (IsReMarked) marked_.AddOnce(this, weakest);
    if (PercentIncreaseDamaged > 0) weakened_.Add(this, weakest);
    SpawnOn(VFxMarked, weakest, true);
    return true;
}

void HazardSign0::RemoveMark() {
    HazardMarkedManager::Remove(mark_);
    weakened_.Clear(this);
    TurnOffVFX();
}

void HazardSign0::BuffAttacker(Unit attacker, Unit, DamagedHasVistior&) {
    if (!attacker) return;
    for (const Encouraged& each : encouraged_) {
        if (each.unit != attacker) continue;
        for (const SoftToken& token : {each.speed, each.critical})
            if (token) attacker->Restart(token, this);
        return;
    }
    Encouraged now{attacker, nullptr, nullptr};
    if (PercentAttackSpeed > 0)
        now.speed =
            Give(attacker, Stat::AttackSpeed, PercentAttackSpeed, 0, Kind::Plain, TimeIncreaseAttackSpeed);
    if (PercentCritical > 0)
        now.critical =
            Give(attacker, Stat::CriticalRate, 0, PercentCritical, Kind::Plain, TimeIncreaseCritical);
    encouraged_.push_back(now);
}

DESCRIBE(HazardSign0,
         MEMBERS(DelayTime, VFxMarked, IsReMarked, PercentAttackSpeed, TimeIncreaseAttackSpeed,
                 PercentCritical, TimeIncreaseCritical, PercentIncreaseDamaged));

}  // namespace talvenor
