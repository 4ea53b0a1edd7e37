#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// The clock of the battle. With `useCustomFixedUpdate` each step is 1/60 s of game time, however long the
/// frames are, and a long frame makes several steps. Without it, each frame makes one step. At double speed
/// there are twice as many steps in the same real time, and each is still 1/60 s of game time.
///
/// Objects that take part in a battle call Follow to have a method called in each step.
class Timer : public Component {
public:
    static constexpr float kStep = 1.0f / 60;  // seconds of game time

    bool useCustomFixedUpdate = false;
    int timeUpdatePerSec = 100;

    // Raised in each step. If steps are fixed, `deltaTime` is their length in real time: 1/120 s at double
    // speed.
    Event<void(float deltaTime)> UpdateAction;
    Event<void(float deltaTime)> LateUpdateAction;

    ~Timer() override;

    /// Returns the timer in the loaded scenes, or an empty reference if there is none.
    static const Ref<Timer>& Instance() {
        if (!instance_) [[unlikely]]
            FindInstance();
        return instance_;
    }
    /// Calls a method in every step, with FixedDeltaTime if it takes an argument. Methods run in the order in
    /// which they were added. If one throws or its object is destroyed, the others still run. Does nothing if
    /// there is no timer.
    template <auto Method, class T>
    static void Follow(T* who) {
        if (const Ref<Timer> timer = Instance())
            timer->Add({AsObject(who)->GetLife(), who, &CallMethod<Method, T>, typeid(T).name()});
    }
    template <auto Method, class T>
    static void Leave(T* who) {
        if (const Ref<Timer> timer = Instance())
            timer->TakeOff(AsObject(who)->GetLife(), &CallMethod<Method, T>);
    }
    /// Skips a follower for its next `steps` steps, or until Wake is called. The follower keeps its place in
    /// the order.
    template <auto Method, class T>
    static void Rest(T* who, int steps = std::numeric_limits<int>::max()) {
        Timer* const timer = Instance().Get();
        if (!timer) return;
        const Identity life = AsObject(who)->GetLife();
        if (timer->running_ &&
            timer->running_->Is(life, &CallMethod<Method, T>))  // usually called in its own step
            timer->running_->restsUntil = timer->steps_ + steps;
        else
            timer->SetRest(life, &CallMethod<Method, T>, steps);
    }
    template <auto Method, class T>
    static void Wake(T* who) {
        Rest<Method>(who, 0);
    }

    /// Ends this step early: the remaining followers are skipped, and then `how` runs.
    static void EndStep(std::function<void()> how);

    // The first value applies to fixed steps, the one after "otherwise" to steps as long as a frame. Steps
    // stay fixed after the timer's scene has been destroyed.
    static float FixedDeltaTime();   // 1/60 s at any speed; otherwise the frame's length
    static float FixedTimeSecond();  // 1 at 60 steps a second, 0.5 at 120; otherwise 1
    static double Time();            // Clock::RealTime; otherwise Clock::Time
    static float GetDeltaTime();     // length of a step in real time; otherwise the frame's

    /// Returns how many fixed steps it takes until the sum of their lengths reaches `seconds`. Includes the
    /// rounding errors of code that adds up the steps one by one.
    static int StepsIn(float seconds);

    /// Returns the seconds of game time since the last restart. Attacks are timed by it. It stops while the
    /// battle is paused.
    static float BattleTime() { return static_cast<float>(battleTime_); }
    static void RestartBattleTime() { battleTime_ = 0; }

    /// Sets the number of steps a second, until the next call or until another timer starts.
    static void SetTimeUpdate(float t);

    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;
    /// Removes all followers, and all handlers except those of LateUpdateAction.
    void OnDisabled() override;

private:
    using StepCallback = void (*)(void* object, float seconds);
    struct Follower {
        Identity who;
        void* object;
        StepCallback callback;
        const char* where;  // for the log
        int64_t restsUntil = 0;
        bool hasLeft = false;  // removed, but still called in the current step

        bool Is(Identity other, StepCallback method) const {
            return who == other && callback == method && !hasLeft;
        }
    };
    template <auto Method, class T>
    static void CallMethod(void* object, float seconds) {
        if constexpr (std::is_invocable_v<decltype(Method), T*, float>)
            (static_cast<T*>(object)->*Method)(seconds);
        else
            (static_cast<T*>(object)->*Method)();
    }
    void Add(const Follower& follower);
    Follower* Find(Identity who, StepCallback callback);
    void TakeOff(Identity who, StepCallback callback);
    void TakeOff(Follower& follower);
    void SetRest(Identity who, StepCallback callback, int steps);
    void CloseGaps();

    static void FindInstance();
    void Step(float length);
    void StepAll();
    void End();

    static inline Ref<Timer> instance_;
    static inline double battleTime_ = 0;
    std::vector<Follower> followers_, joining_;  // joining_: added by followers, called in later steps
    Follower* running_ = nullptr;                // the follower that is being called
    int64_t steps_ = 0;
    bool hasGaps_ = false;
    std::function<void()> end_;  // runs when the current step ends early
};

}  // namespace talvenor
