#include "ui/widgets/HUDTouchFeedback.h"

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/input/Input.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(HUDTouchFeedback, MEMBERS(fxTouch));

Event<void()>& HUDTouchFeedback::OnTouch() {
    static auto& event = *new Event<void()>;
    return event;
}

void HUDTouchFeedback::OnCreated() { Input::SetMultiTouch(false); }

void HUDTouchFeedback::OnFrame() {
    // Moves the sparks while the game is paused, too, or else they would hang on the screen.
    const float stood = Clock::UnscaledFrameTime() - Clock::FrameTime();
    if (fxTouch && stood > 0)
        for (ParticleBurst::Particle& spark : fxTouch->Particles()) {
            spark.remaining -= stood;
            spark.position += spark.velocity * stood;
        }
    const auto touches = Input::Touches();
    if (touches.empty() || touches[0].phase != Touch::Phase::Began) return;
    if (fxTouch) {
        fxTouch->GetTransform().SetPosition({touches[0].position, 0});
        fxTouch->Play();
    }
    OnTouch()();
}

}  // namespace talvenor
