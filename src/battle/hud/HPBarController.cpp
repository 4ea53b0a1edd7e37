#include "battle/hud/HPBarController.h"

#include <algorithm>
#include <string>

#include "assets/SpriteResource.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/presentation/Modeling.h"
#include "battle/presentation/StateLooks.h"
#include "battle/services/ShieldManager.h"
#include "battle/units/BaseController.h"
#include "battle/units/BossCharacter.h"
#include "engine/core/Messages.h"
#include "engine/draw/FlatFigure.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {
namespace {

constexpr Color kMine{0.36f, 0.87f, 0.33f, 1}, kTheirs{0.96f, 0.3f, 0.26f, 1}, kFury{1, 0.76f, 0.2f, 1},
    kJustLost{1, 0.95f, 0.85f, 1}, kRecoverable{0.95f, 0.65f, 0.4f, 0.7f}, kMineRim{0.9f, 1, 0.84f, 1},
    kBack{kInk.r, kInk.g, kInk.b, 0.95f}, kFullFury{1, 1, 0.75f, 1};
constexpr Color kShieldAll{0.85f, 0.93f, 1, 1}, kShieldMagical{0.72f, 0.6f, 1, 1},
    kShieldPhysical{1, 0.8f, 0.55f, 1};

float Share(float part, float whole) { return std::clamp(part / std::max(1.0f, whole), 0.0f, 1.0f); }

}  // namespace

void HPBarController::OnCreated() {
    using Me = HPBarController;
    Messages::Listen<&Me::OnPreparePhase>(MessageType::OnPreparePhase, MessageType::OnPrepareTestHeroPhase,
                                          this);
    Messages::Listen<&Me::OnBattlePhase>(MessageType::OnBattlePhase, MessageType::OnBattleTestHeroPhase,
                                         this);
}

void HPBarController::OnDestroyed() {
    using Me = HPBarController;
    Messages::StopListening<&Me::OnPreparePhase>(MessageType::OnPreparePhase,
                                                 MessageType::OnPrepareTestHeroPhase, this);
    Messages::StopListening<&Me::OnBattlePhase>(MessageType::OnBattlePhase,
                                                MessageType::OnBattleTestHeroPhase, this);
    Unsubscribe();
}

void HPBarController::Subscribe(const Ref<BaseCharacter>& unit) {
    Unsubscribe();
    if (!unit) return;
    characterOwner = unit;
    figure_ = nullptr;
    unit->Controller().hudController = this;
    unit->OnCurrentHPChange.Add<&HPBarController::OnCurrentHPChange>(this);
    shields_ = ShieldManager::Instance().Comp(unit);
    Owner().name = unit->Owner().name + "_HP";
    Show();
    ResetHPBar();
    SetActiveByGamePhase(GameManager::instance ? GameManager::instance->gamePhase() : GamePhase::NONE);
}

void HPBarController::Unsubscribe() {
    HealthBarFade.ResetGJ();
    if (characterOwner) characterOwner->OnCurrentHPChange.Remove<&HPBarController::OnCurrentHPChange>(this);
}

void HPBarController::Init(const Ref<BaseCharacter>& unit, const std::shared_ptr<ShieldComp>& shields) {
    characterOwner = unit;
    shields_ = shields;
}

bool HPBarController::IsBoss() const { return characterOwner && characterOwner.As<BossCharacter>(); }

void HPBarController::SetActiveByGamePhase(GamePhase phase) {
    isHpShown_ = phase == GamePhase::BATTLE && !IsBoss();  // a boss has a panel of its own
    ActiveTextLevel(false);
}

void HPBarController::OnPreparePhase() {
    if (!characterOwner) return Destroy(&Owner());
    Show();
    SetActiveByGamePhase(GamePhase::PREPARE);
}

void HPBarController::OnBattlePhase() {
    if (!characterOwner || !characterOwner->Owner().IsActive()) return Hide();
    Show();
    SetActiveByGamePhase(GamePhase::BATTLE);
    ResetHPBar();
}

void HPBarController::OnCurrentHPChange(const Ref<BaseCharacter>& unit, int previous, int current) {
    const auto base = static_cast<float>(unit->AttributeRef->baseAttr.maxHP);
    HealthBarFade.HealthSystem_OnDamaged(Share(static_cast<float>(previous), base),
                                         Share(static_cast<float>(current), base));
    constexpr float kFelt = 0.03f, kHard = 0.2f;  // shares of the unit's HP
    const float lost = static_cast<float>(previous - current) / std::max(1.0f, base);
    if (figure_ && lost >= kFelt) figure_->Flinch(std::min(1.0f, 0.4f + lost / kHard));
}

void HPBarController::Show() {
    canUpdate = true;
    Owner().SetActive(true);
    UpdatePosition();
}
void HPBarController::Hide() {
    canUpdate = false;
    Owner().SetActive(false);
}
void HPBarController::ResetHPBar() {
    Recoverable = 0;
    HealthBarFade.ResetGJ();
}

void HPBarController::UpdatePosition() {
    const Ref<Camera> camera = Camera::Main();
    if (!characterOwner || !camera) return;
    spot_ = StateLooks::SpotOf(*characterOwner, camera.Get());
    // Bars of units that stand farther back are drawn first.
    const float depth = camera->WorldToViewport(characterOwner->Position()).z;
    if (spot_) GetTransform().SetPosition({spot_->place.x, spot_->place.y, depth});
}

