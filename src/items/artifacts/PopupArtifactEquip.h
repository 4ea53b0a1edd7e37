#pragma once

#include "data/ItemInstance.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// To choose an artifact for a hero. Those that the player has yet to win stand below, with where to win
/// them.
class PopupArtifactEquip : public UIDialog {
public:
    struct Param {
        ItemRef curHero;
    };

    Ref<SceneObject> availableSection, availableArtifactContent;
    Ref<SceneObject> lockSection, lockArtifactContent;

    void Shown() override;
    void Hidden() override;
};

}  // namespace talvenor
