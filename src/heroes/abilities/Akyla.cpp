#include "heroes/abilities/Akyla.h"

#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/KMathf.h"
#include "battle/presentation/Shaker.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/TargetableSystem.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/BaseController.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(AkylaAbility1, MEMBERS(IsLevel2, IsLevel3, PercentIncreaseDamaged, Suriken));
DESCRIBE(AkylaUltimateAbility,
         MEMBERS(TargetFinder, SpeedMarkSuriken, DashSpeed, TimeDelayToDash, MarkedDuration, Damaged,
                 VFXSuriken, VFxExplosion, CameraShakeSurikenHit, CameraShakeAkylaPunch, IsLevel3,
                 RangeTrigger, AOEExplosion, ExplosionDamaged));

// --- Ability "After You"

void AkylaAbility1::Initialize(AbilityController&) {
    isDodged_ = isAttackBonusPending_ = isStarFlying_ = false;
    if (!Owner_) return Completed();
    dodge_.AddOnce(this, Owner_);
}

bool AkylaAbility1::Dodge(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>&) {
    isDodged_ = true;
    dodge_.Clear(this);
    if (IsLevel2) {
        isAttackBonusPending_ = true;
        nextBlow_.AddOnce(this, Owner_);
    }
    if (IsLevel3 && Suriken && attacker) {
        isStarFlying_ = true;
        Suriken->Start(Owner_, {attacker}, Owner_->GetPowerSpellFactor());
    }
    return true;
}

// Strengthens Akyla's next blow, even if the ability has ended by then.
void AkylaAbility1::EffectBuff(const Ref<BaseCharacter>& akyla, const Ref<BaseCharacter>&,
                               BasicAttackData& attack) {
    nextBlow_.Clear(this);
    attack.dmgDealt *= 1 + PercentIncreaseDamaged.Accept(akyla->GetPowerSpellFactor());
    isAttackBonusPending_ = false;
}

void AkylaAbility1::DoUpdate(AbilityController&, float deltaTime) {
    if (!isDodged_ || !Owner_) return;
    if (isStarFlying_) {
        Suriken->DoUpdate(Owner_, {}, deltaTime, Owner_->GetPowerSpellFactor());
        isStarFlying_ = !Suriken->IsCompleted;
    }
    if (!isAttackBonusPending_ && !isStarFlying_) Completed();
}

void AkylaAbility1::Exit(AbilityController&) {
    if (isStarFlying_ && Suriken) Suriken->Reset();
    isStarFlying_ = false;
    dodge_.Clear(this);
}

// --- Ultimate "Flip and Follow"

void AkylaUltimateAbility::Initialize(AbilityController&) {
    flow_ = EFlow::Mark;
    time_ = 0;
    flip_ = {};
    const Characters found = Find(TargetFinder);
    target_ = found.empty() ? nullptr : found.front().As<BaseCharacter>();
    if (!target_) return Completed();
    TargetableSystem::Instance().SkillTarget(Owner_->UDID, target_->UDID);
    Follow(SpeedMarkSuriken);
    distance_ = KMathf::CurrentRange(*Owner_, *target_);
    seen_ = SpawnAt(VFXSuriken, Owner_->Position());
    FlipTo(true);
    hidden_ = MakePooled<CCConst_>(0.0f, true);
    Owner_->DoCantBeChosen(hidden_, this);
}

void AkylaUltimateAbility::Follow(float speed) {
    constexpr float kReached = 0.5f, kTurns = 1;
    way_ = MakePooled<FollowTrajectory>(Owner_->Position(), Ref<SceneObject>(&target_->Owner()), speed,
                                        kReached, kTurns);
}

void AkylaUltimateAbility::StarHits() {
    const Visitors& extra = Controller_->GetAllModifier();
    if (IsLevel3 && distance_ > RangeTrigger && AOEExplosion && ExplosionDamaged) {
        const Characters near = Find(AOEExplosion, way_->Current());
        SpawnAt(VFxExplosion, way_->Current());
        ExplosionDamaged->Act(Owner_, near, extra);
    }
    if (Damaged) Damaged->Act(Owner_, {target_}, extra);
    Shaker::Shake(CameraShakeSurikenHit);
}

/// Makes Akyla leap. With `isAway` she lands on the free cell beside her that is farthest from the target,
/// otherwise on the free cell around the target that is nearest to her. If no cell is free, she returns to
/// her own.
void AkylaUltimateAbility::FlipTo(bool isAway) {
    constexpr float kHeight = 0.1f, kSeconds = 0.5f;
    const ChessBoardHexagon& board = Board();
    const Vector2Int from = isAway ? Owner_->GridPoint() : target_->GridPoint();
    Vector3 place = BoardGeometryHexagon::KPointFromGrid(Owner_->GridPoint());
    float best = -1;
    for (const ChessPiece* cell : board.FindEmptySquaresSurround(from, isAway ? 1 : 2)) {
        const Vector3 point = BoardGeometryHexagon::KPointFromGrid(cell->GridPoint());
        const float score =
            isAway ? Distance(point, target_->Position()) : 99 - Distance(point, Owner_->Position());
        if (score > best) best = score, place = point;
    }
    const Routine flip = Displacement::Leap(Owner_, Displacement::Begin(Owner_, place), kHeight, kSeconds,
                                            target_->Position());
    flip_ = flip;
    DashSystem::Dash(Owner_, flip);
}

void AkylaUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (!target_) return Completed();
    if (flow_ == EFlow::Mark) {
        const Vector3 star = way_->Calculate(deltaTime);
        if (seen_) seen_->transform.SetPosition(star);
        if (!way_->IsCompleted()) return;
        StarHits();
        flow_ = EFlow::Marked;
    } else if (flow_ == EFlow::Marked) {
        time_ += deltaTime;
        if (time_ < TimeDelayToDash) {
            if (time_ > MarkedDuration) Completed();
            return;
        }
        if (flip_.IsRunning() || !Owner_->IsCanMove()) return;  // waits as long as necessary
        TurnOff(VFXSuriken);
        Follow(DashSpeed);
        flow_ = EFlow::Dash;
    } else {
        Owner_->SetPosition(way_->Calculate(deltaTime));
        if (!way_->IsCompleted()) return;
        if (Damaged) Damaged->Act(Owner_, {target_}, Controller_->GetAllModifier());
        Shaker::Shake(CameraShakeAkylaPunch);
        if (!Owner_ || !target_) return Completed();
        FlipTo(false);
        if (target_->IsTargetable()) BaseAIBehavior::SetTarget(*Owner_, target_);
        Completed();
    }
}

void AkylaUltimateAbility::Exit(AbilityController&) {
    TurnOffVFX();
    if (!Owner_ || !hidden_) return;
    if (target_) TargetableSystem::Instance().SkillRemoveTarget_(Owner_->UDID, target_->UDID);
    Owner_->RemoveCantBeChosen(hidden_, this);
    hidden_ = nullptr;
    if (flow_ == EFlow::Dash && !flip_.IsRunning()) Displacement::End(Owner_);
}

}  // namespace talvenor
