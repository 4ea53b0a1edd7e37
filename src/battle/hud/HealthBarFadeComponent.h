#pragma once

namespace talvenor {

/// The HP that a unit has just lost, as shares of its bar: a trail behind what is left, which shrinks away.
/// Hits in quick succession make it longer and faster.
class HealthBarFadeComponent {
public:
    float Fade = 1;  // seconds in which the trail of a single hit shrinks away

    void HealthSystem_OnDamaged(float previous, float current);
    void DoUpdate(float deltaTime);
    void ResetGJ() { *this = {.Fade = Fade}; }
    float Length() const { return length > 0 ? length : 0; }

    float delta = 0;   // the trail's length if it didn't shrink
    float length = 0;  // its length now
};

}  // namespace talvenor
