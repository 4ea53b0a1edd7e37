#include "engine/time/Tween.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <memory>
#include <numbers>
#include <optional>
#include <utility>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/math/Curve.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {
namespace {

float EasedShare(Ease ease, float t) {
    constexpr float kHalfTurn = std::numbers::pi_v<float>;
    // The second half of an InOut mirrors the first.
    auto mirrored = [t](auto in) { return t < 0.5f ? in(t * 2) / 2 : 1 - in(2 - t * 2) / 2; };
    auto sine = [](float x) { return 1 - std::cos(x * kHalfTurn / 2); };
    auto quad = [](float x) { return x * x; };
    auto expo = [](float x) { return x <= 0 ? 0 : x >= 1 ? 1 : std::exp2(10 * (x - 1)); };
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::InSine:
            return sine(t);
        case Ease::OutSine:
            return 1 - sine(1 - t);
        case Ease::InOutSine:
            return mirrored(sine);
        case Ease::InQuad:
            return quad(t);
        case Ease::OutQuad:
            return 1 - quad(1 - t);
        case Ease::InOutQuad:
            return mirrored(quad);
        case Ease::InExpo:
            return expo(t);
        case Ease::OutExpo:
            return 1 - expo(1 - t);
        case Ease::InOutExpo:
            return mirrored(expo);
    }
    return t;
}

void Call(const std::function<void()>& f) {
    if (f) f();
}

}  // namespace

/// One tween, or a sequence of them.
class RunningTween : public Object {
public:
    struct Part {
        std::unique_ptr<RunningTween> tween;
        double at;
    };

    std::shared_ptr<Tween::Motion> motion;
    std::vector<Part> parts;
    double seconds = 0;  // of one loop
    double delay = 0;
    int loops = 1;
    bool backAndForth = false;
    bool isScaled = true;
    Ease ease = Ease::OutQuad;
    std::optional<Curve> curve;
    Identity target = kForever;
    std::function<void()> onStart, onUpdate, onComplete;
    double madeAt[2] = {Clock::UnscaledTime(), Clock::Time()};

    double Total() const {
        return loops < 0 ? std::numeric_limits<double>::infinity() : seconds * std::max(loops, 1);
    }
    bool AreTargetsAlive() const {
        return talvenor::IsAlive(target) &&
               std::ranges::all_of(parts, [](const Part& part) { return part.tween->AreTargetsAlive(); });
    }
    void GoOn() { GoTo(isScaled ? Clock::Time() - madeAt[1] : Clock::UnscaledTime() - madeAt[0]); }
    void Complete() {
        if (loops >= 0) GoTo(delay + Total());
    }
    bool IsOver() const { return isOver_; }

    static void* operator new(size_t) { return detail::FreeList<RunningTween>().allocate(1); }
    static void operator delete(void* tween) {
        detail::FreeList<RunningTween>().deallocate(static_cast<RunningTween*>(tween), 1);
    }

private:
    /// Moves things to where they are `time` seconds after the tween's start, its delay included. Inside a
    /// sequence that goes back and forth the time also runs backwards.
    void GoTo(double time) {
        if (!IsAlive()) return;
        time -= delay;
        if (!hasBegun_) {
            if (time < 0) return;
            hasBegun_ = true;
            Call(onStart);
            if (motion) motion->GoTo(0, true);
        }
        time = std::max(time, 0.0);
        bool isOver = Clock::IsDue(Total(), time);
        int loop = isOver ? std::max(loops, 1) - 1 : static_cast<int>(time / seconds);
        double inLoop = isOver ? seconds : time - loop * seconds;
        if (backAndForth && loop % 2 == 1) inLoop = seconds - inLoop;
        if (motion) {
            float share = seconds > 0 ? static_cast<float>(inLoop / seconds) : isOver;
            motion->GoTo(curve ? curve->At(share) : EasedShare(ease, share), false);
        } else {
            if (loop != loop_ && !backAndForth) MoveBackward(0);
            inLoop < timeInLoop_ ? MoveBackward(inLoop) : MoveForward(inLoop);
            loop_ = loop;
        }
        Call(onUpdate);
        if (!std::exchange(isOver_, isOver) && isOver && IsAlive()) Call(onComplete);
    }
    // Moves the parts to a later time. If several parts move the same object, the last one wins here, and the
    // first one in MoveBackward.
    void MoveForward(double time) {
        for (Part& part : parts)
            if (time >= part.at && !part.tween->isOver_) part.tween->GoTo(time - part.at);
        timeInLoop_ = time;
    }
    void MoveBackward(double time) {
        for (auto part = parts.rbegin(); part != parts.rend(); ++part) {
            RunningTween& tween = *part->tween;
            bool staysOver = tween.isOver_ && time - part->at >= tween.delay + tween.Total();
            if (tween.hasBegun_ && !staysOver) tween.GoTo(time - part->at);
        }
        timeInLoop_ = time;
    }

