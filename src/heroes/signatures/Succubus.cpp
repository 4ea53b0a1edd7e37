#include "heroes/abilities/Succubus.h"

#include <algorithm>
#include <memory>

#include "battle/actions/Resurrection.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/ManaReceiveSystem.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Whenever an ally loses HP, a wisp flies to Succubus and heals her by a part of it. At the highest level,
/// healing beyond her maximum HP turns into fury.
class SuccubusSign0 : public BaseSignature, public ISonata {
public:
    float percentHPReceive = 0;
    bool isSign30 = false;
    float manaConvertRatio = 1;
    float maxPercentHpToMana = 0;  // the most excess healing that counts, in percent of her maximum HP
    Vector3 soulOffset{0};
    Ref<KSkill::SuccubusSoulProjectileAction> soulProjectileActionConfig;
    std::shared_ptr<VFXSettings> soulHealVFXSettings;

    void Initialize(AbilityController&) override {
        if (!soulProjectileActionConfig) return Completed();
        soulProjectileActionConfig->setProjectileOffset(soulOffset.x, soulOffset.y, soulOffset.z);
        soulProjectileActionConfig->OnSoulBack.Add<&SuccubusSign0::OnSoulBack>(this);
        for (const Ref<BaseCharacter>& unit : Heroes(Side::Mine))
            if (unit != Owner_ && !unit->IsDied() && !KRulesFind::IsIllusion(unit))
                allies_.AddOnce(this, unit);
        if (isSign30) Owner_->OnAbsorbHP.Add<&SuccubusSign0::OnAbsorbHP>(this);
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        if (!isCompleted_) soulProjectileActionConfig->DoUpdate(Owner_, {}, deltaTime, {});
    }
    void Exit(AbilityController& controller) override {
        if (soulProjectileActionConfig) soulProjectileActionConfig->Reset();
        BaseSignature::Exit(controller);
    }
    void TurnOffVFX() override { TurnOff(soulHealVFXSettings); }
    void Resurrects(const Ref<ICharacter>&, const Ref<BaseCharacter>& unit, Vector2Int) override {
        if (Owner_ && unit && unit->IdTeam() == Owner_->IdTeam()) allies_.AddOnce(this, unit);
    }

private:
    void OnAllyCurrentHPChanged(const Ref<BaseCharacter>& ally, int previous, int current) {
        if (Owner_ && !Owner_->IsDied() && current < previous)
            soulProjectileActionConfig->ActWithData(
                Owner_, {ally}, percentHPReceive * static_cast<float>(previous - current) / 100, {});
    }
    void OnSoulBack(const Ref<ICharacter>&, const Characters&, KSkill::Projectile&, float hp) {
        if (!Owner_ || Owner_->IsDied()) return;
        HealingSystem::Heal(Owner_, {Owner_}, hp, {}, 0);
        TurnOffVFX();
        SpawnOn(soulHealVFXSettings, Owner_);
    }
    void OnAbsorbHP(float gained, float offered) {
        if (offered <= gained) return;
        const float share =
            std::min((offered - gained) / static_cast<float>(Owner_->MaxHP()), maxPercentHpToMana / 100);
        ManaReceiveSystem::Result(
            Owner_, static_cast<int>(manaConvertRatio * static_cast<float>(Owner_->MaxFury()) * share));
    }

    UnitHook<&BaseCharacter::OnCurrentHPChange, &SuccubusSign0::OnAllyCurrentHPChanged> allies_;
};

/// Enemies that Succubus's ultimate has mesmerised take damage as long as they are mesmerised.
class SuccubusSign20 : public BaseSignature {
public:
    float percentTargetHP = 0;  // percent of the enemy's maximum HP that each tick takes
    float damageInterval = 0;

    void DoUpdate(AbilityController&, float deltaTime) override {
        for (size_t i = 0; i < marks_.size();) {
            Mark& mark = marks_[i];
            mark.left -= deltaTime;
            // Allows for a rounding error of half a step. At the very end of the effect another tick would be
            // due, but it must not happen.
            const bool isCharmed = mark.left > deltaTime / 2 && mark.unit && mark.unit->IsMesmerized();
            if (!isCharmed) {
                marks_.erase(marks_.begin() + static_cast<std::ptrdiff_t>(i));
                continue;
            }
            ++i;
            if ((mark.wait -= deltaTime) > 0) continue;
            mark.wait += damageInterval;
            const Ref<ICharacter> unit = mark.unit;
            SkillDamage::Deal(Owner_, unit, percentTargetHP * static_cast<float>(unit->MaxHP()) / 100,
                              DamageType::Magical);
        }
    }

protected:
    void SkillUsed(Skill& skill) override {
        if (IsUltimate(skill)) isCharming_ = true;
    }
    void SkillCompleted(Skill& skill) override {
        if (IsUltimate(skill)) isCharming_ = false;
    }
    void SkillsHit(const Characters& units) override {
        if (!isCharming_) return;
        for (const Ref<ICharacter>& unit : units) {
            if (unit == Owner_) continue;  // struck by a wisp that heals her
            const auto known = std::ranges::find(marks_, unit, &Mark::unit);
            const float left = unit->Mesmerize.SecondsLeft();
            if (known == marks_.end())
                marks_.push_back({unit, left});
            else
                known->left = left;
        }
    }

private:
    struct Mark {
        Ref<ICharacter> unit;
        float left;
        float wait = 0;  // seconds until the next damage
    };
    PooledList<Mark> marks_;
    bool isCharming_ = false;
};

DESCRIBE(SuccubusSign0,
         MEMBERS(percentHPReceive, isSign30, manaConvertRatio, maxPercentHpToMana, soulOffset,
                 soulProjectileActionConfig, soulHealVFXSettings));
DESCRIBE(SuccubusSign20, MEMBERS(percentTargetHP, damageInterval));

}  // namespace talvenor
