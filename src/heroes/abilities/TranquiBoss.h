#pragma once

#include <memory>

#include "battle/actions/ShieldActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/units/UnitValues.h"
#include "battle/values/BasicAttackData.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Binds all enemies and breaks their shields. Each loses a share of its health at once, and again at every
/// interval until nothing holds it any more.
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
        bool isHeld;  // nothing holds the immune, but he drains them all the same
    };
    void Bind(const Ref<ICharacter>& unit);
    void Drain();

    PooledList<Bound> bound_;
    float lastDealDameTime_ = 0, timerDuration_ = 0;  // what was left at the last hit, and is left now
};

/// What a blow of the storm sets off: it does less itself, but lightning strikes the enemies at random, each
/// once before any is struck twice.
struct StormBlow {
    float percentNormalAttackDame = 100;
    int totalLightningStrikes = 0;
    Ref<KSkill::Action> lightningStrikeDamageConfig;

    void Strike(const Ref<BaseCharacter>& boss, BasicAttackData& attack, bool mayStrikeTwice) const;
};

/// As long as his shield holds he takes less damage, can't burn, and all that his blows do is call down
/// lightning.
class TranquiBossAbility2 : public HeroAbility {
public:
    float duration = 0;
    float percentDecreaseDame = 0;
    StormBlow blow;
    bool isLightningDuplicate = false;  // strikes that are left over go round once more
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
    SoftToken decreaseDameInputTimer_;
    decltype(BaseCharacter::OnNormalAttackWhenHit) OnNormalAttackCaching_;  // what his blows did before
};

/// The same for every blow of the battle.
class TranquiBossNormalAttackAction : public KSkill::Action {
public:
    StormBlow blow;
    bool isLightningDuplicate = false;  // here it means that nobody is struck twice

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override { Reset(); }
    void Reset() override { blows_.Clear(this); }

protected:
    void OwnParts() override;

private:
    void OnNormalAttackWhenHit(const Ref<BaseCharacter>& boss, const Ref<BaseCharacter>&,
                               BasicAttackData& attack) {
        blow.Strike(boss, attack, !isLightningDuplicate);
    }
    UnitHook<&BaseCharacter::OnNormalAttackWhenHit, &TranquiBossNormalAttackAction::OnNormalAttackWhenHit>
        blows_;
};

/// The air around him weakens enemies of certain classes. Every few days of his event they are others.
class TranquiBossAuraAction : public KSkill::Action {
public:
    static constexpr int highestPhase = 4;
    static constexpr int period = 3;  // days

    float percentReduceDamageDeal = 0;

    /// 0 to 3 while the event runs; -1 before it has begun.
    static int GetBossPhaseIndex();
    static EClass GetCounterClassesByPhase(int phaseIndex);

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override { Reset(); }
    void Reset() override;

private:
    void OnCharacterAddedToBoard(const Ref<BaseCharacter>& unit);

    Ref<BaseCharacter> Owner_;
    EClass counterClasses_{};
    Placed<Stat> weakened_;
};

}  // namespace talvenor
