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
    /// Lists quests of this mode that have advanced since they were last listed, or since Remember was
    /// called.
    void LoadData(const Line& daily, const Line& weekly, const Line& process, GameMode gameMode);
    /// Remembers the current progress as seen by the player.
    static void Remember(const ClientDataPlayer& player);
};

}  // namespace talvenor
