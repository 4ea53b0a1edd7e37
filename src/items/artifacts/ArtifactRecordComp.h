#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"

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

    std::function<void()> OnEquip;  // there is a place for this hero

    void ShowBaseDataByInstance(const ItemRef& artifactInstance);
    void ShowDataAvailable(const ItemRef& artifactInstance, const ItemRef& heroInstance);
    /// A kind that the player has yet to win.
    void ShowDataUnavailable(const ConfigArtifactRecord* config);

    void OnEquipArtifact() {
        if (OnEquip) OnEquip();
    }
    /// All places are taken: the player says whose the hero gets.
    void OnChangeBtnClick();

private:
    void ShowButtons(bool isWorn, bool canEquip, bool canChange);

    ItemRef heroInstance_, artifactInstance_;
};

}  // namespace talvenor
