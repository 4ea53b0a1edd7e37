#include "battle/presentation/PlainEffect.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/EffectFollow.h"
#include "battle/presentation/Modeling.h"
#include "battle/units/CCharacter.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FlatFigure.h"
#include "engine/draw/Painter.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(PlainEffect, Extends<Renderer>(), MEMBERS(kind, color));

namespace {

constexpr Vector2 kChest{0, 0.95f};  // of a unit; its feet are at 0
constexpr float kHighestHit = 1.5f;  // of a standing unit; a higher one was thrown up

Color Faded(Color color, float alpha) { return {color.r, color.g, color.b, color.a * alpha}; }
Color Paler(Color color) { return {(color.r + 1) / 2, (color.g + 1) / 2, (color.b + 1) / 2, color.a}; }
Vector2 Around(float angle) { return {std::cos(angle), std::sin(angle)}; }
float Fraction(float value) { return value - std::floor(value); }

/// Draws a flash, and pointed rays that fly off.
void DrawHit(Painter& painter, float age, Color color) {
    const float share = age / 0.35f;
    if (share >= 1) return;
    const float left = 1 - share * share;
    for (int i = 0; i < 8; ++i) {
        const Vector2 way = Around(static_cast<float>(i) * kPi / 4 + 0.3f), side{-way.y, way.x};
        const Vector2 from = kChest + way * (0.12f + 0.5f * share);
        painter.Polygon(std::array{from + side * (0.11f * left), from - side * (0.11f * left),
                                   from + way * ((i % 2 ? 0.3f : 0.55f) * left)},
                        color);
    }
    painter.Circle(kChest, 0.27f * left, color);
    painter.Circle(kChest, 0.17f * left, {1, 1, 1, 1});
}

/// Draws the arc of a blade across the body.
void DrawSlash(Painter& painter, float age, Color color) {
    constexpr int kParts = 12;
    const float share = age / 0.3f;
    if (share >= 1) return;
    // Half-transparent pieces that overlap look like rungs, and so do fine gaps between pieces. So each
    // overlaps the next one just enough to hide the gap.
    constexpr float kHair = 0.02f;  // the overlap, as a share of a piece
    const float alpha = 1 - share * share;
    const auto edge = [](float i, float side) {
        const float way = i / kParts;
        const float breadth = 0.03f + 0.13f * std::sin(kPi * way);
        return kChest + Vector2{-0.25f, -0.15f} + Around(1.9f - 2.4f * way) * (0.62f + side * breadth);
    };
    const int end = static_cast<int>(kParts * std::min(1.0f, share * 2.5f));
    for (int i = 0; i < end; ++i) {
        const float from = static_cast<float>(i), to = from + 1 + kHair * alpha;
        painter.Polygon(std::array{edge(from, 0.5f), edge(to, 0.5f), edge(to, -0.5f), edge(from, -0.5f)},
                        Faded(color, alpha));
    }
}

/// Draws flames or bubbles that rise from a unit.
void DrawBurn(Painter& painter, float age, Color color) {
    constexpr int kPuffs = 9;
    for (int i = 0; i < kPuffs; ++i) {
        const float own = static_cast<float>(i), rise = Fraction(age * 1.3f + own * 0.37f);
        const Vector2 place{0.36f * std::sin(own * 2.4f) + 0.05f * std::sin(age * 9 + own),
                            0.2f + rise * 1.5f};
        const float size = 0.19f * (1 - rise * 0.8f);
        painter.Circle(place, size, Faded(color, 0.75f * (1 - rise)));
        painter.Circle(place - Vector2{0, size * 0.2f}, size * 0.5f, Faded(Paler(color), 0.8f * (1 - rise)));
    }
}

/// Draws a bubble, which is denser towards its edge.
void DrawShield(Painter& painter, float age, Color color) {
    const Vector2 size = Vector2{0.74f, 1.02f} * (1 + 0.03f * std::sin(age * 5));
    painter.Polygon(PlainEffect::Ellipse(kChest, size), Faded(color, 0.16f));
    for (const auto& [inner, alpha] :
         {std::pair(0.97f, 0.55f), std::pair(0.91f, 0.4f), std::pair(0.85f, 0.3f)})
        painter.Outline(PlainEffect::Ellipse(kChest, size * inner), 0.06f, Faded(Paler(color), alpha));
    painter.Line(kChest + Vector2{-0.42f, 0.45f}, kChest + Vector2{-0.25f, 0.72f}, 0.09f, {1, 1, 1, 0.9f});
}

/// Draws crosses that rise and fade. The upright bar has two parts, which only just reach into the other bar,
/// or else the middle would be brighter.
void DrawHeal(Painter& painter, float age, Color color) {
    for (int i = 0; i < 5; ++i) {
        const float own = static_cast<float>(i), rise = Fraction(age + own * 0.23f);
        const Vector2 place{0.5f * std::sin(own * 2.1f), 0.3f + rise * 1.5f};
        const Color now = Faded(color, std::min(1.0f, 2 - 2 * rise));
        painter.Line(place - Vector2{0.1f, 0}, place + Vector2{0.1f, 0}, 0.07f, now);
        for (const float y : {-1.0f, 1.0f})
            painter.Line(place + Vector2{0, 0.032f * y}, place + Vector2{0, 0.1f * y}, 0.07f, now);
    }
}

/// Draws arrow heads beside a unit, which rise or fall.
void DrawArrows(Painter& painter, float age, Color color, float way) {
    for (int i = 0; i < 6; ++i) {
        const int row = i / 2;
        const float side = i % 2 ? 0.58f : -0.58f, gone = Fraction(age * 1.2f + static_cast<float>(row) / 3);
        const Vector2 tip{side, 1.05f + way * (gone - 0.5f) * 1.3f};
        const Color now = Faded(color, std::min(1.0f, 2 - 2 * gone));
        const float ends = tip.y - 0.11f * way;
        painter.Outline(std::array{Vector2{side - 0.11f, ends}, tip, Vector2{side + 0.11f, ends}}, 0.06f, now,
                        false);
    }
}

/// Draws the frog that a unit becomes under a hex. It hops.
void DrawFrog(Painter& painter, float age, Color color) {
    constexpr Color kDark{0.1f, 0.08f, 0.14f, 1};
    const Vector2 feet{0, 0.25f * std::abs(std::sin(age * 7))};
    for (const float side : {-1.0f, 1.0f}) {
        painter.Circle(feet + Vector2{0.27f * side, 0.1f}, 0.14f, color);
        painter.Circle(feet + Vector2{0.17f * side, 0.6f}, 0.13f, color);
    }
    painter.Circle(feet + Vector2{0, 0.32f}, 0.3f, color);
    painter.Circle(feet + Vector2{0, 0.24f}, 0.19f, Paler(color));
    for (const float side : {-1.0f, 1.0f}) {
        painter.Circle(feet + Vector2{0.17f * side, 0.62f}, 0.08f, {1, 1, 1, 1});
        painter.Circle(feet + Vector2{0.17f * side, 0.62f}, 0.04f, kDark);
    }
    painter.Line(feet + Vector2{-0.12f, 0.4f}, feet + Vector2{0.12f, 0.4f}, 0.04f, kDark);
}

/// Draws the sight of a gun, which closes in on a unit.
void DrawAim(Painter& painter, float age, Color color) {
    const float size = 0.5f + 0.5f * std::max(0.0f, 1 - age * 5);
    painter.Outline(PlainEffect::Ellipse(kChest, Vector2(size)), 0.08f, color);
    for (int i = 0; i < 4; ++i) {
        const Vector2 way = Around(static_cast<float>(i) * kPi / 2) * size;
        painter.Line(kChest + way * 0.45f, kChest + way * 1.35f, 0.08f, color);
    }
}

/// Draws a bird that swoops down on a unit and rises again.
void DrawHawk(Painter& painter, float age, Color color) {
    const float share = age / 0.5f, side = 2 * share - 1;
    if (share >= 1) return;
    painter.Place(
        Matrix::Of(kChest + Vector2{1.3f * side, 0.2f + 1.1f * side * side}, 0.6f * side, Vector2(1)));
    const float tip = 0.2f + 0.2f * std::sin(age * 30);
    const Color wing = Faded(color, std::min(1.0f, 4 - 4 * share));
    for (const float x : {-1.0f, 1.0f})
        painter.Polygon(
            std::array<Vector2, 4>{
                {{0, 0.12f}, {0.35f * x, 0.12f + tip}, {0.75f * x, tip - 0.1f}, {0, -0.12f}}},
            wing);
    painter.Line({-0.28f, 0}, {0.25f, 0}, 0.2f, wing);
    painter.Circle({0.32f, 0.03f}, 0.12f, Paler(wing));
    painter.Line({0.4f, 0.02f}, {0.52f, -0.04f}, 0.06f, {1, 0.8f, 0.3f, wing.a});
}

/// Draws a carved post with two faces, which shoots up from the ground.
void DrawTotem(Painter& painter, float age, Color color) {
    constexpr Color kDark{0.1f, 0.08f, 0.14f, 1};
    painter.Place(Matrix::Of({0, 0}, 0, {1, std::min(1.0f, age * 8)}));
    painter.Polygon(std::array<Vector2, 4>{{{-0.75f, 1.4f}, {0.75f, 1.4f}, {0.5f, 1.1f}, {-0.5f, 1.1f}}},
                    color);
    for (const float foot : {0.0f, 0.8f}) {
        const std::array<Vector2, 4> head{
            {{-0.26f, foot}, {0.26f, foot}, {0.34f, foot + 0.76f}, {-0.34f, foot + 0.76f}}};
        painter.Polygon(head, Paler(color));
        painter.Outline(head, 0.05f, kDark);
        for (const float side : {-1.0f, 1.0f}) painter.Circle({0.14f * side, foot + 0.5f}, 0.07f, kDark);
        painter.Line({-0.14f, foot + 0.22f}, {0.14f, foot + 0.22f}, 0.08f, kDark);
    }
}

}  // namespace

