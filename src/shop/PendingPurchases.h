#pragma once

namespace talvenor {

class ClientDataPlayer;

/// Claims purchases that were paid for but never delivered. Stops after delivering one that isn't a pack of
/// gems. The rest follows in the next session.
void ClaimPendingPurchases(ClientDataPlayer& player);

}  // namespace talvenor
