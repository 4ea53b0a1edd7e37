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

    /// By the term of its name.
    void LoadStat(std::string_view name, int stat, int oldStat);
    /// Without a new number there is only the one that stands.
    void LoadStat(std::string_view name, std::string_view stat, std::string_view oldStat);
};

}  // namespace talvenor
