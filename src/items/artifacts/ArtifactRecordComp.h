#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class ArtifactComp;
class Label;
struct ConfigArtifactRecord;

/// An artifact in a list, with what it does and the number of heroes who share it.
class ArtifactRecordComp : public Component {
public:
    Ref<talvenor::ArtifactComp> ArtifactComp;
    Ref<Label> TxtEffect, TxtTotalEquiped;
    Ref<SceneObject> TxtEquipped;  // this hero wears it
    Ref<SceneObject> BtnEquip, BtnChange;

    std::function<void()> OnEquip;  // called when the player gives this hero a free place

    void ShowBaseDataByInstance(const ItemRef& artifactInstance);
    void ShowDataAvailable(const ItemRef& artifactInstance, const ItemRef& heroInstance);
    /// Shows a kind of artifact that the player doesn't have yet.
    void ShowDataUnavailable(const ConfigArtifactRecord* config);

    void OnEquipArtifact() {
        if (OnEquip) OnEquip();
    }
    /// Lets the player choose whose place the hero gets. Called if no place is free.
    void OnChangeBtnClick();

private:
    void ShowButtons(bool isWorn, bool canEquip, bool canChange);

    ItemRef heroInstance_, artifactInstance_;
};

}  // namespace talvenor
