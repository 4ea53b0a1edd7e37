#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Label;

/// A number of a hero, a gear or an artifact, before and after.
class HeroStatsUpComp : public Component {
public:
    Ref<Label> txt_name, txt_stat_old, txt_stat;
    Ref<SceneObject> imgNextIcon;  // points from one to the other

    /// Shows a stat, whose `name` is a text key.
    void LoadStat(std::string_view name, int stat, int oldStat);
    /// If `stat` is empty, only the old value shows.
    void LoadStat(std::string_view name, std::string_view stat, std::string_view oldStat);
};

}  // namespace talvenor
