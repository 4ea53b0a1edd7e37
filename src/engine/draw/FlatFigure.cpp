#include "engine/draw/FlatFigure.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FigureLook.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/math/Numbers.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(FlatFigure, Extends<Renderer>(), MEMBERS(title, height));

namespace {

/// The size of a body part's picture, and the place of its joint, measured from the lower left corner. They
/// match the pictures that content/make-pictures cuts. A figure is about 100 units high. Heads are drawn
/// larger than the rest, so that one can see their faces in fights.
struct Part {
    Vector2 size, joint;
};
constexpr float kUnit = 0.0095f, kNeckToHead = 0.17f;
constexpr Part kHead{{90, 90}, {45, 38.3f}}, kTorso{{64, 76}, {32, 66}}, kLimb{{52, 68}, {20, 46}},
    kLeg{{36, 44}, {14, 38}}, kBelow{{100, 74}, {54, 38}};

Color Darker(Color color, float by) { return {color.r * by, color.g * by, color.b * by, color.a}; }

// Returns the end of an arm. At 0 degrees the arm hangs down, at 90 it points forward, at 180 up.
Vector2 EndOfArm(Vector2 from, float degrees, float length) {
    float angle = degrees * kPi / 180;
    return from + Vector2{std::sin(angle), -std::cos(angle)} * length;
}

constexpr float kRest = FigurePose::kRest;

double TimeOf(const Animator* animator) {
    return animator && animator->isUnscaled ? Clock::UnscaledTime() : Clock::Time();
}

FigurePose PoseOf(const Animator* animator, float phase) {
    using enum FigurePose::Kind;
    const double time = TimeOf(animator) + phase;
    FigurePose pose;
    pose.breath = std::sin(time * 2.5f) * 0.008f;
    pose.lean = std::sin(time * 1.25f) * 1.5f;
    constexpr double kBetweenBlinks = 3.7, kBlink = 0.12;  // seconds
    pose.areEyesClosed = std::fmod(time, kBetweenBlinks) < kBlink;
    if (!animator) return pose;
    float progress = std::min(1.f, animator->NormalizedTime());
    float loop = animator->NormalizedTime() - std::floor(animator->NormalizedTime());
    if (animator->IsIn("Dead")) {
        pose.kind = Dead;
        pose.fall = -90 * progress * progress;
        pose.alpha = 1 - 0.25f * progress;
        pose.areEyesClosed = true;
    } else if (animator->IsIn("Victory")) {
        pose.kind = Victory;
        pose.hop = std::abs(std::sin(time * 6)) * 0.08f;
        pose.arm = 130, pose.otherArm = -130;
    } else if (animator->IsIn("Beaten")) {
        pose.kind = Beaten;
        pose.kneel = pose.bow = 1;
        pose.lean = 10;
        pose.arm = 12, pose.otherArm = -8;
        pose.areEyesClosed = true;
    } else if (animator->GetBool("IsStun")) {
        pose.kind = Stun;
        pose.fall = std::sin(time * 5) * 6;
    } else if (animator->GetBool("IsCastingSkill") || animator->GetBool("IsPerformingSkill")) {
        pose.kind = Cast;
        pose.arm = 120 + std::sin(time * 8) * 8, pose.otherArm = 110;
    } else if (animator->IsIn("Attack")) {
        pose.kind = Attack;
        // Draws back slowly and strikes fast.
        float blow = loop < 0.4f ? -loop / 0.4f : loop < 0.6f ? (loop - 0.4f) * 10 - 1 : (1 - loop) * 2.5f;
        constexpr int kCritical = 0, kUpward = 2;
        const int kind = animator->GetInt("AttackIndex");
        pose.arm = kind == kCritical ? 90 - blow * 95 : kind == kUpward ? 75 + blow * 55 : 90 - blow * 60;
        pose.lean = blow * (kind == kCritical ? 24 : 15);
        pose.swing = 75 * std::max(0.f, kind == kUpward ? -blow : blow);
        pose.spread = std::max(0.f, blow) * 0.05f;
    } else if (animator->GetBool("IsMoving")) {
        pose.kind = Move;
        pose.stride = std::sin(time * 10) * 0.11f;
        pose.arm = kRest - pose.stride * 200, pose.otherArm = pose.stride * 300 - 15;
        pose.hop = std::abs(std::cos(time * 10)) * 0.015f;
        pose.lean = 5;
    }
    return pose;
}

FigurePose Between(const FigurePose& from, const FigurePose& to, float share) {
    FigurePose pose = to;
    if (share >= 1) return pose;
    for (auto part : {&FigurePose::stride, &FigurePose::spread, &FigurePose::arm, &FigurePose::otherArm,
                      &FigurePose::swing, &FigurePose::lean, &FigurePose::fall, &FigurePose::kneel,
                      &FigurePose::bow, &FigurePose::hop, &FigurePose::alpha})
        pose.*part = from.*part + (to.*part - from.*part) * share;
    return pose;
}

/// Paints the pictures of a figure. If `line` is set, paints plain shapes instead that are larger by this
/// width: drawn below the pictures, they make an outline around the whole figure.
struct Brush {
    Painter& painter;
    Color color;
    bool isLarge;
    float line = 0;

