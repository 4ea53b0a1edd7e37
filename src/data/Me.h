#pragma once

#include <memory>

#include "model/data/ClientDataPlayer.h"

namespace talvenor {

/// The player on this device, for reading and for following his events: Me().Inventory.NumElixir(). Before
/// the login it is an empty player. The object stays the same until he logs out.
const ClientDataPlayer& Me();

/// The same for code that changes the player or must know whether he is logged in: null before the login.
ClientDataPlayer* PlayerMe();
/// Called by the login.
void SetPlayerMe(const std::shared_ptr<ClientDataPlayer>& player);

}  // namespace talvenor
