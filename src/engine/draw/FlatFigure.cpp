#include "engine/draw/FlatFigure.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <vector>

#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(FlatFigure, Extends<Renderer>(), Member<&FlatFigure::title>(), Member<&FlatFigure::color>(),
         Member<&FlatFigure::weapon>(), Member<&FlatFigure::height>(), Member<&FlatFigure::showsTitle>());

namespace {

constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kInk = 0.016f;  // the dark line around everything; the figure is 1 high

Color Darker(Color color, float by) { return {color.r * by, color.g * by, color.b * by, color.a}; }

Color FromHue(float hue, float saturation, float value) {
    auto part = [&](float peak) {
        float away = std::abs(std::remainder(hue * 6 - peak, 6.f));
        return value * (1 - saturation * (1 - std::clamp(2 - away, 0.f, 1.f)));
    };
    return {part(0), part(2), part(4)};
}

// Up from the shoulder is 180 degrees, straight ahead 90.
Vector2 Reach(Vector2 from, float degrees, float length) {
    float angle = degrees * kPi / 180;
    return from + Vector2{std::sin(angle), -std::cos(angle)} * length;
}

struct Pose {
    float stride = 0;               // how far the feet are apart, and which is in front
    float arm = 35, otherArm = 10;  // degrees from hanging down
    float lean = 0;                 // of the whole body, degrees forward
    float hop = 0;
    float breath = 0;
    bool isCasting = false, isStunned = false;
    float alpha = 1;
};

Pose PoseOf(const Animator* animator, float phase) {
    float time = Clock::Time() + phase;
    Pose pose;
    pose.breath = std::sin(time * 2.5f) * 0.008f;
    if (!animator) return pose;
    float progress = std::min(1.f, animator->NormalizedTime());
    float loop = animator->NormalizedTime() - std::floor(animator->NormalizedTime());
    if (animator->IsIn("Dead")) {
        pose.lean = -90 * progress * progress;
        pose.alpha = 1 - 0.25f * progress;
    } else if (animator->IsIn("Victory")) {
        pose.hop = std::abs(std::sin(time * 6)) * 0.08f;
        pose.arm = 165, pose.otherArm = 150;
    } else if (animator->GetBool("IsStun")) {
        pose.lean = std::sin(time * 5) * 6;
        pose.isStunned = true;
    } else if (animator->GetBool("IsCastingSkill") || animator->GetBool("IsPerformingSkill")) {
        pose.arm = 120 + std::sin(time * 8) * 8, pose.otherArm = 110;
        pose.isCasting = true;
    } else if (animator->IsIn("Attack") && animator->GetBool("IsAttacking")) {
        // Draws back slowly and strikes fast.
        float blow = loop < 0.4f ? -loop / 0.4f : loop < 0.6f ? (loop - 0.4f) * 10 - 1 : (1 - loop) * 2.5f;
        pose.arm = 90 - blow * 60;
        pose.lean = blow * 12;
    } else if (animator->GetBool("IsMoving")) {
        pose.stride = std::sin(time * 10) * 0.11f;
        pose.arm = 35 - pose.stride * 200, pose.otherArm = pose.stride * 300;
        pose.hop = std::abs(std::cos(time * 10)) * 0.015f;
        pose.lean = 5;
    }
    return pose;
}

// Everything is made of capsules. Drawn dark and a little larger first, they get one common outline.
class Limbs {
public:
    void Add(Vector2 from, Vector2 to, float width, Color color) {
        limbs_.push_back({from, to, width, color});
    }
    void Disc(Vector2 center, float radius, Color color) { Add(center, center, radius * 2, color); }
    void Draw(Painter& painter) const {
        for (const Limb& limb : limbs_) Capsule(painter, limb, kInk, Darker(limb.color, 0.25f));
        for (const Limb& limb : limbs_) Capsule(painter, limb, 0, limb.color);
    }

private:
    struct Limb {
        Vector2 from, to;
        float width;
        Color color;
    };
    static void Capsule(Painter& painter, const Limb& limb, float more, Color color) {
        constexpr int kSteps = 10;
        std::array<Vector2, 2 * kSteps + 2> corners;
        Vector2 along = limb.to - limb.from;
        float angle = std::atan2(along.y, along.x) + kPi / 2, radius = limb.width / 2 + more;
        for (int i = 0; i <= kSteps; ++i) {
            float turn = angle + kPi * static_cast<float>(i) / kSteps;
            Vector2 out = Vector2{std::cos(turn), std::sin(turn)} * radius;
            corners[i] = limb.from + out;
            corners[kSteps + 1 + i] = limb.to - out;
        }
        painter.Polygon(corners, color);
    }
    std::vector<Limb> limbs_;
};

void AddWeapon(Limbs& limbs, FigureWeapon weapon, Vector2 hand, float arm, Color color) {
    const Color steel{0.78f, 0.82f, 0.88f}, wood{0.5f, 0.33f, 0.2f}, gold{0.95f, 0.75f, 0.3f};
    float up = arm + 80;  // the weapon points forward and up from the hand
    Vector2 tip = Reach(hand, up, 0.34f);
    switch (weapon) {
        case FigureWeapon::Sword:
            limbs.Add(Reach(hand, up, 0.05f), tip, 0.045f, steel);
            limbs.Add(Reach(hand, up - 90, 0.06f), Reach(hand, up + 90, 0.06f), 0.03f, gold);
            break;
        case FigureWeapon::Daggers:
            limbs.Add(hand, Reach(hand, up, 0.18f), 0.035f, steel);
            break;
        case FigureWeapon::Axe:
            limbs.Add(Reach(hand, up + 180, 0.08f), tip, 0.03f, wood);
            limbs.Add(Reach(tip, up + 90, 0.03f), Reach(tip, up + 100, 0.09f), 0.12f, steel);
            break;
        case FigureWeapon::Hammer:
            limbs.Add(Reach(hand, up + 180, 0.08f), tip, 0.035f, wood);
            limbs.Add(Reach(tip, up - 90, 0.07f), Reach(tip, up + 90, 0.07f), 0.11f, steel);
            break;
        case FigureWeapon::Staff:
            limbs.Add(Reach(hand, up + 180, 0.25f), tip, 0.03f, wood);
            limbs.Disc(tip, 0.05f,
                       {std::min(1.f, color.r + 0.4f), std::min(1.f, color.g + 0.4f),
                        std::min(1.f, color.b + 0.4f)});
            break;
        case FigureWeapon::Bow:
            for (int i = -2; i < 2; ++i) {
                auto point = [&](int at) {
                    return Reach(hand, arm + at * 35.f, 0.2f) - Reach({0, 0}, arm, 0.13f);
                };
                limbs.Add(point(i), point(i + 1), 0.028f, wood);
            }
            break;
        default:
            break;
    }
}

}  // namespace

