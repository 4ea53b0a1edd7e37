#pragma once

#include "TestClient.h"
#include "engine/time/Clock.h"
#include "model/config/ConfigEvent.h"
#include "model/events/GameEventType.h"

namespace talvenor::backend {

/// A player who has come far, in one of the events.
struct EventTest : BackendTest {
    DateTime now = DateTime::Of(2030, 5, 6);  // a Monday
    std::optional<TestClient> client;

    /// Logs in on the first day of an event's window.
    void LogInWith(GameEventType event) {
        Clock::SetUtcNow(now);
        backend->Update();
        Clock::SetUtcNow(now = ConfigEvent::GetEvent(event)->dtActiveAt.AddSeconds(3600));
        backend->Update();
        client.emplace(*this);
        ASSERT_EQ(client->Connect(), 0);
        client->Change([](StoredPlayer& player) {
            player.statistics["stage"] = 1201;
            player.currencies["GE"] = 1000;
        });
    }
    void Pass(int days) {
        Clock::SetUtcNow(now = now.AddDays(days));
        backend->Update();
        client->Change([](StoredPlayer&) {});
    }
    StoredPlayer& Record() { return *backend->Game().Players().Find(client->id); }
    int CountOf(std::string_view item) {
        const ItemInstance* stack = Record().FindItem(item);
        return stack ? stack->RemainingUses.value_or(0) : 0;
    }
};

}  // namespace talvenor::backend