    void Image(const std::string& name, Rect area, float shade = 1) const {
        const PictureRef picture = isLarge ? Pictures::FindLarge(name) : Pictures::Find(name);
        if (line == 0) return painter.Image(picture, area, Darker(color, shade));
        const Vector2 pixel{area.width / static_cast<float>(picture->Width()),
                            area.height / static_cast<float>(picture->Height())};
        for (Hull hull : picture->Hulls()) {
            for (size_t i = 0; i < hull.size(); ++i) {
                const float angle = 2 * kPi * static_cast<float>(i) / hull.size();
                hull[i] = Vector2{area.x, area.Top()} + Vector2{hull[i].x, -hull[i].y} * pixel +
                          Vector2{std::sin(angle), std::cos(angle)} * line;
            }
            painter.Polygon(hull, color);
        }
    }

    /// Paints a part of the body that hangs from a joint. A `side` of -1 mirrors it.
    void Limb(const Part& part, const std::string& picture, Vector2 place, float turn = 0, float side = 1,
              float shade = 1) const {
        painter.Save();
        painter.Place(Matrix::Of(place, turn, {side, 1}));
        const Vector2 joint = part.joint * kUnit, size = part.size * kUnit;
        Image(picture, {-joint.x, -joint.y, size.x, size.y}, shade);
        painter.Restore();
    }

    void Thing(const FigureThing& thing, Vector2 hand, float arm, float swing = 0) const {
        if (thing.picture.empty()) return;
        const bool isSwung = thing.follows > 0 && thing.follows < 1;  // unlike bows and guns
        painter.Save();
        painter.Place(Matrix::Of(hand, (arm - kRest) * thing.follows - (isSwung ? swing : 0)));
        Image(thing.picture,
              {-thing.grip.x * thing.size, -thing.grip.y * thing.size, thing.size, thing.size});
        painter.Restore();
    }

    void Legs(const FigureLook& look, const FigurePose& pose) const {
        const Vector2 hip{0, look.hip};
        const float apart = 0.03f + 0.3f * look.shoulder.x + pose.spread, swing = pose.stride * 200;
        const bool isRider = !look.below.empty() && !look.leg.empty();
        constexpr float kRear = -0.36f, kFarther = 0.02f, kKneeling = 75;
        const auto paintLegs = [&](float x) {
            for (const float step : {-1.0f, 1.0f})
                Limb(kLeg, look.leg, hip + Vector2{x + apart * step, step < 0 ? kFarther : 0},
                     swing * step - kKneeling * pose.kneel, 1, step < 0 ? 0.8f : 1);
        };
        if (isRider) paintLegs(kRear);
        if (!look.below.empty()) Limb(kBelow, look.below, hip, isRider ? 0 : pose.stride * 60);
        if (!look.leg.empty()) paintLegs(0);
    }
};

/// Returns the size of a figure that is shown among widgets. There, large and small figures take nearly the
/// same room.
float SizeAlone(const FigureLook& look) {
    constexpr float kHead = 0.36f, kEvened = 0.8f;
    return look.size * std::pow(look.size * (look.neck + kHead), -kEvened);
}

/// Figures only look left or right, and show their back when they walk away from the camera.
struct Facing {
    float side = 1;
    bool isBack = false;

