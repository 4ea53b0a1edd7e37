#include "heroes/abilities/Ares.h"

#include <algorithm>

#include "battle/actions/UnitMotions.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/KMathf.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/Shaker.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/BaseController.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/CCharacterManager.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"
#include "heroes/abilities/HeroHelpers.h"

namespace talvenor {

static constexpr float kSky = 6;  // how high above the board he and his spear begin to fall

DESCRIBE(AresBurned, Extends<IgniteBurned>(), MEMBERS(PercentMaxHP));
DESCRIBE(AresUltimateAbility,
         MEMBERS(TargetFinder, BackDistance, SpeedSpears, DashSpeed, TimeDelayToFlyToTheSky, TimeDelayToDash,
                 RangeCollision, StunTarget, RangeBack, Damaged, IsLevel2, Ignite, VFXSpears, SpearsImpact,
                 VFX_DisAppear, VFX_Explosion, VFX_Shield, CameraShakeWhenFly, CameraShakeWhenSpearHit,
                 CameraShakeGrounded));

float AresBurned::CalculateDamagedValue(const Visitors& extra) {
    return victim ? PercentMaxHP.Accept(extra) * static_cast<float>(victim->MaxHP()) : 0;
}

void AresUltimateAbility::Initialize(AbilityController& controller) {
    flow_ = EFlow::Mark;
    time_ = 0;
    flight_ = {};
    struck_.clear();
    if (!Owner_) return Completed();
    const Characters found = Find(TargetFinder, controller.Marker()->Position());
    target_ = found.empty() ? nullptr : found.front().As<BaseCharacter>();
    if (!target_) return Completed();
    Vanish();
}

void AresUltimateAbility::Vanish() {
    const auto whileItLasts = [] { return MakePooled<CCConst_>(0.0f, true); };
    SpawnAt(VFX_DisAppear, Owner_->Position());
    Shaker::Shake(CameraShakeWhenFly);
    SetModelVisible(false);
    SetBarVisible(false);
    Owner_->RemoveCC();
    Owner_->DoCantBeChosen(untargetable_ = whileItLasts(), this);
    Owner_->DoIgnoreAllDamage(invulnerable_ = whileItLasts(), this);
    Owner_->DoImmune(unstoppable_ = whileItLasts(), this);
    Owner_->DoIgnored(ignored_ = whileItLasts(), this);
}

void AresUltimateAbility::SetModelVisible(bool isSeen) {
    if (const Ref<SceneObject> model = Owner_->characterModel()) model->SetActive(isSeen);
}

void AresUltimateAbility::SetBarVisible(bool isSeen) {
    if (const Ref<HPBarController> bar = Owner_->Controller().hudController)
        isSeen ? bar->Show() : bar->Hide();
}

void AresUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (!target_) return Completed();
    time_ += deltaTime;
    if (flow_ == EFlow::Mark) {
        if (time_ < TimeDelayToFlyToTheSky) return;
        time_ = 0;
        flow_ = EFlow::Marked;
        target_->DoStun(stunned_ = MakePooled<CCValueTimer>(StunTarget), Owner_);
        ThrowSpear();
    } else if (flow_ == EFlow::Marked) {
        if (!way_->IsCompleted()) {
            const Vector3 place = way_->Calculate(deltaTime);
            if (spear_) spear_->transform.SetPosition(place);
            if (way_->IsCompleted()) SpearHits();
        }
        if (way_->IsCompleted() && time_ >= TimeDelayToDash) Plunge();
    } else if (flow_ == EFlow::Plunge) {
        Owner_->SetPosition(way_->Calculate(deltaTime));
        if (!way_->IsCompleted()) return;
        FollowTarget(Owner_->Position(), DashSpeed);
        flow_ = EFlow::Dash;
    } else if (flow_ == EFlow::Dash) {
        Owner_->SetPosition(way_->Calculate(deltaTime));
        StrikeOnTheWay();
        if (way_->IsCompleted()) Land();
    } else if (!flight_.IsRunning()) {
        Completed();
    }
}

