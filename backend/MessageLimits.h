#pragma once

#include <cstddef>

#include "engine/describe/TypeOf.h"

namespace talvenor::backend {

/// The longest frame that a client has any reason to send, with room to spare.
inline constexpr size_t kLongestFrame = 256 << 10;

/// For all documents of a player together. They are copied and written with each change of him, so huge ones
/// would cost everybody time.
inline constexpr size_t kRoomForDocuments = 1 << 20;

/// What a client tells is kept and shown to others: in logs, chats and clans. So whatever is longer than any
/// game of ours would send, or has a value that its enumeration doesn't, ends here and not in their logins.
bool KeepsLimits(const Type& type, const void* message);

}  // namespace talvenor::backend
