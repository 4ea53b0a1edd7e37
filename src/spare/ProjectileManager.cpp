#include "spare/ProjectileManager.h"

#include <algorithm>
#include <limits>

#include "battle/GameManager.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/EffectManager.h"
#include "battle/units/AIController.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "foundation/Timer.h"

namespace talvenor {
namespace {

std::vector<Ref<DataProjectile>> idle;

Vector3 Flat(Vector3 way) { return {way.x, 0, way.z}; }
Vector3 DirectionOf(Vector3 way) {
    const float length = Length(way);
    return length > 0 ? way / length : Vector3(0);
}

}  // namespace

Ref<DataProjectile> ProjectileManager::LaunchAProjectile(std::shared_ptr<const ProjectileData> data,
                                                         ProjectileLaunch launch) {
    std::erase(idle, nullptr);
    Ref<DataProjectile> projectile;
    if (idle.empty()) {
        projectile = &SceneObject::Create("Projectile")->Add<DataProjectile>();
    } else {
        projectile = idle.back();
        idle.pop_back();
        projectile->Owner().SetActive(true);
    }
    projectile->Launch(std::move(data), std::move(launch));
    return projectile;
}

void DataProjectile::OnEnabled() { Timer::Follow<&DataProjectile::DoUpdate>(this); }
void DataProjectile::OnDisabled() { Timer::Leave<&DataProjectile::DoUpdate>(this); }

template <class T>
T DataProjectile::Attribute(std::string_view name, T missing) const {
    const std::string* text = data_->CustomAttributes.Find(name);
    return text ? Parse<T>(*text).value_or(T()) : missing;
}

bool DataProjectile::IsSet(std::string_view name) const {
    const std::string* text = data_->CustomAttributes.Find(name);
    return text && ToLower(*text) == "true";
}

void DataProjectile::Launch(std::shared_ptr<const ProjectileData> data, ProjectileLaunch launch) {
    data_ = std::move(data);
    launch_ = std::move(launch);
    launcherCharacter_ = launch_.launcher ? launch_.launcher->Get<BaseCharacter>() : nullptr;
    if (launch_.target) launch_.to = launch_.target->transform.Position();
    launch_.to += kUp;
    direction_ = DirectionOf(launch_.to - launch_.from);
    age_ = 0;
    contacts_.clear();
    Owner().name = data_->Id;
    Transform& transform = GetTransform();
    transform.SetPosition(launch_.from);
    if (Length(direction_) > 0) transform.SetRotation(LookRotation(direction_));
    if (!data_->ProjectileEffectId.empty())
        effect_ = EffectManager::Show(data_->ProjectileEffectId, launch_.from, data_->LifeTime,
                                      transform.Rotation());
}

bool DataProjectile::IsTimeOver() const { return data_->LifeTime <= age_; }

void DataProjectile::DoUpdate(float deltaTime) {
    if (!data_) return;
    age_ += deltaTime;
    if (!Fly(deltaTime)) return End(Arrival::Lost);
    if (effect_) {
        effect_->transform.SetPosition(GetTransform().Position());
        effect_->transform.SetRotation(GetTransform().Rotation());
    }
    if (data_->IsHittingWhenFlying) {
        if (IsTimeOver()) return End(Arrival::TimeOver);
        HitOnTheWay();
        const int most = Attribute("max_target_be_collided", std::numeric_limits<int>::max());
        if (data_ && static_cast<int>(contacts_.size()) >= most) End(Arrival::No);
        return;
    }
    const Arrival arrival = HasArrived();
    if (arrival == Arrival::No) return;
    if (launch_.moveType == ProjectileMoveType::RollBack) {
        if (launch_.target == launch_.launcher) return End(Arrival::No);               // it is back
        const Ref<SceneObject> hit = std::exchange(launch_.target, launch_.launcher);  // it flies back
        Show(data_->OnDestroyEffectId);
        if (launch_.OnHit) launch_.OnHit(arrival == Arrival::AtTarget ? hit : nullptr);
        return;
    }
    if (arrival == Arrival::TimeOver || !IsSet("DontDestroyWhenHitTarget")) End(arrival);
}

bool DataProjectile::Fly(float deltaTime) {
    Transform& transform = GetTransform();
    const float step = data_->StartingSpeed * deltaTime;
    const Vector3 place = transform.Position();
    const Vector3 target = launch_.target ? launch_.target->transform.Position() : launch_.to;
    switch (launch_.moveType) {
        case ProjectileMoveType::StraightThrough:
            transform.SetPosition(place + direction_ * step);
            return true;
        case ProjectileMoveType::MoveToPoint:
            transform.SetPosition(MoveTowards(place, launch_.to, step));
            return true;
        case ProjectileMoveType::RollBack:
            if (launch_.target) transform.SetPosition(MoveTowards(place, target, step));
            return true;
        case ProjectileMoveType::Chasing:
            if (!launch_.target || Distance(launch_.from, place) >=
                                       Attribute("max_distance_can_fly", std::numeric_limits<float>::max()))
                return false;
            transform.SetPosition(MoveTowards(place, target, step));
            break;
        case ProjectileMoveType::Linked: {
            if (!launch_.target) return true;
            const Vector2Int mine = BoardGeometryHexagon::KGridFromPoint(place),
                             theirs = BoardGeometryHexagon::KGridFromPoint(target);
            if (std::max(std::abs(mine.x - theirs.x), std::abs(mine.y - theirs.y)) > Attribute("radius", 1))
                return false;
            break;
        }
    }
    if (IsSet("lookat_target") && Distance(target, place) > 0)
        transform.SetRotation(LookRotation(target - place));
    return true;
}

DataProjectile::Arrival DataProjectile::HasArrived() const {
    if (IsTimeOver()) return Arrival::TimeOver;
    if (launch_.moveType == ProjectileMoveType::StraightThrough) return Arrival::No;
    const Vector3 to = launch_.target ? launch_.target->transform.Position() : launch_.to;
    return Length(Flat(to - GetTransform().Position())) <= data_->CollisionSize ? Arrival::AtTarget
                                                                                : Arrival::No;
}

bool DataProjectile::IsMeant(const BaseCharacter& unit) const {
    const bool isEnemy = unit.IsEnemy(launcherCharacter_);
    return data_->TargetFilter == TargetFilter::EnemyAndAlly ||
           (data_->TargetFilter == TargetFilter::Enemy) == isEnemy;
}

void DataProjectile::HitOnTheWay() {
    const GameManager* battle = GameManager::instance.Get();
    if (!launcherCharacter_ || !battle) return;
    const Vector3 place = GetTransform().Position(), forward = GetTransform().Forward();
    const int most = Attribute("max_target_be_collided", std::numeric_limits<int>::max());
    const ChessManager::Units units = battle->heroesManager->listHeroOnBoard;
    for (const Ref<AIController>& controller : units) {
        const Ref<BaseCharacter> unit = controller ? controller->Character() : nullptr;
        if (!unit || !unit->Owner().IsShown() || !IsMeant(*unit) ||
            static_cast<int>(contacts_.size()) >= most ||
            std::ranges::find(contacts_, unit) != contacts_.end())
            continue;
        // Only hits units that are level with the projectile or behind it, and close to its line of flight.
        const Vector3 way = Flat(unit->Position() - place);
        const float ahead = way.x * forward.x + way.z * forward.z;
        if (ahead > 0 || std::abs(way.x * forward.z - way.z * forward.x) > data_->CollisionSize) continue;
        contacts_.push_back(unit);
        Show(data_->OnDestroyEffectId);
        if (launch_.OnHit) launch_.OnHit(&unit->Owner());
        if (!data_) return;  // the hit has ended the projectile, or launched it anew
    }
}

void DataProjectile::Show(const std::string& effect) const {
    if (!effect.empty() && launcherCharacter_ && launcherCharacter_->IsAlive())
        EffectManager::Show(effect, GetTransform().Position(), 1);
}

void DataProjectile::End(Arrival arrival) {
    const std::shared_ptr<const ProjectileData> data = std::move(data_);
    data_ = nullptr;
    if (effect_)
        if (EffectBehaviour* life = effect_->Get<EffectBehaviour>()) life->StopEffect();
    effect_ = nullptr;
    const ProjectileLaunch launch = std::exchange(launch_, {});
    const bool isHit =
        !data->IsHittingWhenFlying && (arrival == Arrival::AtTarget || arrival == Arrival::TimeOver);
    if (isHit)
        Show(data->OnDestroyEffectId);
    else if (arrival == Arrival::TimeOver)
        Show(data->OnEndEffectId);
    Owner().SetActive(false);
    idle.push_back(this);
    if (isHit && launch.OnHit) launch.OnHit(arrival == Arrival::AtTarget ? launch.target : nullptr);
}

}  // namespace talvenor
