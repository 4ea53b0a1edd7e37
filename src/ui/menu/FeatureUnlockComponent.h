#pragma once

#include "engine/scene/Component.h"
#include "model/config/GameFeature.h"

namespace talvenor {

class Button;
class Selectable;
struct ConfigFeatureUnlockRecord;

/// How something looks while it is locked.
ENUM(LockAction, int, GRAY, HIDE)

/// Locks or hides what leads to a feature until it opens for the player, and tells a player who taps on it
/// when that is. On a button it only needs to know the feature:
///
///     {"name": "btnArena", "FeatureUnlockComponent": {"featureType": "Arena"}}
class FeatureUnlockComponent : public Component {
public:
    GameFeature featureType = GameFeature::Store;  // None: not in the game yet
    LockAction lockAction = LockAction::GRAY;
    Ref<Selectable> btnInteract;   // the one on its object, unless the designer names another
    Ref<Button> btnFeatureLocked;  // lies over btnInteract with a lock, and explains it

    bool IsUnlocked() const { return isUnlocked_; }
    /// Checks again. Each bit of `unlockedFeatures` is a feature that the server has opened.
    void CheckFeatureStatus(int unlockedFeatures);
    void OnClickedFeaturedLocked();

    void OnCreated() override;

private:
    void FindWidgets();
    void SubscribeToPlayer();
    void CheckSoon();

    bool isUnlocked_ = false;
    const ConfigFeatureUnlockRecord* config_ = nullptr;
};

}  // namespace talvenor
