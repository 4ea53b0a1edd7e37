#include "Consequences.h"
#include "Days.h"
#include "Schedule.h"
#include "config/ConfigEvent.h"
#include "config/ConfigLostTreasure.h"
#include "config/GameConfigManager.h"
#include "data/SyncEntityName.h"
#include "engine/math/Numbers.h"
#include "events/GameEventType.h"
#include "events/ItemEvents.h"

namespace talvenor::backend {
namespace {

constexpr auto kType = GameEventType::The_Lost_Treasure;

const Days newWindow("the lost treasure", Schedule::WindowOf<kType>, [](StoredPlayer& player) {
    EventTheLostTreasure event;
    event.endEventTrigger = 1;
    event.timeReset = ConfigEvent::GetEvent(kType)->dtExpiredAt;
    player.SetSection(SyncEntityName::EVENT_LOST_TREASURE, event);
});

/// Each slot counts one kind of deed.
const Deeds slots([](StoredPlayer& player, std::string_view deed, int times) {
    const int stage = player.Statistic("stage");
    if (!ConfigEvent::IsEventPlayerActive(kType, stage)) return;
    auto event = player.Section<EventTheLostTreasure>(SyncEntityName::EVENT_LOST_TREASURE);
    for (const auto* slot : GameConfigManager::ConfigLostTreasure->Records())
        if (slot->keyQuest == deed && slot->IsUnlockedByCurrentStage(stage)) {
            int& done = event.questProgress[slot->idx];
            done = SaturatedSum(done, times);
        }
    player.SetSection(SyncEntityName::EVENT_LOST_TREASURE, event);
});

}  // namespace
}  // namespace talvenor::backend