std::array<Vector2, 28> PlainEffect::Ellipse(Vector2 middle, Vector2 radii) {
    std::array<Vector2, 28> edge;
    for (size_t i = 0; i < edge.size(); ++i)
        edge[i] = middle + Around(2 * kPi * static_cast<float>(i) / edge.size()) * radii;
    return edge;
}

void PlainEffect::DrawIce(Painter& painter) {
    constexpr Color kIce{0.65f, 0.88f, 1, 0.45f}, kEdge{0.96f, 0.96f, 1, 1};
    const std::array<Vector2, 6> block{
        {{-0.55f, -0.05f}, {0.55f, -0.05f}, {0.62f, 0.9f}, {0.35f, 1.95f}, {-0.3f, 2}, {-0.62f, 1}}};
    painter.Polygon(block, kIce);
    painter.Outline(block, 0.05f, kEdge);
    painter.Line({-0.35f, 1.1f}, {-0.12f, 1.7f}, 0.07f, kEdge);
}

/// Returns the unit that the effect is on, if any.
const CCharacter* PlainEffect::Wearer() const {
    const EffectFollow* follow = Owner().Get<EffectFollow>();
    return (follow && follow->target ? *follow->target : Owner()).GetInParents<CCharacter>();
}

float PlainEffect::Opacity() const {
    // Effects on the ground don't fade with a unit, and a frog is the unit itself.
    if (IsOnGround() || kind == PlainEffectKind::Chain || kind == PlainEffectKind::Frog) return 1;
    const CCharacter* unit = Wearer();
    if (!unit) return 1;
    const FlatFigure* body = unit->Owner().GetInChildren<FlatFigure>();
    return body ? body->alpha : 0;
}

