#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/draw/Drawable.h"
#include "engine/math/Vector.h"
#include "engine/values/Map.h"

namespace talvenor {

/// How the surface of a thing looks. "_Color" tints it, "_Emission" is light that it gives off itself.
class Material {
public:
    std::string name, shader;
    std::string texture;  // a picture, or nothing
    Vector2 textureOffset{0, 0};
    Map<Text, Color> colors{kEmpty};
    // Effects on widgets:
    float grey = 0;      // how much colour is removed: 1 is all
    bool glows = false;  // brightens what lies behind it

    /// Returns the colour of a property. If it was never set, returns white, or no light for "_Emission".
    Color GetColor(std::string_view property) const;
    /// Returns how a colour looks on this material.
    Color ApplyTo(Color color) const;
};

/// A drawable with a material, which others can share until OwnMaterial is called.
class Renderer : public Drawable {
public:
    std::shared_ptr<Material> material;  // null: the object's plain colours

    /// Returns a copy of the material that only this renderer uses. Makes the copy if needed.
    Material& OwnMaterial();

protected:
    Color WithMaterial(Color color) const { return material ? material->ApplyTo(color) : color; }

private:
    std::shared_ptr<Material> own_;
};

}  // namespace talvenor
