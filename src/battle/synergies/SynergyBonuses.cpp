#include "battle/synergies/SynergyBonuses.h"

#include <algorithm>

#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/math/Random.h"
#include "foundation/EnumExtension.h"

namespace talvenor::KSkill {
namespace {

SoftToken CopyOf(const SoftCCValueTimer& pattern) {
    return MakePooled<SoftCCValueTimer>(pattern, pattern.kind);
}

}  // namespace

void RenewedToken::Renew(const Ref<ICharacter>& unit, Stat stat, const SoftCCValueTimer& pattern,
                         const Ref<Object>& source) {
    for (const auto& entry : given_.Entries())
        if (entry.unit == unit && unit->Changes(stat).IsExists(entry.token, source))
            return unit->Restart(entry.token, source);
    given_.ForgetIf([&](const auto& entry) { return entry.unit == unit; });
    given_.Add(unit, stat, CopyOf(pattern), source);
}

// --- Elves

void ElfSynergy::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) dodges_.AddOnce(this, target);
}
void ElfSynergy::Dodge(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& unit, BasicAttackData&) {
    speed_.Renew(unit, Stat::AttackSpeed, PercentAttackSpeed, this);
}
void ElfSynergy::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) speed_.TakeBack(target);
}
void ElfSynergy::Reset() {
    dodges_.Clear(this);
    speed_.TakeBackAll();
}

// --- Assassins

void AssasinSynergy::Act(Caster, const Characters& targets, const Visitors&) {
    speed_.ForgetAll();
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        speed_.Add(target, Stat::AttackSpeed, MakePooled<BuffTimer_>(PercentAttackDamaged), this);
        kills_.AddOnce(this, target);
        Show(target);
    }
}
void AssasinSynergy::RefreshAllExists(const Ref<ICharacter>&, const Ref<ICharacter>&) {
    for (const auto& entry : speed_.Entries()) {
        if (!entry.unit || entry.unit->IsDied()) continue;
        entry.token->ResetTimer();
        Show(entry.unit);
    }
}
void AssasinSynergy::Show(const Ref<ICharacter>& unit) {
    if (!EffectInRefresh) return;
    EffectInRefresh->RemoveFrom(unit->GetTransform());
    EffectInRefresh->SpawnOn(unit->GetTransform(), true);
}
void AssasinSynergy::Reset() {
    kills_.Clear(this);
    speed_.TakeBackAll();
    TurnOff(EffectInRefresh);
}

// --- Demons

void DemonSynergy::CopyParts() { AbilityManager::Instance().TellOfRevivals(this); }
void DemonSynergy::Act(Caster caster, const Characters& targets, const Visitors&) {
    team_ = caster ? caster->IdTeam() : 0;
    demons_ = targets;
    for (const Ref<ICharacter>& target : targets) deaths_.AddOnce(this, target);
}
void DemonSynergy::OnDead(const Ref<ICharacter>& fallen) {
    for (const Ref<ICharacter>& demon : demons_) {
        if (!demon || demon == fallen || demon->IsDied()) continue;
        const auto& given = attackBonuses_.Entries();
        const auto mine = std::ranges::find_if(given, [&](const auto& entry) { return entry.unit == demon; });
        if (mine != given.end())
            mine->token->percent += PercentAttackDamagedIncrease;
        else
            attackBonuses_.Add(
                demon, Stat::AttackDamage,
                MakePooled<BuffConst_>(AbilityManager::TIME_BATTLE, PercentAttackDamagedIncrease, 0.0f),
                this);
    }
}
void DemonSynergy::Resurrects(const Ref<ICharacter>&, const Ref<BaseCharacter>& unit, Vector2Int) {
    if (unit && EnumExtension::IsSet(unit->Races(), ERace::Demon) && unit->IdTeam() == team_)
        demons_.push_back(unit);
}
void DemonSynergy::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        deaths_.Remove(this, target);
        attackBonuses_.TakeBack(target);
    }
}
void DemonSynergy::Reset() {
    deaths_.Clear(this);
    attackBonuses_.TakeBackAll();
    demons_.clear();
}

// --- Naga

void NagaSynergy::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) hits_.AddOnce(this, target);
}
void NagaSynergy::DoWhenHit(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim, BasicAttackData&) {
    if (victim) furyDebuffs_.Renew(victim, Stat::FuryGain, DebuffRegenMana, this);
}
void NagaSynergy::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) furyDebuffs_.TakeBack(target);
}
void NagaSynergy::Reset() {
    hits_.Clear(this);
    furyDebuffs_.TakeBackAll();
}

// --- Rangers

void RangerSynergy::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        if (!target || !Random::Battle().Chance(ChanceApplyRanger)) continue;
        SpawnOn(Effect, target, true);
        chosen_.AddOnce(this, target);
        speed_.Add(target, Stat::AttackSpeed, CopyOf(_PercentAttackSpeed), this);
    }
    ++picks_;
}
void RangerSynergy::ModifyAttackData(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&,
                                     BasicAttackData& attack) {
    if (Random::Battle().Chance(_PercentApplyEffect)) attack.ignoreResist = ignore;
}
void RangerSynergy::DoUpdate(Caster caster, const Characters& targets, float deltaTime,
                             const Visitors& extra) {
    if (IsCompleted) return;
    if (time_ < TotalTime && time_ >= Interval * static_cast<float>(picks_)) {
        chosen_.Clear(this);
        speed_.TakeBackIf([](const auto& entry) { return entry.token->IsCompleted(); });
        Act(caster, targets, extra);
    }
    if ((time_ += deltaTime) >= TotalTime) Completed();
}
void RangerSynergy::Reset() {
    chosen_.Clear(this);
    speed_.ForgetAll();  // their bonuses run out by themselves
    TurnOff(Effect);
    time_ = 0;
    picks_ = 0;
}

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
DESCRIBE(ElfSynergy, MEMBERS(PercentAttackSpeed));
DESCRIBE(AssasinSynergy, MEMBERS(PercentAttackDamaged, EffectInRefresh));
DESCRIBE(DemonSynergy, MEMBERS(PercentAttackDamagedIncrease));
DESCRIBE(NagaSynergy, MEMBERS(DebuffRegenMana));
DESCRIBE(RangerSynergy,
         MEMBERS(ChanceApplyRanger, _PercentAttackSpeed, Effect, ignore, _PercentApplyEffect, TotalTime,
                 Interval));
}  // namespace talvenor
