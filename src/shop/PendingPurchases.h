#pragma once

namespace talvenor {

class ClientDataPlayer;

/// Claims purchases that were paid for but never delivered, because the game or the connection ended too
/// early. Claims all packs of gems, and one other item. The rest follows at the next start. If the server
/// refuses an item, claims the next one instead.
void ClaimPendingPurchases(ClientDataPlayer& player);

}  // namespace talvenor
