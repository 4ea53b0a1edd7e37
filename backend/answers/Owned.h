#pragma once

#include "StoredPlayer.h"

// What commands ask of the player. They are refused when it isn't there.
namespace talvenor::backend {

void Pay(StoredPlayer& player, std::string_view currency, int amount, int error);
int CountOf(const StoredPlayer& player, std::string_view itemId);
/// Takes some from a stack.
void Use(StoredPlayer& player, std::string_view itemId, int quantity, int error);
/// Grants what the player gets for something that he gives up. When he can't hold all of it he keeps that.
void GrantInReturn(StoredPlayer& player, const GiftPack& gain);
/// Grants a reward, and answers it for the client to show: heroes whom the player had come as their shards.
std::shared_ptr<GiftPack> Give(StoredPlayer& player, GiftPack reward);
ItemInstance& HeroOf(StoredPlayer& player, std::string_view instanceId);
/// Never below the rarity that the hero is born with.
int TierOf(const ItemInstance& hero);

}  // namespace talvenor::backend
