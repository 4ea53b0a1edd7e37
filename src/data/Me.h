#pragma once

#include <memory>

#include "model/data/ClientDataPlayer.h"

namespace talvenor {

/// Returns the player on this device, for reading values and listening to events: Me().Inventory.NumElixir().
/// Before the login it returns an empty player. The object stays the same until the game returns to the
/// login screen.
const ClientDataPlayer& Me();

/// Returns the player for code that changes the data, or that must know whether the player is logged in.
/// Returns null before the login.
ClientDataPlayer* PlayerMe();
/// Sets the player that `Me` returns. The caller has to keep the object.
void SetPlayerMe(const std::shared_ptr<ClientDataPlayer>& player);

}  // namespace talvenor
