#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace talvenor {

enum class GameMode : int;
class ClientDataPlayer;
struct QuestLineModel;

/// What a battle has done for the player's quests, those that are complete first.
class UICompletedQuest : public Component {
public:
    Ref<SceneObject> questItems;

    /// Lists what has changed since the last time, or since the player has seen his quests.
    using Line = std::shared_ptr<QuestLineModel>;
    void LoadData(const Line& daily, const Line& weekly, const Line& process, GameMode gameMode);
    /// Remembers the current progress as seen by the player.
    static void Remember(const ClientDataPlayer& player);
};

}  // namespace talvenor
