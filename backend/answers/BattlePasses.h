#pragma once

namespace talvenor {
enum class BattlePassType : int;
struct GiftPack;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Adds points of a pass to a reward, as long as its season lasts. Granted, they raise its level.
void AddPassPoints(GiftPack& reward, const StoredPlayer& player, BattlePassType pass, int points);
/// The same for a victory over monsters, which all count alike.
void AddCrusadePoints(GiftPack& reward, const StoredPlayer& player);
/// The same for a match in the arena: the first ones of a day count.
void AddArenaMedals(GiftPack& reward, StoredPlayer& player);

}  // namespace talvenor::backend
