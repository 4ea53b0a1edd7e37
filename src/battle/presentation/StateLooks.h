#pragma once

#include <array>
#include <optional>

#include "battle/presentation/VFXSettings.h"
#include "battle/units/BaseCharacter.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"

namespace talvenor {

class FlatFigure;
class ParticleBurst;
class Sprite;

/// Shows the states that a unit is in: its figure turns to stone or fades, and roots and ice grow around it.
/// This class is separate from the model, because the battle's outcome must not depend on what is seen.
class StateLooks : public Drawable {
public:
    Ref<BaseCharacter> unit;

    StateLooks();

    /// Returns true if a state is on. Has no side effects, unlike asking the unit itself.
    static bool Holds(const CCValueType& state) { return state.IsRunning() || state.IsForceTrue(); }

    /// Returns where the unit's feet are on the screen: higher up if the unit is in the air. Empty if the
    /// unit is hidden or behind the camera.
    static std::optional<ScreenPoint> SpotOf(const BaseCharacter& unit, const Camera* camera);
    /// Paints signs for states that hinder the unit, stacked upwards to the left of `place`.
    /// A sign darkens as its state runs out.
    static void PaintSigns(Painter& painter, const BaseCharacter& unit, Vector2 place, float scale);

    void OnLateFrame() override;
    void Draw(Painter& painter, const Camera* camera) override;

private:
    void ShowChanges();
    void ShowUltimate();

    std::array<float, 12> lastStatChanges_{};  // how much its stats were raised or lowered
    VFXSettings buffEffect_, debuffEffect_;
    Ref<FlatFigure> figure_;
    Ref<Sprite> circle_, beam_;  // of light below and behind it, while it uses its ultimate
    Ref<ParticleBurst> sparks_;  // of its race; they rise from the circle
    float ultimate_ = 0;         // rises to 1 while it uses its ultimate
    bool isAlive_ = false;
    double diedAt_ = -9;     // when it fell
    float secondsDead_ = 0;  // how long it has been seen dead
};

}  // namespace talvenor
