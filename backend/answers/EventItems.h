#pragma once

namespace talvenor {
enum class EventItemCanCollectable : int;
struct GiftPack;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Adds so many of each running event's item, of those that drop there.
void AddEventItems(GiftPack& reward, const StoredPlayer& player, EventItemCanCollectable from, int quantity);
/// What gathers in the idle chest by the minute, counted from 2020 on.
void AddIdleEventItems(GiftPack& reward, const StoredPlayer& player, int fromMinute, int minutes);

}  // namespace talvenor::backend
