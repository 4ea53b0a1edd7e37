#pragma once

#include <memory>

namespace talvenor {

class Button;
class Material;

/// Buttons that can't be used now and show it by another material, mostly SpriteResource::spriteGrayScale.
struct ButtonExtension {
    /// Of its image and all that are shown on it.
    static void SetImageMaterial(Button& button, bool interact,
                                 const std::shared_ptr<Material>& matOnDisable);
    static void SetInteractWithImageMaterial(Button& button, bool interact,
                                             const std::shared_ptr<Material>& matOnDisable);
};

}  // namespace talvenor
