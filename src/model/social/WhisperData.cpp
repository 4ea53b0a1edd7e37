#include "model/social/WhisperData.h"

#include "engine/describe/Describe.h"
#include "model/social/ChatMessage.h"

namespace talvenor {

WhisperData WhisperData::Clone() const {
    WhisperData copy = *this;
    for (auto& message : copy.listMessage)
        if (message) message = std::make_shared<ChatMessage>(*message);
    return copy;
}

DESCRIBE(WhisperData,
         MEMBERS(listMessage, isRead, isBlockedByReceiver, guestId, guestServer, guestName, guestAvatar,
                 guestFrame));

}  // namespace talvenor
