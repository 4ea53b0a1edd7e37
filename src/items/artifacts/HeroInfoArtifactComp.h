#pragma once

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class Image;
struct PopupHeroInfoParam;

/// The place for an artifact on a hero's page. Progress in the campaign unlocks it.
class HeroInfoArtifactComp : public Component {
public:
    Ref<Image> imgArtifact;
    Ref<SceneObject> groupStars, imgAdd, imgLock, imgNotify;

    /// Shows an artifact, or an empty place if it is null.
    void ShowData(const ItemRef& artifact, const ItemRef& heroOwner, const PopupHeroInfoParam& param,
                  bool isMine);

    void OnShowPopupArtifactEquip();

private:
    ItemRef artifact_, heroOwner_;
    bool isEditable_ = false;
};

}  // namespace talvenor
