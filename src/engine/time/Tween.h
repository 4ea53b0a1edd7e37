#pragma once

#include <functional>

#include "engine/core/Pooled.h"
#include "engine/core/Ref.h"
#include "engine/describe/Enum.h"
#include "engine/math/Vector.h"

namespace talvenor {

struct Curve;
class RunningTween;
class SceneObject;

/// How a value gets from its start to its end: In begins slowly, Out ends slowly.
ENUM(Ease, int, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InExpo, OutExpo, InOutExpo)
enum class Axis : uint8_t { X, Y, Z };

/// Moves a value to another one over some seconds, from where it is when the tween begins:
///
///   Tween::MoveTo(coin, chest, 0.75f).Delayed(0.2f).OnComplete([this] { ... });
///
/// It runs in scaled time unless told otherwise, usually eases out, and ends silently when its target is
/// destroyed. A new tween does not stop others of the same target. This handle may be dropped, or kept to
/// stop the tween.
class Tween {
public:
    Tween() = default;

    static Tween MoveTo(Ref<SceneObject> target, Vector3 place, float seconds);
    static Tween MoveTo(Ref<SceneObject> target, Axis axis, float place, float seconds);
    static Tween MoveLocallyTo(Ref<SceneObject> target, Vector3 place, float seconds);
    static Tween MoveLocallyTo(Ref<SceneObject> target, Axis axis, float place, float seconds);
    static Tween ScaleTo(Ref<SceneObject> target, Vector3 scale, float seconds);
    static Tween ScaleTo(Ref<SceneObject> target, float scale, float seconds);
    static Tween ScaleTo(Ref<SceneObject> target, Axis axis, float scale, float seconds);
    /// Rotates to these angles by the shortest way.
    static Tween TurnLocallyTo(Ref<SceneObject> target, Vector3 degrees, float seconds);
    /// Rotates by these degrees about the target's own axes, also by whole turns.
    static Tween TurnLocallyBy(Ref<SceneObject> target, Vector3 degrees, float seconds);
    static Tween LookAt(Ref<SceneObject> target, Vector3 point, float seconds);
    /// Swings the scale around its current value, where it comes to rest. `vibration` is about how many times
    /// it swings a second, and `elasticity` is how far it swings to the other side, 0 to 1.
    static Tween PunchScale(Ref<SceneObject> target, Vector3 amount, float seconds, float vibration = 10,
                            float elasticity = 1);
    /// Shakes the rotation. Each jerk goes roughly in the opposite direction of the last one; `randomness`
    /// says how roughly, in degrees.
    static Tween ShakeRotation(Ref<SceneObject> target, float degrees, float seconds, float vibration = 10,
                               float randomness = 90);
    /// Changes a value of any type that has +, - and *.
    template <class V>
    static Tween To(Ref<Object> target, std::function<V()> get, std::function<void(V)> set, V end,
                    float seconds) {
        return Make(target, seconds, [get, set, end, start = V()](float share, bool begins) mutable {
            if (begins) start = get();
            set(start + (end - start) * share);
        });
    }
    /// Changes the alpha of an image, a text, a group or anything else that has one.
    template <class T>
    static Tween FadeTo(Ref<T> target, float alpha, float seconds) {
        if constexpr (requires { target->SetAlpha(alpha); })
            return To<float>(
                target, [target] { return target->Alpha(); }, [target](float a) { target->SetAlpha(a); },
                alpha, seconds);
        else
            return To<float>(
                target, [target] { return target->alpha; }, [target](float a) { target->alpha = a; }, alpha,
                seconds);
    }

    /// Creates a sequence. Append adds a tween that starts when all others have ended, and Join one that
    /// starts together with the last one added. The sequence's target is that of its first tween, unless
    /// `target` is set.
    static Tween Sequence(Ref<Object> target = nullptr);
    Tween& Append(const Tween& next);
    Tween& Join(const Tween& next);

    Tween& Delayed(float seconds);
    /// Runs the tween this many times. With `backAndForth`, every second time runs backwards. -1 repeats it
    /// forever; 0 runs it once, like 1.
    Tween& Looped(int times, bool backAndForth = false);
    Tween& Eased(Ease ease);
    Tween& Eased(const Curve& curve);
    Tween& Unscaled();
    Tween& OnStart(std::function<void()> f);  // after the delay
    Tween& OnUpdate(std::function<void()> f);
    Tween& OnComplete(std::function<void()> f);  // after the last loop; not when it is stopped

    bool IsRunning() const;
    /// Stops the tween. The value stays as it is.
    void Stop();

    static bool IsAnyRunning(Ref<Object> target);
    static void StopAll(Ref<Object> target);
    /// Completes the tweens of a target at once, except endless ones.
    static void CompleteAll(Ref<Object> target);

private:
    friend class Loop;
    friend class RunningTween;
    struct Motion {
        virtual ~Motion() = default;
        virtual void GoTo(float share, bool begins) = 0;
    };
    static Tween Make(Ref<Object> target, float seconds, std::shared_ptr<Motion> motion);
    /// Creates a tween that calls `move` with its eased progress. The second argument is true for the first
    /// call.
    template <class F>
    static Tween Make(Ref<Object> target, float seconds, F move) {
        struct MotionOf : Motion {
            explicit MotionOf(F&& move) : move(std::move(move)) {}
            void GoTo(float share, bool begins) override { move(share, begins); }
            F move;
        };
        return Make(target, seconds, std::shared_ptr<Motion>(MakePooled<MotionOf>(std::move(move))));
    }
    Tween& Insert(const Tween& part, double at);
    static void UpdateAll();
    static void StopAll();

    Ref<RunningTween> tween_;
};

}  // namespace talvenor
