#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/values/Text.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

struct Host : Component {};

struct Time : EngineTest {
    std::string Log() { return std::exchange(log, ""); }
    void Note(std::string_view what) { log += (log.empty() ? "" : " ") + std::string(what); }

    std::string log;
    Ref<SceneObject> object = SceneObject::Create("host");
    Host& host = object->Add<Host>();
};

TEST_F(Time, DelayedStepsRunInOrderOfTimeAndCreation) {
    After(0.2f, [&] { Note("c"); });
    After(0.1f, [&] { Note("a"); });
    Delay cancelled = After(0.1f, [&] { Note("cancelled"); });
    After(0.1f, [&] { Note("b"); });
    After(0, [&] {
        Note("now");
        After(0, [&] { Note("then"); });
    });
    After(0.1f, object, [&] { Note("owner is dead"); });
    cancelled.Cancel();
    EXPECT_FALSE(cancelled.IsWaiting());
    EXPECT_EQ(log, "");
    Loop::Frame(0.02);
    EXPECT_EQ(Log(), "now");
    Loop::Frame(0.02);
    EXPECT_EQ(Log(), "then");
    DestroyNow(object);
    Loop::Frame(1);
    EXPECT_EQ(Log(), "a b c");
    After(0.1f, [&] { Note("new step"); });  // takes the place of the cancelled one
    cancelled.Cancel();
    Loop::Frame(1);
    EXPECT_EQ(Log(), "new step");
}

TEST_F(Time, RepeatedStepsKeepTheirPace) {
    int seconds = 0, twice = 0, lost = 0;
    Delay clock = Every(1, &host, [&] { ++seconds; });
    Delay self;
    self = Every(0.1f, object, [&] {
        if (++twice == 2) self.Cancel();
    });
    Every(0.1f, object, [&] { ++lost; });
    Loop::Frame(0.35);
    CancelStepsOf(object);
    Loop::Run(10);
    EXPECT_EQ(seconds, 10);
    EXPECT_EQ(twice, 2);
    EXPECT_EQ(lost, 3);
    DestroyNow(object);
    Loop::Run(2);
    EXPECT_EQ(seconds, 10);
    EXPECT_FALSE(clock.IsWaiting());
}

TEST_F(Time, PauseHoldsScaledStepsOnly) {
    After(1, [&] { Note("scaled"); });
    AfterUnscaled(1, [&] { Note("unscaled"); });
    Clock::SetTimeScale(0);
    Loop::Run(5);
    EXPECT_EQ(Log(), "unscaled");
    Clock::SetTimeScale(2);
    Loop::Run(0.5);
    EXPECT_EQ(Log(), "scaled");
    EXPECT_FLOAT_EQ(Clock::Time(), 1);
    EXPECT_FLOAT_EQ(Clock::UnscaledTime(), 5.5f);
}

TEST_F(Time, GoesOnEvenlyWhenTheGameHasBeenOpenForWeeks) {
    Clock::SetTimeScale(0);  // or else the fixed steps of a whole month would run
    Loop::Frame(30 * 24 * 3600);
    for (int frame = 0; frame < 3; ++frame) {
        const auto before = Clock::UnscaledTime();
        Loop::Frame(0.016);
        EXPECT_NEAR(Clock::UnscaledTime() - before, 0.016, 1e-6);
    }
}

