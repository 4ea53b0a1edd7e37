#include "heroes/abilities/Leoric.h"

#include <memory>

#include "battle/presentation/VFXSettings.h"
#include "battle/services/DamageListeners.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacterManager.h"
#include "heroes/abilities/HeroHelpers.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Curses the weakest enemy. For a while, it also takes a part of the damage that Leoric receives. At the
/// highest level, the curse flies on to another enemy when the cursed one dies.
class LeoricSign0 : public BaseSignature, public IHurt {
public:
    float curseDuration = 0;
    float percentDamageTransfer = 0;
    bool isSign30 = false;
    Ref<LeoricCurseProjectileAction> curseProjectileActionConfig;
    std::shared_ptr<VFXSettings> curseOnEnemyVFXSettings;

    void Initialize(AbilityController&) override {
        remainTime_ = curseDuration;
        if (!curseProjectileActionConfig) return Completed();
        curseProjectileActionConfig->OnHitTargets.Add<&LeoricSign0::OnHitCurseTarget>(this);
        NotifyDamage().AddVictimNotify(Owner_, this);
        if (const Ref<ICharacter> weakest = FindWeakest()) Curse(weakest, Owner_->Position());
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        if (isCompleted_) return;
        curseProjectileActionConfig->DoUpdate(Owner_, {}, deltaTime, {});
        if (isReady_ && (remainTime_ -= deltaTime) < 0) Completed();
    }
    void Exit(AbilityController& controller) override {
        if (curseProjectileActionConfig) curseProjectileActionConfig->Reset();
        BaseSignature::Exit(controller);
    }
    void TurnOffVFX() override { TurnOff(curseOnEnemyVFXSettings); }

    void Hurt_(const Ref<ICharacter>&, const Ref<ICharacter>&, DamagedHasVistior& damage) override {
        if (isReady_ && target_ && target_->IsAlive())
            PassOn(target_, damage.Accept(Controller_->GetAllModifier()) * percentDamageTransfer / 100);
    }

private:
    /// Returns the enemy with the least HP, or the last of several with equally little HP.
    Ref<ICharacter> FindWeakest() const {
        Ref<ICharacter> weakest;
        for (const Ref<ICharacter>& unit : CCharacterManager::Instance().AllCharacter)
            if (unit && !unit->IsIgnored() && unit->IdTeam() != Owner_->IdTeam() && !unit->IsDied() &&
                (!weakest || unit->CurrentHp() <= weakest->CurrentHp()))
                weakest = unit;
        return weakest;
    }
    void Curse(const Ref<ICharacter>& unit, Vector3 from) {
        target_ = unit;
        bearer_.AddOnce(this, unit);
        curseProjectileActionConfig->ActWithStartPosition(Owner_, {unit}, from, {});
    }
    void OnHitCurseTarget() {
        if (!target_) return;
        isReady_ = true;
        SpawnOn(curseOnEnemyVFXSettings, target_, true);
    }
    void OnCurseTargetDeath(const Ref<ICharacter>& fallen) {
        const Ref<ICharacter> dead = fallen;
        bearer_.Remove(this, dead);
        if (!isSign30 || remainTime_ <= 0 || !Owner_) return;
        remainTime_ = curseDuration;
        isReady_ = false;
        target_ = nullptr;
        TurnOffVFX();
        if (const Ref<ICharacter> next = FindNearestEnemy()) Curse(next, dead->Position());
    }

    Ref<ICharacter> target_;
    float remainTime_ = 0;
    bool isReady_ = false;  // the curse has reached the enemy
    UnitHook<&CCharacter::OnRealDead, &LeoricSign0::OnCurseTargetDeath> bearer_;
};

/// Gives Leoric much more HP.
class LeoricSign20 : public BaseSignature {
public:
    float percentMaxHpIncrease = 0;

    void Initialize(AbilityController&) override {
        HP_Ulti::IncreaseMaxHP(*Owner_, percentMaxHpIncrease / 100, 0);
        Owner_->BeginWithHealth();
    }
};

DESCRIBE(LeoricSign0,
         MEMBERS(curseDuration, percentDamageTransfer, isSign30, curseProjectileActionConfig,
                 curseOnEnemyVFXSettings));
DESCRIBE(LeoricSign20, MEMBERS(percentMaxHpIncrease));

}  // namespace talvenor