void AresUltimateAbility::FollowTarget(Vector3 from, float speed) {
    constexpr float kReached = 1, kTurns = 1;
    way_ = MakePooled<FollowTrajectory>(from, Ref<SceneObject>(&target_->Owner()), speed, kReached, kTurns);
}

void AresUltimateAbility::ThrowSpear() {
    FollowTarget(target_->Position() + kSky * kUp, SpeedSpears);
    spear_ = SpawnAt(VFXSpears, way_->Current());
    if (!spear_) return;
    spear_->transform.SetPosition(way_->Current());
    spear_->transform.SetRotation(LookRotation(way_->GetDirection()));
}

void AresUltimateAbility::SpearHits() {
    TurnOff(VFXSpears);
    SpawnAt(SpearsImpact, target_->Position());
    Shaker::Shake(CameraShakeWhenSpearHit);
    TurnTo(*Owner_, target_->Position(), 1);
    Owner_->SetPosition(Owner_->Position() - BackDistance * Owner_->GetTransform().Forward());
}

/// Brings Ares down from the sky to start his charge. He still holds the cell where he vanished.
void AresUltimateAbility::Plunge() {
    const Vector3 ground = Owner_->Position();
    way_ = MakePooled<LinearTrajectory>(ground + kSky * kUp, ground, 2 * DashSpeed);
    Owner_->SetPosition(way_->Current());
    SetModelVisible(true);
    SpawnOn(VFX_Shield, Owner_);
    flow_ = EFlow::Plunge;
}

void AresUltimateAbility::StrikeOnTheWay() {
    Characters struck;
    for (const Ref<CCharacter>& unit : CCharacterManager::Instance().GetAllCharacter())
        if (unit && unit->IdTeam() != Owner_->IdTeam() && unit->IsAlive() && !unit->IsIgnored() &&
            CollisionCalculator::CircleCollision(Owner_->Position(), Owner_->radius * RangeCollision,
                                                 unit->Position(), unit->radius, false) &&
            std::ranges::find(struck_, unit) == struck_.end())
            struck.push_back(unit);
    if (struck.empty()) return;
    struck_.insert(struck_.end(), struck.begin(), struck.end());
    if (IsLevel2 && !BossCharacter::IsWorldBossAgainst(*Owner_))
        BurnedDamagedManager::Apply(Owner_, struck, Ignite);
    if (Damaged) Damaged->Act(Owner_, struck, Controller_->GetAllModifier());
}

void AresUltimateAbility::Land() {
    Shaker::Shake(CameraShakeGrounded);
    if (!Owner_ || !target_) return Completed();
    SetBarVisible(true);
    SpawnAt(VFX_Explosion, Owner_->Position());
    Vector3 place;
    for (int range = RangeBack; range < 7; ++range)
        if (BoardGeometryHexagon::FindBeHind(*Owner_, *target_, place, range)) {
            constexpr float kHeight = 0.1f, kSeconds = 0.15f;
            const Routine landing = Displacement::Leap(Owner_, Displacement::Begin(Owner_, place), kHeight,
                                                       kSeconds, target_->Position());
            flight_ = landing;
            DashSystem::Dash(Owner_, landing);
            break;
        }
    if (target_->IsTargetable()) BaseAIBehavior::SetTarget(*Owner_, target_);
    flow_ = EFlow::Land;
}

void AresUltimateAbility::Exit(AbilityController&) {
    TurnOffVFX();
    if (target_ && stunned_) target_->RemoveStun(stunned_, Owner_);
    stunned_ = nullptr;
    if (!Owner_ || !untargetable_) return;
    SetModelVisible(true);
    SetBarVisible(true);
    Owner_->RemoveCantBeChosen(untargetable_, this);
    Owner_->RemoveIgnoreAllDamage(invulnerable_, this);
    Owner_->RemoveImmune(unstoppable_, this);
    Owner_->RemoveIgnored(ignored_, this);
    untargetable_ = invulnerable_ = unstoppable_ = ignored_ = nullptr;
    if (!flight_.IsRunning()) Displacement::End(Owner_);  // puts him on his cell if he was interrupted
}

}  // namespace talvenor
