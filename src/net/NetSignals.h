#pragma once

#include "engine/core/Messages.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Signals about the connection to the servers, and about what the servers send.
namespace MessageType {

constexpr Signal<> OnReLoginSuccessful{"OnReLoginSuccessful"};
constexpr Signal<Text> OnPeerDisconnected{"OnPeerDisconnected"};  // the reason, as a text for the player
constexpr Signal<> OnNetworkNotReached{"OnNetworkNotReached"};
constexpr Signal<> OnNetworkNotAvailable{"OnNetworkNotAvailable"};

// Carries the SyncEntityName of each record that has changed.
constexpr Signal<List<int>> OnReceiveSyncDataMessage{"OnReceiveSyncDataMessage"};
constexpr Signal<> OnReceiveFFUpdateMessage{"OnReceiveFFUpdateMessage"};
constexpr Signal<> OnReceiveCastleDataFromServer{"OnReceiveCastleDataFromServer"};
constexpr Signal<int> OnReceiveLostOwnershipMessage{"OnReceiveLostOwnershipMessage"};  // the castle's id
constexpr Signal<> OnReceiveWhisperFromServer{"OnReceiveWhisperFromServer"};
// The id of another player, and whether whispers with that player are blocked now.
constexpr Signal<Text, bool> UpdateChannelChatMessage{"UpdateChannelChatMessage"};

}  // namespace MessageType

}  // namespace talvenor
