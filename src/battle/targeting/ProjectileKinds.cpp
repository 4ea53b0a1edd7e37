#include "battle/targeting/ProjectileKinds.h"

#include <algorithm>

#include "battle/presentation/Shaker.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacter.h"
#include "engine/core/Reused.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"

namespace talvenor {
namespace KSkill {
namespace {

Ref<SceneObject> ObjectOf(const Ref<ICharacter>& unit) {
    return unit ? Ref<SceneObject>(&unit->Owner()) : nullptr;
}

/// Returns an arc that follows the target, or ends where the target stands now.
template <class T>
std::shared_ptr<T> NewArc(Vector3 start, const Ref<SceneObject>& target, const ParabolType& kind) {
    return kind.IsFollowTarget ? MakePooled<T>(start, target, kind.Height)
                               : MakePooled<T>(start, target->transform.Position(), kind.Height);
}

}  // namespace

std::shared_ptr<KTrajectory> ParabolType::Arc(const Ref<SceneObject>& target) const {
    return NewArc<ParabolTrajectory>(PositionLaunched(), target, *this);
}
void ParabolType::InitTrajectory(Projectile& projectile) {
    projectile.IsCompletedWhenHit = IsDestroyWhenHit;
    const Ref<SceneObject> target = ObjectOf(projectile.Target);
    if (!EntityMarked() || !target) return;
    projectile.SetPath(Arc(target));
    Attach(projectile, vfx);
}

void RocketLinear::InitTrajectory(Projectile& projectile) {
    projectile.IsCompletedWhenHit = IsDestroyWhenHit;
    if (!projectile.Target) return;
    const Vector3 target = projectile.Target->Position();
    const Ref<IEntity> from = EntityMarked();
    const Vector3 start = from ? from->Position() : kOrigin;
    Vector3 end = target * FactoryDistance;
    if (!from) {
        end = target + Normalized(target) * DistanceConstant;
    } else if (isUseConstant) {
        end = start + Normalized(target - start) * DistanceConstant;
        end.y = 0;
    }
    projectile.SetPath(MakePooled<LinearTrajectory>(start, end, Speed));
    Attach(projectile, vfx, false);
}

void Ripple::InitTrajectory(Projectile& projectile) {
    projectile.IsUseYAxis = IsUseYAxis;
    const Ref<SceneObject> target = ObjectOf(projectile.Target), marked = MarkedObject();
    const Ref<SceneObject>& from = isRevert ? target : marked;
    const Ref<SceneObject>& to = isRevert && marked ? marked : target;
    projectile.SetPath(MakePooled<FollowTrajectory>(from ? from->transform.Position() : kOrigin, to, Speed,
                                                    Radius, DirectionFactor));
    Attach(projectile, vfx);
    if (vfx) projectile.Offset = vfx->Offset;
}

void Boomerang::InitTrajectory(Projectile& projectile) {
    const Ref<SceneObject> marked = MarkedObject();
    if (!marked) return;
    projectile.SetPath(MakePooled<SwingBackTracjectory>(marked, ObjectOf(projectile.Target), Speed, Radius));
    Attach(projectile, vfx);
}

// --- Fans of daggers

Quaternion WaveDagger::DaggerRotation(int dagger) const {
    const int middle = MaxDaggerPerwave / 2;
    return AngleAxis(static_cast<float>(AngleBetweenDagger * (dagger - middle)), kUp);
}

void WaveDagger::SetUp(std::span<const std::shared_ptr<Projectile>> daggers) {
    const auto most = static_cast<size_t>(std::max(0, MaxDaggerPerwave));
    for (const auto& dagger : daggers.first(std::min(daggers.size(), most))) AddProjectile(*dagger);
}
void WaveDagger::AddProjectile(Projectile& dagger) {
    dagger.OnHits.Add<&WaveDagger::HitByDagger>(this);
    dagger.OnCompleted.Add<&WaveDagger::CounterProjectilesCompleted>(this);
}

void WaveDagger::HitByDagger(const Ref<ICharacter>& owner, const Characters& hits, Projectile& dagger) {
    const auto* path = dynamic_cast<SwingBackNotFollowUnit*>(dagger.Path());
    if (!path || !path->IsBack) return;
    for (const Ref<ICharacter>& unit : hits) {
        auto struck = std::ranges::find(BeHit, unit, &Struck::unit);
        if (struck == BeHit.end()) struck = BeHit.insert(struck, {unit, 0});
        if (++struck->hits % MaxDaggerPerwave == 0) AllCharacterHitThreeDagger.push_back(unit);
    }
    if (!AllCharacterHitThreeDagger.empty()) HitMax(owner, AllCharacterHitThreeDagger);
}

void DaggerFan::CreateFor(const Ref<ICharacter>& target, Volley& volley) {
    std::erase_if(Daggers_, [](const auto& wave) { return wave->IsCompleted(); });
    const auto wave = MakeReused<WaveDagger>();
    *wave = Dagger;
    wave->HitMax.AddAll(HitMax);
    Daggers_.push_back(wave);
    const size_t before = volley.size();
    for (int i = 0; i < Dagger.MaxDaggerPerwave; ++i) {
        KProjectileType::CreateFor(target, volley);
        InitDagger(*volley.back(), wave->DaggerRotation(i));
    }
    wave->SetUp(std::span(volley).last(volley.size() - before));
}
void DaggerFan::Reset() {
    KProjectileType::Reset();
    Daggers_.clear();
}

std::shared_ptr<Projectile> DarkJavelin::CreateNewProjectile() {
    auto projectile = KProjectileType::CreateNewProjectile();
    projectile->IsCompletedWhenHit = IsDestroyWhenHit;
    if (IsDontDestroyWhenTargetIsDead) projectile->OnHits.Add<&DarkJavelin::Check>(this);
    return projectile;
}
void DarkJavelin::Check(const Ref<ICharacter>&, const Characters& hits, Projectile& projectile) {
    for (const Ref<ICharacter>& unit : hits)
        if (unit && !unit->IsAlive()) projectile.IsCompletedWhenHit = false;
}
const KProjectileType::Volley& DarkJavelin::CreateNew(const Characters& targets) {
    Shaker::Shake(CameraShakePerWave);
    return DaggerFan::CreateNew(targets);
}
void DarkJavelin::InitDagger(Projectile& dagger, Quaternion fan) {
    const Ref<SceneObject> marked = MarkedObject(), target = ObjectOf(dagger.Target);
    if (!marked || !target) return;
    const Vector3 place = marked->transform.Position();
    const Vector3 way =
        Normalized(target == marked ? marked->transform.Forward() : target->transform.Position() - place);
    const Vector3 start = place + kUp + way * offsetFromStart + fireOffset;
    const Vector3 end = place + Rotate(fan, way) * (DistanceConstant * 1.2f) + kUp;
    dagger.SetPath(MakePooled<LinearTrajectory>(start, end, Speed));
    Attach(dagger, vfx);
}

void Shadowblade::InitDagger(Projectile& dagger, Quaternion fan) {
    const Ref<SceneObject> marked = MarkedObject(), target = ObjectOf(dagger.Target);
    if (!marked || !target) return;
    const Vector3 place = marked->transform.Position();
    const Vector3 way = target->transform.Position() - place;
    const Vector3 end = place + Rotate(fan, way) * 1.2f;
    const auto path = MakeReused<SwingBackNotFollowUnit>();
    *path = SwingBackNotFollowUnit(marked, end, Speed, Radius);
    path->callbackWhenReachPoint.Add<&Projectile::ClearBeHit>(&dagger);
    path->callbackWhenReachPoint.AddAll(OnReach);
    dagger.SetPath(path);
    Attach(dagger, vfx);
}

void ConditionalSwingbackProjectile::InitTrajectory(Projectile& projectile) {
    const Ref<SceneObject> marked = MarkedObject(), target = ObjectOf(projectile.Target);
    if (!marked || !target) return;
    const Vector3 place = marked->transform.Position();
    Vector3 end = place + 1.2f * (target->transform.Position() - place);
    end.y = 0.5f;
    projectile.IsUseYAxis = IsUseYAxis;
    projectile.SetPath(
        MakePooled<ConditionalSwingbackTracjectory>(&Owner->GetTransform().Owner(), end, Speed, Radius));
    Attach(projectile, vfx);
    setProjectile(projectile);
}

std::shared_ptr<KTrajectory> MultiTargetParabolProjectile::Arc(const Ref<SceneObject>& target) const {
    return NewArc<MultiTargetParabolTrajectory>(PositionLaunched(), target, *this);
}
void MultiTargetParabolProjectile::InitTrajectory(Projectile& projectile) {
    ParabolType::InitTrajectory(projectile);
    OnInitTrajectory(projectile);
}
bool MultiTargetParabolProjectile::IsCompletedWhenAllProjectileHit() const {
    return std::ranges::all_of(Projectiles, [](const auto& projectile) {
        const auto* path = static_cast<const MultiTargetParabolTrajectory*>(projectile->Path());
        return !path || path->IsCompleted() || path->IsPaused();
    });
}

}  // namespace KSkill

using namespace KSkill;
DESCRIBE(ParabolType, Extends<KProjectileType>(), MEMBERS(vfx, Height, IsFollowTarget, IsDestroyWhenHit));
DESCRIBE(RocketLinear, Extends<KProjectileType>(),
         MEMBERS(vfx, Speed, FactoryDistance, isUseConstant, DistanceConstant, IsDestroyWhenHit));
DESCRIBE(Ripple, Extends<KProjectileType>(), MEMBERS(vfx, Speed, DirectionFactor, IsUseYAxis, isRevert));
DESCRIBE(Boomerang, Extends<KProjectileType>(), MEMBERS(EmitPerWave, vfx, Speed));
DESCRIBE(WaveDagger, MEMBERS(MaxDaggerPerwave, AngleBetweenDagger));
DESCRIBE(DaggerFan, Extends<KProjectileType>(), MEMBERS(Dagger, vfx, Speed));
DESCRIBE(DarkJavelin, Extends<DaggerFan>(),
         MEMBERS(fireOffset, CameraShakePerWave, IsDontDestroyWhenTargetIsDead, DistanceConstant,
                 IsDestroyWhenHit, offsetFromStart));
DESCRIBE(Shadowblade, Extends<DaggerFan>());
DESCRIBE(ConditionalSwingbackProjectile, Extends<KProjectileType>(), MEMBERS(IsUseYAxis, vfx, Speed));
DESCRIBE(MultiTargetParabolProjectile, Extends<ParabolType>());

}  // namespace talvenor
