/*
 * Waits, then lowers the image's alpha with each frame until the object is destroyed.
 */
#include "spare/HealthBarCutFallDown.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"

namespace talvenor {

DESCRIBE(HealthBarCutFallDown);

void HealthBarCutFallDown::OnFrame() {
    // An alpha of 1 is gone after 0.04 seconds.
    constexpr float kFade = 25;  // per second
    const float seconds = Clock::FrameTime();
    if (secondsLeft_ > 0) {
        secondsLeft_ -= seconds;
        return;
    }
    Image* image = Owner().Get<Image>();
    if (image) image->SetAlpha(image->Alpha() - kFade * seconds);
    // Without an image there is nothing to fade, so the object goes too.
    if (!image || image->Alpha() <= 0) Destroy(Ref(&Owner()));
}

}  // namespace talvenor
