#pragma once

#include <algorithm>
#include <array>
#include <functional>
#include <limits>
#include <memory>
#include <stdexcept>
#include <type_traits>
#include <vector>

#include "battle/units/CharacterAttribute.h"
#include "battle/values/CCValueType.h"
#include "battle/values/HardState.h"
#include "battle/values/IEntity.h"
#include "battle/values/SkillValues.h"
#include "battle/values/SoftCCValueType.h"
#include "battle/values/Stat.h"
#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

class BaseCharacter;
class BurnDamaged;
class CCharacter;
class Skill;
class SkillController;
namespace EffectOnNormalAttack {
class Effect;
class Effect_;
}  // namespace EffectOnNormalAttack

/// Other names of CCharacter, which skills, target rules and actions use.
using ICharacter = CCharacter;
using IDamagedAble = CCharacter;

/// The battle unit. It has stats, each with an origin value and changes to it; states, such as a stun; the
/// effects that skills put on it; and the events through which controllers, skills, shields and the display
/// follow what happens to it.
///
/// The code of the class is in CCharacter.cpp (life and place), CCharacterStats.cpp,
/// CCharacterCrowdControl.cpp and CCharacterEffects.cpp.
class CCharacter : public Component, public IAbilityExecuter, public IMathfGeo {
public:
    CCharacter();
    ~CCharacter() override;

    // --- Identity and place
    int UDID = -1;  // its number in this battle; -1 until it has one
    ChangeCounter changeCounter;
    virtual int Id() const { return id_; }
    virtual void SetId(int id) { id_ = id; }
    int IdTeam() const final { return idTeam_; }
    void SetIdTeam(int team) {
        idTeam_ = team;
        changeCounter.Raise();
    }

    Vector2Int GridPoint() const override { return gridPoint_; }
    void SetGridPoint(Vector2Int cell) override {
        gridPoint_ = cell;
        changeCounter.Raise();
    }
    Vector3 Position() const final { return Owner().transform.Position(); }
    void SetPosition(Vector3 position);
    /// Returns the cell below the unit's feet, which may not be the one that it holds.
    Vector2Int CellBelow() const;
    Transform& GetTransform() const final { return Owner().transform; }
    using IAbilityExecuter::CastTo;
    void CastTo(CCharacter*& unit) final { unit = this; }
    void CastTo(BaseCharacter*&) override {}
    float radius = 0.5f;
    float AttackRange() const { return AttributeRef->atkRange + AttackRangeExtra; }
    /// Sets the attack range. It can be raised above the unit's own range, but never lowered below it.
    void SetAttackRange(float range);
    float AttackRangeExtra = 0;

    // --- HP and fury
    /// The attributes that the unit fights with. They have to be set before the unit is used.
    std::shared_ptr<CharacterAttribute> AttributeRef;

    float CurrentHp() const { return static_cast<float>(AttributeRef->currentHP); }
    void SetCurrentHp(float hp);
    int MaxHP() const;
    void SetMaxHP(int hp);
    float CurrentHpPercent() const;
    /// Stores the HP, capped at the maximum, unless a subclass keeps the old HP. OnHPChange gets the uncapped
    /// value.
    virtual void OnHpChanged(int previous, int current);
    void OnMaxHpChanged(int previous, int current);
    virtual void JustReceiveHP(float amount);
    virtual int PreprocessHP(float amount);
    void UpdateHpWhenMaxHpChanged(int previous, int current);

    float Fury() const;
    void SetFury(float fury);  // may pass the maximum
    int MaxFury() const;

    bool IsDied() const { return isDead_; }
    void SetIsDied(bool died);
    bool IsResurrectting() const { return isResurrecting_; }
    void SetIsResurrectting(bool resurrecting) {
        isResurrecting_ = resurrecting;
        changeCounter.Raise();
    }
    bool IsAlive() const { return !isDead_; }
    bool IsTargetable() { return BeTargetedByNormalAttack() && !IsCantBeChosen(); }
    bool BeTargetedByNormalAttack() { return !IsDied() && !IsResurrectting() && !IsStasis(); }

    /// Ends the states whose time is over.
    void DoUpdateCCTimer() {
        if (clock_->steps >= clock_->statesDue) StepStates();
    }

    /// Changes a stat. The unit may resist. Returns what the token adds to the stat if it doesn't.
    float Give(Stat stat, const SoftToken& token, const Ref<Object>& source);
    void TakeBack(Stat stat, const SoftToken& token, const Ref<Object>& source);
    /// Restarts the time of a change, and tells abilities that react to new changes.
    void Restart(SoftToken token, const Ref<Object>& source);
    /// Return all changes of a stat, and what they add to it now.
    SoftCCValueType& Changes(Stat stat) { return changes_[static_cast<size_t>(stat)]; }
    const SoftCCValueType& Changes(Stat stat) const { return changes_[static_cast<size_t>(stat)]; }
    float Extra(Stat stat) const { return Changes(stat).Calculate(); }