void PlainEffect::OnEnabled() { began_ = Clock::Time(); }

void PlainEffect::Draw(Painter& painter, const Camera* camera) {
    constexpr float kFadeSeconds = 0.25f;
    const float age = Clock::Time() - began_;
    if (const EffectBehaviour* life = Owner().Get<EffectBehaviour>())
        painter.Fade(std::clamp(life->Remaining() / kFadeSeconds, 0.0f, 1.0f));
    painter.Fade(Opacity());
    if (IsOnGround()) return DrawOnGround(painter, camera, age);
    if (kind == PlainEffectKind::Chain) return DrawChain(painter, camera);
    // Figures stand upright on the screen, so effects on them are placed by the ground below.
    const Vector3 place = GetTransform().Position();
    const auto spot = ScreenPoint::Of({place.x, 0, place.z}, camera);
    if (!spot) return;
    const float height = std::max(0.0f, place.y - kHighestHit) * FlatFigure::kSeenHeight * spot->scale;
    const CCharacter* unit = Wearer();  // which grows during its ultimate
    const FlatFigure* body = unit ? unit->Owner().GetInChildren<FlatFigure>() : nullptr;
    const float larger = body ? body->height / Modeling::kHeight : camera ? Modeling::kLargerOnBoard : 1;
    const float size = spot->scale * GetTransform().Scale().x * larger;
    const float side =
        kind == PlainEffectKind::Slash ? FlatFigure::SideOf(GetTransform().Forward(), camera) : 1;
    painter.Place(Matrix::Of(spot->place + Vector2{0, height}, 0, {side * size, size}));
    switch (kind) {
        case PlainEffectKind::Slash:
            return DrawSlash(painter, age, color);
        case PlainEffectKind::Burn:
            return DrawBurn(painter, age, color);
        case PlainEffectKind::Shield:
            return DrawShield(painter, age, color);
        case PlainEffectKind::Heal:
            return DrawHeal(painter, age, color);
        case PlainEffectKind::Rage:
            return DrawArrows(painter, age, color, 1);
        case PlainEffectKind::Weakness:
            return DrawArrows(painter, age, color, -1);
        case PlainEffectKind::Frog:
            return DrawFrog(painter, age, color);
        case PlainEffectKind::Ice:
            return DrawIce(painter);
        case PlainEffectKind::Aim:
            return DrawAim(painter, age, color);
        case PlainEffectKind::Hawk:
            return DrawHawk(painter, age, color);
        case PlainEffectKind::Totem:
            return DrawTotem(painter, age, color);
        default:
            return DrawHit(painter, age, color);
    }
}

