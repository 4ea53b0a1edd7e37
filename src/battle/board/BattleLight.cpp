#include "battle/board/BattleLight.h"

#include <algorithm>

#include "battle/GameManager.h"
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

void BattleLight::OnLateFrame() {
    constexpr float kFalls = 0.8f;  // seconds until it is dark
    constexpr Color kDusk{0.6f, 0.62f, 0.76f, 1};
    constexpr float kCells = 0.25f;
    const bool isFight = GameManager::IsInBattle() && !GameManager::instance->IsPreparePhase();
    dimming_ = std::clamp(dimming_ + (isFight ? 1 : -1) * Clock::FrameTime() / kFalls, 0.0f, 1.0f);
    const auto at = [&](float end) { return 1 + (end - 1) * dimming_; };
    Ground()->colors["_Color"] = {at(kDusk.r), at(kDusk.g), at(kDusk.b), 1};
    Cells()->colors["_Color"] = {1, 1, 1, isForShow ? kCells : at(kCells)};
}

}  // namespace talvenor
