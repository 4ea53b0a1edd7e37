#include "heroes/abilities/Midu.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"

namespace talvenor {

DESCRIBE(MiduAbility1, MEMBERS(TotalTime, Interval), Member<&Self::Buffs_>("_Buffs"),
         MEMBERS(Finder, VFXBuff, IsLevel2, IsLevel3, PercentDefense));
DESCRIBE(MiduAbility1Trigger, Extends<KSkill::HPTriggerSkill>(), MEMBERS(CoolDown));
DESCRIBE(MiduUltimateAbility,
         MEMBERS(Offset, TargetFinder, SpeedToAttach, TimeAttach, Interval, ScaleWhenAttach, FuryRegenPerTick,
                 PercentAttackIncrease, EffectFury, Trail, VFXAtLinker, IsRemoveCC, Shield));

// --- Ability "Encouraging Words"

void MiduAbility1::Initialize(AbilityController& controller) {
    currentTime_ = 0;
    pulse_ = {};
    if (!Owner_) return Completed();
    characters_ = Find(Finder, controller.Marker()->Position());
    characters_.push_back(Owner_);
    death_.AddOnce(this, Owner_);
    if (!IsLevel3) return;
    PercentDefense.TotalTime = TotalTime;
    for (const Ref<ICharacter>& unit : characters_) Defend(unit);
}

void MiduAbility1::Defend(const Ref<ICharacter>& unit) {
    if (unit) defenses_.Add(unit, Stat::Defense, MakePooled<BuffTimer_>(PercentDefense), this);
}

void MiduAbility1::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    currentTime_ += deltaTime;
    if (pulse_.IsDue(currentTime_, Interval)) {
        DoActions(controller, deltaTime);
    }
    if (currentTime_ > TotalTime) Completed();
}

Ref<BaseCharacter> MiduAbility1::FindAllyInUltimate() const {
    const Skill* current = Owner_->skillController ? Owner_->skillController->CurrentSkill.get() : nullptr;
    if (!current || !current->AbilityController_) return nullptr;
    const auto ride = current->AbilityController_->CurrentState().As<MiduUltimateAbility>();
    return ride ? ride->AllyAttach : nullptr;
}

void MiduAbility1::DoActions(AbilityController&, float) {
    if (!Owner_) return Completed();
    SpawnOn(VFXBuff, Owner_, true);
    KSkill::ActAll(Buffs_, Owner_, characters_, Owner_->GetPowerSpellFactor());
    const Ref<BaseCharacter> ridden = IsLevel2 || IsLevel3 ? FindAllyInUltimate() : nullptr;
    if (!ridden) return;
    // Buffs the ally that Midu rides, too. It joins `characters_`, so it gets the buffs twice from the next
    // time on.
    KSkill::ActAll(Buffs_, Owner_, {ridden}, Owner_->GetPowerSpellFactor());
    SpawnOn(VFXBuff, ridden, true);
    if (std::ranges::find(characters_, Ref<ICharacter>(ridden)) != characters_.end()) return;
    Defend(ridden);
    characters_.push_back(ridden);
}

void MiduAbility1::Exit(AbilityController&) {
    death_.Clear(this);
    if (IsLevel3)
        defenses_.TakeBackAll();
    else
        defenses_.ForgetAll();
    characters_.clear();
}

void MiduAbility1::Resurrects(const Ref<ICharacter>&, const Ref<BaseCharacter>& unit, Vector2Int) {
    if (unit && unit == Owner_) AbilityManager::Instance().AddExtraAbility(unit, this).StartAbility();
}

void MiduAbility1Trigger::Init(Skill& skill) {
    index_ = 0;
    Timer::Leave<&MiduAbility1Trigger::DoUpdate>(this);
    Timer::Follow<&MiduAbility1Trigger::DoUpdate>(this);
    skill.OnUseSkill.Remove<&MiduAbility1Trigger::WaitSkillCompleted>(this);
    skill.OnUseSkill.Add<&MiduAbility1Trigger::WaitSkillCompleted>(this);
    HPTriggerSkill::Init(skill);
}

bool MiduAbility1Trigger::Decide(Skill& skill) {
    if (!HPTriggerSkill::Decide(skill) || (index_ > 0 && currentTime_ < CoolDown)) return false;
    if (!skill.owner || !skill.owner->IsAlive()) return false;
    currentTime_ = 0;
    return true;
}

void MiduAbility1Trigger::DoUpdate(float deltaTime) {
    currentTime_ += deltaTime;
    if (currentTime_ < CoolDown || !skill_ || !skill_->owner) return;
    AfterCalculateHpPercent = static_cast<int>(skill_->owner->CurrentHpPercent());  // he may have been healed
    Fire();
}

void MiduAbility1Trigger::WaitSkillCompleted(const std::shared_ptr<Skill>&) {
    Timer::Leave<&MiduAbility1Trigger::DoUpdate>(this);
    ++index_;
}

void MiduAbility1Trigger::Reset() {
    HPTriggerSkill::Reset();
    Timer::Leave<&MiduAbility1Trigger::DoUpdate>(this);
    Timer::Follow<&MiduAbility1Trigger::DoUpdate>(this);
    currentTime_ = 0;
}

