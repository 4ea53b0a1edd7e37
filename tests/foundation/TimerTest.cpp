#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "foundation/CustomFixedUpdate.h"
#include "foundation/Timer.h"
#include "support/EngineTest.h"

namespace talvenor {

struct TimerTest : EngineTest {
    static Ref<Timer> AddTimer(bool fixedStep, int rate = 60) {
        return &SceneObject::Create("timer")->Add<Timer>([&](Timer& t) {
            t.useCustomFixedUpdate = fixedStep;
            t.timeUpdatePerSec = rate;
        });
    }
};

TEST_F(TimerTest, StepsAFrameMakes) {
    struct Case {
        float stepsPerSecond;
        std::vector<float> frames;
        std::vector<int> steps;
    };
    for (const Case& c : std::vector<Case>{
             {60, {1 / 60.0f, 1 / 60.0f, 1 / 60.0f}, {1, 1, 1}},
             {120, {1 / 60.0f, 1 / 60.0f}, {2, 2}},
             {100, {0.016f, 0.016f, 0.016f, 0, 0.001f}, {2, 2, 1, 0, 0}},  // each runs ahead of its frame
             {60, {2}, {120}},                                             // a stall is caught up at once
         }) {
        int made = 0, late = 0;
        CustomFixedUpdate stepper([&](float) { ++made; }, [&](float) { EXPECT_EQ(++late, made); },
                                  c.stepsPerSecond);
        std::vector<int> steps;
        for (float frame : c.frames) {
            made = late = 0;
            stepper.Update(frame);
            steps.push_back(made);
        }
        EXPECT_EQ(steps, c.steps) << c.stepsPerSecond;
    }
}

TEST_F(TimerTest, FailingStepIsNotRunForEver) {
    int steps = 0;
    CustomFixedUpdate stepper(0.01f, [&](float) { ++steps, throw std::runtime_error("no"); }, {});
    stepper.Update(0.03f);
    stepper.Update(0);
    EXPECT_EQ(steps, 3);
}

TEST_F(TimerTest, DoubleSpeedKeepsTheStepOfTheGame) {
    Ref<Timer> timer = AddTimer(true);
    Loop::Frame(1.0 / 60);
    std::vector<float> steps;
    timer->UpdateAction.Add([&](float step) { steps.push_back(step); });
    struct Fighter : Object {
        void Count(float step) { fought += step; }
        float fought = 0;
    } fighter;
    Timer::Follow<&Fighter::Count>(&fighter);
    Timer::SetTimeUpdate(0);  // refused
    Timer::SetTimeUpdate(120);
    Loop::Frame(1.0 / 60);
    EXPECT_EQ(steps, (std::vector<float>{1 / 120.0f, 1 / 120.0f}));
    EXPECT_EQ(fighter.fought, 2 / 60.0f);
    EXPECT_EQ(Timer::GetDeltaTime(), 1 / 120.0f);
    EXPECT_EQ(Timer::FixedDeltaTime(), 1 / 60.0f);
    EXPECT_EQ(Timer::FixedTimeSecond(), 0.5f);
    Timer::SetTimeUpdate(1e9f);
    EXPECT_EQ(Timer::GetDeltaTime(), 0.000001f);
}

TEST_F(TimerTest, ARestingFollowerKeepsItsOrder) {
    static std::string log;
    log.clear();
    struct Follower : Object {
        explicit Follower(char name) : name(name) {}
        void Step() {
            log += name;
            if (rests > 0) Timer::Rest<&Follower::Step>(this, rests);
            if (wakes) Timer::Wake<&Follower::Step>(wakes);
            if (fails) throw std::runtime_error("no");
        }
        char name;
        int rests = 0;
        Follower* wakes = nullptr;
        bool fails = false;
    } a('a'), b('b'), c('c');
    AddTimer(true);
    Loop::Frame(1.0 / 60);
    for (Follower* each : {&a, &b, &c}) Timer::Follow<&Follower::Step>(each);
    const auto step = [] {
        log += ' ';
        Loop::Frame(1.0 / 60);
    };
    a.rests = 2;
    Timer::Rest<&Follower::Step>(&b);
    for (int i = 0; i < 4; ++i) step();
    EXPECT_EQ(log, " ac c c ac");
    log.clear();
    c.wakes = &b;  // whose turn is over
    step();
    c.wakes = nullptr;
    c.fails = true;
    step();
    EXPECT_EQ(log, " c bc");
    log.clear();
    Timer::Rest<&Follower::Step>(&c);
    a.wakes = &c;  // whose turn is still to come
    Timer::Leave<&Follower::Step>(&b);
    step();
    step();
    EXPECT_EQ(log, " ac c");
}

TEST_F(TimerTest, StepsInSecondsAreThoseThatAddUpToThem) {
    for (float seconds : {0.0f, 0.01f, 0.05f, 0.1f, 1 / 6.0f, 0.5f, 2.0f, 9.99f, 10.0f, 30.0f}) {
        int steps = 0;
        for (float sum = 0; sum < seconds; sum += Timer::kStep) ++steps;
        EXPECT_EQ(Timer::StepsIn(seconds), steps) << seconds;
    }
}

TEST_F(TimerTest, WithoutFixedStepThereIsOneStepAFrame) {
    Ref<Timer> timer = AddTimer(false);
    std::string log;
    timer->UpdateAction.Add([&](float step) { log += fmt::format("update {} ", step); });
    timer->LateUpdateAction.Add([&](float step) { log += fmt::format("late {} ", step); });
    Loop::Frame(0.25);
    EXPECT_EQ(log, "update 0.25 late 0.25 ");
    timer->SetEnabled(false);
    timer->SetEnabled(true);
    Loop::Frame(0.5);
    EXPECT_EQ(log, "update 0.25 late 0.25 late 0.5 ");
    EXPECT_EQ(Timer::FixedDeltaTime(), 0.5f);
}

}  // namespace talvenor