TEST_F(Time, CalendarMovesWithTheFramesOnceSet) {
    Clock::SetUtcNow(DateTime::FromUnixSeconds(1'000'000));
    Loop::Run(90);
    EXPECT_NEAR((Clock::UtcNow() - DateTime::FromUnixSeconds(1'000'000)).TotalSeconds(), 90, 0.001);
    Clock::SetUtcNow({});
    EXPECT_GT(Clock::UtcNow(), DateTime::FromUnixSeconds(1'700'000'000));
}

struct Stepper : Component {
    void OnFixedStep() override { ++steps, length += Clock::FrameTime(); }
    int steps = 0;
    float length = 0;
};

TEST_F(Time, LongFrameMakesAllItsFixedSteps) {
    Stepper& stepper = object->Add<Stepper>();
    Loop::Frame(0.5);
    EXPECT_EQ(stepper.steps, 25);
    EXPECT_NEAR(stepper.length, 0.5f, 1e-5f);
    EXPECT_FLOAT_EQ(Clock::FrameTime(), 0.5f);
    Loop::Run(90);
    EXPECT_EQ(stepper.steps, 25 + 4500);
}

TEST_F(Time, RoutineWaits) {
    struct Routines {
        static Routine All(Time& test) {
            test.Note("begun");
            co_await NextFrame();
            test.Note("frame");
            co_await Seconds(0.1f);
            test.Note("seconds");
            co_await NextFixedStep();
            test.Note(std::to_string(Clock::FrameTime()).substr(0, 4));
            co_await EndOfFrame();
            test.Note("end");
            co_await Until([&] { return Clock::Frame() == 20; });
            test.Note("until");
            co_await Inner(test);
            test.Note("over");
        }
        static Routine Inner(Time& test) {
            test.Note("inner");
            co_await NextFrame();
            test.Note("inner over");
        }
    };
    RoutineHandle routine = host.Run(Routines::All(*this));
    EXPECT_EQ(Log(), "begun");
    Loop::Frame(0.05);
    EXPECT_EQ(Log(), "frame");
    Loop::Frame(0.05);
    Loop::Frame(0.05);
    EXPECT_EQ(Log(), "seconds");
    Loop::Frame(0.05);
    EXPECT_EQ(Log(), "0.02 end");
    while (Clock::Frame() < 20) Loop::Frame(0.01);
    EXPECT_EQ(Log(), "until inner");
    EXPECT_TRUE(routine.IsRunning());
    Loop::Frame(0.01);
    EXPECT_EQ(Log(), "inner over over");
    EXPECT_FALSE(routine.IsRunning());
}

TEST_F(Time, RoutineWaitsForStepsInsideAFrame) {
    const auto twice = [this]() -> Routine {
        for (const char* what : {"first", "second"}) {
            co_await NextStep();
            Note(what);
        }
    };
    Loop::Step([&] {
        host.Run(twice);
        Note("begun");
    });
    Loop::Frame(1);
    EXPECT_EQ(Log(), "begun");
    Loop::Step([&] { Note("step"); });
    Loop::Step([&] { Note("step"); });
    EXPECT_EQ(Log(), "step first step second");
}

TEST_F(Time, LambdaKeepsWhatItCapturedWhileItRuns) {
    auto captured = std::make_shared<std::string>("long enough to be somewhere on the heap");
    std::weak_ptr<std::string> watched = captured;
    host.Run([this, captured = std::move(captured)]() -> Routine {
        co_await Seconds(0.1f);
        Note(captured->substr(0, 4));
    });
    Loop::Run(0.2);
    EXPECT_EQ(Log(), "long");
    EXPECT_TRUE(watched.expired());
}

TEST_F(Time, RoutineEndsWithWhatItRunsOn) {
    struct Routines {
        Time& test;
        std::function<void()> atSecondStep;

        // Counts frames in the log; does what was asked for in its second one.
        static Routine Count(Routines* self) {
            struct Leaving {
                Time& test;
                ~Leaving() { test.Note("left"); }
            } leaving{self->test};
            for (int i = 1;; ++i) {
                self->test.Note(std::to_string(i));
                if (i == 2) self->atSecondStep();
                co_await NextFrame();
            }
        }
        static Routine Outer(Routines* self) {
            co_await Count(self);
            self->test.Note("never");
        }
    };
    RoutineHandle handle;
    struct Case {
        const char* name;
        std::function<void()> end;
    } cases[] = {
        {"stopped", [&] { handle.Stop(); }},
        {"all stopped", [&] { host.StopRoutines(); }},
        {"hidden", [&] { object->SetActive(false); }},
        {"failed", [] { throw std::runtime_error("as asked for"); }},
        {"destroyed", [&] { DestroyNow(object); }},
    };
    LogWatcher quiet([](LogLevel, std::string_view) {});
    for (const Case& c : cases) {
        Routines fromInside{*this, c.end};
        handle = host.Run(Routines::Outer(&fromInside));
        Log();
        Loop::Run(0.1);
        EXPECT_EQ(Log(), "2 left") << c.name;
        EXPECT_FALSE(handle.IsRunning()) << c.name;
        handle.Stop();
        if (object) object->SetActive(true);
    }
}

constexpr Signal<Text, int> kHit{"OnHit"};
constexpr Signal<> kEnd{"OnEnd"};

template <class... Data>
concept IsHit = requires(Data... data) {
    Messages::Send(kHit, data...);
};
static_assert(IsHit<const char*, int> && !IsHit<int, int> && !IsHit<Text> && !IsHit<>);

TEST_F(Time, MessagesCarryWhatTheirSignalSays) {
    struct Listener : Object {
        void OnHit(const Text& who, int damage) { test->Note(who + " " + std::to_string(damage)); }
        void OnAnything() { test->Note("anything"); }
        Time* test;
    } listener;
    listener.test = this;
    Messages::Listen<&Listener::OnHit>(kHit, &listener);
    Messages::Listen<&Listener::OnAnything>(kHit, kEnd, &listener);
    Messages::Send(kHit, "Ares", 5);
    EXPECT_EQ(Log(), "Ares 5 anything");
    Messages::Send(kEnd);
    EXPECT_EQ(Log(), "anything");
    Messages::StopListening<&Listener::OnAnything>(kHit, kEnd, &listener);
    Messages::Send(kEnd);
    Messages::Send(kHit, "Bram", 6);
    EXPECT_EQ(Log(), "Bram 6");
}

}  // namespace
}  // namespace talvenor
