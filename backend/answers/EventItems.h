#pragma once

namespace talvenor {
enum class EventItemCanCollectable : int;
struct ConfigIdleRewardRecord;
struct GiftPack;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Adds `quantity` of each event item that the player finds in `from`, such as a fight with a clan boss.
void AddEventItems(GiftPack& reward, const StoredPlayer& player, EventItemCanCollectable from, int quantity);
/// Adds the event items that the idle chest has gathered between two counts of idle minutes.
void AddIdleEventItems(GiftPack& reward, const StoredPlayer& player, const ConfigIdleRewardRecord& rates,
                       int from, int until);

}  // namespace talvenor::backend
