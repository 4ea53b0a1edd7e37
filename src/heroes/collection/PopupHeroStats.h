#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

/// All stats of a hero. Opened with the hero's tile.
class PopupHeroStats : public UIDialog {
public:
    Ref<SceneObject> content;

    void Shown() override;
    void Hidden() override;
};

}  // namespace talvenor
