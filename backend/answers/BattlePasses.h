#pragma once

namespace talvenor {
enum class BattlePassType : int;
struct GiftPack;
}  // namespace talvenor

namespace talvenor::backend {

class PeriodicUpdate;
struct StoredPlayer;

/// Begins a season of each pass. Other updates that give points of a pass run it first.
extern const PeriodicUpdate passSeasons;

/// Adds points of a pass to a reward, while its season is running. They count towards its level when the
/// reward is granted.
void AddPassPoints(GiftPack& reward, const StoredPlayer& player, BattlePassType pass, int points);
/// Adds the points for a victory in the campaign, a tower or the dungeon.
void AddCrusadePoints(GiftPack& reward, const StoredPlayer& player);
/// Adds the points for a match in the arena. Only the first ones of a day count.
void AddArenaMedals(GiftPack& reward, StoredPlayer& player);

}  // namespace talvenor::backend
