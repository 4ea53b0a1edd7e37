#include "modes/dungeon/CameraDrag.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Transform.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(CameraDrag, MEMBERS(dragSpeed, RevertDragDir, FreezeX, FreezeZ, capPosX, capPosZ));

void CameraDrag::OnFrame() {
    if (Input::Touches().empty()) return;
    const Touch& touch = Input::Touches()[0];
    if (touch.phase == Touch::Phase::Began) {
        dragOrigin_ = touch.position;
        return;
    }
    if (touch.phase == Touch::Phase::Ended || touch.phase == Touch::Phase::Cancelled) return;

    const float speed = (RevertDragDir ? -dragSpeed : dragSpeed) * 60 * Clock::UnscaledFrameTime();
    const Vector2 way = (touch.position - dragOrigin_) / Screen::Size() * speed;
    Transform& transform = GetTransform();
    transform.SetPosition(transform.Position() + Vector3(FreezeX ? 0 : way.x, 0, FreezeZ ? 0 : way.y));
    Vector3 place = transform.LocalPosition();
    if (!FreezeX) place.x = std::clamp(place.x, capPosX.x, capPosX.y);
    if (!FreezeZ) place.z = std::clamp(place.z, capPosZ.x, capPosZ.y);
    transform.SetLocalPosition(place);
}

}  // namespace talvenor
