#include "battle/units/BeUserControlled.h"

#include "battle/BattleSignals.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(BeUserControlled, MEMBERS(longPressTime, distanceToDetectedDrag));

void BeUserControlled::SendSignal(Signal<Ref<SceneObject>> signal) const {
    Messages::Send(signal, Ref(&Owner()));
}

void BeUserControlled::OnTouchBegan(const Touch& touch) {
    holdTime = 0;
    isHolding = true;
    isDraging = false;
    beginPressPosition = touch.position;
    SendSignal(MessageType::OnHeroTapDown);
}

void BeUserControlled::OnFrame() {
    if (!isHolding || !Clock::IsDue(longPressTime, holdTime += Clock::UnscaledFrameTime())) return;
    isHolding = false;  // only once for each press
    SendSignal(MessageType::OnChessLongPress);
}

void BeUserControlled::OnTouchMoved(const Touch& touch) {
    if (isDraging || Owner().tag != "Player") return;
    if (glm::distance(touch.position, beginPressPosition) <= distanceToDetectedDrag) return;
    isHolding = false;
    isDraging = true;
    SendSignal(MessageType::OnHeroDrag);
}

void BeUserControlled::OnTouchEnded(const Touch&) {
    isHolding = false;
    if (std::exchange(isDraging, false))
        SendSignal(MessageType::OnHeroDrop);
    else if (AllowTapUp)
        SendSignal(MessageType::OnHeroTapUp);
}

}  // namespace talvenor
