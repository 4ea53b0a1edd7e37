#pragma once

#include "battle/services/BurnedDamagedManager.h"
#include "battle/values/SoftCCValueType.h"

namespace talvenor {

ENUM(EHPType, int, Maximum = 1, Lost = 2, CurrentHP = 3)

/// Takes a share of the victim's own HP at each tick.
class ArdentBurned : public Copied<ArdentBurned, BaseBurned> {
public:
    FlatValue flatDamaged, PercentBasedOnTarget;  // PercentBasedOnTarget is a share
    EHPType hpType{};

    float CalculateDamagedValue(const Visitors& extra) override;
};

/// Deals a share of the attack damage that the caster has at the moment of each tick.
class BleedBurned : public Copied<BleedBurned, BaseBurned> {
public:
    float PercentAttack = 0;  // a share: 0.25 is 25%

    float CalculateDamagedValue(const Visitors&) override;
};

/// Deals a share of the attack damage that the caster had when the burn began. It may also reduce the healing
/// that the victim receives.
class IgniteBurned : public Copied<IgniteBurned, BaseBurned> {
public:
    bool IsGrievousWounds = false;
    FlatValue PercentBasedOnAttack;       // a share: 0.25 is 25%
    float percentDecreaseHealing = 0.5f;  // the share of the healing that remains

    float CalculateDamagedValue(const Visitors& extra) override {
        return CachedAttackDamage(PercentBasedOnAttack, extra);
    }
    void DoApply() override;
    void Completed() override;

private:
    float DecreaseHPHealing(const Ref<ICharacter>&, float hp) { return percentDecreaseHealing * hp; }
    bool isReducing_ = false;
};

class PoisonBurned : public Copied<PoisonBurned, BaseBurned> {
public:
    FlatValue PercentBasedOnAttack;  // a share: 0.25 is 25%

    float CalculateDamagedValue(const Visitors& extra) override {
        return CachedAttackDamage(PercentBasedOnAttack, extra);
    }
};

/// Lowers the victim's attack damage and the fury that it gains, as long as it burns.
class PoisonCaskBurnd : public Copied<PoisonCaskBurnd, PoisonBurned> {
public:
    SoftCCValueTimer PercentDecreaseManaRengen, PercentDecreaseAttackDamaged;

    void DoApply() override;
    void Reset() override;
    void Completed() override;

private:
    void RestartToken(const SoftToken& token);
    SoftToken attackToken_, manaToken_;  // the weaker attack and fury gain
};

namespace KSkill {

/// Applies a copy of its burn to every target. Burns that use the attack damage at the moment of the cast are
/// calculated here, with the skill power of this cast.
template <class Burn>
class BurnAction : public Action {
public:
    Burn burn;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override {
        for (size_t i = 0; i < targets.size(); ++i) {
            std::shared_ptr<BurnDamaged> copy = burn.DeepCopy();
            copy->owner = caster;
            copy->victim = targets[i];
            copy->CalculateDamagedValue(extra);
            BurnedDamagedManager::Apply(copy);
        }
    }
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

/// Does nothing while the lord of flames is among the enemies.
class ArdentBurn : public BurnAction<ArdentBurned> {
public:
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
};
class BleedBurn : public BurnAction<BleedBurned> {};
class IgniteBurn : public BurnAction<IgniteBurned> {};
class PoisonBurn : public BurnAction<IgniteBurned> {};
class PoisonCaskBurn : public BurnAction<PoisonCaskBurnd> {
public:
    std::string CameraShake;
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
};

}  // namespace KSkill
}  // namespace talvenor
