#include "ui/tweens/MyTweenSequence.h"

#include "engine/describe/Describe.h"

namespace talvenor {

using TweenData = MyTweenSequence::TweenData;
DESCRIBE(TweenData, MEMBERS(type, addType, value, duration, delay));
DESCRIBE(MyTweenSequence, MEMBERS(loop, playOnStart, playOnEnable, delay, tweens), Operation<&Self::Play>(),
         Operation<&Self::Stop>());

void MyTweenSequence::OnCreated() {
    const Transform& transform = GetTransform();
    oriPos_ = transform.LocalPosition(), oriScale_ = transform.LocalScale();
    oriRot_ = transform.LocalEulerAngles();
}
void MyTweenSequence::OnEnabled() {
    if (playOnEnable) Play();
}
void MyTweenSequence::OnFirstFrame() {
    if (playOnStart && !playOnEnable) Play();
}

void MyTweenSequence::Play() {
    Stop();
    sq_ = Tween::Sequence(&Owner());
    for (const TweenData& data : tweens) {
        if (data.addType == AddType::Join)
            sq_.Join(Make(data));
        else
            sq_.Append(Make(data));
    }
    sq_.Delayed(delay).Looped(loop).Unscaled();  // screens go on while the battle stands still
    hasPlayed_ = true;
}

Tween MyTweenSequence::Make(const TweenData& data) {
    const Ref<SceneObject> object = &Owner();
    const auto make = [&] {
        switch (data.type) {
            case TweenType::Position:
                return Tween::MoveTo(object, data.value, data.duration);
            case TweenType::LocalPosition:
                return Tween::MoveLocallyTo(object, data.value, data.duration);
            case TweenType::ScaleX:
                return Tween::ScaleTo(object, Axis::X, data.value.x, data.duration);
            case TweenType::ScaleY:
                return Tween::ScaleTo(object, Axis::Y, data.value.y, data.duration);
            case TweenType::ScaleZ:
                return Tween::ScaleTo(object, Axis::Z, data.value.z, data.duration);
            case TweenType::Rotation:
                return Tween::TurnLocallyTo(object, data.value, data.duration);
        }
        return Tween();
    };
    return make().Delayed(data.delay);
}

void MyTweenSequence::Stop() {
    if (!hasPlayed_) return;
    hasPlayed_ = false;
    Transform& transform = GetTransform();
    transform.SetLocalPosition(oriPos_);
    transform.SetLocalScale(oriScale_);
    transform.SetLocalEulerAngles(oriRot_);
    Tween::StopAll(&Owner());
    sq_.Stop();
}

}  // namespace talvenor
