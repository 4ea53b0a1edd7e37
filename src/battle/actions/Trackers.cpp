#include "battle/actions/Trackers.h"

#include <utility>

#include "battle/skills/BaseAbility.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor::KSkill {

// --- Attacks and skills

void TrackingCharacter::Act(Caster by, const Characters& targets, const Visitors&) {
    caster = by;
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        if (OnNormalAttack) attacks_.Add(this, target);
        if (OnUseSkill) skills_.Add(this, target);
        ShowAura(target);
        beAdded[target];
    }
}
void TrackingCharacter::AttackHit(const Ref<ICharacter>& unit, const Ref<ICharacter>& victim) {
    const int* count = beAdded.Find(unit);
    if (!count || (*count >= Limit && Limit != -1)) return;
    DoTrigger(unit, victim);
    int* after = beAdded.Find(unit);  // an action may have removed the unit
    if (after && ++*after == Limit) DoMaxStack(unit, victim);
}
void TrackingCharacter::DoTrigger(const Ref<ICharacter>& unit, const Ref<ICharacter>&) {
    ActAll(BuffWhenTrigger, caster, {unit}, {});
}
void TrackingCharacter::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        attacks_.Remove(this, target);
        skills_.Remove(this, target);
        EndAura(target);
        beAdded.Remove(target);
    }
}
void TrackingCharacter::Reset() {
    attacks_.Clear(this);
    skills_.Clear(this);
    if (IsResetWhenEndSkill) Each(BuffWhenTrigger, [](Action& action) { action.Reset(); });
    EndAllAuras();
    beAdded.clear();
}

// --- Deaths

void BaseTrackingDead::Act(Caster by, const Characters& targets, const Visitors&) {
    caster = by;
    counterTargetTrigger = 0;
    for (const Ref<ICharacter>& target : targets) tracked_.AddOnce(this, target);
}
void BaseTrackingDead::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) tracked_.Remove(this, target);
}
void BaseTrackingDead::Reset() {
    if (IsResetWhenEndSkill) tracked_.Clear(this);
    counterTargetTrigger = 0;
}

void TrackingDead::IsDead(const Ref<ICharacter>& unit) {
    if (AllAbilitiesWhenTrigger.empty()) return;
    ++counterTargetTrigger;
    StartAbilities(AllAbilitiesWhenTrigger, caster, unit, TypeAddAbility_, TypeMarker_, EffectOnMarker);
    if (counterTargetTrigger == Tracked()) Completed();
}

void CreateSoul::IsDead(const Ref<ICharacter>& unit) {
    const Ref<SwingbackProjectile> soul = CopyForBattle(Ref<SwingbackProjectile>(&projectile));
    projectiles_.push_back(soul);
    soul->Act(caster, {unit}, PowerOf(caster));
}
void CreateSoul::DoUpdate(Caster, const Characters& targets, float deltaTime, const Visitors& extra) {
    if (IsCompleted) return;
    for (size_t i = 0; i < projectiles_.size(); ++i)
        if (projectiles_[i]) projectiles_[i]->DoUpdate(caster, targets, deltaTime, extra);
    std::erase_if(projectiles_, [this](const auto& soul) {
        if (soul && !soul->IsCompleted) return false;
        GiveBack(soul);
        return true;
    });
}

void CreateSoul::Reset() {
    BaseTrackingDead::Reset();
    for (const Ref<SwingbackProjectile>& soul : std::exchange(projectiles_, {}))
        if (soul) soul->Reset();
}

void DeathDefied::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    const float seconds = timeExists.Accept(extra);
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        target->DoGhost(MakePooled<CCConst_>(seconds), caster.As<Object>());
        target->DoCantBeChosen(MakePooled<CCConst_>(seconds), caster.As<Object>());
    }
}
void DeathDefied::DoUpdate(Caster, const Characters&, float deltaTime, const Visitors&) {
    if ((currentTime_ += deltaTime) >= timeExists) Completed();
}

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
DESCRIBE(TrackingCharacter, Extends<AuraAction>(),
         MEMBERS(IsResetWhenEndSkill, OnNormalAttack, OnUseSkill, BuffWhenTrigger, Limit));
DESCRIBE(BaseTrackingDead, MEMBERS(IsResetWhenEndSkill, EffectOnMarker));
DESCRIBE(TrackingDead, Extends<BaseTrackingDead>(), Member<&Self::TypeAddAbility_>("TypeAddAbility"),
         Member<&Self::TypeMarker_>("TypeMarker"), MEMBERS(AllAbilitiesWhenTrigger));
DESCRIBE(CreateSoul, Extends<BaseTrackingDead>(), MEMBERS(projectile));
DESCRIBE(DeathDefied, MEMBERS(timeExists));
}  // namespace talvenor
