#include "spare/skills/LastingActions.h"

#include <algorithm>
#include <vector>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/replay/Recording.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/targeting/InsideShape.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/CCharacter.h"
#include "battle/values/TakeOutIf.h"
#include "engine/core/Log.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"

namespace talvenor {
namespace KSkill {

void ModifierAttributeOT::Act(Caster, const Characters& targets, const Visitors& extra) {
    IsCompleted = false;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        if (!target) continue;
        SpawnOn(effectInTarget, target);
        Change(AllCharacterModified, target, PropertiesChanged, extra);
    }
}

void ModifierAttributeOT::DoUpdate(Caster, const Characters&, float deltaTime, const Visitors&) {
    if (IsCompleted) return;
    currentOverTime += deltaTime;
    if (TimeExists > currentOverTime) return;
    Completed();
    Reset();
}

void ModifierAttributeOT::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) AllCharacterModified.TakeBack(target);
}

void ModifierAttributeOT::Reset() {
    currentOverTime = 0;
    AllCharacterModified.TakeBackAll();
}

void IncreaseAttackSpeedHasLimit::Act(Caster, const Characters&, const Visitors&) { ++Amount; }

void DebuffDontReceiveMana::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) hooked_.Add(this, target);
}

void DebuffDontReceiveMana::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) hooked_.Remove(this, target);
}

std::string DebuffDontReceiveMana::ToString() const { return Translate("Ability/UI_DONTRECEIVEMANA"); }

void DebuffHealing::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        healing_.Add(this, target);
        deaths_.Add(this, target);
    }
}

void DebuffHealing::DoWhenTargetBeDead(const Ref<ICharacter>& target) {
    healing_.Remove(this, target);
    deaths_.Remove(this, target);
}

void DebuffHealing::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) DoWhenTargetBeDead(target);
}

void DebuffHealing::Reset() {
    healing_.Clear(this);
    deaths_.Clear(this);
}

bool StasisMaterials::IsMeant(const Ref<ICharacter>& unit) const { return !unit.As<BossCharacter>(); }

void MarkedCharacter::Act(Caster by, const Characters& targets, const Visitors&) {
    caster = by;
    counterTargetTrigger = 0;
    for (size_t i = 0; i < targets.size(); ++i) {
        if (!targets[i]) continue;
        AddAbility(targets[i]);
        beAdded.push_back(targets[i]);
    }
}

void MarkedCharacter::AddAbility(const Ref<ICharacter>& target) {
    if (AllAbilitiesWhenTrigger.empty()) return;
    ++counterTargetTrigger;
    StartAbilities(AllAbilitiesWhenTrigger, caster, target, TypeAddAbility_, TypeMarker_, EffectOnMarker);
    if (counterTargetTrigger == static_cast<int>(beAdded.size())) IsCompleted = true;
}

float ShieldWithinCooldown::CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) {
    if (!caster) LogError("Hmmmmmmm");
    return AttackOf(caster) * PercentBasedOnCasterAttackDamage.Accept(extra);
}

void ShieldWithinCooldown::AddShield(Unit victim, Caster caster, const Visitors& extra) {
    CreateShield::AddShield(victim, caster, extra);
    exists_.push_back({victim, DurationOfShield});
}

void ShieldWithinCooldown::Break(Unit unit) {
    const Ref<ICharacter> victim = unit;
    CreateShield::Break(victim);
    // Starts only one cooldown, because a shield may end by a hit and again by its time.
    if (std::ranges::find(cooldowns_, victim, &ShieldCooldown::owner) == cooldowns_.end())
        cooldowns_.push_back({victim, Cooldown});
}

template <class End>
void ShieldWithinCooldown::Count(std::vector<ShieldCooldown>& list, float deltaTime, End&& end) {
    const auto isOver = [&](ShieldCooldown& each) { return (each.Timer -= deltaTime) <= 0; };
    TakeOutIf(list, isOver, [&](const ShieldCooldown& each) {
        if (each.owner) end(each.owner);
    });
}

void ShieldWithinCooldown::DoUpdate(Caster caster, const Characters& targets, float deltaTime,
                                    const Visitors& extra) {
    CreateShield::DoUpdate(caster, targets, deltaTime, extra);
    if (IsCompleted) return;
    Count(exists_, deltaTime, [&](Unit owner) { Break(owner); });
    Count(cooldowns_, deltaTime, [&](Unit owner) { AddShield(owner, caster, extra); });
}

void ShieldWithinCooldown::Reset() {
    CreateShield::Reset();
    exists_.clear();
    cooldowns_.clear();
}

void ActionOTDoSubOT::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    caching = targets;
    if (caching.empty()) return;
    for (const Ref<ICharacter>& target : caching)
        if (target) SpawnAt(EffectAtPosition, target->Position());
    subActionOT.DoSubAct(caster, caching, extra);
}

void ActionOTDoSubOT::DoUpdate(Caster caster, const Characters&, float deltaTime, const Visitors& extra) {
    if (caching.empty() || subActionOT.IsCompleted()) return Completed();
    if (!IsCompleted) subActionOT.DoSubUpdate(caster, caching, deltaTime, extra);
}

void ActionOTDoSubOT::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    subActionOT.RemoveSubAct(caster, targets, extra);
    TurnOff(EffectAtPosition);
}

void ActionOTDoSubOT::Reset() {
    caching.clear();
    subActionOT.ResetSubAct();
    TurnOff(EffectAtPosition);
}

