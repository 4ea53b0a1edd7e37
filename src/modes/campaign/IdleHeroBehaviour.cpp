#include "modes/campaign/IdleHeroBehaviour.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/flow/UnitLoader.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/EffectManager.h"
#include "battle/presentation/Modeling.h"
#include "battle/presentation/ProfileDummyHero.h"
#include "battle/targeting/SimpleNavigation.h"
#include "battle/units/AttackLooks.h"
#include "battle/units/CharacterData.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FlatFigure.h"
#include "engine/scene/Pool.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "foundation/ExtensionMethods.h"
#include "foundation/GameLayer.h"
#include "foundation/POOL.h"
#include "foundation/Timer.h"
#include "model/config/ConfigEffect.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

DESCRIBE(IdleHeroBehaviour);

namespace {

constexpr float kWalkSpeed = 2.4f, kRunFactor = 1.5f;  // units a second, and how much faster
constexpr float kTurnSpeed = 540;                      // degrees a second
constexpr float kHomeRadius = 0.25f;

float OnGround(Vector3 a, Vector3 b) { return std::hypot(a.x - b.x, a.z - b.z); }

}  // namespace

Ref<IdleHeroBehaviour> IdleHeroBehaviour::Create(const BattleHeroInfo& hero, std::string_view tag) {
    const auto data = std::make_shared<CharacterData>(hero.id);
    const Ref<SceneObject> object = Modeling::LoadPrefab(UnitLoader::ModelOf(*data, hero.skinId), tag);
    object->Add<BaseCharacter>().SetBattleHeroInfo(hero);
    object->Add<SimpleNavigation>();
    IdleHeroBehaviour& figure = object->Add<IdleHeroBehaviour>();
    figure.idxFormation = hero.idx;
    figure.Character().SetIdTeam(tag == "Player" ? 0 : 1);
    figure.SetUp(data);
    return &figure;
}

void IdleHeroBehaviour::SetUp(const std::shared_ptr<CharacterData>& data) {
    BaseCharacter& character = Character();
    character.InitAttribute(data);
    currentHP_ = GenericExtension::rng().Int(4, 7);
    looks_ = LooksOfAttack(GameConfigManager::configEffect->GetConfigById(character.Id()));
    AnimController()->Subscribe(&character);  // its attack speed sets that of the animation
    auto* model = Owner().GetInChildren<ChessPrefabTransformInformation>(true);
    model->GetTransform().SetLocalScale(Vector3(model->LocalScaleInBoard));
}

CharacterAnimatorController* IdleHeroBehaviour::AnimController() const {
    return Owner().GetInChildren<CharacterAnimatorController>(true);
}

void IdleHeroBehaviour::OnEnabled() { Timer::Follow<&IdleHeroBehaviour::DoUpdate>(this); }
void IdleHeroBehaviour::OnDisabled() {
    Timer::Leave<&IdleHeroBehaviour::DoUpdate>(this);
    target_ = nullptr;
    for (const Ref<BaseProjectile>& shot : std::exchange(shots_, {}))
        if (shot) Pool::Of(POOL::KEY).Return(&shot->Owner());
}

void IdleHeroBehaviour::DoUpdate(float step) {
    now_ += step;
    if (onArrived_) {
        if (HasArrived()) std::exchange(onArrived_, nullptr)();
        return;
    }
    if (!RunUpdate || IsDied()) return;
    KeepDistance(step);
    if (!target_ || !IsTargetInRange()) target_ = FindNearestTarget();
    if (!target_) return GoHome();
    if (IsTargetInRange()) return DoAttackTarget();
    if (now_ >= attackEndsAt_) GoTo(target_->GetTransform().Position(), kWalkSpeed, 1);
}

/// Moves the figure aside from friends who stand too close, so that nobody hides another.
void IdleHeroBehaviour::KeepDistance(float step) {
    constexpr float kRoom = 1.9f, kSteps = 1.5f, kToIcons = 1.9f;
    Vector3 place = GetTransform().Position();
    if (!listOwnSide || OnGround(place, holdPosition) < kHomeRadius) return;
    for (const Ref<IdleHeroBehaviour>& friendly : *listOwnSide) {
        if (!friendly || friendly.Get() == this || friendly->IsDied()) continue;
        const Vector3 other = friendly->GetTransform().Position();
        if (OnGround(place, other) >= kRoom) continue;
        const bool isRight = place.x == other.x ? idxFormation % 2 : place.x > other.x;
        place.x += (isRight ? kSteps : -kSteps) * step;
        if (std::abs(place.x) < kToIcons) GetTransform().SetPosition(place);
        return;
    }
}

