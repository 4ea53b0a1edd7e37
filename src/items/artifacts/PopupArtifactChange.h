#pragma once

#include "model/data/ItemInstance.h"
#include "net/api/Asking.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ArtifactRecordComp;

struct PopupArtifactChangeParam {
    ItemRef ArtifactInstance, HeroInstance;
};

/// All places of an artifact are taken: whose does the hero get?
class PopupArtifactChange : public DialogWith<PopupArtifactChangeParam> {
public:
    Ref<ArtifactRecordComp> ArtifactRecord;
    Ref<SceneObject> HeroListContent;

    void OnChangeBtnClicked(int slot);

    void Shown() override;

private:
    Asking ask_{this};
};

}  // namespace talvenor