void TrackingTakeSkillDame::Act(Caster caster, const Characters& targets, const Visitors&) {
    casterCaching_ = caster;
    unitsWithEffect_.clear();
    if (!effect) return;
    for (const Ref<ICharacter>& target : targets) {
        skills_.AddOnce(this, target);
        burns_.AddOnce(this, target);
    }
}
void TrackingTakeSkillDame::DoAction(const Ref<ICharacter>&, const Ref<ICharacter>& unit,
                                     DamagedHasVistior&) {
    if (std::ranges::find(unitsWithEffect_, unit) != unitsWithEffect_.end() || !effect) return;
    if (!rigInGame_)
        if (const Ref<SceneObject> shown = SpawnOn(_Vfx, casterCaching_, true))
            rigInGame_ = shown->Get<EffectBehaviour>();
    if (const Ref<GiveEffectOnNormalAttack> given = effect.As<GiveEffectOnNormalAttack>(); given && !fired_)
        fired_ = given->OnAttackted.Add(Ref<TrackingTakeSkillDame>(this),
                                        [this](EffectOnNormalAttack::Effect& fired) {
                                            if (rigInGame_) rigInGame_->StopEffect();
                                            rigInGame_ = nullptr;
                                            std::erase(unitsWithEffect_, fired._Owner);
                                        });
    unitsWithEffect_.push_back(unit);  // before the effect, which may hurt the unit itself
    effect->Act(casterCaching_, {unit}, PowerOf(casterCaching_));
}
void TrackingTakeSkillDame::Reset() {
    skills_.Clear(this);
    burns_.Clear(this);
    TurnOff(_Vfx);
    unitsWithEffect_.clear();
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

}  // namespace KSkill

using namespace KSkill;

DESCRIBE(ModifierAttributeOT, MEMBERS(effectInTarget, PropertiesChanged, TimeExists));

DESCRIBE(IncreaseAttackSpeedHasLimit, MEMBERS(Amount, percent));

DESCRIBE(DebuffDontReceiveMana);

DESCRIBE(DebuffHealing, MEMBERS(percentDecreaseHealing));

DESCRIBE(StasisMaterials, Extends<ChangeMaterials>());

bool ProximityAbility::IsProximity(const Ref<CCharacter>& caster) {
    near_.clear();
    Finder_->Func(caster, caster->Position(), near_);
    return static_cast<int>(near_.size()) >= AmountAvailable;
}

void ProximityAllied::Initialize(AbilityController& controller) {
    isCompleted_ = false;
    Owner_ = controller.Caster().As<CCharacter>();
    IngameBuff_ = MakePooled<SoftCCValueTimer>(TimerConstant::TIME_BATTLE, 0.0f, 0.0f);
    if (Owner_) Owner_->Give(Stat::AttackDamage, IngameBuff_, Owner_);
    IsPromimitied_ = false;
    CurrentInterval_ = Interval_;
    CurrentTime_ = 0;
}

void ProximityAllied::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_ || !Owner_) return;
    if (CurrentInterval_ == Interval_) {
        const bool isNear = IsProximity(Owner_);
        if (isNear != IsPromimitied_) {
            IsPromimitied_ = isNear;
            IngameBuff_->percent = isNear ? PercentAttackIncrease : 0;
            if (isNear) SpawnOn(Vfx_, Owner_);
            if (Vfx_ && !isNear) Vfx_->RemoveAll();
        }
    }
    CurrentInterval_ -= deltaTime;
    if (CurrentInterval_ <= 0) CurrentInterval_ = Interval_;
    CurrentTime_ += deltaTime;
    if (Duration <= CurrentTime_) isCompleted_ = true;
}

void ProximityAllied::Exit(AbilityController&) {
    CurrentTime_ = 0;
    TurnOff(Vfx_);
    if (Owner_) Owner_->TakeBack(Stat::AttackDamage, IngameBuff_, Owner_);
}

DESCRIBE(ProximityAbility, Extends<BaseAbility>(), Member<&Self::Finder_>("Finder"),
         MEMBERS(AmountAvailable, Duration), Member<&Self::Interval_>("Interval"));
DESCRIBE(ProximityAllied, Extends<ProximityAbility>(), MEMBERS(PercentAttackIncrease),
         Member<&Self::Vfx_>("Vfx"));

DESCRIBE(MarkedCharacter, MEMBERS(IsResetWhenEndSkill, EffectOnMarker),
         Member<&Self::TypeAddAbility_>("TypeAddAbility"), Member<&Self::TypeMarker_>("TypeMarker"),
         MEMBERS(AllAbilitiesWhenTrigger));

DESCRIBE(ShieldWithinCooldown, Extends<CreateShield>(),
         MEMBERS(Cooldown, DurationOfShield, PercentBasedOnCasterAttackDamage));

DESCRIBE(ActionOTDoSubOT, MEMBERS(EffectAtPosition, subActionOT));

DESCRIBE(TrackingTakeSkillDame, MEMBERS(effect, _Vfx));

DESCRIBE(TrackingResurrection);

DESCRIBE(TrackingDeadDoSubAction, Extends<BaseTrackingDead>());

DESCRIBE(CurseAction, Extends<BaseTrackingDead>(),
         MEMBERS(SubActionWhenTargetDead, IsUseMessageDispatcherInstead));

DESCRIBE(NetherWard);

}  // namespace talvenor
