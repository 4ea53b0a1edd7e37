#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "foundation/PreventSendMultiRequests.h"
#include "spare/WaitForCallback.h"
#include "spare/WeakEvent.h"
#include "support/EngineTest.h"

namespace talvenor {

struct RequestFlow : EngineTest {};

TEST_F(RequestFlow, LostAnswerBlocksItsButtonForAWhile) {
    PreventSendMultiRequests timed, endless(0);
    timed.Lock(), endless.Lock();
    Loop::Run(1.9);
    EXPECT_TRUE(timed.IsLocked());
    Loop::Run(0.2);
    EXPECT_FALSE(timed.IsLocked());
    EXPECT_TRUE(endless.IsLocked());
    endless.Unlock();
    EXPECT_FALSE(endless.IsLocked());
}

TEST_F(RequestFlow, RoutineWaitsForAnAnswer) {
    struct Asker : Component {
        std::function<void(int)> answer;
        int got = 0;
        Routine Ask() {
            WaitForCallback<int> wait([&](auto done) { answer = done; });
            co_await wait;
            got = wait.Result();
        }
    };
    Asker& asker = SceneObject::Create("asker")->Add<Asker>();
    asker.Run(asker.Ask());
    Loop::Run(0.1);
    EXPECT_EQ(asker.got, 0);
    asker.answer(5);
    Loop::Run(0.1);
    EXPECT_EQ(asker.got, 5);
}

TEST_F(RequestFlow, WeakEventDropsTheDead) {
    struct Listener : Component {
        int heard = 0;
        void Hear(const Ref<Object>&, const int& e) { heard += e; }
    };
    Listener& a = SceneObject::Create("a")->Add<Listener>();
    Listener& b = SceneObject::Create("b")->Add<Listener>();
    WeakEvent<int> event;
    event.AddHandler<&Listener::Hear>(&a);
    event.AddHandler<&Listener::Hear>(&b);
    event.AddHandler<&Listener::Hear>(&b);
    DestroyNow(&a.Owner());
    event.Raise(nullptr, 1);
    EXPECT_EQ(a.heard * 10 + b.heard, 2);
    event.RemoveHandler<&Listener::Hear>(&b);
    event.Raise(nullptr, 1);
    EXPECT_EQ(b.heard, 2);
}

}  // namespace talvenor
