#pragma once

#include <functional>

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

    /// The one in the loaded scenes, or empty.
    static Ref<Timer> Instance();
    /// Gives every step to a method, FixedDeltaTime long; without a timer it is never called.
    template <auto Method, class T>
    static void Follow(T* who) {
        if (const Ref<Timer> timer = Instance()) timer->gameSteps_.Add<Method>(who);
    }
    template <auto Method, class T>
    static void Leave(T* who) {
        if (const Ref<Timer> timer = Instance()) timer->gameSteps_.Remove<Method>(who);
    }

    /// Nobody else gets this step. Once whoever has it is done with it, that happens.
    static void EndStep(std::function<void()> how);

    // While the fixed step is on, which it stays when the scene with the timer has gone:
    static float FixedDeltaTime();   // 1/60 s whatever the rate; else the length of the frame
    static float FixedTimeSecond();  // 1 at 60 steps a second, 0.5 at 120; else 1
    static float Time();             // real seconds since the start; else scaled ones
    static float GetDeltaTime();     // the length of a step; else that of the frame

    /// After how many fixed steps so many seconds are over for who adds up the length of each, with what
    /// rounding makes of it.
    static int StepsIn(float seconds);

    /// The seconds of the game since the last restart: what attacks are timed by. They stand still with the
    /// battle.
    static float BattleTime();
    static void RestartBattleTime();

    /// Steps a second, until the next call or until another timer starts.
    static void SetTimeUpdate(float t);

    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;
    /// Nobody gets its steps any more, but those in LateUpdateAction.
    void OnDisabled() override;

private:
    void Step(float length);
    void End();
    Event<void(float deltaTime)> gameSteps_;
    std::function<void()> end_;  // of this step, if it ends early
};

}  // namespace talvenor
