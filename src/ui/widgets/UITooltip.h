#pragma once

#include <string_view>

#include "engine/math/Vector.h"
#include "foundation/ManualSingletonMono.h"

namespace talvenor {

class Button;
class Label;

/// A tooltip with a plain text.
class UITooltip : public ManualSingletonMono<UITooltip> {
public:
    Ref<Button> btn_Close;  // a tap hides the button, and the tooltip if that is its child
    Ref<Label> Txt_Content;
    Ref<SceneObject> GO_Content;

    void ShowTooltip(std::string_view str, const Ref<SceneObject>& Target);
    void ShowTooltip(std::string_view str, Vector3 Target);
    void CloseTooltip();
};

}  // namespace talvenor
