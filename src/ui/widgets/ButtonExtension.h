#pragma once

#include <memory>

#include "assets/SpriteResource.h"

namespace talvenor {

class Button;

/// Buttons that can't be used now and show it by another material, mostly by being grey.
struct ButtonExtension {
    /// Of its image and all that are shown on it.
    static void SetImageMaterial(Button& button, bool interact,
                                 const std::shared_ptr<Material>& matOnDisable = SpriteResource::UIGrayScale);
    static void SetInteractWithImageMaterial(Button& button, bool interact,
                                             const std::shared_ptr<Material>& matOnDisable);
};

}  // namespace talvenor
