#pragma once

#include "engine/core/Event.h"

namespace talvenor {

class ClientDataPlayer;

/// Raised with each message of this kind, which the game server sends by itself. APINetworkHandlerPushes.cpp
/// lists the kinds:
///     OnPush<ClanNewGiftMessageServer>().Add<&OnReceiveNewGift>();
template <class Message>
Event<void(Message&, ClientDataPlayer&)>& OnPush() {
    static auto& event = *new Event<void(Message&, ClientDataPlayer&)>;
    return event;
}

}  // namespace talvenor
