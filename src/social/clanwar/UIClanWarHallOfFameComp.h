#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class Label;
struct ClanLeaderboard;

/// The best clans of a season.
class UIClanWarHallOfFameComp : public Component {
public:
    Ref<Label> txtSeason;
    Ref<SceneObject> content;

    void LoadUI(const List<std::shared_ptr<ClanLeaderboard>>& clans, int season);
};

}  // namespace talvenor
