#include "battle/actions/Trackers.h"

#include <algorithm>
#include <utility>

#include "battle/BattleSignals.h"
#include "battle/actions/NormalAttackEffects.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/skills/BaseAbility.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor::KSkill {

// --- SubActionCopies

void SubActionCopies::Start(const SubActionOT& original, Caster caster, const Ref<ICharacter>& unit,
                            const Visitors& extra) {
    if (done_.empty()) done_.push_back(std::make_shared<SubActionOT>());
    const std::shared_ptr<SubActionOT> copy = done_.back();
    done_.pop_back();
    *copy = original;
    copy->OwnActions();
    copies_.push_back(copy);
    copy->DoSubAct(caster, {unit}, extra);
}
void SubActionCopies::DoUpdate(Caster caster, const Characters& targets, float deltaTime,
                               const Visitors& extra) {
    for (size_t i = 0; i < copies_.size(); ++i) {
        const auto copy = copies_[i];
        copy->DoSubUpdate(caster, targets, deltaTime, extra);
    }
    std::erase_if(copies_, [this](const auto& copy) {
        if (copy->IsCompleted()) done_.push_back(copy);
        return copy->IsCompleted();
    });
}
void SubActionCopies::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    for (const auto& copy : copies_) copy->RemoveSubAct(caster, targets, extra);
}
void SubActionCopies::Reset() {
    for (const auto& copy : std::exchange(copies_, {})) copy->ResetSubAct();
}

// --- Attacks and skills

void TrackingCharacter::Act(Caster by, const Characters& targets, const Visitors&) {
    caster = by;
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        if (OnNormalAttack) attacks_.Add(this, target);
        if (OnUseSkill) skills_.Add(this, target);
        if (_VFX) _VFX->SpawnOn(target->GetTransform(), true);
        beAdded[target];
    }
}
void TrackingCharacter::AttackHit(const Ref<ICharacter>& unit, const Ref<ICharacter>& victim) {
    const int* count = beAdded.Find(unit);
    if (!count || (*count >= Limit && Limit != -1)) return;
    DoTrigger(unit, victim);
    int* after = beAdded.Find(unit);  // an action may have let go of the unit
    if (after && ++*after == Limit) DoMaxStack(unit, victim);
}
void TrackingCharacter::DoTrigger(const Ref<ICharacter>& unit, const Ref<ICharacter>&) {
    ActAll(BuffWhenTrigger, caster, {unit}, {});
}
void TrackingCharacter::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        attacks_.Remove(this, target);
        skills_.Remove(this, target);
        if (_VFX && target) _VFX->RemoveFrom(target->GetTransform());
        beAdded.Remove(target);
    }
}
void TrackingCharacter::Reset() {
    attacks_.Clear(this);
    skills_.Clear(this);
    if (IsResetWhenEndSkill) Each(BuffWhenTrigger, [](Action& action) { action.Reset(); });
    TurnOff(_VFX);
    beAdded.clear();
}

// --- Damage from skills

void TrackingTakeSkillDame::Act(Caster caster, const Characters& targets, const Visitors&) {
    casterCaching_ = caster;
    primed_.clear();
    if (!effect) return;
    for (const Ref<ICharacter>& target : targets) {
        skills_.AddOnce(this, target);
        burns_.AddOnce(this, target);
    }
}
void TrackingTakeSkillDame::DoAction(const Ref<ICharacter>&, const Ref<ICharacter>& unit,
                                     DamagedHasVistior&) {
    if (std::ranges::find(primed_, unit) != primed_.end() || !effect) return;
    if (const Ref<ICharacter> caster = casterCaching_.As<ICharacter>(); caster && _Vfx && !rigInGame_)
        if (const Ref<SceneObject> shown = _Vfx->SpawnOn(caster->GetTransform(), true))
            rigInGame_ = shown->Get<EffectBehaviour>();
    if (const Ref<GiveEffectOnNormalAttack> given = effect.As<GiveEffectOnNormalAttack>(); given && !fired_)
        fired_ = given->OnAttackted.Add(Ref<TrackingTakeSkillDame>(this),
                                        [this](EffectOnNormalAttack::Effect& fired) {
                                            if (rigInGame_) rigInGame_->StopEffect();
                                            rigInGame_ = nullptr;
                                            std::erase(primed_, fired._Owner);
                                        });
    primed_.push_back(unit);  // before the effect, which may hurt the unit itself
    effect->Act(casterCaching_, {unit}, PowerOf(casterCaching_));
}
void TrackingTakeSkillDame::Reset() {
    skills_.Clear(this);
    burns_.Clear(this);
    TurnOff(_Vfx);
    primed_.clear();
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
DESCRIBE(TrackingCharacter,
         MEMBERS(IsResetWhenEndSkill, _VFX, OnNormalAttack, OnUseSkill, BuffWhenTrigger, Limit));
DESCRIBE(TrackingTakeSkillDame, MEMBERS(effect, _Vfx));
DESCRIBE(BaseTrackingDead, MEMBERS(IsResetWhenEndSkill, EffectOnMarker));
DESCRIBE(TrackingDead, Extends<BaseTrackingDead>(), Member<&Self::TypeAddAbility_>("TypeAddAbility"),
         Member<&Self::TypeMarker_>("TypeMarker"), MEMBERS(AllAbilitiesWhenTrigger));
DESCRIBE(CreateSoul, Extends<BaseTrackingDead>(), MEMBERS(projectile));
DESCRIBE(DeathDefied, MEMBERS(timeExists));
}  // namespace talvenor
