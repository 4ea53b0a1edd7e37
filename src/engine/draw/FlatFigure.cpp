#include "engine/draw/FlatFigure.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <vector>

#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FigureLook.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(FlatFigure, Extends<Renderer>(), MEMBERS(title, height));

namespace {

constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kInk = 0.016f;  // the dark line around everything; the figure is 1 high

Color Darker(Color color, float by) { return {color.r * by, color.g * by, color.b * by, color.a}; }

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
    float time = (animator && animator->isUnscaled ? Clock::UnscaledTime() : Clock::Time()) + phase;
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
        pose.arm = 130, pose.otherArm = -130;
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

void PaintThing(Painter& painter, const FigureThing& thing, Vector2 hand, float arm, Color light) {
    if (thing.picture.empty()) return;
    painter.Save();
    painter.Place(Matrix::Of(hand, (arm - Pose().arm) * thing.follows - thing.turn));
    painter.Image(Pictures::Find(thing.picture),
                  {-thing.grip.x * thing.size, -thing.grip.y * thing.size, thing.size, thing.size}, light);
    painter.Restore();
}

void AddLegs(Limbs& limbs, const FigureLook& look, Vector2 hip, float stride, Color skin, Color clothes) {
    const Color boots = Darker(clothes, 0.55f);
    if (look.below == FigureLegs::Tail) {  // of a snake; it winds as it goes
        Vector2 from = hip;
        constexpr int kParts = 9;
        for (int i = 1; i <= kParts; ++i) {
            float along = static_cast<float>(i) / kParts, left = 1 - along;
            Vector2 to{0.05f * std::sin(along * kPi) - 0.36f * along * along,
                       0.035f + 0.265f * left * left + std::sin(along * 7 + stride * 30) * 0.015f};
            limbs.Add(from, to, 0.2f * look.breadth * (1.05f - 0.85f * along), skin);
            from = to;
        }
        return;
    }
    if (look.below == FigureLegs::Hooves) {  // a horse's body behind the rider's
        Vector2 rear = hip + Vector2{-0.27f, -0.03f};
        limbs.Add(rear + Vector2{-0.06f, 0.05f}, rear + Vector2{-0.14f, -0.1f}, 0.05f, boots);
        for (float step : {-1.f, 1.f})
            limbs.Add(rear + Vector2{0.04f * step, 0}, {rear.x + 0.04f * step - stride * step, 0.02f}, 0.06f,
                      skin);
        limbs.Add(rear, hip, 0.19f, skin);
    }
    for (float step : {-1.f, 1.f}) {
        Vector2 foot{0.065f * step + stride * step, std::max(0.f, stride * step) * 0.4f + 0.02f};
        limbs.Add(hip + Vector2{0.05f * step, 0}, foot, 0.09f, boots);
        limbs.Add(foot, foot + Vector2{0.03f, 0}, 0.07f, Darker(boots, 0.8f));
    }
    if (look.below == FigureLegs::Robe)
        for (float x : {-0.07f, 0.f, 0.07f})
            limbs.Add(hip + Vector2{x * 0.7f, 0}, {x * 1.3f * look.breadth, 0.1f}, 0.14f, clothes);
}

/// It turns left and right only, and shows its back when it walks away from the camera.
struct Facing {
    float side = 1;
    bool isBack = false;

    Facing(Vector3 forward, const Camera* camera) {
        if (camera) {
            side = glm::dot(forward, camera->GetTransform().Right()) < -0.2f ? -1 : 1;
            isBack = glm::dot(forward, camera->GetTransform().Forward()) > 0.5f;
        } else {  // among widgets it begins with its face to the player
            side = forward.x < -0.2f ? -1 : 1;
            isBack = forward.z < -0.5f;
        }
    }
};

void PaintMagic(Painter& painter, Vector2 hand, Color color) {
    painter.Glow(true);
    float pulse = 0.5f + 0.2f * std::sin(Clock::Time() * 12);
    for (float radius : {0.16f, 0.1f, 0.05f})
        painter.Circle(hand, radius, {color.r, color.g, color.b, pulse * 0.5f});
    painter.Glow(false);
}

void PaintStars(Painter& painter, Vector2 head) {
    for (int i = 0; i < 3; ++i) {
        float turn = Clock::Time() * 4 + static_cast<float>(i) * 2 * kPi / 3;
        painter.Circle(head + Vector2{std::cos(turn) * 0.22f, 0.07f + std::sin(turn) * 0.05f}, 0.04f,
                       {1, 0.9f, 0.3f});
    }
}

}  // namespace

