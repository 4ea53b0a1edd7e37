#include <algorithm>
#include <cmath>

#include "battle/actions/KnockBack.h"
#include "battle/actions/ShieldActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/DamageListeners.h"
#include "battle/services/ManaReceiveSystem.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/targeting/TargetRules.h"
#include "engine/core/Log.h"
#include "items/artifacts/BaseArtifact.h"

// The effects of the artifacts. Their numbers are in content/skills/artifacts.

namespace talvenor {

/// Shields its holder when he uses his ultimate, and may make him immune to crowd control for a while.
class ArtifactAegis : public BaseArtifact {
public:
    Ref<KSkill::CreateShield> Shield_;
    float ImmuneTime = 0;

    void Initialize(AbilityController&) override { isShielded_ = false; }
    void DoUpdate(AbilityController& controller, float deltaTime) override {
        if (!isShielded_) return;
        Shield_->DoUpdate(Owner_, {Owner_}, deltaTime, controller.GetAllModifier());
        if (Shield_->IsCompleted) isShielded_ = false;
    }

protected:
    void Follow(bool isOn) override {
        if (const Ref<SkillController> skills = Owner_->skillController)
            Listen<&ArtifactAegis::OnSkillUsed>(isOn, skills->OnSkillUsed, this);
        else if (isOn)
            LogError("[ArtifactAegis] _Owner.skillController null");
    }

private:
    void OnSkillUsed(const std::shared_ptr<Skill>& skill) {
        if (!Shield_ || !dynamic_cast<UltimateSkill*>(skill.get())) return;
        Shield_->Reset();
        isShielded_ = true;
        if (ImmuneTime > 0) Owner_->DoImmune(MakePooled<CCValueTimer>(ImmuneTime, false), this);
        Shield_->Start(Owner_, {Owner_}, Controller_->GetAllModifier());
    }

    bool isShielded_ = false;
};

/// Makes its holder stronger while no enemy is near, and may push near enemies away.
class ArtifactChalice : public BaseArtifact {
public:
    float PercentAttack = 0;
    Ref<TargetBehaviour> Term_;
    float IntervalPerCheck = 0, TimeShockwave = 0;  // seconds
    Ref<KSkill::KnockBack> KnockBack_;
    std::shared_ptr<VFXSettings> VfxShockWave;

    void Initialize(AbilityController&) override {
        strength_ = Give(Owner_, Stat::AttackDamage, PercentAttack, 0, Kind::BuffConst);
        sinceCheck_ = sinceShockwave_ = 0;
    }
    void DoUpdate(AbilityController& controller, float deltaTime) override {
        sinceCheck_ += deltaTime;
        sinceShockwave_ += deltaTime;
        if (!Owner_ || Owner_->IsDied()) return;
        if (sinceCheck_ >= IntervalPerCheck) {
            sinceCheck_ = 0;
            strength_->percent = Find(Term_).empty() ? PercentAttack : 0;
        }
        if (sinceShockwave_ < TimeShockwave) return;
        sinceShockwave_ = 0;
        if (!KnockBack_) return;
        SpawnAt(VfxShockWave, Owner_->Position());
        KnockBack_->Act(Owner_, Find(Term_), controller.GetAllModifier());
    }

private:
    SoftToken strength_;
    float sinceCheck_ = 0, sinceShockwave_ = 0;
};

/// Heals its holder at the beginning of the battle.
class ArtifactCrown : public BaseArtifact {
public:
    float PercentMaxHP = 0;  // the share that it heals each second
    float Duration = 0;

    void Initialize(AbilityController&) override {
        Give(Owner_, Stat::RecoveryOfMaxHP, 0, PercentMaxHP, Kind::Buff, Duration);
    }
    void Exit(AbilityController& controller) override {
        BaseArtifact::Exit(controller);
        TakeBackAll();
    }

protected:
    void Follow(bool isOn) override { Listen<&ArtifactCrown::OnDead>(isOn, Owner_->OnRealDead, this); }

private:
    void OnDead(Unit) {
        TakeBackAll();
        Completed();
    }
};

/// Makes healing stronger for its holder. The less health the holder has left, the stronger it gets.
class ArtifactDrape : public BaseArtifact {
public:
    float PercentHealingAmplified = 0;
    float PercentHpAbove = 0, PercentHpUnder = 0;  // healing grows between these percentages of health
    int HPPerUnit = 1;                             // percent of health for each step
    float PercentPerUnit = 0;                      // healing that each step adds
    float MaxPercentHealing = 0;

    void Initialize(AbilityController&) override {
        healing_ = Give(Owner_, Stat::Healing, 0, PercentHealingAmplified, Kind::BuffConst);
    }

protected:
    void Follow(bool isOn) override {
        Listen<&ArtifactDrape::OnHPChange>(isOn, Owner_->OnHPChange, this);
        Listen<&ArtifactDrape::OnDead>(isOn, Owner_->OnRealDead, this);
    }

private:
    void OnHPChange(Unit, int, int) {
        if (PercentHpAbove <= PercentHpUnder || HPPerUnit <= 0) return;
        const float percent = Owner_->CurrentHp() / static_cast<float>(Owner_->MaxHP()) * 100;
        const float missing = PercentHpAbove - std::clamp(percent, PercentHpUnder, PercentHpAbove);
        const float units = std::nearbyint(missing / static_cast<float>(HPPerUnit));
        healing_->flatValue = std::min(PercentHealingAmplified + PercentPerUnit * units, MaxPercentHealing);
    }
    void OnDead(Unit) { Completed(); }

