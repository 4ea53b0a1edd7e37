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
#include "engine/draw/Picture.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(PlainEffect, Extends<Renderer>(), MEMBERS(kind, color, spark));

namespace {

constexpr Vector2 kChest{0, 0.95f};  // of a unit; its feet are at 0
constexpr Vector2 kBelly{0, 0.7f};   // hits are seen there, because higher up they would hide the face
constexpr float kHighestHit = 1.5f;  // of a standing unit; a higher one was thrown up

Color Faded(Color color, float alpha) { return {color.r, color.g, color.b, color.a * alpha}; }
Color Paler(Color color) { return {(color.r + 1) / 2, (color.g + 1) / 2, (color.b + 1) / 2, color.a}; }
Vector2 Around(float angle) { return {std::cos(angle), std::sin(angle)}; }
float Fraction(float value) { return value - std::floor(value); }

void DrawSpark(Painter& painter, const std::string& picture, Vector2 middle, float size, Color color) {
    painter.Image(Pictures::Find(picture), {middle.x - size / 2, middle.y - size / 2, size, size}, color);
}

/// Draws a jagged flash that bursts open and shrinks away.
void DrawHit(Painter& painter, float age, Color color) {
    constexpr float kSeconds = 0.3f, kOpens = 0.25f;
    const float share = age / kSeconds;
    if (share >= 1) return;
    const float size =
        share < kOpens ? 0.5f + 0.5f * share / kOpens : 1 - std::pow((share - kOpens) / (1 - kOpens), 2.0f);
    painter.Place(Matrix::Of(kBelly, 40 * share, Vector2(size)));
    painter.Image(Pictures::Find("Theme/hit"), {-0.5f, -0.5f, 1, 1}, color);
}

/// Draws the arc of a blade that sweeps across the body.
void DrawSlash(Painter& painter, float age, Color color) {
    constexpr float kSeconds = 0.3f, kSweeps = 0.4f;
    const float share = age / kSeconds, swept = std::min(1.0f, share / kSweeps);
    if (share >= 1) return;
    painter.Place(Matrix::Of(kBelly, 80 * (1 - swept), Vector2(0.6f + 0.4f * swept)));
    painter.Image(Pictures::Find("Theme/slash"), {-0.6f, -0.6f, 1.2f, 1.2f}, Faded(color, 1 - share * share));
}

/// Draws a bubble, which is denser towards its edge.
void DrawShield(Painter& painter, float age, Color color) {
    const Vector2 size = Vector2{0.74f, 1.02f} * (1 + 0.03f * std::sin(age * 5));
    painter.Polygon(PlainEffect::Ellipse(kChest, size), Faded(color, 0.12f));
    for (const auto& [inner, alpha] : {std::pair(0.97f, 0.6f), std::pair(0.91f, 0.2f)})
        painter.Outline(PlainEffect::Ellipse(kChest, size * inner), 0.06f, Faded(Paler(color), alpha));
    painter.Line(kChest + Vector2{-0.42f, 0.45f}, kChest + Vector2{-0.25f, 0.72f}, 0.09f, {1, 1, 1, 0.9f});
}

/// Draws flames or the like that rise from a unit.
void DrawBurn(Painter& painter, float age, Color color, const std::string& flame) {
    for (int i = 0; i < 6; ++i) {
        const float own = static_cast<float>(i), rise = Fraction(age * 1.1f + own * 0.37f);
        const Vector2 place{0.4f * std::sin(own * 2.4f) + 0.05f * std::sin(age * 9 + own),
                            0.2f + rise * 1.5f};
        DrawSpark(painter, flame, place, 0.46f * (1 - rise * 0.6f),
                  Faded(color, std::min(1.0f, 2 - 2 * rise)));
    }
}

/// Draws crosses that rise and fade.
void DrawHeal(Painter& painter, float age, Color color) {
    for (int i = 0; i < 5; ++i) {
        const float own = static_cast<float>(i), rise = Fraction(age + own * 0.23f);
        DrawSpark(painter, "Drawn/spark_plus", {0.5f * std::sin(own * 2.1f), 0.3f + rise * 1.5f}, 0.3f,
                  Faded(color, std::min(1.0f, 2 - 2 * rise)));
    }
}

/// Draws arrows beside a unit, which rise or fall.
void DrawArrows(Painter& painter, float age, Color color, float way) {
    const char* const picture = way > 0 ? "Drawn/spark_up" : "Drawn/spark_down";
    for (int i = 0; i < 4; ++i) {
        const float gone = Fraction(age * 1.2f + static_cast<float>(i) * 0.3f);
        DrawSpark(painter, picture, {i % 2 ? 0.6f : -0.6f, 1.05f + way * (gone - 0.5f) * 1.3f}, 0.28f,
                  Faded(color, std::min(1.0f, 2 - 2 * gone)));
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

float PlainEffect::Enlargement() const {
    const CCharacter* unit = IsOnGround() || kind == PlainEffectKind::Chain ? nullptr : Wearer();
    FlatFigure* body = unit ? unit->Owner().GetInChildren<FlatFigure>() : nullptr;
    if (!body) return 1;
    const float larger = body->height * body->Size() / Modeling::kHeight / Modeling::kLargerOnBoard;
    // The scale of an effect that only follows a unit doesn't contain that of the unit.
    return Owner().IsPartOf(unit->Owner()) ? larger : larger * unit->GetTransform().Scale().x;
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
    const float usual = camera ? Modeling::kLargerOnBoard : 1;
    const float size = spot->scale * GetTransform().Scale().x * usual * Enlargement();
    const float side =
        kind == PlainEffectKind::Slash ? FlatFigure::SideOf(GetTransform().Forward(), camera) : 1;
    painter.Place(Matrix::Of(spot->place + Vector2{0, height}, 0, {side * size, size}));
    switch (kind) {
        case PlainEffectKind::Slash:
            return DrawSlash(painter, age, color);
        case PlainEffectKind::Burn:
            return DrawBurn(painter, age, color, spark);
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
    if (!isWave) {
        constexpr int kThrown = 8;
        ring(reached, 0.4f * (1 - share), 1 - share * share);
        for (int i = 0; i < kThrown; ++i) {  // in an arc, and not all equally far
            const Vector2 way = Around(2 * kPi * static_cast<float>(i) / kThrown) * (i % 2 ? 0.9f : 0.65f);
            const auto spot = ScreenPoint::Of(
                place.Position() + Vector3{way.x * size.x, 0, way.y * size.z} * reached, camera);
            if (!spot) return;
            const float high = 2 * share * (1 - share) + 0.3f;
            DrawSpark(painter, spark, spot->place + Vector2{0, high * spot->scale}, 0.5f * spot->scale,
                      Faded(color, std::min(1.0f, 3 - 3 * share)));
        }
        return;
    }
    for (const float part : {1.0f, 0.85f, 0.65f, 0.4f}) ring(part * reached, 0.3f * (1 - share), 0);
}

}  // namespace talvenor
