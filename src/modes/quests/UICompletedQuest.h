#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace talvenor {

enum class GameMode : int;
class ClientDataPlayer;
struct QuestLineModel;

/// Lists quests in which the player has made progress. Completed quests come first.
class UICompletedQuest : public Component {
public:
    Ref<SceneObject> questItems;

    using Line = std::shared_ptr<QuestLineModel>;
    /// Lists the progress in quests of this mode since the last time, or since the player has looked at the
    /// quests.
    void LoadData(const Line& daily, const Line& weekly, const Line& process, GameMode gameMode);
    /// Remembers the current progress as seen by the player.
    static void Remember(const ClientDataPlayer& player);
};

}  // namespace talvenor