    SoftToken healing_;
};

/// Makes its holder faster for a while after each critical hit. The next critical hits may also hurt more.
class ArtifactGauntlet : public BaseArtifact {
public:
    float PercentAttackSpeed = 0, PercentExtraCriticalDamaged = 0;
    float DurationAffected = 0;

    void Initialize(AbilityController&) override {
        speed_ = Give(Owner_, Stat::AttackSpeed, 0, 0, Kind::Buff, DurationAffected);
        harm_ = Give(Owner_, Stat::CriticalDamage, 0, 0, Kind::Buff, DurationAffected);
    }

protected:
    void Follow(bool isOn) override {
        Listen<&ArtifactGauntlet::OnCritical>(isOn, ListenCriticalDamageAble::Of(Owner_), this);
    }

private:
    /// Renews the same two bonuses, because some abilities react to each new one.
    void OnCritical(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, int) {
        speed_->ResetTimer();
        speed_->percent = PercentAttackSpeed;
        harm_->ResetTimer();
        harm_->flatValue = PercentExtraCriticalDamaged;
    }

    SoftToken speed_, harm_;
};

/// Makes its holder stronger and stronger during the battle.
class ArtifactMasterBolt : public BaseArtifact {
public:
    float PercentAttackDamaged = 0;
    float Tick = 1;  // seconds
    float Max = 0;   // the most that a tick adds

    void Initialize(AbilityController&) override {
        currentTime_ = 0;
        strength_ = Give(Owner_, Stat::AttackDamage, PercentAttackDamaged, 0, Kind::BuffConst);
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        currentTime_ += deltaTime;
        if (currentTime_ < Tick) return;
        currentTime_ -= Tick;
        strength_->percent += std::min(Max, PercentAttackDamaged);
    }

private:
    SoftToken strength_;
    float currentTime_ = 0;
};

/// Gives its holder fury at regular intervals, also while the holder is dead. When the holder dies, allies
/// may share the remaining fury.
class ArtifactTalaria : public BaseArtifact {
public:
    int ManaPerTick = 0, Tick = 1;  // seconds
    bool IsManaBeSharedWhenDead = false;

    void Initialize(AbilityController&) override { currentTime_ = 0; }
    void DoUpdate(AbilityController&, float deltaTime) override {
        currentTime_ += deltaTime;
        if (currentTime_ < static_cast<float>(Tick)) return;
        currentTime_ = 0;
        if (Owner_) ManaReceiveSystem::Result(Owner_, ManaPerTick);
    }

protected:
    void Follow(bool isOn) override {
        if (IsManaBeSharedWhenDead) Listen<&ArtifactTalaria::ShareMana>(isOn, Owner_->OnRealDead, this);
    }

private:
    void ShareMana(Unit) {
        Follow(false);
        Characters team;
        FinderCharacter::FindBasedOnIdTeam(Owner_->IdTeam(), team);
        int total = static_cast<int>(Owner_->Fury());
        const int share = team.empty() ? 0 : total / static_cast<int>(team.size());
        constexpr int kMaxPasses = 10;
        for (int pass = 0; pass < kMaxPasses && total >= 1 && !team.empty(); ++pass)
            for (size_t i = 0; i < team.size();) {
                const Ref<BaseCharacter> unit = team[i].As<BaseCharacter>();
                const int room = static_cast<int>(std::max(0.0f, ManaReceiveSystem::MANA_MAX - unit->Fury()));
                const bool isFilled = room >= 1 && share >= room;
                const int gift = std::min(isFilled ? room : share, total);
                ManaReceiveSystem::Result(unit, gift);
                total -= gift;
                if (isFilled)
                    team.erase(team.begin() + static_cast<std::ptrdiff_t>(i));
                else
                    ++i;
            }
        Owner_->SetFury(0);
    }

    float currentTime_ = 0;
};

DESCRIBE(ArtifactAegis, Member<&Self::Shield_>("_Shield"), MEMBERS(ImmuneTime));
DESCRIBE(ArtifactChalice, MEMBERS(PercentAttack), Member<&Self::Term_>("_Term"),
         MEMBERS(IntervalPerCheck, TimeShockwave), Member<&Self::KnockBack_>("_KnockBack"),
         MEMBERS(VfxShockWave));
DESCRIBE(ArtifactCrown, MEMBERS(PercentMaxHP, Duration));
DESCRIBE(ArtifactDrape,
         MEMBERS(PercentHealingAmplified, PercentHpAbove, PercentHpUnder, HPPerUnit, PercentPerUnit,
                 MaxPercentHealing));
DESCRIBE(ArtifactGauntlet, MEMBERS(PercentAttackSpeed, DurationAffected, PercentExtraCriticalDamaged));
DESCRIBE(ArtifactMasterBolt, MEMBERS(PercentAttackDamaged, Tick, Max));
DESCRIBE(ArtifactTalaria, MEMBERS(ManaPerTick, Tick, IsManaBeSharedWhenDead));

}  // namespace talvenor
