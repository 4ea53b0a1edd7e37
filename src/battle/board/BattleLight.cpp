#include "battle/board/BattleLight.h"

#include <algorithm>
#include <cmath>

#include "battle/GameManager.h"
#include "engine/draw/Shape.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {

static Color Mix(Color from, Color to, float share) {
    const auto mixed = [&](float a, float b) { return a + (b - a) * share; };
    return {mixed(from.r, to.r), mixed(from.g, to.g), mixed(from.b, to.b), mixed(from.a, to.a)};
}

const std::shared_ptr<Material>& BattleLight::Tint() {
    static const auto tint = std::make_shared<Material>(Material{.colors = {{"_Color", Color{}}}});
    return tint;
}

void BattleLight::OnFirstFrame() {
    constexpr float kReaches = 6.5f;  // from the middle, where most of the fight is
    for (const Ref<Shape>& shape : Owner().GetAllInChildren<Shape>(true)) {
        if (shape->Owner().name != "Ground") continue;
        const Vector3 place = shape->GetTransform().Position();
        const float away = std::hypot(place.x, place.z) / kReaches;
        cells_.push_back({shape, shape->color, shape->outline, std::max(0.0f, 1 - away * away)});
    }
    Show();
}

void BattleLight::OnLateFrame() {
    constexpr float kFalls = 0.8f;  // seconds
    const GameManager* game = GameManager::instance.Get();
    const bool isFight = game && game->IsInBattle() && !game->IsPreparePhase();
    const float before = dusk_;
    dusk_ = std::clamp(dusk_ + (isFight ? 1 : -1) * Clock::FrameTime() / kFalls, 0.0f, 1.0f);
    if (dusk_ != before) Show();
}

void BattleLight::Show() const {
    constexpr Color kDusk{0.6f, 0.62f, 0.76f, 1}, kLight{1, 0.94f, 0.78f, 0.16f};
    constexpr float kLines = 0;
    Tint()->colors["_Color"] = Mix({}, kDusk, dusk_);
    for (const Cell& cell : cells_) {
        Color light = kLight, line = cell.outline;
        light.a *= 0.15f + 0.85f * cell.light;
        line.a *= kLines;
        cell.shape->color = Mix(cell.color, light, dusk_);
        cell.shape->outline = Mix(cell.outline, line, dusk_);
    }
}

}  // namespace talvenor