    Facing(Vector3 forward, const Camera* camera) {
        if (camera) {
            side = glm::dot(forward, camera->GetTransform().Right()) < -0.2f ? -1 : 1;
            isBack = glm::dot(forward, camera->GetTransform().Forward()) > 0.5f;
        } else {  // among widgets an unturned figure faces the player
            side = forward.x < -0.2f ? -1 : 1;
            isBack = forward.z < -0.5f;
        }
    }
};

void PaintMagic(Painter& painter, Vector2 hand, Color color) {
    const float size = 0.26f + 0.04f * std::sin(Clock::Time() * 12);
    painter.Image(Pictures::Find("Theme/spark"), {hand.x - size / 2, hand.y - size / 2, size, size},
                  {(color.r + 2) / 3, (color.g + 2) / 3, (color.b + 2) / 3, 1});
}

void PaintStars(Painter& painter, Vector2 head) {
    for (int i = 0; i < 3; ++i) {
        const double turn = Clock::Time() * 4 + static_cast<float>(i) * 2 * kPi / 3;
        const Vector2 place = head + Vector2{std::cos(turn) * 0.26f, 0.12f + std::sin(turn) * 0.06f};
        painter.Image(Pictures::Find("Icons/star"), {place.x - 0.06f, place.y - 0.06f, 0.12f, 0.12f});
    }
}

}  // namespace

const FigureLook* FlatFigure::Look() {
    if (!look_ || lookTitle_ != title) look_ = FigureLook::Of(title), lookTitle_ = title;
    return look_.Get();
}

std::optional<ScreenPoint> FlatFigure::ScreenPointAbove(Vector3 world, const Camera* camera, float lowest) {
    if (!camera) return ScreenPoint::Of(world, camera);
    const float height = std::max(world.y, lowest), above = std::max(0.0f, height - 1);
    auto spot = ScreenPoint::Of({world.x, 0, world.z}, camera);
    if (spot) spot->place.y += (kChest * (height - above) + kSeenHeight * above) * spot->scale;
    return spot;
}

float FlatFigure::SideOf(Vector3 forward, const Camera* camera) { return Facing(forward, camera).side; }

float FlatFigure::Top() {
    const FigureLook* look = Look();
    if (!look) return height;
    const PictureRef head = Pictures::Find(look->head);
    const float shown = 1 - head->Seen().y / static_cast<float>(head->Height());  // of the picture's height
    return height * GetTransform().Scale().y * look->size *
           (look->neck + kNeckToHead + (kHead.size.y * shown - kHead.joint.y) * kUnit);
}

float FlatFigure::Size() {
    const FigureLook* look = Look();
    return look ? look->size : 1;
}

/// Blends from the last pose to the new one, as fast as the animator fades.
FigurePose FlatFigure::Pose() {
    const Animator* animator = Owner().GetInChildren<Animator>();
    const FigurePose pose = PoseOf(animator, static_cast<float>(std::hash<std::string>()(title) % 100));
    const int begun = animator ? animator->PlayCount() : 0;
    const double now = TimeOf(animator);
    if (pose.kind != pose_.kind || begun != playCount_) {
        constexpr float kUntold = 0.15f;  // seconds to blend if the animator's state is the same
        fade_ = animator && begun != playCount_ ? animator->Fade() : kUntold;
        previousPose_ = pose_, playCount_ = begun, changed_ = now;
    }
    return Between(previousPose_, pose, fade_ > 0 ? (now - changed_) / fade_ : 1);
}

