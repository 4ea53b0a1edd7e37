#pragma once

#include <algorithm>
#include <array>
#include <functional>
#include <iterator>
#include <limits>
#include <memory>
#include <vector>

#include "battle/units/CharacterAttribute.h"
#include "battle/values/CCValueType.h"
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

    /// Changes a stat or puts a state on the unit. The unit may resist. Returns what the token adds to the
    /// stat if it doesn't, or whether the unit is in the state now.
    float Give(Stat stat, const SoftToken& token, const Ref<Object>& source);
    bool Give(HardState state, const CCToken& token, const Ref<Object>& source);
    void TakeBack(Stat stat, const SoftToken& token, const Ref<Object>& source);
    /// Restarts the time of a change, and tells abilities that react to new changes.
    void Restart(SoftToken token, const Ref<Object>& source);
    void TakeBack(HardState state, const CCToken& token, const Ref<Object>& source);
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

    // --- Crowd control: states, questions, and functions that add a token or take it back
    CCValueType Sleep, Immune, Immortal, Hex, Terrify, Mesmerize, DontReceiveDameOverTime,
        DontReceiveDameBurnOverTime, Stun, Taunt, ForceAttackTarget, CantBeChosen, Ignored,
        CantChangedPosition, Disarm, Silent, Stasis, AirBone, Ghost, Root, IgnoreAllDamage, IgnoreMagicDamage;
    StoneType Stone;

    bool IsSleep() { return Holds<&CCharacter::Sleep>(); }
    bool IsImmuned() { return Holds<&CCharacter::Immune>(); }
    bool IsImmortal() { return Holds<&CCharacter::Immortal>(); }
    bool IsHexed() { return Holds<&CCharacter::Hex>(); }
    bool IsTerrify() { return Holds<&CCharacter::Terrify>(); }
    bool IsMesmerized() { return Holds<&CCharacter::Mesmerize>(); }
    bool IsDontReceiveDameOverTime() { return DontReceiveDameOverTime.IsTrue(); }
    bool IsDontReceiveDameBurn() { return DontReceiveDameBurnOverTime.IsTrue(); }
    bool IsStunned() { return Holds<&CCharacter::Stun>(); }
    bool IsTaunted() { return Holds<&CCharacter::Taunt>(); }
    bool IsForceAttackTargeted() { return Holds<&CCharacter::ForceAttackTarget>(); }
    bool IsCantBeChosen() { return Holds<&CCharacter::CantBeChosen>(); }
    bool IsIgnored() { return Holds<&CCharacter::Ignored>(); }
    bool IsCantChangedPosition() { return Holds<&CCharacter::CantChangedPosition>(); }
    bool IsDisarmed() { return Holds<&CCharacter::Disarm>(); }
    bool IsSilenced() { return Holds<&CCharacter::Silent>(); }
    bool IsIntoStone() { return Holds<&CCharacter::Stone>(); }
    bool IsStasis() { return Holds<&CCharacter::Stasis>(); }
    bool IsAirBoned() { return Holds<&CCharacter::AirBone>(); }
    bool IsGhosted() { return Holds<&CCharacter::Ghost>(); }
    bool IsRooted() { return Holds<&CCharacter::Root>(); }
    bool IsIgnoreAllDamage() { return Holds<&CCharacter::IgnoreAllDamage>(); }
    bool IsIgnoreMagicDamage() { return Holds<&CCharacter::IgnoreMagicDamage>(); }

    // Units refuse these states if they are immune to crowd control or block it.
    void DoHex(const CCToken& token, const Ref<Object>& source);
    void DoTerrify(const CCToken& token, const Ref<Object>& source);
    void DoMesmerize(const CCToken& token, const Ref<Object>& source);
    void DoStun(const CCToken& token, const Ref<Object>& source);
    virtual void DoTaunt(const CCToken& token, const Ref<Object>& source);
    void DoDisarm(const CCToken& token, const Ref<Object>& source);
    void DoSilent(const CCToken& token, const Ref<Object>& source);
    void DoStone(const CCToken& token, const Ref<Object>& source);
    void DoAirBone(const CCToken& token, const Ref<Object>& source);
    void DoRoot(const CCToken& token, const Ref<Object>& source);
    // Units can't refuse these states, but a boss that is immune refuses stasis.
    void DoSleep(const CCToken& token, const Ref<Object>& source);
    void DoImmune(const CCToken& token, const Ref<Object>& source);
    void DoImmortal(const CCToken& token, const Ref<Object>& source);
    void DoDontReceiveDameOverTime(const CCToken& token, const Ref<Object>& source);
    void DoDontReceiveDameBurn(const CCToken& token, const Ref<Object>& source);
    virtual void DoForceAttackTarget(const CCToken& token, const Ref<Object>& source);
    void DoCantBeChosen(const CCToken& token, const Ref<Object>& source);
    void DoIgnored(const CCToken& token, const Ref<Object>& source);
    void DoCantChangedPosition(const CCToken& token, const Ref<Object>& source);
    virtual void DoStasis(const CCToken& token, const Ref<Object>& source);
    void DoGhost(const CCToken& token, const Ref<Object>& source);
    void DoIgnoreAllDamage(const CCToken& token, const Ref<Object>& source);
    void DoIgnoreMagicDamage(const CCToken& token, const Ref<Object>& source);

    void RemoveHex(const CCToken& token, const Ref<Object>& source) { Hex.Remove(token, source); }
    void RemoveTerrify(const CCToken& token, const Ref<Object>& source) { Terrify.Remove(token, source); }
    void RemoveMesmerize(const CCToken& token, const Ref<Object>& source) { Mesmerize.Remove(token, source); }
    void RemoveStun(const CCToken& token, const Ref<Object>& source) { Stun.Remove(token, source); }
    virtual void RemoveTaunt(const CCToken& token, const Ref<Object>& source) { Taunt.Remove(token, source); }
    void RemoveDisarm(const CCToken& token, const Ref<Object>& source) { Disarm.Remove(token, source); }
    void RemoveSilent(const CCToken& token, const Ref<Object>& source) { Silent.Remove(token, source); }
    void RemoveStone(const CCToken& token, const Ref<Object>& source) { Stone.Remove(token, source); }
    void RemoveAirBone(const CCToken& token, const Ref<Object>& source) { AirBone.Remove(token, source); }
    void RemoveRoot(const CCToken& token, const Ref<Object>& source) { Root.Remove(token, source); }
    void RemoveSleep(const CCToken& token, const Ref<Object>& source) { Sleep.Remove(token, source); }
    void RemoveImmune(const CCToken& token, const Ref<Object>& source) { Immune.Remove(token, source); }
    void RemoveImmortal(const CCToken& token, const Ref<Object>& source) { Immortal.Remove(token, source); }
    void RemoveImmortal() { Immortal.Reset(); }
    void RemoveDontReceiveDameOverTime(const CCToken& token, const Ref<Object>& source) {
        DontReceiveDameOverTime.Remove(token, source);
    }
    void RemoveDontReceiveDameBurn(const CCToken& token, const Ref<Object>& source) {
        DontReceiveDameBurnOverTime.Remove(token, source);
    }
    virtual void RemoveForceAttackTarget(const CCToken& token, const Ref<Object>& source) {
        ForceAttackTarget.Remove(token, source);
    }
    void RemoveCantBeChosen(const CCToken& token, const Ref<Object>& source) {
        CantBeChosen.Remove(token, source);
    }
    void RemoveIgnored(const CCToken& token, const Ref<Object>& source) { Ignored.Remove(token, source); }
    void RemoveCantChangedPosition(const CCToken& token, const Ref<Object>& source) {
        CantChangedPosition.Remove(token, source);
    }
    virtual void RemoveStasis(const CCToken& token, const Ref<Object>& source) {
        Stasis.Remove(token, source);
    }
    void RemoveGhost(const CCToken& token, const Ref<Object>& source) { Ghost.Remove(token, source); }
    void RemoveIgnoreAllDamage(const CCToken& token, const Ref<Object>& source) {
        IgnoreAllDamage.Remove(token, source);
    }
    void RemoveIgnoreMagicDamage(const CCToken& token, const Ref<Object>& source) {
        IgnoreMagicDamage.Remove(token, source);
    }

    bool IsBlockCC(const CCToken& token);
    bool IsCanMove();
    bool IsUseSkill();
    bool IsInterrup();
    bool IsImmuneToSillentEffect = false;  // silence does not keep it from using skills
    void RemoveCC();
    void RemoveCCRessurect();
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

    Event<void()> OnSleep, OnStun, OnSilent, OnRoot, OnHex, OnStone, OnStasis, OnDisarm, OnAirBone, OnTaunt,
        OnTerrify, OnMesmerize;
    Event<void()> OnMesmer, OnReborn;  // nothing raises them
    Event<void()> OnEndStone, OnEndStasis;
    Event<void()> OnBlockCCByImmune;
    Event<bool(Unit, const CCToken&)> FBlockCC;  // the first "yes" refuses the crowd control
    Event<void(Unit, const CCToken&)> OnAfterReceiveCC;
    Event<void(const Ref<BaseCharacter>& victim, const CCToken&)> OnTauntVictim;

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
    /// Adds a token to a state. Counts the state down from now on, unless it only ends when it is taken back.
    void Begin(CCValueType& state, const CCToken& token, const Ref<Object>& source);

    /// Advances the clock of timed changes and states. Walking still uses the speed from before this step.
    void AdvanceClock() {
        extraSpeedLastStep_ = Extra(Stat::MovementSpeed);
        ++clock_->steps;
    }
    float extraSpeedLastStep_ = 0;

