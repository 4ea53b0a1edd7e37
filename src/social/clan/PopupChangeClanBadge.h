#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Image;
class PopupChangeClanBadge;
struct ConfigClanBadgeRecord;
struct ConfigClanRecord;

/// A badge to choose.
class UIClanBadgeComp : public Component {
public:
    Ref<Image> imgBadge;
    Ref<SceneObject> imgLock, imgSelected;

    void Setup(PopupChangeClanBadge& parent, const ConfigClanBadgeRecord& badge,
               const ConfigClanRecord& level, int chosen);
    void OnClicked();

private:
    Ref<PopupChangeClanBadge> parent_;
    int id_ = 0;
};

/// The badges, of which a clan unlocks more with its level. Opened with the current badge; OnChangeBadge
/// sends the choice.
class PopupChangeClanBadge : public DialogWith<int> {
public:
    Ref<Image> imgBadge;
    Ref<SceneObject> gridOfBadges;

    void Shown() override;
    void OnChooseNewBadge(int badge);
    void OnButtonChangeClick();
};

}  // namespace talvenor