void FlatFigure::Draw(Painter& painter, const Camera* camera) {
    const Transform& place = GetTransform();
    auto spot = ScreenPoint::Of(place.Position() + tremble - lift * kUp, camera);
    if (!spot) return;
    float size = height * place.Scale().y * spot->scale;
    if (!(size > 1) || !painter.IsVisible({spot->place.x - size, spot->place.y - size, 2 * size, 3 * size}))
        return;

    const FigureLook* look = Look();
    if (!look) return;
    const Color tint = Darker(WithMaterial({}), light);
    size *= camera ? look->size : SizeAlone(*look);

    constexpr float kMoment = 0.1f;  // seconds
    auto [side, isBack] = Facing(place.Forward(), camera);
    // A figure that only looks aside for a moment doesn't turn.
    if (side == side_ || Clock::Time() - lastFacedSideAt_ > kMoment)
        side_ = side, lastFacedSideAt_ = Clock::Time();
    side = side_;
    const FigurePose& pose = pose_ = isStone ? FigurePose() : Pose();
    if (!look->below.empty()) pose_.kneel = 0;  // riders and snakes only hang their heads

    painter.Fade(pose.alpha * alpha);
    painter.Grey(isStone ? 1 : 0);
    painter.Save();
    painter.Place(Matrix::Of(spot->place, 0, {size, size * 0.35f}));
    const float broad = 0.14f + 0.6f * look->shoulder.x;
    if (ring.a > 0) painter.Circle({0, 0}, broad + 0.09f, ring);
    painter.Circle({0.2f * broad, 0.1f * broad}, 1.15f * broad,
                   {0, 0, 0, 0.35f});  // light comes from the left
    painter.Restore();

    constexpr float kFlinches = 0.16f, kSquashed = 0.1f;  // seconds, and a share of its size
    const float flinch =
        flinch_ * std::max(0.0f, 1 - static_cast<float>(Clock::Time() - flinchedAt_) / kFlinches);
    painter.Save();
    const float up = pose.hop - 0.6f * look->hip * pose.kneel;
    painter.Place(
        Matrix::Of(spot->place + Vector2{0, up * size + std::max(0.f, lift) * kSeenHeight * spot->scale}, 0,
                   Vector2{side * (1 + kSquashed * flinch), 1 - kSquashed * flinch} * size));
    painter.Place(Matrix::Of({0, 0.04f}, -pose.fall));
    constexpr float kLarge = 420;
    const bool isLarge = size > kLarge;
    // Cloaks and wings get larger with the shoulders.
    const float backSize = 0.72f + 1.9f * look->shoulder.x;
    // Leaning forward only shifts the upper body, because drawing it rotated would take too much time for a
    // small effect.
    const Vector2 leaning{std::sin(pose.lean * kPi / 180) * (look->neck - look->hip), 0};
    const Vector2 neck = leaning + Vector2{0, look->neck + pose.breath},
                  head = neck + Vector2{0.01f + 0.05f * pose.bow, kNeckToHead - 0.04f * pose.bow};
    const Vector2 shoulder = neck + look->shoulder,
                  otherShoulder = shoulder - Vector2{2 * look->shoulder.x, 0};
    const Vector2 hand = EndOfArm(shoulder, pose.arm, look->arm),
                  otherHand = EndOfArm(otherShoulder, pose.otherArm, look->arm);
    const std::string& face = pose.bow > 0 && !look->headBeaten.empty()           ? look->headBeaten
                              : pose.areEyesClosed && !look->headBlinking.empty() ? look->headBlinking
                                                                                  : look->head;
    const auto paint = [&](const Brush& brush) {
        const auto paintBack = [&] {
            if (!look->back.empty())
                brush.Image(look->back,
                            {neck.x - backSize / 2, neck.y - backSize * 0.62f, backSize, backSize});
        };
        if (!isBack) paintBack();
        brush.Limb(kLimb, look->limb, otherShoulder, pose.otherArm + kRest, -1, 0.85f);
        brush.Legs(*look, pose);
        brush.Limb(kTorso, isBack ? look->torsoBehind : look->torso, leaning + Vector2{0, look->neck});
        if (isBack) paintBack();
        brush.Thing(look->left, otherHand, pose.otherArm);
        brush.Limb(kHead, isBack ? look->headBehind : face, head, -22 * pose.bow);
        brush.Thing(look->right, hand, pose.arm, pose.swing);
        brush.Limb(kLimb, look->limb, shoulder, pose.arm - kRest);
    };
    constexpr float kLine = 0.022f;  // same for figures of all sizes
    if (ring.a > 0 && alpha * tint.a == 1)
        paint({painter, Darker({ring.r, ring.g, ring.b, 1}, light), isLarge, kLine / look->size});
    paint({painter, tint, isLarge});
    if (flinch > 0) {
        constexpr float kGlow = 0.6f;  // a stronger one would hide the face
        painter.Glow(true);
        paint({painter, {1, 1, 1, kGlow * flinch}, isLarge});
        painter.Glow(false);
    }
    if (pose.kind == FigurePose::Kind::Cast) PaintMagic(painter, hand, look->magic);
    if (pose.kind == FigurePose::Kind::Stun) PaintStars(painter, head);
    painter.Restore();
}

}  // namespace talvenor