private:
    bool RefusesCC(const CCToken& token, bool isHeldInPlace = false);
    void ShowStatus(const char* term);
    Ref<CCharacter> Me() { return this; }

    /// The states that are counted down, in this order, and Stone after them. Immunity to burns and damage
    /// over time isn't one of them: it lasts until it is taken back.
    static constexpr CCValueType CCharacter::*kStates[] = {&CCharacter::Hex,
                                                           &CCharacter::Terrify,
                                                           &CCharacter::Immortal,
                                                           &CCharacter::Immune,
                                                           &CCharacter::Silent,
                                                           &CCharacter::Stun,
                                                           &CCharacter::Root,
                                                           &CCharacter::Taunt,
                                                           &CCharacter::Disarm,
                                                           &CCharacter::Ignored,
                                                           &CCharacter::Ghost,
                                                           &CCharacter::Mesmerize,
                                                           &CCharacter::AirBone,
                                                           &CCharacter::CantBeChosen,
                                                           &CCharacter::CantChangedPosition,
                                                           &CCharacter::ForceAttackTarget,
                                                           &CCharacter::Sleep,
                                                           &CCharacter::IgnoreAllDamage,
                                                           &CCharacter::IgnoreMagicDamage,
                                                           &CCharacter::Stasis};
    static constexpr size_t kStone = std::size(kStates);
    static constexpr size_t NumberOf(CCValueType CCharacter::*state) {
        return std::find(std::begin(kStates), std::end(kStates), state) - std::begin(kStates);
    }
    static constexpr size_t NumberOf(StoneType CCharacter::*) { return kStone; }
    void StepStates();
    CCValueType& State(size_t number) { return number == kStone ? Stone : this->*kStates[number]; }
    template <auto State>
    bool Holds() {
        constexpr uint32_t kBit = 1u << NumberOf(State);
        if (!(maybeActiveStates_ & kBit)) return false;
        if (!(this->*State).IsTrue()) maybeActiveStates_ &= ~kBit;
        return maybeActiveStates_ & kBit;
    }

    std::array<SoftCCValueType, kStats> changes_;
    int id_ = 0;
    int idTeam_ = 0;
    Vector2Int gridPoint_;
    mutable Vector3 seenAt_{std::numeric_limits<float>::infinity()};
    mutable Vector2Int cellBelow_;  // at `seenAt_`
    bool isDead_ = false;
    bool isResurrecting_ = false;
    const std::shared_ptr<UnitClock> clock_ = std::make_shared<UnitClock>();
    uint32_t maybeActiveStates_ = 0;  // which states may hold, a bit for each that is counted down

    void RebuildPowerModifiers();
    Map<Ref<Object>, std::shared_ptr<UpgradePowerSpell>> MappingUpgradePowerSpell;
    Visitors anotherModifier_, powerSpellFactor_;
    uint32_t powerVersion_ = 1;
};

}  // namespace talvenor
