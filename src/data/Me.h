#pragma once

#include <memory>

#include "model/data/ClientDataPlayer.h"

namespace talvenor {

/// Who plays, to read and to follow: Me().Inventory.NumElixir(). Before the login it is somebody who has
/// nothing. He stays the same until he logs out.
const ClientDataPlayer& Me();

/// The same for those who change the player, or must know whether anybody is there: null before the login.
ClientDataPlayer* PlayerMe();
/// The login says so.
void SetPlayerMe(const std::shared_ptr<ClientDataPlayer>& player);

}  // namespace talvenor
