#pragma once

namespace talvenor {
enum class EventItemCanCollectable : int;
struct GiftPack;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Adds `quantity` of each running event's item that drops there.
void AddEventItems(GiftPack& reward, const StoredPlayer& player, EventItemCanCollectable from, int quantity);
/// Adds the event items that the idle chest has gathered between two counts of idle minutes.
void AddIdleEventItems(GiftPack& reward, const StoredPlayer& player, int from, int until);

}  // namespace talvenor::backend
