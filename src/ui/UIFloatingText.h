#pragma once

#include <string_view>

#include "engine/math/Vector.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

enum class FloatingType : int;
class Label;

/// Short texts that rise over everything and vanish. Each child shows one text, and is inactive while it is
/// free. The newest text is the last child.
class UIFloatingText : public Component {
public:
    int maxInstance = 5;
    float durationText = 2;        // seconds of the rise; longer for a text that takes longer to read
    float durationAlphaStart = 1;  // seconds in which all texts fade in when a new one comes
    float moveOffSetY = 200;
    Color normalColor{0, 1, 0}, warningColor{1, 235 / 255.f, 4 / 255.f}, errorColor{1, 0, 0},
        greenColor{0, 1, 0};

    /// Shows a text. If there are `maxInstance` others already, replaces the highest one. A duration above 0
    /// applies to later texts as well.
    void AddText(std::string_view message, Vector2 startPos, FloatingType type, float duration,
                 float textSize);

    void OnLateFrame() override;

private:
    Ref<SceneObject> FindRising(std::string_view message) const;
    Ref<SceneObject> FindFree();
};

}  // namespace talvenor
