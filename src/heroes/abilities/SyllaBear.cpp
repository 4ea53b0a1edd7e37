#include "heroes/abilities/SyllaBear.h"

#include <algorithm>
#include <utility>

#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(SyllaBearUltimate,
         MEMBERS(ragingBaseDuration, ragingDurationExtend, increaseArmor, increaseMaxHp, increaseAttackRange,
                 rootAttack, ragingLook, effectUltimateStart, effectUltimateAura));
DESCRIBE(SyllabearAbility1,
         MEMBERS(ChargeMax, BonusAttackSpeedPerCharge, DurationEmpower, AttackChainedEffect, attackSpeedValue,
                 effectOnHandsLeft, effectOnHandsRight));

// --- Ultimate "Bear With Me"

/// The size of the raging bear, compared with his normal form.
constexpr float kGrown = 1.25f;

template <class Do>
void SyllaBearUltimate::Each(Do&& act) const {
    for (const Ref<KSkill::Action>& action :
         {increaseArmor, increaseMaxHp, increaseAttackRange, rootAttack, ragingLook})
        if (action) act(*action);
}

void SyllaBearUltimate::Initialize(AbilityController&) {
    left_ = ragingBaseDuration;
    if (!Owner_) return Completed();
    if (!vfxUltimateStart_) vfxUltimateStart_ = VfxOnMarker::Of(effectUltimateStart);
    if (!vfxUltimateAura_) vfxUltimateAura_ = VfxOnMarker::Of(effectUltimateAura);
    withoutFuryGain_.AddOnce(this, Owner_);
    kills_.AddOnce(this, Owner_);
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), Owner_);
    Each([this](KSkill::Action& action) { action.Act(Owner_, {Owner_}, {}); });
    Transform& place = Owner_->GetTransform();
    isGrown_ = place.LocalScale().x < kGrown;  // bosses, and a bear that rages already, don't grow
    if (isGrown_) place.SetLocalScale(place.LocalScale() * kGrown);
    for (const auto& effect : {vfxUltimateStart_, vfxUltimateAura_})
        if (effect) effect->SpawnBasedOnDummy(Owner_->GetTransform());
}

void SyllaBearUltimate::DoUpdate(AbilityController&, float deltaTime) {
    if ((left_ -= deltaTime) <= 0) Completed();
}

/// Gives him the look of the raging bear again, because revived units have their own.
void SyllaBearUltimate::Resurrects(const Ref<ICharacter>&, const Ref<BaseCharacter>& unit, Vector2Int) {
    if (ragingLook && unit == Owner_) ragingLook->Act(Owner_, {Owner_}, {});
}

void SyllaBearUltimate::Exit(AbilityController&) {
    withoutFuryGain_.Clear(this);
    kills_.Clear(this);
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    Each([](KSkill::Action& action) { action.Reset(); });
    if (std::exchange(isGrown_, false) && Owner_)
        Owner_->GetTransform().SetLocalScale(Owner_->GetTransform().LocalScale() / kGrown);
    TurnOffVFX();
}

// --- Ability "Claw Rhythm"

void SyllabearAbility1::Initialize(AbilityController&) {
    hits_ = hitsToEmpower_ = 0;
    empowered_ = 0;
    if (!Owner_) return Completed();
    if (!vfxOnHandsLeft_) vfxOnHandsLeft_ = VfxOnMarker::Of(effectOnHandsLeft);
    if (!vfxOnHandsRight_) vfxOnHandsRight_ = VfxOnMarker::Of(effectOnHandsRight);
    speed_ = MakePooled<SoftCCValueTimer>(attackSpeedValue);
    Owner_->Give(Stat::AttackSpeed, speed_, this);
    hit_.AddOnce(this, Owner_);
}

void SyllabearAbility1::Hit(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim, BasicAttackData&) {
    speed_->percent = static_cast<float>(std::min(++hits_, ChargeMax) * BonusAttackSpeedPerCharge);
    if (++hitsToEmpower_ == ChargeMax) {
        empowered_ = DurationEmpower;
        for (const auto& effect : {vfxOnHandsLeft_, vfxOnHandsRight_})
            if (effect) effect->SpawnBasedOnDummy(Owner_->GetTransform());
    }
    if (empowered_ > 0) StartChain(victim);
}

void SyllabearAbility1::StartChain(const Ref<ICharacter>& victim) {
    if (!AttackChainedEffect) return;
    const Ref<KSkill::ActionChained> chain = CopyForBattle(AttackChainedEffect);
    chain->Start(Owner_, {victim}, {});
    chains_.push_back(chain);
}

void SyllabearAbility1::DoUpdate(AbilityController&, float deltaTime) {
    if (!Owner_) return Completed();
    if (empowered_ > 0 && (empowered_ -= deltaTime) <= 0) {
        hitsToEmpower_ = 0;
        TurnOffVFX();
    }
    for (size_t i = 0; i < chains_.size(); ++i)
        if (const Ref<KSkill::ActionChained> chain = chains_[i]) chain->DoUpdate(Owner_, {}, deltaTime, {});
    std::erase_if(chains_, [this](const auto& chain) {
        if (chain && !chain->IsCompleted) return false;
        if (chain) GiveBack(chain);
        return true;
    });
}

void SyllabearAbility1::Exit(AbilityController&) {
    for (const auto& chain : chains_)
        if (chain) chain->Reset(), GiveBack(chain);
    chains_.clear();
    hit_.Clear(this);
    TurnOffVFX();
}

}  // namespace talvenor
