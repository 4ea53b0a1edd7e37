#pragma once

namespace talvenor {

class ClientDataPlayer;

/// Claims what was paid for but never handed out, because the game or the connection ended too early: gems,
/// and one thing of any other kind. The rest has its turn at the next start; what the server refuses keeps
/// nothing else waiting.
void ClaimPendingPurchases(ClientDataPlayer& player);

}  // namespace talvenor
