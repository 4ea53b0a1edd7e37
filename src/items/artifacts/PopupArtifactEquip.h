#pragma once

#include "model/data/ItemInstance.h"
#include "net/api/Asking.h"
#include "ui/UIDialog.h"

namespace talvenor {

struct PopupArtifactEquipParam {
    ItemRef curHero;
};

/// To choose an artifact for a hero. Those that the player has yet to win stand below, with where to win
/// them.
class PopupArtifactEquip : public DialogWith<PopupArtifactEquipParam> {
public:
    Ref<SceneObject> availableSection, availableArtifactContent;
    Ref<SceneObject> lockSection, lockArtifactContent;

    /// Wears it in the first free place.
    void Equip(const ItemRef& artifact);

    void Shown() override;

private:
    Asking ask_{this};
};

}  // namespace talvenor
