#pragma once

#include "StoredPlayer.h"

namespace talvenor {
enum class GameEventType : int;
}

// What commands take from a player, and give to him. If he lacks something, Pay, Use and HeroOf throw a
// Refusal.
namespace talvenor::backend {

/// Refuses if an event isn't running, or if the player hasn't reached its stage yet.
void RequireEvent(const StoredPlayer& player, GameEventType type);
void Pay(StoredPlayer& player, std::string_view currency, int64_t amount);
int CountOf(const StoredPlayer& player, std::string_view itemId);
/// Takes `quantity` pieces from a stack.
void Use(StoredPlayer& player, std::string_view itemId, int quantity, int error);
/// Grants a reward. Returns it for the client to show, with shards or the like in place of heroes that he
/// already had.
std::shared_ptr<GiftPack> Give(StoredPlayer& player, GiftPack reward);
/// Does the same with what the player gets in return for something. Refuses if a balance can't hold all of
/// it, so that he keeps what he would give up.
std::shared_ptr<GiftPack> GiveInReturn(StoredPlayer& player, GiftPack gain);
ItemInstance& HeroOf(StoredPlayer& player, std::string_view instanceId);

}  // namespace talvenor::backend
