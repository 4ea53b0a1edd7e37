#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "support/EngineTest.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

struct CountTimerCompTest : EngineTest {
    const DateTime start = DateTime::Of(2026, 5, 1);
    const Ref<SceneObject> object = SceneObject::Create("Timer");
    Label& label = object->Add<Label>();
    CountTimerComp& timer = object->Add<CountTimerComp>();
    int calls = 0;

    CountTimerCompTest() { Clock::SetUtcNow(start); }
    ~CountTimerCompTest() override { Clock::SetUtcNow({}); }
    std::string Begin(double seconds) {
        timer.Init(start, start.AddSeconds(seconds), [this] { ++calls; });
        return label.GetText();
    }
};

TEST_F(CountTimerCompTest, ShowsOneSecondMoreAndCallsOnce) {
    EXPECT_EQ(Begin(10.4), "0m 11s");
    Loop::Run(10.5);
    EXPECT_EQ(label.GetText(), "0m 1s");
    EXPECT_EQ(calls, 0);
    Loop::Run(5);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(label.GetText(), "0m 1s");

    EXPECT_EQ(Begin(0), "0m 1s");
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(Begin(-0.6), "0m 0s");
    EXPECT_EQ(calls, 2);
    EXPECT_EQ(Begin(100 * 365.0 * 86400), "24855d 3h");  // the longest time that it can count
}

TEST_F(CountTimerCompTest, ItsCallbackMayStartItAgain) {
    int rounds = 0;
    std::function<void()> again = [&] {
        if (++rounds < 3) timer.Init(start, start.AddSeconds(rounds == 1 ? -5 : 2), again);
    };
    timer.Init(start, start.AddSeconds(-5), again);
    EXPECT_EQ(rounds, 2);
    EXPECT_TRUE(timer.IsRunning());
    EXPECT_EQ(label.GetText(), "0m 3s");
    Loop::Run(4);
    EXPECT_EQ(rounds, 3);
    EXPECT_FALSE(timer.IsRunning());
}

TEST_F(CountTimerCompTest, CatchesUpOnWhatPassedUnseen) {
    Begin(59);
    Clock::SetUtcNow(start.AddSeconds(40));  // the phone slept
    Loop::Frame(0.02);
    EXPECT_EQ(label.GetText(), "0m 20s");
    Clock::SetUtcNow(start);
    Begin(59);
    object->SetActive(false);
    Loop::Run(30);
    object->SetActive(true);
    Loop::Run(1.01);
    EXPECT_EQ(label.GetText(), "0m 29s");
    object->SetActive(false);
    Loop::Run(100);
    object->SetActive(true);
    EXPECT_EQ(calls, 0);
    Loop::Run(1.01);
    EXPECT_EQ(calls, 1);
}

TEST_F(CountTimerCompTest, PutsTheTimeIntoItsCaptionAndCountsUp) {
    timer.Init(start, start.AddSeconds(59), {}, "Ends in {0}!");
    EXPECT_EQ(label.GetText(), "Ends in 1m 0s!");
    timer.Init(start, start.AddSeconds(59), {}, "Ends in");
    EXPECT_EQ(label.GetText(), "Ends in 1m 0s");
    timer.Direction = CountDirection::UP;
    timer.Init(start.AddSeconds(-90), {});
    EXPECT_EQ(label.GetText(), "1m 30s");
    Loop::Run(2.01);
    EXPECT_EQ(label.GetText(), "1m 32s");
    Clock::SetUtcNow(start.AddSeconds(-30));  // the clock was set back
    Loop::Run(1.01);
    EXPECT_EQ(label.GetText(), "1m 1s");
}

}  // namespace talvenor
