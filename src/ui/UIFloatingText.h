#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "ui/UIManager.h"

namespace talvenor {

/// Short texts that rise over everything and are gone. Its children show them, all copies of the first.
class UIFloatingText : public Component {
public:
    int maxInstance = 5;
    float durationText = 2;  // seconds of the rise
    float durationAlphaStart = 1;
    float moveOffSetY = 200;

    /// When all are in use, the one that has risen farthest starts anew.
    void AddText(std::string_view message, Vector2 startPos, FloatingType type, float duration,
                 float textSize);

private:
    Ref<Label> FindFree();
};

}  // namespace talvenor
