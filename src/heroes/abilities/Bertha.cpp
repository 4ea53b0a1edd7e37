#include "heroes/abilities/Bertha.h"

#include <algorithm>

#include "battle/presentation/Shaker.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BossCharacter.h"
#include "battle/values/BetweenBattles.h"
#include "engine/core/Pooled.h"
#include "engine/math/Random.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(BerthaBurned, Extends<BaseBurned>(), MEMBERS(PercentDecreaseHealing));
DESCRIBE(BerthaAbility1, Member<&Self::Term_>("_Term"), Member<&Self::AOETerm_>("_AOETerm"),
         Member<&Self::Damaged_>("_Damaged"), MEMBERS(Interval), Member<&Self::Burned_>("_Burned"),
         Member<&Self::VfxInTeammate_>("_VfxInTeammate"),
         MEMBERS(PercentIncreaseDefense, ReMarked, TimeStun, CooldownTime));
DESCRIBE(BerthaUltimateAbility, Member<&Self::FindPoint_>("_FindPoint"), Member<&Self::Zone_>("_Zone"),
         MEMBERS(Duration, Interval), Member<&Self::Damaged_>("_Damaged"),
         MEMBERS(percentPerStack, MaxDefenseStolen), Member<&Self::VfxOnTarget_>("_VfxOnTarget"),
         Member<&Self::VfxZone_>("_VfxZone"), Member<&Self::VfxExplosion_>("_VfxExplosion"),
         MEMBERS(ShakeName, Offset, MinAmountEffect, MaxAmountEffectPerWave, IntervalEffectSpawn, Range));

namespace {

/// Data that all units of the hero Bertha share during a battle.
struct BerthaCaching {
    Map<Ref<ICharacter>, int64_t> stunnedUntil;  // the step after which the unit can be stunned again
    Map<Ref<ICharacter>, float> defenseStolen;   // the share of its defence taken so far
    Map<Ref<ICharacter>, SoftToken> specialStolen;
} caching;
void ForgetAll() { caching = {}; }
const ClearedBetweenBattles<&ForgetAll> cleared;

bool IsBurned(const Ref<ICharacter>& unit) {
    return std::ranges::any_of(BurnedDamagedManager::All(), [&](const BurnedDamagedManager::Record& burn) {
        return burn->victim == unit && dynamic_cast<const BerthaBurned*>(burn.get());
    });
}

}  // namespace

// --- The burn

float BerthaBurned::CompareTo(BurnDamaged& other) {
    const auto* same = dynamic_cast<const BerthaBurned*>(&other);
    return same ? same->PercentDecreaseHealing - PercentDecreaseHealing : BaseBurned::CompareTo(other);
}
void BerthaBurned::DoApply() {
    BaseBurned::DoApply();
    if (!isReducing_) victim->PreReceiveHp.Add<&BerthaBurned::DecreaseHPHealing>(this);
    isReducing_ = true;
}
void BerthaBurned::Completed() {
    if (isReducing_ && victim) victim->PreReceiveHp.Remove<&BerthaBurned::DecreaseHPHealing>(this);
    isReducing_ = false;
}

// --- Ability "Warm Company"

void BerthaAbility1::Initialize(AbilityController&) {
    isPulsing_ = false;
    if (!Owner_) return Completed();
    if (TimeStun > 0) {
        blows_.AddOnce(this, Owner_);
        if (Owner_->skillController) {
            Owner_->skillController->OnAnotherAbility.Remove<&BerthaAbility1::Stun>(this);
            Owner_->skillController->OnAnotherAbility.Add<&BerthaAbility1::Stun>(this);
        }
    }
    Mark();
}

void BerthaAbility1::Mark() {
    currentTime_ = 0;
    pulse_ = {};
    TurnOffVFX();
    const Characters found = Find(Term_);
    teammate_ = found.empty() ? nullptr : found.front().As<BaseCharacter>();
    if (!teammate_) return Completed();
    SpawnOn(VfxInTeammate_, teammate_, true, Owner_->skinId);
    if (PercentIncreaseDefense <= 0) return;
    const float percent = PercentIncreaseDefense.Accept(Controller_->GetAllModifier());
    teammate_->Give(Stat::Defense, MakePooled<BuffTimer_>(AbilityManager::TIME_BATTLE, percent, 0.0f), this);
}

void BerthaAbility1::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (!teammate_ || teammate_->IsDied()) {
        if (!ReMarked) return Completed();
        Mark();
        if (isCompleted_) return;
    }
    constexpr float kFirst = 0.1f;
    currentTime_ += deltaTime;
    if (pulse_.IsDue(currentTime_ - kFirst, Interval)) Burn();
}

