#pragma once

namespace talvenor {

class ClientDataPlayer;

/// Claims what was paid for but never handed out, because the game or the connection ended too early: all
/// gems, and one other item. The rest follows at the next start. An item that the server refuses doesn't hold
/// up the others.
void ClaimPendingPurchases(ClientDataPlayer& player);

}  // namespace talvenor
