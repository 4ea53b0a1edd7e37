#pragma once

namespace talvenor {

/// The HP that a unit has just lost, as shares of its bar: a trail behind what is left, which shrinks away.
/// Hits in quick succession make it longer and faster.
class HealthBarFadeComponent {
public:
    float Fade = 1;  // seconds in which a trail shrinks away

    void HealthSystem_OnDamaged(float previous, float current);
    void DoUpdate(float deltaTime);
    void ResetGJ() { *this = {.Fade = Fade}; }
    float Length() const { return length > 0 ? length : 0; }

    float delta = 0;   // all that was lost since the trail began
    float length = 0;  // how much of that still shows
};

}  // namespace talvenor
