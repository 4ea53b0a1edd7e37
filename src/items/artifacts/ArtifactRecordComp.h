#pragma once

#include "data/ItemInstance.h"
#include "engine/scene/SceneObject.h"
#include "net/api/SingleRequest.h"

namespace talvenor {

class ArtifactComp;
class Label;
struct ConfigArtifactRecord;

/// An artifact in a list, and how many heroes share it already. One that a hero can take has a button for it.
class ArtifactRecordComp : public Component {
public:
    Ref<talvenor::ArtifactComp> ArtifactComp;
    Ref<Label> TxtTotalEquiped;
    Ref<SceneObject> TxtEquipped;  // this hero wears it
    Ref<SceneObject> BtnEquip, BtnChange;

    void ShowBaseDataByInstance(const ItemRef& artifactInstance);
    /// All rows of a list send with the same `request`.
    void ShowDataAvailable(const ItemRef& artifactInstance, const ItemRef& heroInstance,
                           const SingleRequest& request);
    /// A kind that the player has yet to win.
    void ShowDataUnavailable(const ConfigArtifactRecord* config);

    void OnEquipArtifact();
    /// All places are taken: the player says whose the hero gets.
    void OnChangeBtnClick();

private:
    void ShowButtons(bool isWorn, bool canEquip, bool canChange);

    ItemRef heroInstance_, artifactInstance_;
    int totalEquippedSlot_ = 0, canEquippedSlot_ = 0;
    SingleRequest request_;
};

}  // namespace talvenor