    // --- Stats
    float AttackDamage() const;
    void SetAttackDamage(float value);

    float AttackSpeed() const {
        const SoftCCValueType& changes = Changes(Stat::AttackSpeed);
        return std::clamp(
            changes ? OriginAttackSpeed + changes.Calculate() : AttributeRef->WorkingAttackSpeed(), 0.1f,
            4.0f);
    }
    void SetAttackSpeed(float value);
    float PercentExtraAttackSpeed() const;

    float CriticalRate() const;
    void SetCriticalRate(float value);

    float PercentExtraCriticalDamage() const;
    void SetPercentExtraCriticalDamage(float value);

    float Evasion() const;
    void SetEvasion(float value);

    float Defense() const;
    void SetDefense(float value);

    float PhysicResist() const;
    void SetPhysicResist(float value);

    float MagicResist() const;
    void SetMagicResist(float value);

    float LifeLeech() const;
    void SetLifeLeech(float value);

    float Recovery() const;
    void SetRecovery(float value);

    /// Shares, not percents: 0.05 gives back a twentieth of the missing HP each second.
    float PercentRecoveryBasedOnMissingHealth() const;
    void SetPercentRecoveryBasedOnMissingHealth(float value) { percentRecoveryBasedOnMissingHealth = value; }
    float PercentRecoveryBasedOnMaxHP() const;

    float MovementSpeed() const;
    void SetMovementSpeed(float value);
    float PercentExtraMovementSpeed() const;

    float PercentManaRecover() const;
    void SetPercentManaRecover(float value);

    float PercentDamageDeal() const;
    void SetPercentDamageDeal(float value);

    float PercentDecreaseDamge() const;
    void SetPercentDecreaseDamge(float value);

    float PercentDecreaseSkillDamage() const;
    void SetPercentDecreaseSkillDamage(float value);

    float PercentHealingIsAmplified() const;
    void SetPercentHealingIsAmplified(float value) { percentHealingIsAmplified = value; }

    float PercentShieldingIsAmplified() const;
    void SetPercentShieldingIsAmplified(float value) { percentShieldingIsAmplified = value; }

    float ResistDebuff() const { return Extra(Stat::DebuffResistance); }
    float ResistNegativeSoft() const { return Extra(Stat::NegativeResistance); }

    /// Roll for the two resistances against negative changes. Return true if the unit resists.
    bool IsBlockNegativeSoft(const SoftCCValueTimer& token) const;
    bool IsBlockDebuff(const SoftCCValueTimer& token) const;

    // Shares: 0.3 takes 30 percent off such damage.
    float PercentDecreaseDameOverTime = 0;
    float PercentDecreaseDamageNormalAttack() const { return percentDecreaseDamageNormalAttack; }
    void SetPercentDecreaseDamageNormalAttack(float v) { percentDecreaseDamageNormalAttack = v > 0 ? v : 0; }
    float RaceCounterFactor = 0;  // extra damage against the countered race, beyond the usual

    // Origin values of the stats, filled when the unit is set up for a battle.
    float percentDecreaseDamageNormalAttack = 0;
    float percentExtraCriticalDamage = 0, percentManaRecover = 0;
    float OriginRecovery = 0, percentRecoveryBasedOnMissingHealth = 0;
    float OriginLifeLeech = 0, OriginCirticalRate = 0, OriginEvasion = 0;
    float OriginDefense = 0, DeltaOriginDefense = 0;
    float OriginPhysicResist = -std::numeric_limits<float>::infinity(), OriginMagicResist = 0;
    float OriginAttackSpeed = 0, OriginMovement = 0, OriginAttackDamge = 0;
    float OriginPercentDamageDeal = 0, prevPercentDamageDeal = 100;
    float OriginPercentDecreaseDamge = 0, OriginPercentDecreaseSkillDamage = 0;
    float percentHealingIsAmplified = 0, percentShieldingIsAmplified = 0;

    // --- States, such as a stun
    /// Puts the unit into a state. Returns false if the unit refuses that, even if it is in the state
    /// already.
    virtual bool Give(HardState state, const CCToken& token, const Ref<Object>& source);
    void TakeBack(HardState state, const CCToken& token, const Ref<Object>& source);
    bool IsIn(HardState state) {
        const uint32_t bit = 1u << static_cast<int>(state);
        if (!(maybeIn_ & bit)) return false;
        if (!State(state).IsTrue()) maybeIn_ &= ~bit;
        return maybeIn_ & bit;
    }
    CCValueType& State(HardState state) {
        switch (state) {
#define TALVENOR_CASE(NAME, ...) \
    case HardState::NAME:        \
        return NAME;
            TALVENOR_STATES(TALVENOR_CASE)
#undef TALVENOR_CASE
        }
        throw std::out_of_range("no such state");
    }

