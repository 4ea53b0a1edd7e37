#pragma once

#include "engine/scene/Component.h"
#include "model/config/GameFeature.h"

namespace talvenor {

class Button;
class Selectable;
struct ConfigFeatureUnlockRecord;

/// How something looks while it is locked.
ENUM(LockAction, int, GRAY, HIDE)

/// Keeps whatever leads to a feature locked until the player has come far enough, and explains that to those
/// who tap on it. On any button it needs to know no more than the feature:
///
///     {"name": "btnArena", "FeatureUnlockComponent": {"featureType": "Arena"}}
class FeatureUnlockComponent : public Component {
public:
    GameFeature featureType = GameFeature::Store;  // None: it is still to come
    LockAction lockAction = LockAction::GRAY;
    Ref<Selectable> btnInteract;   // its own one when the designer names none
    Ref<Button> btnFeatureLocked;  // explains; lies over the other one, with a lock

    bool IsUnlocked() const { return isUnlocked_; }
    /// Looks again; a bit of the set is a feature that the server has opened.
    void CheckFeatureStatus(int unlockedFeatures);
    void OnClickedFeaturedLocked();

    void OnCreated() override;

private:
    void FindWidgets();
    void FollowPlayer();
    void CheckSoon();

    bool isUnlocked_ = false;
    const ConfigFeatureUnlockRecord* config_ = nullptr;
};

}  // namespace talvenor
