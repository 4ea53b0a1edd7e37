/*
 * Hooks into Tomee's target search and keeps him on one weakened enemy. Each search returns the
 * current prey while it still qualifies; otherwise it ends the old lock, picks new prey and gives
 * the bonuses. All undoing of a lock sits in one method, which a new search, his death and the end
 * of the signature share. Separately from this, kills by his ultimate give mana to his allies.
 */
#include "heroes/abilities/Tomee.h"

#include <memory>

#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/services/GrievousWoundsManager.h"
#include "battle/services/ManaReceiveSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseAIBehavior.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Makes Tomee attack the weakest enemy as soon as it has little HP left. He hits this enemy harder, until it
/// dies or recovers.
class TomeeSign0 : public BaseSignature {
public:
    float percentHpLockTarget = 0;
    float percentAttackBuff = 0, percentCritBuff = 0;
    std::shared_ptr<CharacterCustomEffectSettings> lockTargetEffectSettings;
    bool isSign20 = false;  // the target also has less defence and receives less healing
    GrievousWounds targetGrievousWoundsConfig;
    float percentTargetDefenseReduce = 0;
    bool isSign30 = false;  // allies gain fury when his ultimate kills
    int manaRestore = 0;

    void Initialize(AbilityController&) override {
        if (const auto mind = AIBehavior()) mind->FindTarget.Add<&TomeeSign0::FindTargetToLockOn>(this);
        Owner_->OnRealDead.Add<&TomeeSign0::Release>(this);
    }
    void Exit(AbilityController& controller) override {
        Release();
        BaseSignature::Exit(controller);
    }
    void TurnOffVFX() override {
        if (lockTargetEffectSettings) lockTargetEffectSettings->ForceStopAll();
    }

protected:
    void BeforeAbility(AbilityController&, BaseAbility& ability) override {
        auto* shot = dynamic_cast<TomeeUltimateAbility*>(&ability);
        if (shot && isSign30) Follow<&TomeeSign0::OnUltKillTarget>(shot->OnUltKillTarget, this);
    }

private:
    Ref<BaseAIBehavior> AIBehavior() const { return Owner_->Owner().Get<BaseAIBehavior>(); }

    bool IsValidLockTarget(const Ref<BaseCharacter>& unit) const {
        // While mesmerized he counts as a member of the other team: with teams 0 and 1, (0 + 1) %
        // 2 is 1 and (1 + 1) % 2 is 0. His own teammates then qualify, so he has to be ruled out
        // by name.
        const int side = Owner_->IsMesmerized() ? (Owner_->IdTeam() + 1) % 2 : Owner_->IdTeam();
        return unit && unit != Owner_ && !unit->IsDied() && unit->IdTeam() != side && unit->IsTargetable() &&
               !unit->IsResurrectting() && !unit->IsGhosted() &&
               unit->CurrentHpPercent() < percentHpLockTarget;
    }
    // The percentage decides who qualifies, but absolute HP decides who is chosen. With a limit of
    // 30, a unit with 500 of 2000 HP (25 percent) qualifies, 400 of 1000 (40 percent) does not,
    // and 450 of 1800 (25 percent) then beats the 500.
    Ref<IDamagedAble> FindTargetToLockOn() {
        if (IsValidLockTarget(prey_)) return prey_;
        // This also sets prey_ to null, which the search below reads as "nothing found yet".
        Release();
        for (const Side side : {Side::Mine, Side::Theirs})
            for (const Ref<BaseCharacter>& unit : Heroes(side))
                if (IsValidLockTarget(unit) && (!prey_ || unit->CurrentHp() < prey_->CurrentHp()))
                    prey_ = unit;
        if (!prey_) return AIBehavior()->FindNearestTargetCanAttack();
        Lock();
        return prey_;
    }
    void Lock() {
        if (lockTargetEffectSettings) lockTargetEffectSettings->InitChange(prey_->GetTransform());
        Give(Owner_, Stat::AttackDamage, percentAttackBuff, 0, Kind::Buff);
        if (percentCritBuff > 0) Give(Owner_, Stat::CriticalRate, 0, percentCritBuff, Kind::Buff);
        if (!isSign20) return;
        // Each lock applies its own copy, because Release removes the wounds by this pointer and
        // the configured ones stay as the template.
        wounds_ = targetGrievousWoundsConfig.DeepCopy();
        GrievousWoundsManager::Apply(nullptr, prey_, wounds_);
        Give(prey_, Stat::Defense, -percentTargetDefenseReduce, 0, Kind::Debuff);
    }
    // May run without a lock: the fields are emptied as they are read, so a repeated call finds no
    // wounds and no prey to undo.
    void Release() {
        TurnOffVFX();
        if (const auto wounds = std::exchange(wounds_, nullptr)) GrievousWoundsManager::Remove(wounds);
        if (const Ref<BaseCharacter> prey = std::exchange(prey_, nullptr)) TakeBack(prey);
        if (Owner_) TakeBack(Owner_);
    }
    void OnUltKillTarget() {
        if (!Owner_ || Owner_->IsDied()) return;
        for (const Ref<BaseCharacter>& unit : Heroes(Side::Mine))
            if (unit != Owner_ && unit->IsAlive() && !KRulesFind::IsIllusion(unit))
                ManaReceiveSystem::Result(unit, manaRestore);
    }

    Ref<BaseCharacter> prey_;
    std::shared_ptr<GrievousWounds> wounds_;
};

DESCRIBE(TomeeSign0,
         MEMBERS(percentHpLockTarget, percentAttackBuff, percentCritBuff, lockTargetEffectSettings, isSign20,
                 targetGrievousWoundsConfig, percentTargetDefenseReduce, isSign30, manaRestore));

}  // namespace talvenor