const FigureLook* FlatFigure::Look() {
    if (!look_ || known_ != title) look_ = FigureLook::Of(title), known_ = title;
    return look_.Get();
}

void FlatFigure::Draw(Painter& painter, const Camera* camera) {
    const Transform& place = GetTransform();
    auto spot = Spot::Of(place.Position() - lift * kUp, camera);
    if (!spot) return;
    float size = height * place.Scale().y * spot->scale;
    if (!(size > 1) || !painter.IsVisible({spot->place.x - size, spot->place.y - size, 2 * size, 3 * size}))
        return;

    const FigureLook* look = Look();
    if (!look) return;
    const Color light = Lit({}), skin = Lit(look->skin), clothes = Lit(look->clothes), trim = Lit(look->trim);
    size *= look->size;

    const auto [side, isBack] = Facing(place.Forward(), camera);
    Pose pose;
    if (!isStone)
        pose = PoseOf(Owner().GetInChildren<Animator>(),
                      static_cast<float>(std::hash<std::string>()(title) % 100));

    painter.Fade(pose.alpha * alpha);
    painter.Grey(isStone ? 1 : 0);
    painter.Save();
    painter.Place(Matrix::Of(spot->place, 0, {size, size * 0.35f}));
    if (ring.a > 0) painter.Circle({0, 0}, 0.29f, ring);
    painter.Circle({0, 0}, 0.2f, {0, 0, 0, 0.35f});
    painter.Restore();

    painter.Save();
    painter.Place(Matrix::Of(
        spot->place + Vector2{0, pose.hop * size + std::max(0.f, lift) * kSeenHeight * spot->scale}, 0,
        {side * size, size}));
    painter.Place(Matrix::Of({0, 0.04f}, -pose.lean));
    // A head is a circle of 17 in a picture of 80, with room for hats above and ears beside it.
    constexpr float kHead = 0.76f, kBack = 0.83f;
    const float breadth = 0.09f * look->breadth;
    Vector2 hip{0, 0.3f}, neck{0, 0.6f + pose.breath}, head{0.01f, 0.77f + pose.breath};
    Vector2 shoulder = neck + Vector2{breadth, -0.06f}, otherShoulder = neck + Vector2{-breadth, -0.06f};
    Vector2 hand = Reach(shoulder, pose.arm, 0.22f), otherHand = Reach(otherShoulder, pose.otherArm, 0.2f);
    auto paintBack = [&] {
        if (!look->back.empty())
            painter.Image(Pictures::Find(look->back),
                          {neck.x - kBack / 2, neck.y - kBack * 0.62f, kBack, kBack}, light);
    };
    if (!isBack) paintBack();
    Limbs body;
    body.Add(otherShoulder, otherHand, 0.075f, Darker(clothes, 0.8f));
    body.Disc(otherHand, 0.04f, skin);
    AddLegs(body, *look, hip, pose.stride, skin, clothes);
    for (float x : {-1.f, 1.f})
        body.Add(hip + Vector2{x * (breadth - 0.09f), 0}, neck + Vector2{x * (breadth - 0.09f), -0.09f},
                 0.24f, clothes);
    body.Add(hip + Vector2{-breadth, 0.03f}, hip + Vector2{breadth, 0.03f}, 0.04f, trim);  // belt
    body.Draw(painter);
    if (isBack) paintBack();
    PaintThing(painter, look->left, otherHand, pose.otherArm, light);
    painter.Image(Pictures::Find(isBack ? look->behind : look->head),
                  {head.x - kHead / 2, head.y - kHead * 34 / 80, kHead, kHead}, light);
    PaintThing(painter, look->right, hand, pose.arm, light);
    Limbs arm;
    arm.Add(shoulder, hand, 0.08f, Darker(clothes, 0.9f));
    arm.Disc(hand, 0.045f, skin);
    arm.Draw(painter);
    if (pose.isCasting) PaintMagic(painter, hand, clothes);
    if (pose.isStunned) PaintStars(painter, head);
    painter.Restore();
}

}  // namespace talvenor
