#pragma once

#include <memory>

#include "engine/math/Rect.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Box;
class Material;
class Painter;

/// Something flat that a canvas paints in the box of its object.
class Graphic : public Component {
public:
    Color GetColor() const { return color_; }
    void SetColor(Color color) { color_ = color; }
    float Alpha() const { return color_.a; }
    void SetAlpha(float alpha) { color_.a = alpha; }

    /// Returns the material, or null for the plain look. A material can remove the colours, or make them
    /// glow.
    const std::shared_ptr<Material>& GetMaterial() const { return material_; }
    void SetMaterial(std::shared_ptr<Material> material) { material_ = std::move(material); }

    /// Returns whether the graphic takes touches. By default, they pass through it.
    bool TakesTouches() const { return takesTouches_; }
    void SetTakesTouches(bool takes) { takesTouches_ = takes; }

    /// Multiplies the colour, for example while a button is pressed.
    Color tint;

    Box& GetBox() const;
    virtual void Paint(Painter& painter, Rect area) = 0;

    void OnCreated() override;
    void OnCopied(const Component& original) override;

protected:
    friend struct detail::Described<Graphic>;
    Color FinalColor() const;

    Color color_;
    std::shared_ptr<Material> material_;
    bool takesTouches_ = false;
};

/// Fades the widgets on and below its object.
class GroupAlpha final : public Component {
public:
    float alpha = 1;
    bool takesTouches = true;  // off: touches pass through all of it
};

/// Clips the widgets below its object to its box.
class Mask final : public Component {};

}  // namespace talvenor
