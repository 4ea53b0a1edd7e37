#include "engine/draw/Material.h"

#include <algorithm>

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(Material, MEMBERS(name, shader, texture, textureOffset, colors, grey, glows));
DESCRIBE(Renderer, Extends<Drawable>(), MEMBERS(material));

Color Material::GetColor(std::string_view property) const {
    return colors.Get(property, property == "_Emission" ? Color{0, 0, 0, 0} : Color{});
}

Color Material::ApplyTo(Color color) const {
    if (colors.empty()) return color;
    Color tint = GetColor("_Color"), light = GetColor("_Emission");
    return {std::min(1.f, color.r * tint.r + light.r), std::min(1.f, color.g * tint.g + light.g),
            std::min(1.f, color.b * tint.b + light.b), color.a * tint.a};
}

Material& Renderer::OwnMaterial() {
    if (!own_ || material != own_) {
        own_ = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
        material = own_;
    }
    return *own_;
}

}  // namespace talvenor
