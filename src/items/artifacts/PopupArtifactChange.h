#pragma once

#include "model/data/ItemInstance.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ArtifactRecordComp;

struct PopupArtifactChangeParam {
    ItemRef ArtifactInstance, HeroInstance;
};

/// Lets the player choose whose place a hero gets when all places of an artifact are taken.
class PopupArtifactChange : public DialogWith<PopupArtifactChangeParam> {
public:
    Ref<ArtifactRecordComp> ArtifactRecord;
    Ref<SceneObject> HeroListContent;

    void OnChangeBtnClicked(int slot);

    void Shown() override;

private:
    RequestSender ask_{this};
};

}  // namespace talvenor
