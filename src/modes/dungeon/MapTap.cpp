#include "modes/dungeon/MapTap.h"

#include <cmath>

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/input/Input.h"

namespace talvenor {

DESCRIBE(MapTap);

void MapTap::OnTouchBegan(const Touch& touch) { began_ = touch.position; }

void MapTap::OnTouchEnded(const Touch& touch) {
    constexpr float kStill = 40;  // units of the screen; a longer way is a drag
    const Vector2 way = touch.position - began_;
    if (touch.phase != Touch::Phase::Ended || std::hypot(way.x, way.y) >= kStill) return;
    SfxManager::Play2D("sfx_button_click");
    OnTap();
}

}  // namespace talvenor
