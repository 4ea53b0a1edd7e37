#include <gtest/gtest.h>

#include <map>
#include <memory>
#include <sstream>

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"

namespace talvenor {

/// Runs a script of steps: +a adds the listener a, -a removes it, xa destroys it, ! raises the event. "a:-b"
/// makes a do the step -b when it is next called.
struct Stage {
    struct Listener : Object {
        Listener(Stage& stage, char name) : stage(stage), name(name) {}
        int OnRaised() {
            stage.log += name;
            std::string step = std::exchange(todo, "");
            if (step == "throw") throw std::runtime_error("as asked for");
            if (!step.empty()) stage.Do(step);
            return name;
        }
        Stage& stage;
        char name;
        std::string todo;
    };

    void Do(const std::string& step) {
        char who = step.back();
        if (step == "!") {
            const bool isHeard(event);
            log += '(', event();
            EXPECT_EQ(isHeard, log.back() != '(');
            log += ')';
        } else if (step == "~")
            event.Clear();
        else if (step[1] == ':')
            listeners.at(step[0])->todo = step.substr(2);
        else if (step[0] == '+')
            event.Add<&Listener::OnRaised>(Of(who));
        else if (step[0] == '-')
            event.Remove<&Listener::OnRaised>(Of(who));
        else if (step[0] == 'x')
            Of(who)->EndLife();
    }
    Listener* Of(char who) {
        auto& listener = listeners[who];
        if (!listener) listener = std::make_unique<Listener>(*this, who);
        return listener.get();
    }

    Event<int()> event;
    std::map<char, std::unique_ptr<Listener>> listeners;
    std::string log;
};

TEST(Event, CallsHandlersByTheRules) {
    struct Case {
        const char *script, *log;
    } cases[] = {
        {"!", "()"},
        {"+a +b !", "(ab)"},
        {"+a +b +a !", "(aba)"},
        {"+a +b +a -a !", "(ab)"},
        {"+a -b -a -a !", "()"},
        {"+a +b a:-a ! !", "(ab)(b)"},
        {"+a +b a:-b ! !", "(ab)(a)"},  // removed during the raise: still called this once
        {"+a a:+b ! !", "(a)(ab)"},
        {"+a +b a:xb ! !", "(a)(a)"},
        {"+a +b xa !", "(b)"},
        {"+a +b a:! !", "(a(ab)b)"},
        {"+a +b +c a:-c b:! !", "(ab(ab)c)"},  // a nested raise no longer calls it
        {"+a +b a:~ ! !", "(ab)()"},
        {"+a +b a:throw !", "(ab)"},
    };
    LogWatcher quiet([](LogLevel, std::string_view) {});
    for (const Case& c : cases) {
        Stage stage;
        std::istringstream script(c.script);
        for (std::string step; script >> step;) stage.Do(step);
        EXPECT_EQ(stage.log, c.log) << c.script;
    }
}

TEST(Event, LastResultCountsAndEachSeesAll) {
    Event<int(int)> event;
    EXPECT_EQ(event(5), 0);
    event.Add([](int x) { return x + 1; });
    Subscription last = event.Add([](int x) { return x * 2; });
    EXPECT_EQ(event(5), 10);
    int sum = 0;
    event.Each([&](const auto& call) { return sum += call(5), true; });
    EXPECT_EQ(sum, 16);
    event.Remove(last);
    EXPECT_EQ(event(5), 6);
}

TEST(Event, MayEndWhileItIsRaised) {
    auto event = std::make_unique<Event<void()>>();
    std::string log;
    event->Add([&, text = std::string("captured by the running handler")] {
        event.reset();
        log = text;
    });
    event->Add([&] { log = "called after the end"; });
    (*event)();
    EXPECT_EQ(log, "captured by the running handler");
}

TEST(Event, HandlersOfAnotherEventComeAndGoTogether) {
    Event<void()> event, others;
    int calls = 0;
    others.Add([&] { ++calls; });
    event.AddAll(others);
    others.Add([&] { calls += 10; });
    event();
    EXPECT_EQ(calls, 1);
    event.RemoveAll(others);
    EXPECT_FALSE(event);
}

}  // namespace talvenor
