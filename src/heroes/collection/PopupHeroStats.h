#pragma once

#include "model/rules/BaseAttribute.h"
#include "ui/UIDialog.h"

namespace talvenor {

struct ConfigHeroRecord;

struct PopupHeroStatsParam {
    const ConfigHeroRecord* hero = nullptr;
    BaseAttribute stats;
};

/// The stats of a hero.
class PopupHeroStats : public DialogWith<PopupHeroStatsParam> {
public:
    Ref<SceneObject> content;

    void Shown() override;
};

}  // namespace talvenor
