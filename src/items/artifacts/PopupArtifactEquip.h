#pragma once

#include "model/data/ItemInstance.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

struct PopupArtifactEquipParam {
    ItemRef curHero;
};

/// Lets the player choose an artifact for a hero. Missing ones are listed below, with where to win them.
class PopupArtifactEquip : public DialogWith<PopupArtifactEquipParam> {
public:
    Ref<SceneObject> availableSection, availableArtifactContent;
    Ref<SceneObject> lockSection, lockArtifactContent;

    /// Gives the hero the artifact's first free place.
    void Equip(const ItemRef& artifact);

    void Shown() override;

private:
    RequestSender ask_{this};
};

}  // namespace talvenor
