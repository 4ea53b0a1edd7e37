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
    Ref<SceneObject> groupStars, imgAdd, imgLock;
    Ref<SceneObject> imgNotify;  // the artifact can get another star
    Ref<SceneObject> imgBetter;  // there is an artifact for the empty place

    /// Shows an artifact, or an empty place if it is null.
    void ShowData(const ItemRef& artifact, const ItemRef& heroOwner, const PopupHeroInfoParam& param,
                  bool isMine);

    void OnShowPopupArtifactEquip();

private:
    ItemRef artifact_, heroOwner_;
    bool isEditable_ = false;
};

}  // namespace talvenor
