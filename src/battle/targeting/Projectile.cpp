#include "battle/targeting/Projectile.h"

#include <algorithm>

#include "battle/board/KMathf.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/CCharacter.h"
#include "battle/units/CCharacterManager.h"
#include "engine/core/Reused.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

using KSkill::KProjectileType;
DESCRIBE(KProjectileType, MEMBERS(TypesOfCollision, MaxProjectile, Radius, Offset));

namespace KSkill {

void Projectile::SetPath(std::shared_ptr<KTrajectory> trajectory) {
    BeHitted.clear();
    path = std::move(trajectory);
    hasLanded_ = false;
    DistanceTraveled_ = 0;
    m_Begin = CurrentPosition = path->m_Begin;
    m_End = path->m_End;
    IdTeamOwner = FinderCharacter::TeamOf(Owner);
}

void Projectile::DoLaunch() {
    if (!path || !beAdd) return;
    beAdd->transform.SetPosition(path->m_Begin + Offset);
    beAdd->transform.LookAt(path->m_End + Offset);
}

void Projectile::Update(float deltaTime) {
    if (!IsCompleted()) Fly(deltaTime);
    if (!path || !path->IsCompleted() || std::exchange(hasLanded_, true)) return;
    DespawnEffect();
    BeHitted.clear();
    OnCompleted();
}

void Projectile::Fly(float deltaTime) {
    const std::shared_ptr<KTrajectory> flight = path;  // keeps the path alive: a hit may reset everything
    const Vector3 now = flight->Calculate(deltaTime);
    DistanceTraveled_ += Distance(CurrentPosition, now);
    CurrentPosition = now;
    if (beAdd) {
        if (isLookAt) beAdd->transform.LookAt(flight->PointLookAt(deltaTime) + Offset);
        beAdd->transform.SetPosition(now + Offset);
    }
    Collide();
    if (IsCompletedWhenHit && !hits_.empty()) flight->ForceCompleted();
}

bool Projectile::Touches(ICharacter& unit) const {
    return CollisionCalculator::CircleCollision(unit.Position(), unit.radius, CurrentPosition, radius,
                                                IsUseYAxis);
}

bool Projectile::IsMeant(const Ref<ICharacter>& unit) const {
    const bool isOwner = unit == Owner, isOwnSide = unit->IdTeam() == IdTeamOwner;
    switch (collision) {
        case CollisionType::Owner:
            return isOwner;
        case CollisionType::IgnoreOwner:
        case CollisionType::All:
            return !isOwner && unit->IsAlive();
        case CollisionType::AllEnemies:
            return !isOwnSide && !isOwner && unit->IsAlive() && !unit->IsIgnored();
        case CollisionType::OwnerAndAllEnemies:
            return !isOwnSide || isOwner;
        case CollisionType::AllTeamate:
            return isOwnSide && !isOwner && unit->IsAlive();
        case CollisionType::TargetAndOwner:  // the owner can only be hit after the target
            return unit == Target || (isOwner && std::ranges::find(BeHitted, Target) != BeHitted.end());
        default:
            return unit == Target && unit->IsTargetable();
    }
}

void Projectile::Collide() {
    hits_.clear();
    const bool isOneAtATime = collision == CollisionType::TargetAndOwner;
    for (const Ref<ICharacter>& unit : CCharacterManager::Instance().GetAllCharacter()) {
        if (!unit || !IsMeant(unit) || !Touches(*unit)) continue;
        if (std::ranges::find(BeHitted, unit) != BeHitted.end()) continue;
        if (ProjectileOwner &&
            std::ranges::find(ProjectileOwner->except, unit) != ProjectileOwner->except.end())
            continue;
        hits_.push_back(unit);
        if (isOneAtATime) break;
    }
    if (hits_.empty()) return;
    BeHitted.insert(BeHitted.end(), hits_.begin(), hits_.end());
    const Ref<ICharacter> owner = Owner.As<ICharacter>();
    if (!owner) return;
    OnHits(owner, hits_, *this);
    if (ProjectileOwner) ProjectileOwner->OnHits(owner, hits_, *this);
}

float Projectile::NormalizeDistance() const {
    const float length = Distance(m_End, m_Begin);
    return length > 0 ? DistanceTraveled_ / length : 1;
}

void Projectile::DespawnEffect() {
    if (beAdd)
        if (EffectBehaviour* effect = beAdd->Get<EffectBehaviour>()) effect->StopEffect();
    beAdd = nullptr;
}

void Projectile::ResetAll() {
    DistanceTraveled_ = 0;
    DespawnEffect();
    path = nullptr;
}

// --- KProjectileType

Ref<SceneObject> KProjectileType::MarkedObject() const {
    const Ref<IEntity> marked = EntityMarked();
    return marked ? Ref<SceneObject>(&marked->GetTransform().Owner()) : nullptr;
}

std::shared_ptr<Projectile> KProjectileType::CreateNewProjectile() {
    std::shared_ptr<Projectile> projectile = MakeReused<Projectile>();
    projectile->Owner = Owner;
    projectile->radius = Radius;
    return projectile;
}

void KProjectileType::Attach(Projectile& projectile, const std::shared_ptr<VFXSettings>& vfx, bool isLookAt) {
    projectile.isLookAt = isLookAt;
    projectile.Offset = Offset;
    if (projectile.Path()) projectile.beAdd = SpawnAt(vfx, projectile.Path()->m_Begin);
}

void KProjectileType::CreateFor(const Ref<ICharacter>& target, Volley& volley) {
    const std::shared_ptr<Projectile> projectile = CreateNewProjectile();
    volley.push_back(projectile);
    projectile->ProjectileOwner = this;
    projectile->Target = target;
    projectile->collision = TypesOfCollision;
    InitTrajectory(*projectile);
}

const KProjectileType::Volley& KProjectileType::CreateNew(const Characters& targets) {
    volley_.clear();
    const size_t most =
        MaxProjectile == -1 ? targets.size() : static_cast<size_t>(std::max(0, MaxProjectile));
    for (size_t i = 0; i < std::min(targets.size(), most); ++i) CreateFor(targets[i], volley_);
    return volley_;
}

void KProjectileType::Launch() {
    std::erase_if(Projectiles, [](const auto& projectile) { return projectile->IsCompleted(); });
    for (const auto& projectile : volley_) projectile->DoLaunch();
    Projectiles.insert(Projectiles.end(), volley_.begin(), volley_.end());
    volley_.clear();
}

void KProjectileType::DoUpdate(float deltaTime) {
    for (size_t i = 0; i < Projectiles.size(); ++i) {
        const std::shared_ptr<Projectile> projectile = Projectiles[i];
        projectile->Update(deltaTime);
    }
}

bool KProjectileType::IsCompletedWhenAllProjectileHit() const {
    return std::ranges::all_of(Projectiles, [](const auto& projectile) { return projectile->IsCompleted(); });
}

void KProjectileType::Reset() {
    for (const auto& projectile : Projectiles) projectile->ResetAll();
    Projectiles.clear();
    except.clear();
    EntityMarked_ = nullptr;
}

}  // namespace KSkill
}  // namespace talvenor
