#pragma once

#include "engine/core/Messages.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// What the connection and the servers tell.
namespace MessageType {

constexpr Signal<> OnReLoginSuccessful{"OnReLoginSuccessful"};
constexpr Signal<Text> OnPeerDisconnected{"OnPeerDisconnected"};  // why, for the player
constexpr Signal<> OnNetworkNotReached{"OnNetworkNotReached"};
constexpr Signal<> OnNetworkNotAvailable{"OnNetworkNotAvailable"};

// Which of SyncEntityName have changed.
constexpr Signal<List<int>> OnReceiveSyncDataMessage{"OnReceiveSyncDataMessage"};
constexpr Signal<> OnReceiveFFUpdateMessage{"OnReceiveFFUpdateMessage"};
constexpr Signal<> OnReceiveCastleDataFromServer{"OnReceiveCastleDataFromServer"};
constexpr Signal<int> OnReceiveLostOwnershipMessage{"OnReceiveLostOwnershipMessage"};  // the castle
constexpr Signal<> OnReceiveWhisperFromServer{"OnReceiveWhisperFromServer"};
// A player, and whether he is blocked now.
constexpr Signal<Text, bool> UpdateChannelChatMessage{"UpdateChannelChatMessage"};

}  // namespace MessageType

}  // namespace talvenor