    bool hasBegun_ = false;
    bool isOver_ = false;
    int loop_ = 0;  // the current loop of a sequence
    double timeInLoop_ = 0;
};

namespace {

/// All running tweens in the order they were made. An entry is null if its tween has joined a sequence. Only
/// UpdateAll removes entries.
std::vector<std::unique_ptr<RunningTween>>& running = *new std::vector<std::unique_ptr<RunningTween>>;

template <class F>
void ForEachOf(Ref<Object> target, const F& f) {
    for (size_t i = 0, n = running.size(); i < n; ++i)
        if (running[i] && running[i]->IsAlive() && running[i]->target == target.GetIdentity()) f(*running[i]);
}

/// Runs code of the game. If it fails, the tween ends.
template <class F>
void Try(RunningTween& tween, const F& step) {
    if (!Guarded("a tween", step) || tween.IsOver()) tween.EndLife();
}

Vector3 With(Vector3 v, Axis axis, float value) {
    v[static_cast<int>(axis)] = value;
    return v;
}

}  // namespace

Tween Tween::Make(Ref<Object> target, float seconds, std::shared_ptr<Motion> motion) {
    auto made = std::make_unique<RunningTween>();
    made->target = target.GetIdentity();
    made->seconds = std::max(seconds, 0.0f);
    made->motion = std::move(motion);
    Tween tween;
    tween.tween_ = made.get();
    running.push_back(std::move(made));
    return tween;
}

void Tween::UpdateAll() {
    for (size_t i = 0, n = running.size(); i < n; ++i) {
        RunningTween* tween = running[i].get();
        if (!tween || !tween->IsAlive()) continue;
        if (tween->AreTargetsAlive())
            Try(*tween, [&] { tween->GoOn(); });
        else
            tween->EndLife();
    }
    std::erase_if(running, [](const auto& tween) { return !tween || !tween->IsAlive(); });
}

void Tween::StopAll() { running.clear(); }

bool Tween::IsAnyRunning(Ref<Object> target) {
    bool any = false;
    ForEachOf(target, [&](RunningTween&) { any = true; });
    return any;
}
void Tween::StopAll(Ref<Object> target) {
    ForEachOf(target, [](RunningTween& tween) { tween.EndLife(); });
}
void Tween::CompleteAll(Ref<Object> target) {
    ForEachOf(target, [](RunningTween& tween) { Try(tween, [&] { tween.Complete(); }); });
}

bool Tween::IsRunning() const { return static_cast<bool>(tween_); }
void Tween::Stop() {
    if (tween_) tween_->EndLife();
}

Tween& Tween::Delayed(float seconds) {
    if (tween_) tween_->delay = std::max(seconds, 0.0f);
    return *this;
}
Tween& Tween::Looped(int times, bool backAndForth) {
    if (!tween_) return *this;
    tween_->loops = times;
    tween_->backAndForth = backAndForth;
    return *this;
}
Tween& Tween::Eased(Ease ease) {
    if (tween_) tween_->ease = ease;
    return *this;
}
Tween& Tween::Eased(const Curve& curve) {
    if (tween_) tween_->curve = curve;
    return *this;
}
Tween& Tween::Unscaled() {
    if (tween_) tween_->isScaled = false;
    return *this;
}
Tween& Tween::OnStart(std::function<void()> f) {
    if (tween_) tween_->onStart = std::move(f);
    return *this;
}
Tween& Tween::OnUpdate(std::function<void()> f) {
    if (tween_) tween_->onUpdate = std::move(f);
    return *this;
}
Tween& Tween::OnComplete(std::function<void()> f) {
    if (tween_) tween_->onComplete = std::move(f);
    return *this;
}

Tween Tween::Sequence(Ref<Object> target) {
    Tween sequence = Make(target, 0, std::shared_ptr<Motion>());
    if (!target) sequence.tween_->target = kForever;
    return sequence;
}

Tween& Tween::Append(const Tween& next) { return Insert(next, tween_ ? tween_->seconds : 0); }
Tween& Tween::Join(const Tween& next) {
    return Insert(next, tween_ && !tween_->parts.empty() ? tween_->parts.back().at : 0);
}

Tween& Tween::Insert(const Tween& part, double at) {
    auto found = std::ranges::find(running, part.tween_.Get(), &std::unique_ptr<RunningTween>::get);
    if (!tween_ || !part.tween_ || found == running.end()) return *this;
    RunningTween& sequence = *tween_;
    if (sequence.target == kForever) sequence.target = (*found)->target;
    sequence.seconds = std::max(sequence.seconds, at + (*found)->delay + (*found)->Total());
    sequence.parts.push_back({std::move(*found), at});
    return *this;
}

