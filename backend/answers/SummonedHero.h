#pragma once

namespace talvenor {
struct ConfigHeroRecord;
struct GiftPack;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Adds a summoned hero to a reward: the hero himself, or what the player gets in place of one that he
/// already has.
void AddSummoned(GiftPack& reward, StoredPlayer& player, const ConfigHeroRecord& hero);

}  // namespace talvenor::backend
