#include "battle/presentation/StateLooks.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "battle/GameManager.h"
#include "battle/board/BattleLight.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/GameCameraPosition.h"
#include "battle/presentation/Modeling.h"
#include "battle/presentation/PlainEffect.h"
#include "battle/replay/ReplayManager.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseController.h"
#include "battle/units/BossCharacter.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FigureLook.h"
#include "engine/draw/FlatFigure.h"
#include "engine/draw/Painter.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "engine/time/Clock.h"

namespace talvenor {
namespace {

/// How a state is drawn.
struct Look {
    CCValueType CCharacter::*state;
    void (*draw)(Painter&);
};

constexpr Color kDark{0.1f, 0.08f, 0.14f, 1}, kRed{0.95f, 0.25f, 0.2f, 1}, kPale{0.96f, 0.96f, 1, 1},
    kIron{0.78f, 0.83f, 0.9f, 1}, kPink{1, 0.45f, 0.7f, 1}, kGreen{0.4f, 0.8f, 0.35f, 1},
    kLeaf{0.3f, 0.6f, 0.2f, 1}, kIce{0.65f, 0.88f, 1, 1}, kGold{1, 0.85f, 0.35f, 1};

constexpr float kFallSeconds = 1.1f;

// --- Signs; each is 1 high and wide, around its middle

void Cross(Painter& painter) {
    painter.Line({-0.38f, -0.38f}, {0.38f, 0.38f}, 0.12f, kRed);
    painter.Line({-0.38f, 0.38f}, {0.38f, -0.38f}, 0.12f, kRed);
}
void Silence(Painter& painter) {
    painter.RoundRectangle({-0.45f, -0.25f, 0.9f, 0.65f}, 0.2f, kPale);
    painter.Polygon(std::array<Vector2, 3>{{{-0.25f, -0.2f}, {0.05f, -0.2f}, {-0.25f, -0.48f}}}, kPale);
    Cross(painter);
}
void Disarmed(Painter& painter) {
    painter.Line({-0.4f, -0.4f}, {0.4f, 0.4f}, 0.16f, kIron);
    painter.Line({-0.35f, -0.05f}, {-0.05f, -0.35f}, 0.1f, kGold);
    painter.Line({-0.38f, 0.38f}, {0.38f, -0.38f}, 0.12f, kRed);
}
void Heart(Painter& painter) {
    for (float x : {-0.2f, 0.2f}) painter.Circle({x, 0.15f}, 0.24f, kPink);
    painter.Polygon(std::array<Vector2, 3>{{{-0.42f, 0.06f}, {0.42f, 0.06f}, {0, -0.45f}}}, kPink);
}
void Ghostly(Painter& painter) {  // a frightened face
    painter.Circle({0, 0}, 0.45f, kPale);
    for (float x : {-0.16f, 0.16f}) painter.Circle({x, 0.12f}, 0.1f, kDark);
    painter.Circle({0, -0.2f}, 0.14f, kDark);
}
void Anger(Painter& painter) {
    painter.Circle({0, 0}, 0.46f, kRed);
    painter.Line({0, 0.3f}, {0, -0.05f}, 0.14f, kPale);
    painter.Circle({0, -0.26f}, 0.08f, kPale);
}
void Frog(Painter& painter) {
    painter.Circle({0, -0.08f}, 0.4f, kGreen);
    for (float x : {-0.24f, 0.24f}) {
        painter.Circle({x, 0.26f}, 0.18f, kGreen);
        painter.Circle({x, 0.28f}, 0.08f, kDark);
    }
    painter.Line({-0.2f, -0.2f}, {0.2f, -0.2f}, 0.06f, kDark);
}
void Asleep(Painter& painter) {
    const std::array<Vector2, 4> letter{{{-0.3f, 0.35f}, {0.3f, 0.35f}, {-0.3f, -0.35f}, {0.3f, -0.35f}}};
    painter.Outline(letter, 0.14f, kIce, false);
}

void Stars(Painter& painter) {
    for (Vector2 middle : {Vector2{-0.22f, -0.12f}, Vector2{0.2f, 0.14f}}) {
        std::array<Vector2, 10> star;
        for (size_t i = 0; i < star.size(); ++i) {
            const float angle = 6.2832f * static_cast<float>(i) / star.size();
            star[i] = middle + Vector2{std::sin(angle), std::cos(angle)} * (i % 2 ? 0.11f : 0.26f);
        }
        for (size_t i = 0; i < star.size(); i += 2)  // a star isn't convex; its points are
            painter.Polygon(std::array{middle, star[(i + 9) % 10], star[i], star[i + 1]}, kGold);
    }
}
/// Draws the roots around a unit's feet, which are at 0.
void Roots(Painter& painter) {
    for (float x : {-0.4f, -0.12f, 0.16f}) {
        const std::array<Vector2, 4> root{
            {{x, -0.08f}, {x + 0.02f, 0.3f}, {x + 0.22f, 0.42f}, {x + 0.3f, 0.05f}}};
        painter.Outline(root, 0.09f, kLeaf, false);
        painter.Circle(root[2], 0.09f, kGreen);
    }
}
void Rooted(Painter& painter) {
    painter.Save();
    painter.Place(Matrix::Of({-0.03f, -0.18f}));
    Roots(painter);
    painter.Restore();
}
void Lifted(Painter& painter) {
    painter.Line({0, -0.36f}, {0, 0.1f}, 0.16f, kIce);
    painter.Polygon(std::array<Vector2, 3>{{{-0.32f, 0.02f}, {0.32f, 0.02f}, {0, 0.4f}}}, kIce);
}

/// The signs of states that keep a unit from fighting, the most important first.
constexpr Look kSigns[] = {{&CCharacter::Stun, Stars},      {&CCharacter::AirBone, Lifted},
                           {&CCharacter::Mesmerize, Heart}, {&CCharacter::Terrify, Ghostly},
                           {&CCharacter::Sleep, Asleep},    {&CCharacter::Hex, Frog},
                           {&CCharacter::Silent, Silence},  {&CCharacter::Disarm, Disarmed},
                           {&CCharacter::Taunt, Anger},     {&CCharacter::Root, Rooted}};

/// Returns the share of a state's time that is over, for the clock on its sign. It is 0 for a state without
/// an end.
float ElapsedShare(const CCValueType& state) {
    if (state.IsForceTrue() || state.TotalTime <= 0) return 0;
    return 1 - std::clamp(state.SecondsLeft() / state.TotalTime, 0.0f, 1.0f);
}

/// Fills the part of a disc that a clock's hand has passed. It is drawn in halves, because each half is
/// convex.
void Sector(Painter& painter, float radius, float passed, Color color) {
    for (const float start : {0.0f, 0.5f}) {
        const float end = std::min(passed, start + 0.5f);
        if (end <= start) continue;
        std::array<Vector2, 12> corners{};  // the first is the middle
        for (size_t i = 1; i < corners.size(); ++i) {
            const float share = static_cast<float>(i - 1) / (corners.size() - 2);
            const float angle = 6.2832f * (start + (end - start) * share);
            corners[i] = Vector2{std::sin(angle), std::cos(angle)} * radius;
        }
        painter.Polygon(corners, color);
    }
}

void PaintSign(Painter& painter, const Look& sign, float over) {
    constexpr Color kBack{0.22f, 0.2f, 0.42f, 1}, kPast{0.04f, 0.03f, 0.1f, 0.5f};
    painter.Circle({0, 0}, 0.66f, kPale);
    painter.Circle({0, 0}, 0.58f, kBack);
    sign.draw(painter);
    Sector(painter, 0.6f, over, kPast);
}

// --- On the body, whose feet are at 0

void Halo(Painter& painter) { painter.Outline(PlainEffect::Ellipse({0, 0}, {0.62f, 0.17f}), 0.07f, kGold); }

constexpr Look kBodyLooks[] = {{&CCharacter::Root, Roots},
                               {&CCharacter::Stasis, PlainEffect::DrawIce},
                               {&CCharacter::Immune, Halo},
                               {&CCharacter::Immortal, Halo},
                               {&CCharacter::IgnoreAllDamage, Halo}};

/// Returns true if a state is on and tells something about the unit. A rider has laid his weapon down
/// himself. Frogs hop on one spot, and wards always stand.
bool IsShown(const BaseCharacter& unit, const Look& look) {
    if (look.state == &CCharacter::Disarm && StateLooks::Holds(unit.CantBeChosen)) return false;
    if (look.state == &CCharacter::Root &&
        (StateLooks::Holds(unit.Hex) || unit.Type_ == CharacterType::Summon))
        return false;
    return StateLooks::Holds(unit.*look.state);
}

/// Returns true after the battle. Then states no longer run out, and every unit is invulnerable, so they mean
/// nothing any more.
bool HasEnded(const BaseCharacter& unit) { return unit.GameManager && unit.GameManager->isEndGame; }

/// Draws the skull that rises from a fallen unit: golden for an enemy, red for a unit of the player.
void PaintFall(Painter& painter, float age, bool isMine) {
    constexpr float kRises = 0.25f, kLeaves = 0.7f;
    constexpr Color kEnemy{1, 0.76f, 0.2f, 1};
    const float up = std::min(1.0f, age / kRises), ring = std::min(1.0f, age / kLeaves);
    const Color color = isMine ? kRed : kEnemy;
    painter.Outline(PlainEffect::Ellipse({0, 0}, Vector2{1, 0.4f} * (0.3f + 0.9f * ring)),
                    0.16f * (1 - ring) + 0.01f, {color.r, color.g, color.b, 1 - ring});
    painter.Fade(std::clamp((kFallSeconds - age) * 4, 0.0f, 1.0f));
    painter.Place(Matrix::Of({0, 0.7f + 0.5f * up + 0.1f * age}, 0, Vector2(1.2f - 0.4f * up)));
    painter.Circle({0, 0}, 0.52f, kDark);
    painter.Circle({0, 0}, 0.45f, color);
    painter.Circle({0, 0.06f}, 0.29f, kPale);
    painter.RoundRectangle({-0.15f, -0.31f, 0.3f, 0.24f}, 0.06f, kPale);
    for (float x : {-0.12f, 0.12f}) painter.Circle({x, 0.03f}, 0.085f, kDark);
    for (float x : {-0.06f, 0.06f}) painter.Line({x, -0.3f}, {x, -0.2f}, 0.035f, kDark);
}

}  // namespace

std::optional<ScreenPoint> StateLooks::SpotOf(const BaseCharacter& unit, const Camera* camera) {
    const Ref<SceneObject> model = const_cast<BaseCharacter&>(unit).characterModel();
    if (model && !model->IsActive() && !Holds(unit.Hex)) return {};  // hidden, and no frog in its place
    const float height = unit.Position().y;
    auto spot = ScreenPoint::Of(unit.Position() - height * kUp, camera);
    if (!spot) return spot;
    spot->place.y += height * FlatFigure::kSeenHeight * spot->scale;
    spot->scale *= Modeling::kLargerOnBoard;
    return spot;
}

void StateLooks::PaintSigns(Painter& painter, const BaseCharacter& unit, Vector2 place, float scale) {
    constexpr int kMost = 6, kLarge = 2;  // more signs are smaller, or else they would hide units behind
    if (HasEnded(unit)) return;
    const auto isOn = [&](const Look& sign) { return IsShown(unit, sign); };
    const float size = (std::ranges::count_if(kSigns, isOn) > kLarge ? 0.32f : 0.46f) * scale;
    int count = 0;
    for (const Look& sign : kSigns) {
        if (count == kMost || !isOn(sign)) continue;
        const Vector2 middle = place + Vector2{-0.5f, count++} * size;
        painter.Save();
        painter.Place(Matrix::Of(middle, 0, Vector2(0.72f * size)));
        PaintSign(painter, sign, ElapsedShare(unit.*sign.state));
        painter.Restore();
    }
}

StateLooks::StateLooks() {
    buffEffect_.VfxName = "AllyRage";
    debuffEffect_.VfxName = "ShadowWeakness";
}

/// Shows an effect when a stat rises above the unit's normal value, or falls below it.
void StateLooks::ShowChanges() {
    static constexpr Stat kShown[] = {Stat::AttackDamage, Stat::AttackSpeed,     Stat::MovementSpeed,
                                      Stat::CriticalRate, Stat::Evasion,         Stat::Defense,
                                      Stat::LifeLeech,    Stat::PhysicResist,    Stat::MagicResist,
                                      Stat::DamageDealt,  Stat::DamageReduction, Stat::Healing};
    static_assert(std::size(kShown) == std::tuple_size_v<decltype(lastStatChanges_)>);
    bool isStronger = false, isWeaker = false;
    for (size_t i = 0; i < lastStatChanges_.size(); ++i) {
        const float now = unit->Extra(kShown[i]), before = std::exchange(lastStatChanges_[i], now);
        isStronger |= now > before && now > 0;
        isWeaker |= now < before && now < 0;
    }
    if (isStronger) buffEffect_.SpawnOn(unit->GetTransform(), true);
    if (isWeaker) debuffEffect_.SpawnOn(unit->GetTransform(), true);
}

/// Lets a unit grow and stand in light of its own colour while it uses an ultimate. A boss doesn't grow,
/// because it would hide all others, but always stands in its light. The animator tells whether an ultimate
/// is in use, because replays control the animator, too.
void StateLooks::ShowUltimate() {
    constexpr float kSeconds = 0.15f, kMore = 0.45f, kBoss = 1.6f;
    constexpr int kUltimate = 1;  // DataSkill::Index
    const Animator* animator = unit->Owner().GetInChildren<Animator>(true);
    const bool isOn = unit->IsAlive() && animator && animator->GetInt("SkillIndex") == kUltimate &&
                      (animator->GetBool("IsCastingSkill") || animator->GetBool("IsPerformingSkill"));
    const float before = ultimate_;
    ultimate_ = std::clamp(ultimate_ + (isOn ? 1 : -1) * Clock::FrameTime() / kSeconds, 0.0f, 1.0f);
    if (before == 0 && ultimate_ > 0 && unit->IsPlayerUnit()) BattleLight::BeginUltimate(unit->Position());
    if (before < 1 && ultimate_ == 1 && unit->IsPlayerUnit())
        if (const auto camera = GameCameraPosition::Current()) camera->ZoomInBriefly(unit->Position());
    const bool isBoss{unit.As<BossCharacter>()};
    const float size = isBoss ? kBoss : 1 + kMore * ultimate_;
    figure_->height = Modeling::kHeight * Modeling::kLargerOnBoard * size;
    const float onOthers = BattleLight::OnOthers();
    figure_->light = std::max(ultimate_, onOthers);
    const bool isNew = !circle_;
    if (isNew) {
        const auto make = [&](const char* picture, float pivot) {
            return &SceneObject::Create("Light", &Owner())->Add<Sprite>([&](Sprite& light) {
                light.picture = picture;
                light.pivot = {0.5f, pivot};
            });
        };
        circle_ = make("Theme/magicCircle", 0.5f);
        circle_->sortingOrder = -1;  // on the ground, below all units
        sparks_ = &circle_->Owner().Add<ParticleBurst>([&](ParticleBurst& sparks) {
            const std::string ofRace = "Drawn/spark_" + ToLower(ToString(unit->Races()));
            if (Pictures::Exists(ofRace)) sparks.picture = ofRace;
            sparks.loops = true;
            sparks.rate = 10;
            sparks.startLifetime = 1;
            sparks.startSpeed = 4;
            sparks.startSize = 0.6f;
            sparks.spread = 80;
            sparks.depthOffset = 0.1f;  // behind the unit
        });
        beam_ = make("Theme/beam", 0.03f);
        beam_->size = {3, 4.6f};
        beam_->depthOffset = 0.1f;  // behind the unit
    }
    if (isNew || (before == 0 && ultimate_ > 0)) {
        const Color magic = FigureLook::Of(figure_->title)->magic;
        circle_->color = beam_->color = magic;
        sparks_->color = {(magic.r + 1) / 2, (magic.g + 1) / 2, (magic.b + 1) / 2, 1};
        sparks_->endColor = {sparks_->color.r, sparks_->color.g, sparks_->color.b, 0};
    }
    const float pulse = 1 + 0.05f * std::sin(Clock::Time() * 12);
    circle_->size = Vector2{3.8f, 1.8f} * (isBoss ? kBoss * pulse : pulse);
    const float beam = std::min(1.0f, 2 * (1 - onOthers));  // only while the others are in the dark
    for (const auto& [light, strength] : {std::pair(circle_, 1.0f), std::pair(beam_, beam)}) {
        light->color.a = isBoss && unit->IsAlive() && light == circle_ ? 1 : ultimate_ * strength;
        // No light shines where the unit has vanished.
        light->Owner().SetActive(light->color.a > 0 && figure_->IsEnabledAndShown());
        light->GetTransform().SetLocalPosition(-unit->Position().y * kUp);
    }
}

void StateLooks::OnLateFrame() {
    if (!unit) return;
    if (unit->IsAlive() && !ReplayManager::IsPlayBack()) ShowChanges();  // a replay has recorded them
    const bool wasAlive = std::exchange(isAlive_, unit->IsAlive());
    // Wards and illusions aren't heroes, so they only vanish.
    const bool isMade = KRulesFind::IsIllusion(unit);
    if (wasAlive && !isAlive_ && !isMade) diedAt_ = Clock::Time();
    depthOffset = isAlive_ ? 0 : -0.05f;  // the sign of a fallen unit lies over ice and flames
    if (!figure_) figure_ = unit->Owner().GetInChildren<FlatFigure>(true);
    // There is an event for the beginning of a stun, but none for its end.
    const Ref<CharacterAnimatorController> animation = unit->Controller().CharAnimator();
    if (animation && animation->targetAnimator && animation->targetAnimator->GetBool("IsStun") &&
        !Holds(unit->Stun) && !Holds(unit->AirBone))
        animation->OnEndStun();
    if (!figure_) return;
    ShowUltimate();
    // The rings also differ in brightness, for players who can't tell red from green.
    constexpr Color kMine{0.82f, 1, 0.72f, 0.55f}, kTheirs{0.93f, 0.13f, 0.16f, 0.6f}, kNone{0, 0, 0, 0};
    figure_->ring = !unit->IsAlive() ? kNone : unit->IsPlayerUnit() ? kMine : kTheirs;
    figure_->lift = unit->Position().y;
    figure_->isStone = isAlive_ && !HasEnded(*unit) && Holds(unit->Stone);
    const bool isHidden = (isAlive_ && Holds(unit->CantBeChosen)) || Holds(unit->Ghost);
    // Dead units fade, to make room for units that fight on.
    constexpr float kFadeSeconds = 0.7f;
    const float lies = isMade ? 0 : 0.6f;
    if (!isHidden) secondsDead_ = unit->IsAlive() ? 0 : secondsDead_ + Clock::FrameTime();
    figure_->alpha = isHidden ? 0.5f : std::clamp(1 - (secondsDead_ - lies) / kFadeSeconds, 0.0f, 1.0f);
}

void StateLooks::Draw(Painter& painter, const Camera* camera) {
    const float fallen = Clock::Time() - diedAt_;
    if (!unit || (unit->IsAlive() ? HasEnded(*unit) : fallen >= kFallSeconds)) return;
    const auto spot = SpotOf(*unit, camera);
    if (!spot) return;
    painter.Place(Matrix::Of(spot->place, 0, {spot->scale, spot->scale}));
    if (!unit->IsAlive()) return PaintFall(painter, fallen, unit->IsPlayerUnit());
    if (Holds(unit->CantBeChosen)) return;  // its figure is pale already
    if (figure_)
        painter.Place(Matrix::Of({0, 0}, 0,
                                 Vector2(figure_->height * figure_->Size() * unit->GetTransform().Scale().y /
                                         Modeling::kHeight / Modeling::kLargerOnBoard)));
    for (const auto& look : kBodyLooks)
        if (IsShown(*unit, look)) look.draw(painter);
}

}  // namespace talvenor
