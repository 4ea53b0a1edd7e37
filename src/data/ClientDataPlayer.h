#pragma once

#include "engine/core/Event.h"
#include "net/transport/NetPlayer.h"

namespace talvenor {

struct PlayerCombinedInfo;
struct SyncPlayerDataReceipt;

/// The player who is logged in to the game server, with everything the game knows about them. Each new
/// connection makes a new one.
class ClientDataPlayer : public NetPlayer {
public:
    using NetPlayer::NetPlayer;

    Text EntityKey;
    Map<Text, int> Statistic = kEmpty;
    Map<Text, int> Currency = kEmpty;

    /// Takes over what the account service sent at login, or what the game server has changed since.
    void UpdateDataFromPayload(const PlayerCombinedInfo& payload);
    void Sync(const SyncPlayerDataReceipt& receipt);

    /// Where those who keep other parts of the player's data take them over.
    static Event<void(ClientDataPlayer&, const PlayerCombinedInfo&)>& OnPayload();
    static Event<void(ClientDataPlayer&, const SyncPlayerDataReceipt&)>& OnSync();
};

}  // namespace talvenor