void BerthaAbility1::Burn() {
    const Characters near = Find(AOETerm_, teammate_->Position());
    if (near.empty()) return;
    BurnedDamagedManager::Apply(Owner_, near, Burned_);
    if (Damaged_) Damaged_->Act(Owner_, near, Controller_->GetAllModifier());
    if (!Owner_ || !Owner_->skillController) return;
    isPulsing_ = true;
    Owner_->skillController->OnAnotherAbility(Owner_, near);
    isPulsing_ = false;
}

void BerthaAbility1::Stun(const Ref<IAbilityExecuter>&, const Characters& units) {
    if (isPulsing_) return;
    for (const Ref<ICharacter>& unit : units) StunBurned(unit);
}

void BerthaAbility1::StunBurned(const Ref<ICharacter>& victim) {
    if (!victim || !victim->IsAlive() || !IsBurned(victim)) return;
    const int64_t now = Clock::Steps();
    int64_t& until = caching.stunnedUntil[victim];
    if (now <= until) return;
    until = now + static_cast<int64_t>(CooldownTime / AbilityManager::DELTATIME());
    victim->DoStun(MakePooled<CCValueTimer>(TimeStun.Accept(Controller_->GetAllModifier())), Owner_);
}

void BerthaAbility1::Exit(AbilityController&) {
    TurnOffVFX();
    teammate_ = nullptr;
    blows_.Clear(this);
    if (Owner_ && Owner_->skillController)
        Owner_->skillController->OnAnotherAbility.Remove<&BerthaAbility1::Stun>(this);
}

// --- Ultimate "Hearth and Home"

void BerthaUltimateAbility::Initialize(AbilityController&) {
    currentTime_ = 0;
    pulse_ = effectPulse_ = {};
    if (!Owner_) return Completed();
    position_ = FindPoint_ ? FindPoint_->Func(Owner_, Owner_) : Owner_->Position();
    position_.y = 0;
    SpawnAt(VfxZone_, position_);
    Shaker::Shake("BerthaUltimate");
}

void BerthaUltimateAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    currentTime_ += deltaTime;
    if (currentTime_ <= Duration && effectPulse_.IsDue(currentTime_, IntervalEffectSpawn)) Scatter();
    if (pulse_.IsDue(currentTime_, Interval)) DoActions(controller, deltaTime);
    if (currentTime_ <= Duration) return;
    SpawnAt(VfxExplosion_, position_);
    Shaker::Shake(ShakeName);
    Completed();
}

/// Uses a random source of its own, because effects must not change the random numbers of the battle.
void BerthaUltimateAbility::Scatter() const {
    static Random& dice = *new Random;
    if (!VfxOnTarget_) return;
    for (int i = dice.Int(MinAmountEffect, MaxAmountEffectPerWave); i > 0; --i)
        VfxOnTarget_->SpawnAt(position_ + Offset +
                              Vector3{dice.Float(-Range, Range), 0, dice.Float(-Range, Range)});
}

void BerthaUltimateAbility::DoActions(AbilityController& controller, float) {
    const Characters inside = Find(Zone_, position_);
    const Visitors power = controller.GetAllModifier();  // a copy, because hits may call GetAllModifier again
    if (Damaged_) Damaged_->Act(Owner_, inside, power);
    for (const Ref<ICharacter>& unit : inside) {
        if (!unit) continue;
        if (unit.As<BossCharacter>() || KRulesFind::IsSuperMech(unit))
            MeltBossOrMech(unit);
        else
            Melt(unit);
    }
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), inside);
    if (Owner_ && Owner_->skillController)
        Owner_->skillController->DoAbilityFromAnotherAbilityHit(Owner_, inside, power);
}

/// Lowers a unit's defence by a share of it. All Berthas together take at most MaxDefenseStolen.
void BerthaUltimateAbility::Melt(const Ref<ICharacter>& unit) {
    float& stolen = caching.defenseStolen[unit];
    const float share = std::min(percentPerStack, MaxDefenseStolen - stolen);
    if (share <= 0) return;
    stolen += share;
    unit->DeltaOriginDefense -= unit->OriginDefense * share;
    unit->Changes(Stat::Defense).OriginValue = unit->OriginDefense + unit->DeltaOriginDefense;
}

/// Lowers the defence of a boss or a super mech. There is no limit.
void BerthaUltimateAbility::MeltBossOrMech(const Ref<ICharacter>& unit) {
    SoftToken& stolen = caching.specialStolen[unit];
    const float loss = percentPerStack * unit->Defense();
    if (stolen && unit->Changes(Stat::Defense).IsExists(stolen, Owner_)) {
        stolen->flatValue -= loss;
        return;
    }
    stolen = MakePooled<DebuffTimer_>(AbilityManager::TIME_BATTLE, 0.0f, -loss);
    unit->Give(Stat::Defense, SoftToken(stolen), Owner_);
}

void BerthaUltimateAbility::Exit(AbilityController&) {
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    TurnOffVFX();
}

}  // namespace talvenor