Ref<IdleHeroBehaviour> IdleHeroBehaviour::FindNearestTarget() const {
    Ref<IdleHeroBehaviour> nearest;
    float least = 99999;
    if (!refListTarget) return nearest;
    for (const Ref<IdleHeroBehaviour>& other : *refListTarget) {
        if (!other || other->IsDied()) continue;
        const float distance = OnGround(GetTransform().Position(), other->GetTransform().Position());
        if (distance < least) least = distance, nearest = other;
    }
    return nearest;
}

// --- On its way

void IdleHeroBehaviour::PutOn(Vector3 place) {
    onArrived_ = nullptr;
    target_ = nullptr;
    GetTransform().SetPosition(place);
    GetTransform().SetRotation(BoardGeometryHexagon::FacingOf(Owner().tag != "Enemy"));
    Owner().Get<SimpleNavigation>()->Stop();
    AnimController()->OnForceIdle();
}

void IdleHeroBehaviour::GoTo(Vector3 place, float speed, float clipSpeed) {
    Character().IsAttacking = false;
    auto* animation = AnimController();
    animation->OnEndAttack();
    if (!animation->IsPlayingMovingState()) animation->OnStartMove(clipSpeed);
    place.y = GetTransform().Position().y;
    Owner().Get<SimpleNavigation>()->MoveTo(place, speed, kTurnSpeed);
}

void IdleHeroBehaviour::Stand() {
    Owner().Get<SimpleNavigation>()->Stop();
    if (auto* animation = AnimController(); animation->IsPlayingMovingState()) animation->OnEndMove();
}

void IdleHeroBehaviour::GoHome() {
    const float distance = OnGround(GetTransform().Position(), holdPosition);
    if (distance >= kHomeRadius) {
        if (now_ >= attackEndsAt_) GoTo(holdPosition, kWalkSpeed, 1);
    } else if (distance > 0 || Character().IsAttacking) {
        Character().IsAttacking = false;
        PutOn(holdPosition);
    }
}

void IdleHeroBehaviour::MoveToPosition(Vector3 place, float timeDelay, std::function<void()> OnCompleted) {
    target_ = nullptr;
    RunUpdate = false;
    Stand();
    After(timeDelay, this, [this, place, OnCompleted] {
        destination_ = place;
        GoTo(place, kWalkSpeed * kRunFactor, kRunFactor);
        onArrived_ = OnCompleted;
    });
}

bool IdleHeroBehaviour::HasArrived() {
    constexpr float kNear = 0.3f;
    return OnGround(GetTransform().Position(), destination_) < kNear;
}

// --- In the fight

bool IdleHeroBehaviour::IsTargetInRange() const {
    static const float cell =
        OnGround(BoardGeometryHexagon::KPointFromGrid({0, 0}), BoardGeometryHexagon::KPointFromGrid({1, 0}));
    const float range = cell * static_cast<float>(Character().charAttr->atkRange);
    return target_ && OnGround(GetTransform().Position(), target_->GetTransform().Position()) <= range;
}

void IdleHeroBehaviour::DoAttackTarget() {
    Stand();
    BaseCharacter& character = Character();
    if (target_->IsDied()) {
        character.IsAttacking = false;
        target_ = nullptr;
        return;
    }
    if (!character.IsAttacking) {
        character.IsAttacking = true;
        return DoNormalAttack();
    }
    if (now_ >= strikesAt_) {
        strikesAt_ = attackEndsAt_ + 1;  // only one strike for each attack
        Strike();
    }
    if (now_ >= attackEndsAt_) DoNormalAttack();
}

