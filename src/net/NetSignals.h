#pragma once

#include "engine/core/Messages.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Messages about the connection, and from the servers.
namespace MessageType {

constexpr Signal<> OnReLoginSuccessful{"OnReLoginSuccessful"};
constexpr Signal<Text> OnPeerDisconnected{"OnPeerDisconnected"};  // the reason, as a text for the player
constexpr Signal<> OnNetworkNotReached{"OnNetworkNotReached"};
constexpr Signal<> OnNetworkNotAvailable{"OnNetworkNotAvailable"};

// The SyncEntityName of all records that have changed.
constexpr Signal<List<int>> OnReceiveSyncDataMessage{"OnReceiveSyncDataMessage"};
constexpr Signal<> OnReceiveFFUpdateMessage{"OnReceiveFFUpdateMessage"};
constexpr Signal<> OnReceiveCastleDataFromServer{"OnReceiveCastleDataFromServer"};
constexpr Signal<int> OnReceiveLostOwnershipMessage{"OnReceiveLostOwnershipMessage"};  // the castle
constexpr Signal<> OnReceiveWhisperFromServer{"OnReceiveWhisperFromServer"};
// A player, and whether he is blocked now.
constexpr Signal<Text, bool> UpdateChannelChatMessage{"UpdateChannelChatMessage"};

}  // namespace MessageType

}  // namespace talvenor
