#include "heroes/abilities/Seth.h"

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/KMathf.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/ManaReceiveSystem.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/BaseController.h"
#include "battle/values/TakeOutIf.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(SethAbility1,
         MEMBERS(VfxSould, VfxHeal, PercenlHealBasedOnMaxHp, PercentReceiveStats, PercentFriendReceive,
                 ManaReceive, Friends, Speed, RadiusCollision));
DESCRIBE(SethUltimateAbility, Extends<PullAbility>(),
         MEMBERS(Damaged, isCreateShield, Shield, IsLevel3, PercentHPTriggerDead, PercentManaRestore));

// --- Souls

void SethAbility1::Initialize(AbilityController&) {
    souls_.clear();
    Messages::StopListening<&SethAbility1::CharacterDead>(MessageType::OnHeroDied, this);
    Messages::Listen<&SethAbility1::CharacterDead>(MessageType::OnHeroDied, this);
}

void SethAbility1::CharacterDead(const Ref<SceneObject>& body) {
    if (!Owner_ || Owner_->IsDied()) return;
    const Ref<BaseCharacter> fallen = body ? body->Get<BaseCharacter>() : nullptr;
    if (!fallen || fallen == Owner_ || KRulesFind::IsSuperMech(fallen) || KRulesFind::IsIllusion(fallen))
        return;
    const BaseAttribute& own = fallen->AttributeRef->baseAttr;
    constexpr float kTurns = 1;
    souls_.push_back({MakePooled<FollowTrajectory>(fallen->Position(), Ref<SceneObject>(&Owner_->Owner()),
                                                   Speed, RadiusCollision, kTurns),
                      static_cast<float>(own.atkDamage) * PercentReceiveStats,
                      static_cast<float>(own.defense) * PercentReceiveStats,
                      SpawnAt(VfxSould, fallen->Position())});
}

void SethAbility1::DoUpdate(AbilityController&, float deltaTime) {
    if (!Owner_) return;
    const auto hasArrived = [&](const Soul& soul) {
        const Vector3 place = soul.way->Calculate(deltaTime);
        if (soul.seen) soul.seen->transform.SetPosition(place);
        return soul.way->IsCompleted();
    };
    TakeOutIf(souls_, hasArrived, [&](const Soul& soul) { Receive(soul); });
}

void SethAbility1::Receive(const Soul& soul) {
    if (soul.seen) soul.seen->SetActive(false);
    if (soul.FlatAttackReceive > 0) {
        const auto forBattle = [](float flat) {
            return MakePooled<BuffConst_>(AbilityManager::TIME_BATTLE, 0.0f, flat);
        };
        Owner_->Give(Stat::AttackDamage, forBattle(soul.FlatAttackReceive), this);
        Owner_->Give(Stat::Defense, forBattle(soul.FlatDefenseReceive), this);
    }
    if (Owner_->IsDied()) return;
    const float healed = PercenlHealBasedOnMaxHp * static_cast<float>(Owner_->MaxHP());
    Heal(Owner_, healed);
    ManaReceiveSystem::Result(Owner_, ManaReceive);
    if (!Friends) return;
    const Characters friends = Find(Friends);
    for (const Ref<ICharacter>& unit : friends)
        if (unit != Owner_) Heal(unit, healed * PercentFriendReceive);
}
void SethAbility1::Heal(const Ref<ICharacter>& unit, float amount) {
    HealingSystem::Heal(Owner_, {unit}, amount, Owner_->GetPowerSpellFactor(), 0);
    SpawnOn(VfxHeal, unit, true);
}

void SethAbility1::Exit(AbilityController&) {
    Messages::StopListening<&SethAbility1::CharacterDead>(MessageType::OnHeroDied, this);
    TurnOff(VfxSould, VfxHeal);
    souls_.clear();
}

// --- The hook

