#include "spare/MyTweenPosition.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(MyTweenPosition,
         MEMBERS(scale, scaleFrom, scaleTo, delay, from, to, duration, loop, sequances, pingPong, playOnAwake,
                 isLocalTransform, multiper), Operation<&Self::Play>(), Operation<&Self::Rewind>(),
         Operation<&Self::Stop>());

void MyTweenPosition::OnFirstFrame() {
    oriPos_ = isLocalTransform ? GetTransform().LocalPosition() : GetTransform().Position();
    if (!playOnAwake) return;
    if (delay > 0)
        PlayAsOne();
    else
        Play();
}

void MyTweenPosition::Play() {
    if (sequances.empty()) {
        SetPosition(from);
        MoveTo(to * multiper).Delayed(delay).Looped(loop, pingPong).OnComplete([this] {
            onFinish();
            GetTransform().SetLocalPosition(to);
        });
    } else {
        Tween all = Tween::Sequence(&Owner());
        for (const Vector3& place : sequances) all.Append(MoveTo(place * multiper));
        all.OnComplete([this] {
            onFinish();
            GetTransform().SetLocalPosition(oriPos_);
        });
    }
    if (scale == XYZ::none) return;
    ScaleFrom(scaleFrom);
    ScaleTo(scaleTo).Delayed(delay).Looped(loop, pingPong);
}

void MyTweenPosition::PlayAsOne() {
    Tween all = Tween::Sequence(&Owner());
    SetPosition(from);
    all.Append(MoveTo(to));
    if (scale != XYZ::none) {
        ScaleFrom(scaleFrom);
        all.Join(ScaleTo(scaleTo));
    }
    if (pingPong) {
        all.Append(MoveTo(from));
        if (scale != XYZ::none) all.Join(ScaleTo(scaleFrom));
    }
    all.Delayed(delay).Looped(loop);
}

void MyTweenPosition::Rewind() {
    if (GetTransform().LocalPosition() == from) return;
    SetPosition(to);
    MoveTo(from).Looped(loop, pingPong).OnComplete([this] {
        onFinish();
        GetTransform().SetLocalPosition(from);
    });
}

void MyTweenPosition::Stop() {
    Tween::StopAll(&Owner());
    oriPos_ = isLocalTransform ? GetTransform().LocalPosition() : GetTransform().Position();
}

void MyTweenPosition::SetPosition(Vector3 place) {
    if (isLocalTransform)
        GetTransform().SetLocalPosition(place);
    else
        GetTransform().SetPosition(place);
}

Tween MyTweenPosition::MoveTo(Vector3 place) {
    return isLocalTransform ? Tween::MoveLocallyTo(&Owner(), place, duration)
                            : Tween::MoveTo(&Owner(), place, duration);
}

static Axis AxisOf(XYZ scale) { return static_cast<Axis>(static_cast<int>(scale) - 1); }

void MyTweenPosition::ScaleFrom(float start) {
    Vector3 size{1};
    size[static_cast<int>(AxisOf(scale))] = start;
    GetTransform().SetLocalScale(size);
}

Tween MyTweenPosition::ScaleTo(float end) { return Tween::ScaleTo(&Owner(), AxisOf(scale), end, duration); }

}  // namespace talvenor
