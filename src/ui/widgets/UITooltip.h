#pragma once

#include <string_view>

#include "engine/math/Vector.h"
#include "foundation/ManualSingletonMono.h"

namespace talvenor {

class Button;
class Label;

/// A plain text at a place, for scenes that have one.
class UITooltip : public ManualSingletonMono<UITooltip> {
public:
    Ref<Button> btn_Close;  // what a tap on it ends may be below it
    Ref<Label> Txt_Content;
    Ref<SceneObject> GO_Content;

    void ShowTooltip(std::string_view str, const Ref<SceneObject>& Target);
    void ShowTooltip(std::string_view str, Vector3 Target);
    void CloseTooltip();
};

}  // namespace talvenor
