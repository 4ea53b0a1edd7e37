#pragma once

#include <string_view>

#include "engine/describe/Enum.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/ui/Label.h"

namespace talvenor {

ENUM(FloatingType, int, OK, WARNING, ERROR, GREEN)

/// Short texts that rise over everything and are gone. Its children show them, all copies of the first.
class UIFloatingText : public Component {
public:
    int maxInstance = 5;
    float durationText = 2;  // seconds of the rise
    float durationAlphaStart = 1;
    float moveOffSetY = 200;

    /// When all are in use, the one that has risen farthest starts anew.
    void AddText(std::string_view message, Vector2 startPos = {0, 0}, FloatingType type = FloatingType::ERROR,
                 float textSize = 40);

private:
    Ref<Label> FindFree();
};

}  // namespace talvenor
