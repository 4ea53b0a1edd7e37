#pragma once

#include "model/data/ItemInstance.h"
#include "net/api/Asking.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ArtifactComp;
class Label;
struct ConfigArtifactRecord;

struct PopupArtifactInfoParam {
    ItemRef HeroIntance, ArtifactIntance;
    bool isShowFooter = false;
    const ConfigArtifactRecord* ConfigArtifact = nullptr;  // when there is no instance
};

/// What an artifact does, and the way to all that can be done with it. Also of one that the player doesn't
/// have.
class PopupArtifactInfo : public DialogWith<PopupArtifactInfoParam> {
public:
    Ref<talvenor::ArtifactComp> ArtifactComp;
    Ref<Label> TxtArtifactName;
    Ref<SceneObject> TsArtifactAttribute, ArtifactDetail;
    Ref<SceneObject> FooterTs;  // the buttons: only for the wearer, on a page where it can be dressed
    Ref<SceneObject> IconNoti;  // its next star can be paid

    void OnShowPopupArtifactEnhance();
    void OnRemoveArtifact();
    void OnChangeArtifact();

    void Shown() override;

private:
    void Show();
    void OnChanged();

    Asking ask_{this};
};

}  // namespace talvenor
