#pragma once

#include <memory>

#include "battle/actions/ShieldActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/units/UnitValues.h"
#include "battle/values/BasicAttackData.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Disarms and roots all enemies and breaks their shields. Each enemy takes a share of its maximum HP as
/// damage at once, and again at every interval unless it has been freed meanwhile.
class TranquiBossAbility1 : public HeroAbility {
public:
    float percentDameByMaxHp = 0;
    DamageType damageType{};
    float duration = 0, damageInterval = 1;
    std::shared_ptr<VFXSettings> abilityVfxSettings;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController&) override { TurnOffVFX(); }
    void TurnOffVFX() override { TurnOff(abilityVfxSettings); }

private:
    struct Bound {
        Ref<ICharacter> unit;
        bool isHeld;  // false for immune units, which take damage all the same
    };
    void Bind(const Ref<ICharacter>& unit);
    void Drain();

    PooledList<Bound> bound_;
    float lastDealDameTime_ = 0, timerDuration_ = 0;  // seconds left at the last hit, and now
};

/// Changes a normal attack of the boss: the blow itself deals less damage, but lightning strikes random
/// enemies. Each enemy is struck once before any is struck twice.
struct StormBlow {
    float percentNormalAttackDame = 100;
    int totalLightningStrikes = 0;
    Ref<KSkill::Action> lightningStrikeDamageConfig;

    void Strike(const Ref<BaseCharacter>& boss, BasicAttackData& attack, bool mayStrikeTwice) const;
};

/// Shields the boss. As long as the shield holds, he takes less damage and can't burn, and his blows have the
/// effect of StormBlow instead of their usual ones.
class TranquiBossAbility2 : public HeroAbility {
public:
    float duration = 0;
    float percentDecreaseDame = 0;
    StormBlow blow;
    bool isLightningDuplicate = false;  // enemies can be struck more than once
    Ref<KSkill::CreateShield> shield;
    std::shared_ptr<VFXSettings> shieldVfx;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController&) override { RemoveTranquiShield(); }
    void TurnOffVFX() override { TurnOff(shieldVfx); }

private:
    void RemoveTranquiShield();
    void OnSomeoneShieldBroken(const Ref<ICharacter>& unit);
    void ShieldUsedUp() { Completed(); }
    void OnNormalAttackWhenHit(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData& attack);

    float currentShieldTimer_ = 0;
    CCToken blockBurnTimer_;
    decltype(BaseCharacter::OnNormalAttackWhenHit) OnNormalAttackCaching_;  // what his blows did before
    UnitHook<&BaseCharacter::OnNormalAttackWhenHit, &TranquiBossAbility2::OnNormalAttackWhenHit> blows_;
};

/// Gives every normal attack of the boss the effect of StormBlow.
class TranquiBossNormalAttackAction : public KSkill::Action {
public:
    StormBlow blow;
    bool isLightningDuplicate = false;  // true means the opposite here: no enemy is struck twice

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override { Reset(); }
    void Reset() override { blows_.Clear(this); }

protected:
    void CopyParts() override;

private:
    void OnNormalAttackWhenHit(const Ref<BaseCharacter>& boss, const Ref<BaseCharacter>&,
                               BasicAttackData& attack) {
        blow.Strike(boss, attack, !isLightningDuplicate);
    }
    UnitHook<&BaseCharacter::OnNormalAttackWhenHit, &TranquiBossNormalAttackAction::OnNormalAttackWhenHit>
        blows_;
};

/// Weakens enemies of certain classes. The classes change every few days of the boss's event.
class TranquiBossAuraAction : public KSkill::Action {
public:
    static constexpr int highestPhase = 4;
    static constexpr int period = 3;  // days

    float percentReduceDamageDeal = 0;

    /// Returns 0 to 3, or -1 if no event has begun.
    static int GetBossPhaseIndex();
    static EClass GetCounterClassesByPhase(int phaseIndex);

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override { Reset(); }
    void Reset() override;

private:
    void OnCharacterAddedToBoard(const Ref<BaseCharacter>& unit);

    Ref<BaseCharacter> Owner_;
    EClass counterClasses_{};
    AppliedTokens<Stat> weakened_;
};

}  // namespace talvenor
