#include "battle/board/BattleLight.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/time/Clock.h"

namespace talvenor {

const std::shared_ptr<Material>& BattleLight::Ground() {
    static const auto ground = std::make_shared<Material>(Material{.colors = {{"_Color", Color{}}}});
    return ground;
}

const std::shared_ptr<Material>& BattleLight::Cells() {
    static const auto cells = std::make_shared<Material>(Material{.colors = {{"_Color", Color{}}}});
    return cells;
}

BattleLight::BattleLight() {
    sortingOrder = -2, depthOffset = -100;  // over all cells, and below the units
}

void BattleLight::BeginUltimate(Vector3 place) {
    constexpr float kApart = 3;  // seconds
    if (Clock::Time() - ultimateAt_ > kApart) ultimateAt_ = Clock::Time(), ultimateFrom_ = place;
}

void BattleLight::OnLateFrame() {
    constexpr float kFades = 0.8f;  // seconds
    constexpr Color kDusk{0.97f, 0.95f, 0.97f, 1};
    const GameManager* game = GameManager::IsInBattle() ? GameManager::instance.Get() : nullptr;
    const bool isFight = game && !game->IsPreparePhase();
    const bool isWon = isFight && game->isEndGame && game->battleResult == BattleResult::WIN;
    const bool isLost = isFight && game->isEndGame && !isWon;
    const auto fade = [](float& share, bool isOn) {
        share = std::clamp(share + (isOn ? 1 : -1) * Clock::FrameTime() / kFades, 0.0f, 1.0f);
    };
    fade(dimming_, isFight && !isWon);
    fade(cellsFaded_, isFight || areCellsHidden_);
    fade(nightfall_, isLost);
    cheering_ = isWon ? cheering_ + Clock::FrameTime() : 0;
    constexpr float kBlink = 0.4f, kDarkens = 0.1f, kBrightens = 0.35f;  // seconds
    const bool isBlink = isFight && !isWon && Clock::Time() - ultimateAt_ < kBlink;
    blink_ = std::clamp(blink_ + Clock::FrameTime() / (isBlink ? kDarkens : -kBrightens), 0.0f, 1.0f);
    constexpr Color kNight{0.34f, 0.36f, 0.62f, 1};
    const auto at = [&](float dusk, float night) {
        return (1 + (dusk - 1) * dimming_) * (1 + (night - 1) * std::max(blink_, nightfall_));
    };
    Ground()->colors["_Color"] = {at(kDusk.r, kNight.r), at(kDusk.g, kNight.g), at(kDusk.b, kNight.b), 1};
    Cells()->colors["_Color"] = {1, 1, 1, 1 - cellsFaded_};
}

/// Draws light around the middle of the screen, and dusk above and below it. The picture is a single column
/// of pixels, because that is drawn fast on devices without a graphics card, too. Draws rays around an
/// ultimate, and after a victory until the result covers them.
void BattleLight::Draw(Painter& painter, const Camera* camera) {
    constexpr float kWithCells = 0.5f;     // less dusk at the team set-up and on the board of the matrix
    constexpr float kRays = 4, kTurn = 8;  // seconds; degrees a second
    const Vector2 size = painter.Size();
    const float dusk = (dimming_ + kWithCells * (1 - cellsFaded_)) * (1 - nightfall_);
    if (dusk > 0) painter.Image(Pictures::Find("Theme/battleLight"), {0, 0, size.x, size.y}, {1, 1, 1, dusk});
    const auto paintRays = [&](Vector2 middle, float reach, float seconds, float strength) {
        painter.Save();
        painter.Place(Matrix::Of(middle, kTurn * seconds));
        painter.Image(Pictures::Find("Theme/rays"), {-reach, -reach, 2 * reach, 2 * reach},
                      {1, 0.93f, 0.6f, 0.6f * strength});
        painter.Restore();
    };
    constexpr float kReach = 4.5f, kChest = 1.3f;  // of an ultimate's rays, in the world
    const auto from = ScreenPoint::Of(ultimateFrom_, camera);
    if (blink_ > 0 && from)
        paintRays(from->place + Vector2{0, kChest * from->scale}, kReach * from->scale,
                  static_cast<float>(Clock::Time() - ultimateAt_), blink_);
    if (cheering_ > 0 && cheering_ < kRays)
        paintRays(size / 2.0f, size.y * 0.75f, cheering_, std::min({1.0f, 2 * cheering_, kRays - cheering_}));
}

}  // namespace talvenor