void IdleHeroBehaviour::DoNormalAttack() {
    constexpr int kMovements = 3;
    AnimController()->ResetBool();
    AnimController()->OnStartAttack(GenericExtension::rng().Int(0, kMovements), &target_->Owner());
    const BaseCharacter& character = Character();
    const float length = 1 / std::max(character.AttackSpeed(), 0.1f);
    strikesAt_ = now_ + length * character.Data->info.atkPoint;
    attackEndsAt_ = now_ + length;
    Vector3 way = target_->GetTransform().Position() - GetTransform().Position();
    way.y = 0;
    if (Length(way) > 0) GetTransform().SetRotation(LookRotation(way));
}

void IdleHeroBehaviour::Strike() {
    BaseCharacter& character = Character();
    if (character.weaponRange() == WeaponRange::Ranger) {
        if (IsSHoot) DoShootTargetNormalAtk();
        return;
    }
    ShowEffectMeleeAttack();
    target_->OnTakeDamage(character.charAttr->baseAttr.atkDamage, GenericExtension::rng().Coin());
}

void IdleHeroBehaviour::DoShootTargetNormalAtk() {
    const int skin = Character().skinId;
    const std::string name =
        (skin > 0 ? "Skin" + std::to_string(skin) + "_" : std::string()) + looks_.projectileName;
    const auto* model = Owner().GetInChildren<ChessPrefabTransformInformation>(true);
    const Ref<SceneObject> object =
        Pool::Of(POOL::KEY).Spawn(name, model->GetShootPosition(), GetTransform().Rotation());
    if (!object) return;
    BaseProjectile& shot = object->GetOrAdd<BaseProjectile>();
    shot.Init(&Owner(), &target_->Owner());
    shot.speed = looks_.Speed;
    const auto damage = static_cast<float>(Character().charAttr->baseAttr.atkDamage);
    shot.hitInfo = BasicAttackCreater::Create({.dmgDealt = damage,
                                               .preMitigatedDamage = damage,
                                               .dmgType = DamageType::Physical,
                                               .isCritDmg = GenericExtension::rng().Coin()});
    std::erase(shots_, nullptr);  // shots that have landed
    shots_.push_back(&shot);
}

void IdleHeroBehaviour::ShowEffectMeleeAttack() {
    constexpr float kSeconds = 1.5f;
    EffectManager::Show(looks_.hitFx, ProfileDummyHero::Torso(&target_->Character()), kSeconds,
                        looks_.isHitRotate ? GetTransform().Rotation() : kNoRotation);
}

/// Returns true if a number above a figure that stands at `feet` covers none of the menu's texts at the top
/// and the sides.
static bool HasRoomForNumbers(Vector3 feet) {
    constexpr float kHighest = 0.58f, kFromMiddle = 0.3f;  // shares of the screen
    const Ref<Camera> camera = Camera::Main();
    const Vector3 seen = camera ? camera->WorldToViewport(feet) : Vector3(1);
    return seen.y < kHighest && std::abs(seen.x - 0.5f) < kFromMiddle;
}

void IdleHeroBehaviour::OnTakeDamage(int damage, bool isCritical) {
    const Vector3 place = GetTransform().Position();
    if (HasRoomForNumbers(place))
        HUDTextManager::SpawnHUDText(isCritical ? HUDTextType::CRITICAL_DAMAGE : HUDTextType::NORMAL_DAMAGE,
                                     std::to_string(-damage), place);
    if (Owner().tag != "Enemy" || IsDied() || --currentHP_ > 0) return;
    DoDead();
    if (OnFell) OnFell(place);
}

void IdleHeroBehaviour::DoDead() {
    constexpr float kLies = 2.5f, kFadeSeconds = 1.5f, kGone = 4.5f;
    constexpr float kPale = 0.4f, kPales = 0.8f;  // so that it hides nobody who still fights
    BaseCharacter& character = Character();
    character.SetIsDied(true);
    Stand();
    AnimController()->ForceAnimDead();
    const Ref<FlatFigure> figure = Owner().GetInChildren<FlatFigure>(true);
    if (figure) Tween::FadeTo(figure, kPale, kPales);
    After(kLies, this, [this, figure] {
        Owner().GetInChildren<ChessPrefabTransformInformation>(true)->HideShadow();
        if (figure) Tween::FadeTo(figure, 0, kFadeSeconds);
    });
    After(kGone, this, [this] { Destroy(&Owner()); });
}

}  // namespace talvenor
