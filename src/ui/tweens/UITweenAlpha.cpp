#include "ui/tweens/UITweenAlpha.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"

namespace talvenor {

DESCRIBE(UITweenAlpha, MEMBERS(from, to, duration, loops, isPingPong, playOnAwake, playOnEnable),
         Member<&Self::img>().Outside(), Operation<&Self::Play>(), Operation<&Self::Stop>());

void UITweenAlpha::OnEnabled() {
    if (!img) img = Owner().Get<Image>();
    if (playOnEnable) Play();
}
void UITweenAlpha::OnFirstFrame() {
    if (playOnAwake) Play();
}

void UITweenAlpha::Play() {
    Stop();
    img->SetAlpha(from);
    Tween::FadeTo(img, to, duration).Looped(loops, isPingPong);
}
void UITweenAlpha::Stop() { Tween::StopAll(img); }

}  // namespace talvenor
