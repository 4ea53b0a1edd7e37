#include "battle/hud/HPBarController.h"

#include <algorithm>
#include <string>

#include "assets/SpriteResource.h"
#include "battle/GameManager.h"
#include "battle/presentation/StateLooks.h"
#include "battle/services/ShieldManager.h"
#include "battle/units/BaseController.h"
#include "battle/units/BossCharacter.h"
#include "engine/core/Messages.h"
#include "engine/draw/FlatFigure.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "foundation/MessageType.h"

namespace talvenor {
namespace {

constexpr float kAboveHead = 2.05f;  // on the screen: figures stand upright there
constexpr Color kMine{0.35f, 0.85f, 0.35f, 1}, kTheirs{0.9f, 0.3f, 0.25f, 1}, kFury{0.95f, 0.8f, 0.25f, 1},
    kJustLost{1, 0.95f, 0.85f, 1}, kRecoverable{0.95f, 0.65f, 0.4f, 0.7f}, kBack{0.05f, 0.05f, 0.08f, 0.75f};
constexpr Color kAgainAll{0.85f, 0.93f, 1, 1}, kAgainMagic{0.72f, 0.6f, 1, 1},
    kAgainPhysic{1, 0.8f, 0.55f, 1};

float Share(float part, float whole) { return std::clamp(part / std::max(1.0f, whole), 0.0f, 1.0f); }

}  // namespace

void HPBarController::OnCreated() {
    using Me = HPBarController;
    for (std::string_view name : {MessageType::OnPreparePhase, MessageType::OnPrepareTestHeroPhase})
        Messages::Listen<&Me::OnPreparePhase>(name, this);
    for (std::string_view name : {MessageType::OnBattlePhase, MessageType::OnBattleTestHeroPhase})
        Messages::Listen<&Me::OnBattlePhase>(name, this);
}

void HPBarController::OnDestroyed() {
    using Me = HPBarController;
    for (std::string_view name : {MessageType::OnPreparePhase, MessageType::OnPrepareTestHeroPhase})
        Messages::StopListening<&Me::OnPreparePhase>(name, this);
    for (std::string_view name : {MessageType::OnBattlePhase, MessageType::OnBattleTestHeroPhase})
        Messages::StopListening<&Me::OnBattlePhase>(name, this);
    Unsubscribe();
}

void HPBarController::Subscribe(const Ref<BaseCharacter>& unit) {
    Unsubscribe();
    if (!unit) return;
    characterOwner = unit;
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

void HPBarController::ActiveTextLevel(bool active) {
    isLevelShown_ = active;
    auto* figure = characterOwner ? characterOwner->Owner().GetInChildren<FlatFigure>(true) : nullptr;
    if (figure) figure->showsTitle = !active && !IsBoss();  // it would be the name of its model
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
    // Bars of those who stand farther back are drawn first.
    const float depth = camera->WorldToViewport(characterOwner->Position()).z;
    if (spot_) GetTransform().SetPosition({spot_->place.x, spot_->place.y, depth});
}

void HPBarController::OnLateFrame() {
    if (canUpdate) UpdatePosition();
    HealthBarFade.DoUpdate(Clock::FrameTime());
}

void HPBarController::Draw(Painter& painter, const Camera*) {
    if (!spot_ || !characterOwner || !characterOwner->Owner().IsShown() || characterOwner->IsDied()) return;
    if (StateLooks::Holds(characterOwner->Ghost)) return;
    const float width = 1.1f * spot_->scale, height = 0.13f * spot_->scale;
    const Rect bar{spot_->place.x - width / 2, spot_->place.y + kAboveHead * spot_->scale, width, height};
    const Vector2 above{bar.x + width / 2, bar.y + height * 1.4f};
    if (isHpShown_) PaintHp(painter, bar);
    if (isLevelShown_) PaintLevel(painter, above);
    StateLooks::PaintSigns(painter, *characterOwner, {bar.x, bar.y + height / 2}, spot_->scale);
}

/// HP and shields share the width. Without shields HP that was only lent on top of the unit's own isn't seen.
void HPBarController::PaintHp(Painter& painter, Rect bar) const {
    const BaseCharacter& unit = *characterOwner;
    const float shield = shields_ ? shields_->Total() : 0;
    const auto maximum = static_cast<float>(shield > 0 ? unit.MaxHP() : unit.AttributeRef->baseAttr.maxHP);
    const float whole = std::max(1.0f, maximum + shield);
    painter.Rectangle({bar.x - 2, bar.y - bar.height * 0.6f - 2, bar.width + 4, bar.height * 1.6f + 4},
                      kBack);
    float x = bar.x;
    const auto part = [&](float share, Color color) {
        const float width = std::min(share * bar.width, bar.x + bar.width - x);
        if (width <= 0) return;
        painter.Rectangle({x, bar.y, width, bar.height}, color);
        x += width;
    };
    part(unit.CurrentHp() / whole, unit.IsPlayerUnit() ? kMine : kTheirs);
    if (shield > 0) {
        part(shields_->all / whole, kAgainAll);
        part(shields_->magical / whole, kAgainMagic);
        part(shields_->physical / whole, kAgainPhysic);
    }
    const float filled = x;
    part(Recoverable * maximum / whole, kRecoverable);
    x = filled;
    part(HealthBarFade.Length() * maximum / whole, kJustLost);
    const float fury = Share(unit.Fury(), static_cast<float>(unit.MaxFury()));
    painter.Rectangle({bar.x, bar.y - bar.height * 0.6f, fury * bar.width, bar.height * 0.45f}, kFury);
}

void HPBarController::PaintLevel(Painter& painter, Vector2 middle) const {
    constexpr float kIcon = 30, kStar = 16;
    const BaseCharacter& unit = *characterOwner;
    const std::string level = std::string(Translate("UI_LEVEL_COMPACT")) + std::to_string(unit.level);
    const TextStyle style{.size = 26, .bold = true, .outline = {0, 0, 0, 0.8f}};
    const float width = MeasureText(level, style).x;
    const float left = middle.x - (width + kIcon + 4) / 2;
    painter.Image(SpriteResource::GetRaceSprite(unit.Races()), {left, middle.y, kIcon, kIcon});
    painter.Text(level, {left + kIcon + 4, middle.y, width + 8, kIcon}, style);
    const int stars = unit.division + 1;
    const PictureRef star = Pictures::Find("icon_star");
    for (int i = 0; i < stars; ++i)
        painter.Image(star, {middle.x + (static_cast<float>(i) - static_cast<float>(stars) / 2) * kStar,
                             middle.y + kIcon, kStar, kStar});
}

}  // namespace talvenor
