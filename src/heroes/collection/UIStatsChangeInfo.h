#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class GroupAlpha;
class Label;

/// A text that rises and fades. It tells which stats have become better or worse.
class UIStatsChangeInfo : public Component {
public:
    Ref<Label> txt_stt;

    /// Shows a rising text at a place, and removes all that the place had before.
    static void Show(const Ref<SceneObject>& place, std::string_view text);
    void SetupUI(std::string_view text);
};

}  // namespace talvenor
