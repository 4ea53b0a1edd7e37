#include "shop/CurrencyDropAnimation.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/math/Random.h"
#include "engine/scene/Pool.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "foundation/POOL.h"
#include "foundation/Timer.h"
#include "model/shop/CurrencyType.h"

namespace talvenor {

DESCRIBE(CurrencyDropAnimation, MEMBERS(speedDrop, speedMove, speedRotate, duration));

namespace {

Random& Rng() {
    static Random random;
    return random;
}

Ref<SceneObject> MakeDrop(std::string_view name, std::string_view picture) {
    Ref<SceneObject> drop = SceneObject::CreateTemplate(name);
    drop->Add<Box>().SetSizeDelta({44, 44});
    drop->Add<Image>().SetPicture(picture);
    drop->Add<CurrencyDropAnimation>();
    return drop;
}

Vector2 Along(const std::array<Vector2, 4>& c, float t) {
    const float s = 1 - t;
    return s * s * s * c[0] + 3 * t * s * s * c[1] + 3 * t * t * s * c[2] + t * t * t * c[3];
}

}  // namespace

Ref<CurrencyDropAnimation> CurrencyDropAnimation::Spawn(CurrencyType type,
                                                        const Ref<SceneObject>& container) {
    static const Ref<SceneObject> gold = MakeDrop(POOL::DROP_CURRENCY_GOLD, "icon_gold"),
                                  heroExp = MakeDrop(POOL::DROP_CURRENCY_HERO_EXP, "ico_hero_exp");
    if (type != CurrencyType::GOLD && type != CurrencyType::HERO_EXP) return nullptr;
    const Ref<SceneObject> drop =
        Pool::Of(POOL::KEY).Spawn(type == CurrencyType::GOLD ? gold : heroExp, container);
    return drop ? drop->Get<CurrencyDropAnimation>() : nullptr;
}

Box& CurrencyDropAnimation::Place() const { return *Owner().Get<Box>(); }

void CurrencyDropAnimation::SetStartPos(Vector3 world) {
    const Ref<Camera> camera = Camera::Find("MainCamera");
    if (!camera || !camera->IsEnabled()) return;
    const Vector3 onScreen = camera->WorldToScreen(world);
    start_ = Place().ParentBox()->FromScreen({onScreen.x, onScreen.y});
}

void CurrencyDropAnimation::SetDestination(const Ref<Box>& chest) {
    const auto corners = chest->WorldCorners();
    const Vector3 middle = (corners[0] + corners[2]) * 0.5f;
    desPointToMoveBeforeDespawn_ = Place().ParentBox()->FromScreen({middle.x, middle.y});
}

/// Makes two hops to one side. Each step aside is a fifth shorter than the last, and each hop lands at the
/// height where it began.
void CurrencyDropAnimation::ResetWithRandomCurve() {
    changedPath_ = false;
    t_ = t2_ = curDuration_ = 0;
    Random& luck = Rng();
    dirDrop_ = luck.Coin() ? 1 : -1;
    const auto shorter = [](int way) { return static_cast<int>(static_cast<float>(way) * 0.8f); };
    int aside = luck.Int(10, 30);
    const auto next = [&](Vector2 from, float up) {
        const Vector2 to = from + Vector2(static_cast<float>(aside * dirDrop_), up);
        aside = shorter(aside);
        return to;
    };
    const auto hop = [&](Vector2 from, int height) {
        const Vector2 top = next(from, static_cast<float>(height));
        const Vector2 falling = next(top, static_cast<float>(-luck.Int(0, 25)));
        return Path{from, top, falling, {next(falling, 0).x, from.y}};
    };
    const Vector2 scattered(static_cast<float>(luck.Int(0, 20) * dirDrop_),
                            static_cast<float>(luck.Int(-20, 20)));
    p1_ = hop(start_ + scattered, luck.Int(30, 60));
    p2_ = hop(p1_[3], luck.Int(15, 30));
    Place().SetAnchoredPosition(p1_[0]);
    Owner().transform.SetLocalEulerAngles({0, 0, luck.Float(0, 360)});
}

void CurrencyDropAnimation::Despawn() {
    curDuration_ = 0;
    Pool::Of(POOL::KEY).Return(&Owner());
}

void CurrencyDropAnimation::OnEnabled() { Timer::Follow<&CurrencyDropAnimation::DoUpdate>(this); }
void CurrencyDropAnimation::OnDisabled() { Timer::Leave<&CurrencyDropAnimation::DoUpdate>(this); }

void CurrencyDropAnimation::DoUpdate(float step) {
    constexpr float kArrived = 20;
    curDuration_ += step;
    if (curDuration_ < duration) return Hop(step);
    t2_ = std::min(t2_ + step * speedMove, 1.0f);
    const Vector2 place = Place().AnchoredPosition(), way = desPointToMoveBeforeDespawn_ - place;
    Place().SetAnchoredPosition(place + way * t2_);
    if (glm::length(way * (1 - t2_)) <= kArrived) Despawn();
}

void CurrencyDropAnimation::Hop(float step) {
    t_ += step * speedDrop;
    if (t_ >= 1) {
        if (changedPath_) return;  // the coin lies still
        t_ = 0;
        changedPath_ = true;
    }
    Place().SetAnchoredPosition(Along(changedPath_ ? p2_ : p1_, t_));
    Transform& transform = GetTransform();
    const float turned = speedRotate * static_cast<float>(dirDrop_);
    transform.SetLocalEulerAngles(transform.LocalEulerAngles() - Vector3(0, 0, turned));
}

}  // namespace talvenor
