#pragma once

#include <array>
#include <string>

#include "engine/draw/Material.h"

namespace talvenor {

class CCharacter;

ENUM(PlainEffectKind, uint8_t, Hit, Slash, Burst, Wave, Field, Burn, Shield, Heal, Rage, Weakness, Frog, Ice,
     Aim, Hawk, Totem, Chain)

/// Stands in for an effect that no artist has made yet. A chain reaches from one place to another:
/// `VFXSettings::Stretch` lays it between them.
class PlainEffect : public Renderer {
public:
    PlainEffectKind kind = PlainEffectKind::Hit;
    Color color{};
    std::string spark = "Theme/spark";  // the picture of what flies off

    bool IsOnGround() const { return kind >= PlainEffectKind::Burst && kind <= PlainEffectKind::Field; }
    /// Draws a block of ice around a unit whose feet are at 0.
    static void DrawIce(Painter& painter);
    /// Returns the opacity that an effect takes over from its unit, or 1 if it doesn't fade with a unit.
    float Opacity() const;
    /// Returns how much the effect is enlarged, because its unit is larger than others or grows during an
    /// ultimate.
    float Enlargement() const;
    /// Returns the edge of an ellipse, for `Outline` and `Polygon`.
    static std::array<Vector2, 28> Ellipse(Vector2 middle, Vector2 radii);
    void OnEnabled() override;
    void Draw(Painter& painter, const Camera* camera) override;

private:
    const CCharacter* Wearer() const;
    void DrawOnGround(Painter& painter, const Camera* camera, float age) const;
    void DrawChain(Painter& painter, const Camera* camera) const;

    double began_ = 0;
};

}  // namespace talvenor