    // The members of each state, such as Stun, OnStun, IsStunned, DoStun and RemoveStun.
#define TALVENOR_STATE(NAME, QUESTION, ...)                                                                  \
    std::conditional_t<HardState::NAME == HardState::Stone, StoneType, CCValueType> NAME;                    \
    Event<void()> On##NAME;                                                                                  \
    bool QUESTION() { return IsIn(HardState::NAME); }                                                        \
    void Do##NAME(const CCToken& token, const Ref<Object>& source) { Give(HardState::NAME, token, source); } \
    void Remove##NAME(const CCToken& token, const Ref<Object>& source) {                                     \
        TakeBack(HardState::NAME, token, source);                                                            \
    }
    TALVENOR_STATES(TALVENOR_STATE)
#undef TALVENOR_STATE
    void RemoveImmortal() { Immortal.Reset(); }

    bool IsBlockCC(const CCToken& token);
    bool IsCanMove();
    bool IsUseSkill();
    bool IsKeptFromAttacks();
    bool IsInterrup();
    bool IsImmuneToSillentEffect = false;  // silence does not keep it from using skills
    void RemoveCC();
    void RemoveCCRessurect();
    void ResetCCData();      // all states, because a unit may go on into the next battle
    void ResetNegativeCC();  // only some of them, such as stuns
    /// Adds a modifier for most crowd control that reaches the unit.
    void AddModifyCC(const Ref<IModifyCCTimer>& modifier);
    void RemoveModifyCC(const Ref<IModifyCCTimer>& modifier);

    // --- Effects that skills put on the unit
    void AddUpgradePowerSpell(const Ref<Object>& source, const std::shared_ptr<UpgradePowerSpell>& upgrade);
    void RemoveUPgradePowerSpell(const Ref<Object>& source,
                                 const std::shared_ptr<UpgradePowerSpell>& upgrade);
    std::vector<std::shared_ptr<UpgradePowerSpell>> PowerSpells() const;
    void AddAnotherModifier(const Ref<IVisitor>& modifier);
    const Visitors& AnotherModifier() const { return anotherModifier_; }
    /// Returns the lasting modifiers of the numbers in the unit's skills. PowerVersion changes with the list,
    /// and is different for every unit that has been set up.
    const Visitors& GetPowerSpellFactor() const { return powerSpellFactor_; }
    uint32_t PowerVersion() const { return powerVersion_; }

    using HitEffect = std::shared_ptr<EffectOnNormalAttack::Effect_>;
    /// Effects that fire when the unit is hit, effects that fire when its normal attacks hit, and effects
    /// that these attacks carry.
    PooledList<HitEffect> AffectWhenTakeDamge, EffectOnCasterWhenAttack, EffectsOnNormalAttack;
    void AddAffectWhenTakeDamge(const HitEffect& effect) { AffectWhenTakeDamge.push_back(effect); }
    bool RemoveAffectWhenTakeDamge(const HitEffect& effect);
    void DoAffectWhenTakeDamge(const Ref<ICharacter>& caster, const Ref<ICharacter>& attacker);
    void EffectOnCasterWhenAttack_AddEffect(const HitEffect& effect) {
        EffectOnCasterWhenAttack.push_back(effect);
    }
    bool EffectOnCasterWhenAttack_RemoveEffect(const HitEffect& effect);
    void EffectOnCasterWhenAttack_DoEffectOnNormalAttack(const Ref<ICharacter>& caster,
                                                         const Ref<ICharacter>& target);
    void DoIncreaseCounterOnCasterAttack();
    void AddEffectOnNormalAttack(const HitEffect& effect) { EffectsOnNormalAttack.push_back(effect); }
    bool RemoveEffect(const HitEffect& effect);
    /// Appends the effects that the next normal attack carries, and counts their use.
    void GetEffectOnNormalAttack(PooledList<HitEffect>& carried);
    void DoIncreaseCounterOnNormalAttack();

    void RemovePositiveEffect();
    void RemoveNegativeEffect();

    /// Heals. `percentToShield` percent of what exceeds the missing HP become a shield. Returns the amount
    /// after PreReceiveHp, or 0 if the unit is dead.
    float ReceiveBuffHP(float amount, float percentToShield);
    float ReceiveHp(const Ref<ICharacter>& caster, float amount, float percentToShield);

    /// Drops the handlers of most events, before the unit is set up for a battle.
    virtual void ClearAllCallback();

    Ref<SkillController> skillController;

    // --- Events
    using Unit = const Ref<ICharacter>&;

    Event<void(Unit, int previous, int current)> OnHPChange;
    Event<void(int previous, int current)> OnMaxHPChanged;
    Event<void(Unit, float previous, float current)> OnChangeHPPercent;
    Event<void()> OnFuryChange;
    Event<void(Unit, int percentBefore, int percentAfter)> OnPrevCalculateHp;  // before damage may lower HP

    Event<void()> OnMesmer, OnReborn;  // nothing raises them
    Event<void()> OnEndStone, OnEndStasis;
    Event<void()> OnBlockCCByImmune;
    Event<bool(Unit, const CCToken&)> FBlockCC;  // the first "yes" refuses the crowd control
    Event<void(Unit, const CCToken&)> OnAfterReceiveCC;
    Event<void(const Ref<BaseCharacter>& victim, const CCToken&)> OnTauntVictim;
    Event<void(float duration, const Ref<BaseCharacter>& taunter)> OnStartTaunted;
    Event<void()> OnEndTaunted;

    Event<void(float previous, float current)> OnCriticalRateChanged, OnPercentDamageDealChange,
        OnAttackSpeedChanged;
    Event<void()> OnMovementSpeed;
    Event<void()> UpdateAttacking;  // an attack begins, or its speed changes
    Event<void(const SoftToken&)> OnModifySoft;
    Event<void(const SoftToken&, const Ref<Object>& source, Unit)> OnResetSoft;

    Event<void(Unit)> OnReachPointAttack, OnCompletedNormalAttack, OnSwitchTarget;
    Event<bool()> OnDodgeNormalAttack;
    Event<bool(const Ref<BaseCharacter>& attacker)> OnCriticalNormalAttack;
    Event<void(Unit attacker, Unit victim)> WhenAttackHit, OnTakeDameByMeleeAttack;
    Event<void(Unit victim, Unit attacker)> OnReceiveNormalAttack;
    Event<void(Unit, Unit, float)> OnPrevCalculateTakeDamge;
    Event<void(Unit, int)> OnCalculateDamageBeforeDecrease;
    Event<void(Unit, Unit, DamagedHasVistior&)> OnTakeDameFromSkill, OnTakeDameFromBurn;
    Event<void(Unit, Unit)> OnKill, OnKilled;
    Event<void(Unit)> OnPrevDead, OnRealDead;
    Event<void(Unit)> OnResurrect;  // a handler has to bring the unit back
    Event<void(Unit, const std::shared_ptr<Skill>&)> OnUseSkill;

    Event<float(Unit caster, float amount)> PreReceiveHp;
    Event<void(BurnDamaged&)> OnApplyBurnToVictim;  // a poison cask of this unit has poisoned another one
    Event<void(float gained, float offered)> OnAbsorbHP;
    Event<void(Unit, Unit, float overflow)> OnConvertHpToShield;
    Event<int(int)> PrevExecuteManaChange;

