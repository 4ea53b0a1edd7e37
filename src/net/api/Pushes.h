#pragma once

#include "engine/core/Event.h"

namespace talvenor {

class ClientDataPlayer;

/// Raised with each message of a kind that the game server sends by itself, for the feature that deals with
/// it:
///     OnPush<ClanNewGiftMessageServer>().Add<&OnReceiveNewGift>();
template <class Message>
Event<void(Message&, ClientDataPlayer&)>& OnPush() {
    static auto& event = *new Event<void(Message&, ClientDataPlayer&)>;
    return event;
}

}  // namespace talvenor
