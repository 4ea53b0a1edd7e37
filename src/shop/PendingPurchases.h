#pragma once

namespace talvenor {

class ClientDataPlayer;

/// Claims purchases that were paid for but never delivered, because the game or the connection ended too
/// early. Stops after the first one that isn't a pack of gems, unless the server refuses it. The rest follows
/// at the next login.
void ClaimPendingPurchases(ClientDataPlayer& player);

}  // namespace talvenor
