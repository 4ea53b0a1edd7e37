#pragma once

#include "StoredPlayer.h"

// Takes or finds what a command needs from the player, and throws a Refusal if it isn't there.
namespace talvenor::backend {

void Pay(StoredPlayer& player, std::string_view currency, int amount, int error);
int CountOf(const StoredPlayer& player, std::string_view itemId);
/// Takes `quantity` pieces from a stack.
void Use(StoredPlayer& player, std::string_view itemId, int quantity, int error);
/// Grants what the player gets in return for something. Refuses if he can't hold all of it, so that he keeps
/// what he would give up.
void GrantInReturn(StoredPlayer& player, const GiftPack& gain);
/// Grants a reward. Returns it for the client to show, with shards in place of heroes that he already had.
std::shared_ptr<GiftPack> Give(StoredPlayer& player, GiftPack reward);
ItemInstance& HeroOf(StoredPlayer& player, std::string_view instanceId);

}  // namespace talvenor::backend