void SethUltimateAbility::Initialize(AbilityController& controller) {
    leap_ = {};
    PullAbility::Initialize(controller);
}

bool SethUltimateAbility::IsSparedByAkyla() {
    if (!akylaImmuneData || akylaImmuneData->akyla != Target) return false;
    if (akylaImmuneData->isImmuneSkill) return true;
    if (!akylaImmuneData->isReadyToImmuneSkill) return false;
    DamagedHasVistior nothing;
    Target->OnTakeDameFromSkill(Owner_, Target, nothing);  // uses up Akyla's immunity
    return true;
}

bool SethUltimateAbility::Reached() {
    death_.AddOnce(this, Target);
    if (IsLevel3 && Target->CurrentHpPercent() <= PercentHPTriggerDead && !IsSparedByAkyla())
        Execute();
    else
        Strike();
    death_.Clear(this);
    if (!Owner_ || Owner_->IsDied() || !Target || (IsLevel3 && Target->IsDied())) return false;
    if (Owner_->IsRooted() || Owner_->IsCantChangedPosition()) return false;
    Leap();
    return true;
}

void SethUltimateAbility::Execute() {
    if (signatureLifeLeechFlatValue > 0)
        HealingSystem::Heal(Owner_, {Owner_}, Target->CurrentHp() * signatureLifeLeechFlatValue / 100, {}, 0);
    if (!Target->IsDied()) Target->ImDead();
    Owner_->SetFury(Owner_->Fury() + PercentManaRestore * static_cast<float>(Owner_->MaxFury()));
}

void SethUltimateAbility::Strike() {
    if (signatureLifeLeechFlatValue > 0)
        Give(Owner_, Stat::LifeLeech, 0, signatureLifeLeechFlatValue, Kind::Buff);
    if (Damaged) Damaged->Act(Owner_, {Target}, Owner_->GetPowerSpellFactor());
    TakeBackAll();
}

Vector3 SethUltimateAbility::LandingPoint() {
    if (KMathf::InRange(Owner_->GridPoint(), Target->GridPoint(), 1)) return Owner_->Position();
    if (Vector3 place; BoardGeometryHexagon::FindBack(*Owner_, *Target, place, 1)) return place;
    const ChessBoardHexagon& board = Board();
    for (const ChessPiece* cell : board.FindNeighborSquares(Target->GridPoint(), 2))
        if (!cell->chessObj()) return BoardGeometryHexagon::KPointFromGrid(cell->GridPoint());
    return Owner_->Position();
}

void SethUltimateAbility::Leap() {
    constexpr float kHeight = 0.1f, kStunLonger = 0.2f;
    const Vector3 place = Displacement::Begin(Owner_, LandingPoint());
    Target->DoStun(MakePooled<CCValueTimer>(Duration + kStunLonger), Target);
    const bool isSignature = signaturePercentShieldByAttack > 0 && signatureShieldDuration > 0;
    if (Shield && (isCreateShield || isSignature)) {
        if (const Ref<KSkill::BuffShield> byAttack = Shield.As<KSkill::BuffShield>();
            byAttack && isSignature) {
            byAttack->PercentBasedOnCasterAttackDamage = signaturePercentShieldByAttack;
            byAttack->TimeExsist = signatureShieldDuration;
        }
        Shield->Start(Owner_, {Owner_}, Owner_->GetPowerSpellFactor());  // it runs out by itself
    }
    const Routine leap = Displacement::Leap(Owner_, place, kHeight, Duration, Target->Position());
    leap_ = leap;
    DashSystem::Dash(Owner_, leap);
}

void SethUltimateAbility::Pulled() {
    if (Owner_) BaseAIBehavior::SetTarget(*Owner_, Target && Target->IsTargetable() ? Target : nullptr);
    Completed();
}

void SethUltimateAbility::Exit(AbilityController& controller) {
    PullAbility::Exit(controller);
    death_.Clear(this);
}

}  // namespace talvenor
