#include "ui/tweens/MyTweenScale.h"

#include "engine/describe/Describe.h"
#include "engine/time/After.h"

namespace talvenor {

DESCRIBE(MyTweenScale,
         MEMBERS(from, to, duration, isPingPong, ease, numLoop, playOnAwake, DelayTime, isUnscaled),
         Operation<&Self::Stop>());

void MyTweenScale::OnFirstFrame() {
    if (playOnAwake) Play();
}

void MyTweenScale::Play(std::function<void()> callback) {
    Stop();
    const Ref<SceneObject> object = &Owner();
    object->transform.SetLocalScale(Vector3(from));
    Tween grow = Tween::ScaleTo(object, to, duration).Delayed(DelayTime).Looped(numLoop, isPingPong);
    if (isPingPong) grow.Eased(ease);
    if (isUnscaled) grow.Unscaled();
    grow.OnStart([object] { object->SetActive(true); }).OnComplete(std::move(callback));
}

void MyTweenScale::Play(float delayAtCallback, std::function<void()> callback) {
    Play();
    if (callback) After(delayAtCallback + duration, this, std::move(callback));
}

void MyTweenScale::Stop() {
    Tween::StopAll(&Owner());
    GetTransform().SetLocalScale(Vector3(1));
}

}  // namespace talvenor