void HPBarController::OnLateFrame() {
    if (canUpdate) UpdatePosition();
    HealthBarFade.DoUpdate(Clock::FrameTime());
}

float HPBarController::Top() {
    if (!figure_ && characterOwner) figure_ = characterOwner->Owner().GetInChildren<FlatFigure>(true);
    return figure_ ? figure_->Top() : 0;
}

void HPBarController::Draw(Painter& painter, const Camera*) {
    if (!spot_ || !characterOwner || !characterOwner->Owner().IsShown() || characterOwner->IsDied()) return;
    if (StateLooks::Holds(characterOwner->Ghost)) return;
    const float width = 0.94f * spot_->scale, height = 0.14f * spot_->scale;
    const float top = Top() * spot_->scale / Modeling::kLargerOnBoard;
    const Rect bar{spot_->place.x - width / 2, spot_->place.y + top, width, height};
    // A unit with full HP needs no bar before it has fury, because the ring at its feet already shows its
    // side.
    const bool isWhole = characterOwner->CurrentHp() >= characterOwner->MaxHP() &&
                         HealthBarFade.Length() <= 0 && characterOwner->Fury() <= 0;
    const bool hasEnded = GameManager::instance && GameManager::instance->isEndGame;
    if (isHpShown_ && !hasEnded && (!isWhole || (shields_ && shields_->Total() > 0))) PaintHp(painter, bar);
    constexpr Vector2 kLegs{8, 44};  // a level lower down would cover faces of the next row
    if (isLevelShown_) PaintLevel(painter, spot_->place + kLegs);
    StateLooks::PaintSigns(painter, *characterOwner, {bar.x, bar.y + height / 2}, spot_->scale);
}

/// Draws the HP, the shields and the fury. HP and shields share the width of the bar. Without shields,
/// temporary HP on top of the unit's own maximum isn't shown.
void HPBarController::PaintHp(Painter& painter, Rect bar) const {
    const BaseCharacter& unit = *characterOwner;
    const float shield = shields_ ? shields_->Total() : 0;
    const auto maximum = static_cast<float>(shield > 0 ? unit.MaxHP() : unit.AttributeRef->baseAttr.maxHP);
    const float whole = std::max(1.0f, maximum + shield);
    constexpr float kRim = 4, kFuryHeight = 0.5f;
    const float low = bar.y - bar.height * kFuryHeight;  // the line below it is the unit's fury
    const Rect back = Rect{bar.x, low, bar.width, bar.y + bar.height - low}.Grown(kRim);
    // A pale rim marks the player's own units for people who can't tell red from green.
    if (unit.IsPlayerUnit()) painter.RoundRectangle(back.Grown(3), 2 * kRim + 3, kMineRim);
    painter.RoundRectangle(back, 2 * kRim, kBack);
    float x = bar.x;
    const auto part = [&](float share, Color color) {
        const float width = std::min(share * bar.width, bar.x + bar.width - x);
        if (width <= 0) return;
        painter.Rectangle({x, bar.y, width, bar.height}, color);
        x += width;
    };
    part(unit.CurrentHp() / whole, unit.IsPlayerUnit() ? kMine : kTheirs);
    if (shield > 0) {
        part(shields_->all / whole, kShieldAll);
        part(shields_->magical / whole, kShieldMagical);
        part(shields_->physical / whole, kShieldPhysical);
    }
    const float filled = x;
    part(Recoverable * maximum / whole, kRecoverable);
    x = filled;
    part(HealthBarFade.Length() * maximum / whole, kJustLost);
    const float fury = Share(unit.Fury(), static_cast<float>(unit.MaxFury()));
    painter.Rectangle({bar.x, bar.y + bar.height * 0.6f, filled - bar.x, bar.height * 0.4f}, {1, 1, 1, 0.3f});
    painter.Rectangle({bar.x, low, fury * bar.width, bar.height * kFuryHeight - 2},
                      fury < 1 ? kFury : kFullFury);
}

/// Draws the unit's race and level, with its stars below them.
void HPBarController::PaintLevel(Painter& painter, Vector2 middle) const {
    constexpr float kHeight = 32, kIcon = 34, kStar = 20, kNextStar = 16, kGap = 8;
    const BaseCharacter& unit = *characterOwner;
    const std::string level = std::to_string(unit.level);
    const TextStyle style{.size = 28, .bold = true, .wrap = false};
    const float number = MeasureText(level, style).x, width = kIcon / 2 + number + kGap;
    const Rect plate{middle.x - width / 2, middle.y - kHeight / 2, width, kHeight};
    painter.RoundRectangle(plate, kHeight / 2, kBack);
    painter.Image(SpriteResource::GetRaceSprite(unit.Races()),
                  {plate.x - kIcon / 2, middle.y - kIcon / 2, kIcon, kIcon});
    painter.Text(level, {plate.x + kIcon / 2, plate.y, number, kHeight}, style);
    const PictureRef star = Pictures::Find("icon_star");
    const float stars = kStar + static_cast<float>(unit.division) * kNextStar;
    Rect place{middle.x - stars / 2, plate.y - 0.7f * kStar, kStar, kStar};
    painter.RoundRectangle({place.x - 4, place.y - 2, stars + 8, kStar}, kStar / 2, kBack);
    for (int i = 0; i <= unit.division; ++i, place.x += kNextStar) painter.Image(star, place);
}

}  // namespace talvenor
