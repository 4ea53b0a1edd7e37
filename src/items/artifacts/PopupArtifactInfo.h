#pragma once

#include "model/data/ItemInstance.h"
#include "net/api/RequestSender.h"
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

/// Shows what an artifact does, even if the player doesn't have it.
class PopupArtifactInfo : public DialogWith<PopupArtifactInfoParam> {
public:
    Ref<talvenor::ArtifactComp> ArtifactComp;
    Ref<Label> TxtArtifactName;
    Ref<SceneObject> TsArtifactAttribute, ArtifactDetail;
    Ref<SceneObject> FooterTs;  // the buttons, if the wearer's artifact can be changed here
    Ref<SceneObject> IconNoti;  // shown when its next star can be paid

    void OnShowPopupArtifactEnhance();
    void OnRemoveArtifact();
    void OnChangeArtifact();

    void Shown() override;

private:
    void Show();
    void OnChanged();

    RequestSender ask_{this};
};

}  // namespace talvenor
