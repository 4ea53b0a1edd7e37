#include "heroes/abilities/Sonata.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/services/HealingSystem.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillManager.h"
#include "battle/targeting/Comparers.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "battle/units/CCharacterManager.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(SonataAbility1, MEMBERS(PercentDamagedTrigger, percentReduce, IndexFormation),
         Member<&Self::Vfx_>("_Vfx"), Member<&Self::VfxBlessing_>("_VfxBlessing"), MEMBERS(PercentHealing));
DESCRIBE(SonataUltimateTrigger, MEMBERS(ManaRequest));
DESCRIBE(SonataUltimate, Member<&Self::Vfx_>("_Vfx"),
         MEMBERS(PercentMaxHp, FactorAttack, WaitToReborn, PercentManaRestore));

static const SkillClass<SonataUlti> sonataUltimate(SkillType::SonataUltimate);

// --- Ability "Opening Hymn"

void SonataAbility1::Initialize(AbilityController&) {
    if (!Owner_) return Completed();
    Characters allies;
    FinderCharacter::FindBasedOnIdTeam(Owner_->IdTeam(), allies);
    for (const Ref<ICharacter>& ally : allies) Setup(ally);
}

void SonataAbility1::Setup(const Ref<ICharacter>& ally) {
    if (!ally || ally == Owner_ || blessed_.Contains(ally)) return;
    const auto* controller = ally->Owner().Get<AIController>();
    if (!controller || controller->idxFormation > IndexFormation) return;
    blessed_.Add(this, ally);
    deathHooks_.Add(this, ally);
    SpawnOn(Vfx_, ally);
}

int SonataAbility1::ReduceDamage(float damage, DamageType, bool, const Ref<BaseCharacter>&,
                                 const Ref<BaseCharacter>& ally) {
    if (damage < PercentDamagedTrigger * static_cast<float>(ally->MaxHP())) return 0;
    // Ends the blessing first, because a curse can turn the heal into another blow.
    Unbless(ally);
    SpawnAt(VfxBlessing_, ally->Position());
    if (PercentHealing > 0 && Owner_)
        HealingSystem::Heal(Owner_, {ally}, PercentHealing * Owner_->AttackDamage(), {}, 0);
    return RoundHalfEven(damage * percentReduce);
}

void SonataAbility1::Unbless(const Ref<ICharacter>& ally) {
    const Ref<ICharacter> unit = ally;
    blessed_.Remove(this, unit);
    deathHooks_.Remove(this, unit);
    if (Vfx_ && unit) Vfx_->RemoveFrom(unit->GetTransform());
}

void SonataAbility1::Exit(AbilityController&) {
    blessed_.Clear(this);
    deathHooks_.Clear(this);
    TurnOffVFX();
}

// --- Which allies she can revive

static bool CanComeBack(const Ref<ICharacter>& unit) {
    return unit && unit->IsDied() && !unit->IsGhosted() && !unit->IsResurrectting() &&
           !KRulesFind::IsSuperMech(unit) && !KRulesFind::IsIllusion(unit);
}

void SonataUltimateTrigger::Watch(CCharacter& owner) {
    owner.OnFuryChange.Add<&SonataUltimateTrigger::CheckFury>(this);
}
void SonataUltimateTrigger::Unwatch(CCharacter& owner) {
    owner.OnFuryChange.Remove<&SonataUltimateTrigger::CheckFury>(this);
}

void SonataUltimateTrigger::Init(Skill& skill) {
    SkillTrigger::Init(skill);
    Messages::Listen<&SonataUltimateTrigger::SomebodyDied>(MessageType::OnHeroDied, this);
}
void SonataUltimateTrigger::Exit(Skill& skill) {
    Messages::StopListening<&SonataUltimateTrigger::SomebodyDied>(MessageType::OnHeroDied, this);
    SkillTrigger::Exit(skill);
}

void SonataUltimateTrigger::CheckFury() {
    if (skill_ && skill_->owner && skill_->owner->Fury() >= ManaRequest) Fire();
}
void SonataUltimateTrigger::SomebodyDied(const Ref<SceneObject>& body) {
    if (!skill_ || !skill_->owner) return;
    const Ref<BaseCharacter> fallen = body ? body->Get<BaseCharacter>() : nullptr;
    if (fallen && fallen->IdTeam() == skill_->owner->IdTeam()) CheckFury();
}

