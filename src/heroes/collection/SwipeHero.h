#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/time/Routine.h"
#include "engine/ui/TouchHandlers.h"

namespace talvenor {

class CharacterAnimatorController;
struct ConfigHeroRecord;

/// The area over a hero that a screen shows: dragging turns the hero around, and he reacts to taps.
class SwipeHero : public Component, public PressHandler, public DragHandler {
public:
    float rotateSpeed = 10;

    void SetCurrentTarget(const Ref<SceneObject>& model, const ConfigHeroRecord& hero);

    void OnTapHero();
    /// Lets the animation play once; then the hero stands still again.
    void StopCurrentAnimation() { Run(ReturnToIdle()); }

    void OnDrag(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent&) override { OnTapHero(); }

private:
    void Say(std::string_view sound);
    Routine ReturnToIdle();

    Ref<SceneObject> currentModel_;
    Ref<CharacterAnimatorController> AnimController_;
    int heroId_ = 0;
    bool flagPlaySfx_ = true;  // false from a sound until the hero stands still again
};

}  // namespace talvenor