protected:
    Ref<ICharacter> healer_;  // the caster of the heal that ReceiveHp is giving the unit

    void ClearPowerModifiers();
    virtual void OnBaseMaxHpChanged(int previous, int current);

    /// Advances the clock of timed changes and states. Walking still uses the speed from before this step.
    void AdvanceClock() {
        extraSpeedLastStep_ = Extra(Stat::MovementSpeed);
        ++clock_->steps;
    }
    float extraSpeedLastStep_ = 0;

private:
    bool IsInAny(uint32_t states);  // with a bit for each
    bool Refuses(HardState state, const CCToken& token);
    void RemoveNegativeStates();
    void StepStates();

    std::array<SoftCCValueType, kStats> changes_;
    int id_ = 0;
    int idTeam_ = 0;
    Vector2Int gridPoint_;
    mutable Vector3 seenAt_{std::numeric_limits<float>::infinity()};
    mutable Vector2Int cellBelow_;  // at `seenAt_`
    bool isDead_ = false;
    bool isResurrecting_ = false;
    const std::shared_ptr<UnitClock> clock_ = std::make_shared<UnitClock>();
    uint32_t maybeIn_ = 0;  // the states that the unit may be in, a bit for each

    void RebuildPowerModifiers();
    Map<Ref<Object>, std::shared_ptr<UpgradePowerSpell>> MappingUpgradePowerSpell;
    Visitors anotherModifier_, powerSpellFactor_;
    uint32_t powerVersion_ = 1;
};

}  // namespace talvenor
