#pragma once

#include "data/ItemInstance.h"
#include "net/api/SingleRequest.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ArtifactRecordComp;

/// All places of an artifact are taken: whose does the hero get?
class PopupArtifactChange : public UIDialog {
public:
    struct Param {
        ItemRef ArtifactInstance, HeroInstance;
    };

    Ref<ArtifactRecordComp> ArtifactRecord;
    Ref<SceneObject> HeroListContent;

    void OnChangeBtnClicked(int slot);

    void Shown() override;

private:
    Param param_;
    SingleRequest request_;
};

}  // namespace talvenor
