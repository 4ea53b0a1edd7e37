#include "model/social/WhisperData.h"

#include <utility>

#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "model/social/ChatMessage.h"

namespace talvenor {

WhisperData WhisperData::Clone() const {
    WhisperData copy = *this;
    for (auto& message : copy.listMessage)
        if (message) message = std::make_shared<ChatMessage>(*message);
    return copy;
}

void WhisperData::Add(std::shared_ptr<ChatMessage> message) {
    listMessage.push_back(std::move(message));
    if (Count() > kMax) RemoveAt(0);
}

DESCRIBE(WhisperData,
         MEMBERS(listMessage, isRead, isBlockedByReceiver, guestId, guestServer, guestName, guestAvatar,
                 guestFrame));

static WhisperData* FindLeastRecentChat(const Whispers& whispers) {
    const auto lastAt = [](const WhisperData& talk) {
        const auto& last = talk.listMessage.back();
        return last ? last->createAt : 0;
    };
    WhisperData* found = nullptr;
    for (const auto& [guestId, talk] : whispers)
        if (talk && talk->Count() > 0 && (!found || lastAt(*talk) < lastAt(*found))) found = talk.get();
    return found;
}

std::string FitInDocument(Whispers& whispers) {
    constexpr size_t kRoom = 500'000;  // bytes
    std::string text = ToJson(whispers);
    if (text.size() <= kRoom) return text;
    for (size_t size = text.size(); size > kRoom;) {
        WhisperData* talk = FindLeastRecentChat(whispers);
        if (!talk) break;
        size -= ToJson(std::exchange(talk->listMessage, kEmpty)).size();
    }
    return ToJson(whispers);
}

}  // namespace talvenor
