#pragma once

#include <memory>
#include <string_view>

#include "assets/SpriteResource.h"

namespace talvenor {

class Button;

/// What changes about a button with what it does now. One that can't be used shows it by another material,
/// mostly by being grey.
struct ButtonExtension {
    /// Of the label on it, also while that is hidden.
    static void SetText(Button& button, std::string_view text);
    /// Of its image and all that are shown on it.
    static void SetImageMaterial(Button& button, bool interact,
                                 const std::shared_ptr<Material>& matOnDisable = SpriteResource::UIGrayScale);
    static void SetInteractWithImageMaterial(Button& button, bool interact,
                                             const std::shared_ptr<Material>& matOnDisable);
};

}  // namespace talvenor
