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

    // Raised in each step, with its length in the player's own time: at double speed 1/120 s.
    Event<void(float deltaTime)> UpdateAction;
    Event<void(float deltaTime)> LateUpdateAction;

    ~Timer() override;

    /// The one in the loaded scenes, or empty.
    static const Ref<Timer>& Instance() {
        if (!instance_) [[unlikely]]
            FindInstance();
        return instance_;
    }
    /// Calls a method in every step, with FixedDeltaTime as its argument. Methods run in the order in which
    /// they were added; one that fails or ends does not stop the others. Without a timer none is called.
    template <auto Method, class T>
    static void Follow(T* who) {
        if (const Ref<Timer> timer = Instance())
            timer->Add({AsObject(who)->GetLife(), who, &Give<Method, T>, typeid(T).name()});
    }
    template <auto Method, class T>
    static void Leave(T* who) {
        if (const Ref<Timer> timer = Instance()) timer->TakeOff(AsObject(who)->GetLife(), &Give<Method, T>);
    }
    /// Skips a follower for its next `steps` steps, or until Wake. It keeps its place in the order.
    template <auto Method, class T>
    static void Rest(T* who, int steps = std::numeric_limits<int>::max()) {
        Timer* const timer = Instance().Get();
        if (!timer) return;
        const Identity life = AsObject(who)->GetLife();
        if (timer->running_ && timer->running_->Is(life, &Give<Method, T>))  // usually called in its own step
            timer->running_->restsUntil = timer->steps_ + steps;
        else
            timer->SetRest(life, &Give<Method, T>, steps);
    }
    template <auto Method, class T>
    static void Wake(T* who) {
        Rest<Method>(who, 0);
    }

    /// Ends this step early: the remaining followers don't get it, and `how` runs as soon as the current one
    /// is done.
    static void EndStep(std::function<void()> how);

    // What follows "else" applies while the fixed step is off. The step stays on when the timer's scene has
    // gone.
    static float FixedDeltaTime();   // 1/60 s whatever the rate; else the length of the frame
    static float FixedTimeSecond();  // 1 at 60 steps a second, 0.5 at 120; else 1
    static double Time();            // real seconds since the start; else scaled ones
    static float GetDeltaTime();     // the length of a step; else that of the frame

    /// How many fixed steps make up `seconds` for code that adds up their lengths, with its rounding errors.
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
    /// Drops all followers and handlers, but those in LateUpdateAction.
    void OnDisabled() override;

private:
    using Giver = void (*)(void* object, float seconds);
    struct Follower {
        Identity who;
        void* object;
        Giver give;
        const char* where;  // for the log
        int64_t restsUntil = 0;
        bool hasLeft = false;  // removed, but still gets the current step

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
    std::vector<Follower> followers_, joining_;  // those added during a step get the next one
    Follower* running_ = nullptr;                // the one that is being called
    int64_t steps_ = 0;
    bool hasGaps_ = false;
    std::function<void()> end_;  // of this step, if it ends early
};

}  // namespace talvenor
