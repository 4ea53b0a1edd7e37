#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/values/Text.h"
#include "model/social/ClanTypes.h"

namespace talvenor {

struct ChatMessage;

/// News about the clan in a line of its chat, and in its log.
struct ClanNews {
    EClanSystemMessage kind{};
    Text argument;  // such as a name

    /// Returns nothing if the line holds no news, or news of a kind that this game doesn't know.
    static std::optional<ClanNews> Of(const ChatMessage& line);
    std::string Sentence() const;
    /// Returns the name of a picture for news of this kind.
    std::string_view Sign() const;
};

}  // namespace talvenor