Tween Tween::MoveTo(Ref<SceneObject> target, Vector3 place, float seconds) {
    return To<Vector3>(
        target, [=] { return target->transform.Position(); },
        [=](Vector3 v) { target->transform.SetPosition(v); }, place, seconds);
}
Tween Tween::MoveTo(Ref<SceneObject> target, Axis axis, float place, float seconds) {
    return To<float>(
        target, [=] { return target->transform.Position()[static_cast<int>(axis)]; },
        [=](float v) { target->transform.SetPosition(With(target->transform.Position(), axis, v)); }, place,
        seconds);
}
Tween Tween::MoveLocallyTo(Ref<SceneObject> target, Vector3 place, float seconds) {
    return To<Vector3>(
        target, [=] { return target->transform.LocalPosition(); },
        [=](Vector3 v) { target->transform.SetLocalPosition(v); }, place, seconds);
}
Tween Tween::MoveLocallyTo(Ref<SceneObject> target, Axis axis, float place, float seconds) {
    return To<float>(
        target, [=] { return target->transform.LocalPosition()[static_cast<int>(axis)]; },
        [=](float v) {
            target->transform.SetLocalPosition(With(target->transform.LocalPosition(), axis, v));
        },
        place, seconds);
}
Tween Tween::ScaleTo(Ref<SceneObject> target, Vector3 scale, float seconds) {
    return To<Vector3>(
        target, [=] { return target->transform.LocalScale(); },
        [=](Vector3 v) { target->transform.SetLocalScale(v); }, scale, seconds);
}
Tween Tween::ScaleTo(Ref<SceneObject> target, float scale, float seconds) {
    return ScaleTo(target, Vector3(scale), seconds);
}
Tween Tween::ScaleTo(Ref<SceneObject> target, Axis axis, float scale, float seconds) {
    return To<float>(
        target, [=] { return target->transform.LocalScale()[static_cast<int>(axis)]; },
        [=](float v) { target->transform.SetLocalScale(With(target->transform.LocalScale(), axis, v)); },
        scale, seconds);
}

Tween Tween::TurnLocallyTo(Ref<SceneObject> target, Vector3 degrees, float seconds) {
    return Make(target, seconds, [=, start = kNoRotation](float share, bool begins) mutable {
        if (begins) start = target->transform.LocalRotation();
        target->transform.SetLocalRotation(Slerp(start, FromEuler(degrees), share));
    });
}
Tween Tween::TurnLocallyBy(Ref<SceneObject> target, Vector3 degrees, float seconds) {
    return Make(target, seconds, [=, start = kNoRotation](float share, bool begins) mutable {
        if (begins) start = target->transform.LocalRotation();
        target->transform.SetLocalRotation(start * FromEuler(degrees * share));
    });
}
Tween Tween::LookAt(Ref<SceneObject> target, Vector3 point, float seconds) {
    return Make(target, seconds,
                [=, start = kNoRotation, end = kNoRotation](float share, bool begins) mutable {
                    if (begins) {
                        start = end = target->transform.Rotation();
                        Vector3 way = point - target->transform.Position();
                        if (Normalized(way) != Vector3(0)) end = LookRotation(way);
                    }
                    target->transform.SetRotation(Slerp(start, end, share));
                });
}

Tween Tween::PunchScale(Ref<SceneObject> target, Vector3 amount, float seconds, float vibration,
                        float elasticity) {
    float swings = std::max(2.0f, std::round(vibration * seconds));
    return Make(
               target, seconds,
               [=, start = Vector3(1)](float share, bool begins) mutable {
                   if (begins) start = target->transform.LocalScale();
                   float swing = std::sin(std::numbers::pi_v<float> * swings * share) * (1 - share);
                   target->transform.SetLocalScale(start + amount * (swing < 0 ? swing * elasticity : swing));
               })
        .Eased(Ease::Linear);
}

Tween Tween::ShakeRotation(Ref<SceneObject> target, float degrees, float seconds, float vibration,
                           float randomness) {
    // Each jerk goes roughly opposite to the last one, and less far.
    static Random random;
    float jerks = std::max(2.0f, std::round(vibration * seconds));
    auto throws = std::make_shared<std::vector<Vector3>>();
    Vector3 side = Normalized(Vector3(random.Float(-1, 1), random.Float(-1, 1), random.Float(-1, 1)));
    throws->push_back(Vector3(0));
    for (int i = 1; i < static_cast<int>(jerks); ++i) {
        throws->push_back(side * degrees * (1 - static_cast<float>(i) / jerks));
        side =
            -Rotate(FromEuler({random.Float(-randomness, randomness), random.Float(-randomness, randomness),
                               random.Float(-randomness, randomness)}),
                    side);
    }
    throws->resize(throws->size() + 2, Vector3(0));
    return Make(target, seconds,
                [=, start = kNoRotation](float share, bool begins) mutable {
                    if (begins) start = target->transform.LocalRotation();
                    float at = share * jerks;
                    auto jerk = static_cast<size_t>(at);
                    Vector3 turn = Lerp((*throws)[jerk], (*throws)[jerk + 1], at - static_cast<float>(jerk));
                    target->transform.SetLocalRotation(start * FromEuler(turn));
                })
        .Eased(Ease::Linear);
}

}  // namespace talvenor
