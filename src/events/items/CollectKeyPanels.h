#pragma once

#include <functional>

#include "items/Claim.h"

namespace talvenor {

class ItemDetailsComp;
class Label;
class Toggle;
struct ConfigCollectKeyRewardRecord;
struct EventCollectKey;

/// The player's part in the sealed tower; null without one.
const EventCollectKey* PlayerCollectKey();

/// Lets the player choose what to search for on this floor.
class UIEventCollectKeySelectItem : public Component {
public:
    Ref<SceneObject> content;
    Ref<ItemDetailsComp> itemDesireSelect;
    Ref<Toggle> toggleRegular, toggleUltimate;
    Ref<Toggle> toggleDefault;  // the same again on the next floor
    Ref<Label> txtFloor, txtRewardRegular, txtRewardUltimate;

    /// `onSelect` runs once it is saved.
    void Setup(bool isUltimateItem, std::function<void()> onSelect);
    void OnToggleChangeReward();
    void OnClickedSave();
    void OnClosed() { Owner().SetActive(false); }

private:
    void ShowRewards();
    void OnSelectItem(const std::string& itemId);

    std::string itemSelected_;
    std::function<void()> onSelect_;
    Claim claim_{this};
};

/// What can be found on floors like this, and how often each item still can be.
class UIEventCollectKeyListReward : public Component {
public:
    Ref<SceneObject> content;

    void Setup();
    void OnClosed() { Owner().SetActive(false); }
};

}  // namespace talvenor
