#pragma once

namespace talvenor {
struct ConfigHeroRecord;
struct GiftPack;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Adds to a reward what a hero becomes for this player: himself when the player has no such hero, else
/// shards of him, and a common one hero coins and essence.
void AddSummoned(GiftPack& reward, StoredPlayer& player, const ConfigHeroRecord& hero);

}  // namespace talvenor::backend
