#pragma once

#include <span>

#include "engine/describe/MessagePack.h"

namespace talvenor {

/// Decodes a packet and gives it to `play`. Throws if the packet is damaged; the replay logs that, and goes
/// on.
template <class T, class Play>
void ReadPacket(std::span<const uint8_t> bytes, Play&& play) {
    Result<T> packet = FromMessagePack<T>(bytes);
    play(static_cast<const T&>(*packet));
}

}  // namespace talvenor
