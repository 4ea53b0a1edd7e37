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

/// The clock of the battle. With the fixed step on, each step is 1/60 s of the game, however long the frames
/// are, and a long frame is caught up at once; with it off there is one step a frame. Double speed makes
/// twice as many steps in the same time, and each is still 1/60 s of the game.
///
/// What takes part in a battle gets its steps through Follow.
class Timer : public Component {
public:
    static constexpr float kStep = 1.0f / 60;  // seconds of the game

    bool useCustomFixedUpdate = false;
    int timeUpdatePerSec = 100;

    // How long a step is on the player's own clock: at double speed 1/120 s.
    Event<void(float deltaTime)> UpdateAction;
    Event<void(float deltaTime)> LateUpdateAction;

    ~Timer() override;

    /// The one in the loaded scenes, or empty.
    static const Ref<Timer>& Instance() {
        if (!instance_) [[unlikely]]
            FindInstance();
        return instance_;
    }
    /// Gives every step to a method, FixedDeltaTime long, in the order they came; without a timer it is never
    /// called. One that fails or ends does not stop the others.
    template <auto Method, class T>
    static void Follow(T* who) {
        if (const Ref<Timer> timer = Instance())
            timer->Add({AsObject(who)->GetLife(), who, &Give<Method, T>, typeid(T).name()});
    }
    template <auto Method, class T>
    static void Leave(T* who) {
        if (const Ref<Timer> timer = Instance()) timer->TakeOff(AsObject(who)->GetLife(), &Give<Method, T>);
    }
    /// It gets none of its next steps, so many of them, or none until it is woken. It keeps its place.
    template <auto Method, class T>
    static void Rest(T* who, int steps = std::numeric_limits<int>::max()) {
        Timer* const timer = Instance().Get();
        if (!timer) return;
        const Identity life = AsObject(who)->GetLife();
        if (timer->running_ && timer->running_->Is(life, &Give<Method, T>))  // mostly it is its own step
            timer->running_->restsUntil = timer->steps_ + steps;
        else
            timer->SetRest(life, &Give<Method, T>, steps);
    }
    template <auto Method, class T>
    static void Wake(T* who) {
        Rest<Method>(who, 0);
    }

    /// Nobody else gets this step. Once whoever has it is done with it, that happens.
    static void EndStep(std::function<void()> how);

    // While the fixed step is on, which it stays when the scene with the timer has gone:
    static float FixedDeltaTime();   // 1/60 s whatever the rate; else the length of the frame
    static float FixedTimeSecond();  // 1 at 60 steps a second, 0.5 at 120; else 1
    static double Time();            // real seconds since the start; else scaled ones
    static float GetDeltaTime();     // the length of a step; else that of the frame

    /// After how many fixed steps so many seconds are over for who adds up the length of each, with what
    /// rounding makes of it.
    static int StepsIn(float seconds);

    /// The seconds of the game since the last restart: what attacks are timed by. They stand still with the
    /// battle.
    static float BattleTime() { return static_cast<float>(battleTime_); }
    static void RestartBattleTime() { battleTime_ = 0; }

    /// Steps a second, until the next call or until another timer starts.
    static void SetTimeUpdate(float t);

    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;
    /// Nobody gets its steps any more, but those in LateUpdateAction.
    void OnDisabled() override;

private:
    using Giver = void (*)(void* object, float seconds);
    struct Follower {
        Identity who;
        void* object;
        Giver give;
        const char* where;  // for the log
        int64_t restsUntil = 0;
        bool hasLeft = false;  // but still gets the step that is under way

        bool Is(Identity other, Giver method) const { return who == other && give == method && !hasLeft; }
    };
    template <auto Method, class T>
    static void Give(void* object, float seconds) {
        if constexpr (std::is_invocable_v<decltype(Method), T*, float>)
            (static_cast<T*>(object)->*Method)(seconds);
        else
            (static_cast<T*>(object)->*Method)();
    }
    void Add(const Follower& follower);
    Follower* Find(Identity who, Giver give);
    void TakeOff(Identity who, Giver give);
    void TakeOff(Follower& follower);
    void SetRest(Identity who, Giver give, int steps);
    void CloseGaps();

    static void FindInstance();
    void Step(float length);
    void StepAll();
    void End();

    static inline Ref<Timer> instance_;
    static inline double battleTime_ = 0;
    std::vector<Follower> followers_, joining_;  // who comes during a step gets the next one
    Follower* running_ = nullptr;                // whose step it is
    int64_t steps_ = 0;
    bool hasGaps_ = false;
    std::function<void()> end_;  // of this step, if it ends early
};

}  // namespace talvenor
