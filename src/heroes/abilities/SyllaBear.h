#pragma once

#include <memory>
#include <string>

#include "battle/actions/ActionChained.h"
#include "battle/actions/Resurrection.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/services/ViewUltimate.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Turns SyllaBear into a raging bear. This lasts longer with every kill. Hits give him no fury meanwhile. If
/// he dies and is revived in time, he is still a bear.
class SyllaBearUltimate : public HeroAbility, public IAbilityTag, public ISonata {
public:
    float ragingBaseDuration = 8, ragingDurationExtend = 0;
    // Actions that SyllaBear does to himself.
    Ref<KSkill::Action> increaseArmor, increaseMaxHp, increaseAttackRange, rootAttack, ragingLook;
    std::string effectUltimateStart, effectUltimateAura;  // usages in the table of skill effects

    AbilityTag A_Tag() const override { return AbilityTag::SyllaBearUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(vfxUltimateStart_, vfxUltimateAura_); }
    void Resurrects(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit, Vector2Int cell) override;

private:
    template <class Do>
    void Each(Do&& act) const;
    void OnKill(const Ref<ICharacter>&, const Ref<ICharacter>&) { left_ += ragingDurationExtend; }
    int DontReceveMana(int) { return 0; }

    float left_ = 0;  // seconds until the rage ends
    bool isGrown_ = false;
    std::shared_ptr<VfxOnMarker> vfxUltimateStart_, vfxUltimateAura_;
    UnitHook<&CCharacter::OnKill, &SyllaBearUltimate::OnKill> kills_;
    UnitHook<&CCharacter::PrevExecuteManaChange, &SyllaBearUltimate::DontReceveMana> withoutFuryGain_;
};

/// Raises SyllaBear's attack speed with each of his first ChargeMax blows. After that many blows, sparks leap
/// from his victims for a while, and then he begins to count again.
class SyllabearAbility1 : public HeroAbility {
public:
    int ChargeMax = 5;
    int BonusAttackSpeedPerCharge = 2;  // percent
    float DurationEmpower = 4;
    Ref<KSkill::ActionChained> AttackChainedEffect;
    SoftCCValueTimer attackSpeedValue;                  // the bonus at the start, and how long it lasts
    std::string effectOnHandsLeft, effectOnHandsRight;  // usages in the table of skill effects

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(vfxOnHandsLeft_, vfxOnHandsRight_); }

protected:
    void CopyParts() override {}  // not needed: StartChain copies AttackChainedEffect

private:
    void Hit(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim, BasicAttackData&);
    void StartChain(const Ref<ICharacter>& victim);

    SoftToken speed_;
    int hits_ = 0, hitsToEmpower_ = 0;
    float empowered_ = 0;  // seconds left
    PooledList<Ref<KSkill::ActionChained>> chains_;
    std::shared_ptr<VfxOnMarker> vfxOnHandsLeft_, vfxOnHandsRight_;
    UnitHook<&BaseCharacter::OnNormalAttackWhenHit, &SyllabearAbility1::Hit> hit_;
};

}  // namespace talvenor
