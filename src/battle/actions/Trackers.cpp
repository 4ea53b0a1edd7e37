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
namespace {

Visitors PowerOf(Caster caster) {
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    return unit ? unit->GetPowerSpellFactor() : Visitors();
}

}  // namespace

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

// --- Landed attacks

void DoSubWhenNormalAttack::Act(Caster caster, const Characters& targets, const Visitors&) {
    caster_ = caster;
    for (const Ref<ICharacter>& target : targets) {
        if (!target || hooked_.Contains(target)) continue;
        hooked_.Add(this, target);
        tracked_.push_back(target);
    }
}
void DoSubWhenNormalAttack::AttackData(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& target) {
    copies_.Start(SubActionOT, caster_, target, PowerOf(attacker));
}
void DoSubWhenNormalAttack::DoUpdate(Caster, const Characters&, float deltaTime, const Visitors& extra) {
    if (!IsCompleted && !tracked_.empty()) copies_.DoUpdate(caster_, tracked_, deltaTime, extra);
}
void DoSubWhenNormalAttack::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    copies_.Remove(caster, targets, extra);
    for (const Ref<ICharacter>& target : targets) {
        hooked_.Remove(this, target);
        std::erase(tracked_, target);
    }
}
void DoSubWhenNormalAttack::Reset() {
    if (IsResetWhenEndSkill) {
        hooked_.Clear(this);
        tracked_.clear();
    }
    copies_.Reset();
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

void CurseAction::Act(Caster by, const Characters& targets, const Visitors& extra) {
    bodies_.clear();
    caster = by;
    if (!IsUseMessageDispatcherInstead) return BaseTrackingDead::Act(by, targets, extra);
    Messages::StopListening<&CurseAction::OnHeroDied>(MessageType::OnHeroDied, this);
    Messages::Listen<&CurseAction::OnHeroDied>(MessageType::OnHeroDied, this);
}
void CurseAction::OnHeroDied(const Ref<SceneObject>& body) {
    if (BaseCharacter* unit = body ? body->Get<BaseCharacter>() : nullptr) IsDead(unit);
}
void CurseAction::IsDead(const Ref<ICharacter>& unit) {
    bodies_.push_back(unit);
    copies_.Start(SubActionWhenTargetDead, caster, unit, PowerOf(caster));
}
void CurseAction::DoUpdate(Caster, const Characters&, float deltaTime, const Visitors& extra) {
    if (!IsCompleted && !bodies_.empty()) copies_.DoUpdate(caster, bodies_, deltaTime, extra);
}
void CurseAction::Remove(Caster by, const Characters& targets, const Visitors& extra) {
    if (IsUseMessageDispatcherInstead)
        return Messages::StopListening<&CurseAction::OnHeroDied>(MessageType::OnHeroDied, this);
    copies_.Remove(by, targets, extra);
    BaseTrackingDead::Remove(by, targets, extra);
}
void CurseAction::Reset() {
    if (IsUseMessageDispatcherInstead)
        Messages::StopListening<&CurseAction::OnHeroDied>(MessageType::OnHeroDied, this);
    BaseTrackingDead::Reset();
    copies_.Reset();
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
DESCRIBE(DoSubWhenNormalAttack, MEMBERS(IsResetWhenEndSkill, SubActionOT));
DESCRIBE(TrackingCharacter,
         MEMBERS(IsResetWhenEndSkill, _VFX, OnNormalAttack, OnUseSkill, BuffWhenTrigger, Limit));
DESCRIBE(TrackingTakeSkillDame, MEMBERS(effect, _Vfx));
DESCRIBE(TrackingResurrection);
DESCRIBE(BaseTrackingDead, MEMBERS(IsResetWhenEndSkill, EffectOnMarker));
DESCRIBE(TrackingDead, Extends<BaseTrackingDead>(), Member<&Self::TypeAddAbility_>("TypeAddAbility"),
         Member<&Self::TypeMarker_>("TypeMarker"), MEMBERS(AllAbilitiesWhenTrigger));
DESCRIBE(TrackingDeadDoSubAction, Extends<BaseTrackingDead>());
DESCRIBE(CreateSoul, Extends<BaseTrackingDead>(), MEMBERS(projectile));
DESCRIBE(CurseAction, Extends<BaseTrackingDead>(),
         MEMBERS(SubActionWhenTargetDead, IsUseMessageDispatcherInstead));
DESCRIBE(DeathDefied, MEMBERS(timeExists));
}  // namespace talvenor