void FlatFigure::Draw(Painter& painter, const Camera* camera) {
    const Transform& place = GetTransform();
    auto spot = Spot::Of(place.Position() - lift * kUp, camera);
    if (!spot) return;
    float size = height * place.Scale().y * spot->scale;
    if (!(size > 1) || !painter.IsVisible({spot->place.x - size, spot->place.y - size, 2 * size, 3 * size}))
        return;

    size_t hash = std::hash<std::string>()(title);
    auto choose = [&](int shift, size_t count) { return (hash >> shift) % count; };
    const Color clothes =
        Lit(color.a > 0 ? color : FromHue(static_cast<float>(choose(0, 360)) / 360, 0.6f, 0.8f));
    constexpr Color kSkins[] = {
        {1, 0.86f, 0.73f}, {0.93f, 0.74f, 0.58f}, {0.72f, 0.52f, 0.38f}, {0.62f, 0.78f, 0.56f}};
    const Color skin = Lit(kSkins[choose(9, 8) % 4 == 3 ? choose(12, 4) : choose(9, 3)]);
    const Color hair = Lit(FromHue(static_cast<float>(choose(15, 12)) / 12, choose(19, 3) * 0.35f,
                                   0.35f + choose(21, 4) * 0.18f));
    const Color boots = Darker(clothes, 0.55f);
    FigureWeapon held =
        weapon == FigureWeapon::ByName ? static_cast<FigureWeapon>(2 + choose(25, 6)) : weapon;

    // It turns left and right only, and shows its back when it walks away from the camera.
    Vector3 forward = place.Forward();
    float side = 1;
    bool isBack = false;
    if (camera) {
        side = glm::dot(forward, camera->GetTransform().Right()) < -0.2f ? -1 : 1;
        isBack = glm::dot(forward, camera->GetTransform().Forward()) > 0.5f;
    }
    Pose pose;
    if (!isStone) pose = PoseOf(Owner().GetInChildren<Animator>(), static_cast<float>(choose(30, 100)));

    painter.Fade(pose.alpha * alpha);
    painter.Grey(isStone ? 1 : 0);
    painter.Save();
    painter.Place(Matrix::Of(spot->place, 0, {size, size * 0.35f}));
    painter.Circle({0, 0}, 0.2f, {0, 0, 0, 0.35f});
    painter.Restore();

    painter.Save();
    painter.Place(Matrix::Of(
        spot->place + Vector2{0, pose.hop * size + std::max(0.f, lift) * kSeenHeight * spot->scale}, 0,
        {side * size, size}));
    painter.Place(Matrix::Of({0, 0.04f}, -pose.lean));
    Limbs limbs;
    Vector2 hip{0, 0.3f}, neck{0, 0.6f + pose.breath}, head{0.01f, 0.78f + pose.breath};
    Vector2 shoulder = neck + Vector2{0.09f, -0.06f}, otherShoulder = neck + Vector2{-0.09f, -0.06f};
    Vector2 hand = Reach(shoulder, pose.arm, 0.22f), otherHand = Reach(otherShoulder, pose.otherArm, 0.2f);
    limbs.Add(otherShoulder, otherHand, 0.075f, Darker(clothes, 0.8f));
    limbs.Disc(otherHand, 0.04f, skin);
    if (held == FigureWeapon::Daggers) AddWeapon(limbs, held, otherHand, pose.otherArm, clothes);
    for (float step : {-1.f, 1.f}) {
        Vector2 foot{0.065f * step + pose.stride * step, std::max(0.f, pose.stride * step) * 0.4f + 0.02f};
        limbs.Add(hip + Vector2{0.05f * step, 0}, foot, 0.09f, boots);
        limbs.Add(foot, foot + Vector2{0.03f, 0}, 0.07f, Darker(boots, 0.8f));
    }
    limbs.Add(hip, neck - Vector2{0, 0.09f}, 0.24f, clothes);
    limbs.Add(hip + Vector2{-0.07f, 0.03f}, hip + Vector2{0.07f, 0.03f}, 0.04f,
              {0.85f, 0.7f, 0.35f});  // belt
    size_t hat = choose(34, 5);
    if (hat == 0) limbs.Disc(head + Vector2{-0.03f, -0.03f}, 0.165f, hair);  // long hair
    limbs.Disc(head, 0.155f, hat == 1 ? Darker(clothes, 1.2f) : hair);       // or a hood
    if (!isBack) limbs.Add(head + Vector2{0, -0.045f}, head + Vector2{0.05f, -0.045f}, 0.2f, skin);
    if (hat == 2) {  // horns
        for (float x : {-0.1f, 0.1f})
            limbs.Add(head + Vector2{x, 0.12f}, head + Vector2{x * 1.6f, 0.22f}, 0.035f, {0.93f, 0.9f, 0.8f});
    } else if (hat == 3) {  // a pointed hat
        limbs.Add(head + Vector2{-0.17f, 0.1f}, head + Vector2{0.17f, 0.1f}, 0.04f, clothes);
        limbs.Add(head + Vector2{0, 0.14f}, head + Vector2{-0.04f, 0.27f}, 0.09f, clothes);
    } else if (hat == 4) {  // pointed ears
        for (float x : {-0.14f, 0.14f})
            limbs.Add(head + Vector2{x, 0}, head + Vector2{x * 1.5f, 0.05f}, 0.04f, skin);
    }
    AddWeapon(limbs, held, hand, pose.arm, clothes);
    limbs.Add(shoulder, hand, 0.08f, Darker(clothes, 0.9f));
    limbs.Disc(hand, 0.045f, skin);
    limbs.Draw(painter);
    if (!isBack) {
        for (float x : {-0.02f, 0.08f})
            painter.Circle(head + Vector2{x, -0.035f}, 0.018f, {0.1f, 0.08f, 0.12f});
    }
    if (pose.isCasting) {
        painter.Glow(true);
        float pulse = 0.5f + 0.2f * std::sin(Clock::Time() * 12);
        for (float radius : {0.16f, 0.1f, 0.05f})
            painter.Circle(hand, radius, {clothes.r, clothes.g, clothes.b, pulse * 0.5f});
        painter.Glow(false);
    }
    if (pose.isStunned) {
        for (int i = 0; i < 3; ++i) {
            float turn = Clock::Time() * 4 + static_cast<float>(i) * 2 * kPi / 3;
            painter.Circle(head + Vector2{std::cos(turn) * 0.22f, 0.07f + std::sin(turn) * 0.05f}, 0.04f,
                           {1, 0.9f, 0.3f});
        }
    }
    painter.Restore();

    if (showsTitle && !title.empty()) {
        TextStyle style{.size = std::clamp(size * 0.13f, 14.f, 34.f),
                        .bold = true,
                        .wrap = false,
                        .outline = {0, 0, 0, 0.8f}};
        painter.Text(
            title,
            {spot->place.x - 100, spot->place.y - size * 0.1f - style.size * 1.2f, 200, style.size * 1.2f},
            style);
    }
}

}  // namespace talvenor
