#pragma once

#include <cstddef>

#include "engine/describe/TypeOf.h"

namespace talvenor::backend {

/// The longest frame that a client has any reason to send, with room to spare.
inline constexpr size_t kMaxFrameBytes = 256 << 10;

/// The most bytes to which a client may enlarge all documents of its player together. They are copied and
/// written with each change of his record, so huge ones would slow down the server for everybody.
inline constexpr size_t kMaxDocumentBytes = 1 << 20;

/// Returns false if a message has longer texts or lists than the game would ever send, or an invalid value of
/// an enumeration. What clients send is stored and shown to others, in logs, chats and clans, so it could
/// harm them as well.
bool IsWithinLimits(const Type& type, const void* message);

}  // namespace talvenor::backend
