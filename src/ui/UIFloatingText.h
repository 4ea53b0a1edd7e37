#pragma once

#include <string_view>

#include "engine/math/Vector.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

enum class FloatingType : int;
class Label;

/// Short texts that rise over everything and are gone. Its children show them, all copies of the first; those
/// that are switched off are free.
class UIFloatingText : public Component {
public:
    int maxInstance = 5;
    float durationText = 2;        // seconds of the rise
    float durationAlphaStart = 1;  // with a new text all of them fade in
    float moveOffSetY = 200;
    Color normalColor{0, 1, 0}, warningColor{1, 235 / 255.f, 4 / 255.f}, errorColor{1, 0, 0},
        greenColor{0, 1, 0};

    /// When all are in use, the one that has risen farthest starts anew. A duration above 0 counts for later
    /// texts as well.
    void AddText(std::string_view message, Vector2 startPos, FloatingType type, float duration,
                 float textSize);

private:
    Ref<SceneObject> FindRising(std::string_view message) const;
    Ref<SceneObject> FindFree();
};

}  // namespace talvenor
