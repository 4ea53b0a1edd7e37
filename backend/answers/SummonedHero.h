#pragma once

namespace talvenor {
struct ConfigHeroRecord;
struct GiftPack;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Adds to a reward what a hero becomes for this player: himself, or what another one is worth.
void AddSummoned(GiftPack& reward, StoredPlayer& player, const ConfigHeroRecord& hero);

}  // namespace talvenor::backend
