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
    // What it does to a widget:
    float grey = 0;  // how much of its colour is taken out: 1 is all
    bool glows = false;  // brightens what lies behind it

    /// The colour of a property. If it was never set: white, or no light for "_Emission".
    Color GetColor(std::string_view property) const;
    /// Returns how a colour looks on this material.
    Color Applied(Color color) const;
};

/// A thing in the world whose look can be changed. Things share a material until one wants its own.
class Renderer : public Drawable {
public:
    std::shared_ptr<Material> material;  // null: the thing's plain colours

    /// A copy that only this renderer has, made at the first call.
    Material& OwnMaterial();

protected:
    Color Lit(Color color) const { return material ? material->Applied(color) : color; }

private:
    std::shared_ptr<Material> own_;
};

}  // namespace talvenor