bool SonataUltimateTrigger::Decide(Skill& skill) {
    const Ref<ICharacter> sonata = skill.owner;
    if (!sonata || sonata->IsDied() || KRulesFind::IsBreakMindSet(sonata)) return false;
    return std::ranges::any_of(
        CCharacterManager::Instance().GetAllCharacter(), [&](const Ref<ICharacter>& unit) {
            return unit != sonata && CanComeBack(unit) && KRulesFind::IsFriend(sonata, unit);
        });
}

// --- Ultimate "Encore"

void SonataUlti::DoUseSkill() {
    Release();
    const Ref<BaseCharacter> sonata = owner.As<BaseCharacter>();
    for (const Ref<ICharacter>& unit : CCharacterManager::Instance().GetAllCharacter())
        if (unit != sonata && sonata && CanComeBack(unit) && unit->IdTeam() == sonata->IdTeam() &&
            (!BeResurrect_ || unit->AttackDamage() > BeResurrect_->AttackDamage()))
            BeResurrect_ = unit.As<BaseCharacter>();
    if (!BeResurrect_) return SkillComplete();
    BeResurrect_->SetIsResurrectting(true);
    UltimateSkill::DoUseSkill();
}

void SonataUlti::Release() {
    if (const Ref<BaseCharacter> unit = TakeOver()) unit->SetIsResurrectting(false);
}
void SonataUlti::SkillComplete() {
    Release();
    UltimateSkill::SkillComplete();
}
void SonataUlti::Exit() {
    Release();
    UltimateSkill::Exit();
}

void SonataUltimate::Initialize(AbilityController& controller) {
    currentTime_ = 0;
    const auto skill = std::dynamic_pointer_cast<SonataUlti>(controller.SkillRef.lock());
    beResurrect_ = skill ? skill->TakeOver() : nullptr;
    if (!beResurrect_ || !Owner_) return Completed();
    const Vector2Int fallen = BoardGeometryHexagon::KGridFromPoint(beResurrect_->Position());
    gridSummon_ = BoardSet::FreeSurround(fallen, Sort_SonataUltimate{fallen, Owner_->IdTeam()});
    BoardSet::Set(beResurrect_, gridSummon_);
    SpawnAt(Vfx_, BoardGeometryHexagon::KPointFromGrid(gridSummon_));
}

void SonataUltimate::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (!beResurrect_ || beResurrect_->IsAlive()) return Completed();  // another unit has revived the ally
    currentTime_ += deltaTime;
    if (currentTime_ >= WaitToReborn) return Revive();
    Vector3 way = BoardGeometryHexagon::KPointFromGrid(gridSummon_) - Owner_->Position();
    way.y = 0;
    if (way == kOrigin) return;
    const Quaternion now = Owner_->GetTransform().Rotation();
    Owner_->GetTransform().SetRotation(Slerp(now, LookRotation(way), std::clamp(WaitToReborn, 0.0f, 1.0f)));
}

void SonataUltimate::Revive() {
    const Ref<BaseCharacter> unit = std::exchange(beResurrect_, nullptr);
    unit->SetIsResurrectting(false);
    const float hp =
        std::min(PercentMaxHp * static_cast<float>(unit->MaxHP()), FactorAttack * Owner_->AttackDamage());
    unit->AttributeRef->currentHP = 0;  // a unit that was killed outright still has HP
    KExecuteUnit::OnResurrect(Owner_, unit, gridSummon_, hp);
    Completed();
    if (!unit) return;
    unit->SetFury(std::clamp(unit->Fury() * PercentManaRestore, 0.0f, 100.0f));
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), unit);
}

void SonataUltimate::Exit(AbilityController&) {
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    const Ref<BaseCharacter> unit = std::exchange(beResurrect_, nullptr);
    if (!unit) return;
    unit->SetIsResurrectting(false);
    // Frees the cell that was reserved for the ally, unless the ally stands there already.
    ChessBoardHexagon* board = GameManager::instance ? GameManager::instance->chessBoard.Get() : nullptr;
    if (board && (unit->IsDied() || unit->GridPoint() != gridSummon_)) board->ReleasePiece(unit, gridSummon_);
}

}  // namespace talvenor