void PlainEffect::DrawChain(Painter& painter, const Camera* camera) const {
    const auto from = FlatFigure::ScreenPointAbove(GetTransform().Position(), camera);
    const auto to = FlatFigure::ScreenPointAbove(GetTransform().ToWorld(kForward), camera);
    if (!from || !to) return;
    painter.Line(from->place, to->place, 0.16f * from->scale, Faded(color, 0.6f));
    painter.Line(from->place, to->place, 0.06f * from->scale, Paler(color));
}

/// Draws an effect on the ground. A burst is a ring that spreads and then ends. A wave does the same, but
/// only ahead of the unit, and the scale sets its width. A field stays, and rings run outward through it. A
/// small ring is a mark below a unit and as flat as its shadow. Larger ones show which cells they reach.
void PlainEffect::DrawOnGround(Painter& painter, const Camera* camera, float age) const {
    constexpr size_t kSteps = 48;
    constexpr float kSmall = 1.5f, kFlat = 0.45f;
    const Transform& place = GetTransform();
    const Vector3 size = place.Scale();
    const bool isWave = kind == PlainEffectKind::Wave;
    const float opening = isWave ? 2 * std::atan2(size.x, size.z) : 2 * kPi;
    const auto ring = [&](float radius, float fill, float line) {
        std::array<Vector2, kSteps> edge;  // the last corner of a wave is the unit's place
        float scale = 1;
        for (size_t i = 0; i < kSteps; ++i) {
            const float angle =
                (static_cast<float>(i) / static_cast<float>(isWave ? kSteps - 2 : kSteps) - 0.5f) * opening;
            const float reach = isWave && i == kSteps - 1 ? 0 : radius * size.z;
            Vector3 way = Rotate(place.Rotation(), Vector3{std::sin(angle), 0, std::cos(angle)} * reach);
            if (size.z < kSmall) way.z *= kFlat;
            const auto spot = ScreenPoint::Of(place.Position() + way, camera);
            if (!spot) return;
            edge[i] = spot->place;
            scale = spot->scale;
        }
        if (fill > 0) painter.Polygon(edge, Faded(color, fill));
        if (line > 0) painter.Outline(edge, 0.08f * scale, Faded(color, line));
    };
    if (kind == PlainEffectKind::Field) {
        // The larger a field is, the paler, because several of them may cover the whole board.
        constexpr float kFill = 0.22f, kLarge = 3;
        const float wave = Fraction(age * 0.8f), strength = kLarge / std::max(kLarge, size.z);
        ring(1, kFill * strength, 0.8f * strength);
        return ring(wave, 0, 0.6f * strength * (1 - wave));
    }
    const float share = std::min(1.0f, age / 0.6f), reached = 1 - std::pow(1 - share, 3.0f);
    if (share == 1) return;
    if (!isWave) return ring(reached, 0.4f * (1 - share), 1 - share * share);
    for (const float part : {1.0f, 0.85f, 0.65f, 0.4f}) ring(part * reached, 0.3f * (1 - share), 0);
}

}  // namespace talvenor
