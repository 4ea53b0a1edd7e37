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

/// What house players say: the lines of content/HouseTalk.json.
struct HouseTalk {
    using Line = std::shared_ptr<ChatMessage>;

    /// To a whisper.
    static Line AnswerTo(const StoredPlayer& asking, const StoredPlayer& housePlayer);
    /// To the whole world, or to all of a language: a line an hour, since ten hours ago. Empty before there
    /// are house players, and for those whose language they don't speak.
    static List<Line> OfToday(PlayerStore& players, int server, const Text& language = "");
};

}  // namespace talvenor::backend