void MiduAbility1Trigger::Exit(Skill& skill) {
    Timer::Leave<&MiduAbility1Trigger::DoUpdate>(this);
    skill.OnUseSkill.Remove<&MiduAbility1Trigger::WaitSkillCompleted>(this);
    HPTriggerSkill::Exit(skill);
}

// --- Ultimate "Saddle Up"

void MiduUltimateAbility::Initialize(AbilityController& controller) {
    currentTimeAttach_ = 0;
    furyPulse_ = {};
    hasTakenOff_ = false;
    AllyAttach = nullptr;
    flight_ = nullptr;
    strength_ = nullptr;
    if (!Owner_) return Completed();
    const Characters found = Find(TargetFinder, controller.Marker()->Position());
    if (!found.empty()) AllyAttach = found.front().As<BaseCharacter>();
    if (!AllyAttach || AllyAttach == Owner_) return Completed();
    TakeOff();
}

void MiduUltimateAbility::TakeOff() {
    hasTakenOff_ = true;
    flight_ = MakePooled<ParabolTrajectory>(Owner_->Position(), Ref<SceneObject>(&AllyAttach->Owner()),
                                            SpeedToAttach);
    SpawnOn(Trail, Owner_, true);
    for (const auto state :
         {HardState::CantBeChosen, HardState::IgnoreAllDamage, HardState::Ignored, HardState::Disarm})
        states_.Add(Owner_, state, MakePooled<CCConst_>(0.0f, true), Owner_);
    Displacement::Begin(Owner_, Owner_->Position());  // stops him where he is
    BoardSet::Release(Owner_);
    Owner_->SetGridPoint(BoardGeometryHexagon::EMPTY_GRID);
    constexpr float kShrinks = 1;
    size_ = Owner_->GetTransform().LocalScale().x;
    shrinking_ = Tween::ScaleTo(&Owner_->Owner(), size_ * ScaleWhenAttach, kShrinks);
}

void MiduUltimateAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    constexpr float kRest = 0.5f;
    if (isCompleted_) return;
    if (!Owner_ || !AllyAttach || AllyAttach->IsDied() || AllyAttach->IsResurrectting()) return Completed();
    if (!flight_) {
        const bool isRiding = currentTimeAttach_ <= TimeAttach;  // or has been until this step
        currentTimeAttach_ += deltaTime;
        if (isRiding) Ride();
        if (currentTimeAttach_ > TimeAttach + kRest) Completed();
        return;
    }
    Owner_->SetPosition(flight_->Calculate(deltaTime));
    if (!flight_->IsCompleted()) return;
    flight_ = nullptr;
    DoActions(controller, deltaTime);
    SpawnOn(VFXAtLinker, AllyAttach, true);
}

void MiduUltimateAbility::DoActions(AbilityController& controller, float) {
    const Visitors& power = Owner_->GetPowerSpellFactor();
    strength_ = MakePooled<SoftCCValueTimer>(TimeAttach, PercentAttackIncrease.Accept(power), 0.0f);
    AllyAttach->Give(Stat::AttackDamage, strength_, Owner_);
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), AllyAttach);
    if (IsRemoveCC) AllyAttach->ResetNegativeCC();
    if (Shield) Shield->Start(Owner_, {AllyAttach}, power);
    OnAttached(controller, this);
}

void MiduUltimateAbility::Ride() {
    Owner_->SetPosition(AllyAttach->Position() + Offset);
    if (!furyPulse_.IsDue(currentTimeAttach_, Interval)) return;
    AllyAttach->SetFury(
        std::min(static_cast<float>(AllyAttach->MaxFury()), AllyAttach->Fury() + FuryRegenPerTick.value_));
    SpawnAt(EffectFury, AllyAttach->Position());
}

/// Puts Midu on a cell behind the ally, or else on any free cell.
void MiduUltimateAbility::GetOut() {
    Vector3 place{0};
    if (!AllyAttach || (!BoardGeometryHexagon::FindBack(*Owner_, *AllyAttach, place, 1) &&
                        !BoardGeometryHexagon::FindBack(*Owner_, *AllyAttach, place, 2))) {
        const ChessPiece* free = Board().FindARandomEmptySquare();
        if (!free) return;
        place = free->Position();
    }
    Displacement::Begin(Owner_, place);
    Displacement::End(Owner_);
}

void MiduUltimateAbility::Exit(AbilityController&) {
    if (AllyAttach && strength_) AllyAttach->TakeBack(Stat::AttackDamage, strength_, Owner_);
    if (hasTakenOff_ && Owner_) {
        if (Owner_->IsAlive() && GameManager::instance) GetOut();
        shrinking_.Stop();
        Owner_->GetTransform().SetLocalScale(Vector3(size_));
    }
    states_.TakeBackAll();
    if (Shield && hasTakenOff_) Shield->Reset();
    hasTakenOff_ = false;
    AllyAttach = nullptr;
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    TurnOffVFX();
}

}  // namespace talvenor
