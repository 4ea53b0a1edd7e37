#pragma once

#include "model/rules/BaseAttribute.h"
#include "ui/UIDialog.h"

namespace talvenor {

struct ConfigHeroRecord;

struct PopupHeroStatsParam {
    const ConfigHeroRecord* hero = nullptr;
    BaseAttribute stats;
};

/// All stats of a hero, as the hero's page has calculated them.
class PopupHeroStats : public DialogWith<PopupHeroStatsParam> {
public:
    Ref<SceneObject> content;

    void Shown() override;
};

}  // namespace talvenor
