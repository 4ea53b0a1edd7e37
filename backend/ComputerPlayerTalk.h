#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {
struct ChatMessage;
}

namespace talvenor::backend {

class PlayerStore;
struct StoredPlayer;

/// What computer players say: the lines of content/handmade/ComputerPlayerTalk.json.
struct ComputerPlayerTalk {
    using Line = std::shared_ptr<ChatMessage>;

    /// Returns what a computer player answers to another player, as a whisper.
    static Line AnswerTo(const StoredPlayer& asking, const StoredPlayer& computerPlayer);
    /// Returns the lines of the last hours, one an hour, for the world's room or that of a language. Returns
    /// none before there are computer players, and for languages that they don't speak.
    static List<Line> LinesOfToday(PlayerStore& players, int server, const Text& language = "");
};

}  // namespace talvenor::backend
