#pragma once

#include <memory>
#include <string_view>

#include "assets/SpriteResource.h"

namespace talvenor {

class Button;

/// Changes a button's text and look. A button that can't be used gets another material, usually a grey one.
struct ButtonExtension {
    /// Sets the text of the label on the button, even if that is hidden.
    static void SetText(Button& button, std::string_view text);
    /// Sets the material of the button's image and of everything on it, also of hidden parts.
    static void SetImageMaterial(Button& button, bool interact,
                                 const std::shared_ptr<Material>& matOnDisable = SpriteResource::UIGrayScale);
    static void SetInteractWithImageMaterial(Button& button, bool interact,
                                             const std::shared_ptr<Material>& matOnDisable);
};

}  // namespace talvenor
