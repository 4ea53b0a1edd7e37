#pragma once

#include <functional>

#include "items/Claim.h"

namespace talvenor {

class ItemDetailsComp;
class Label;
class Toggle;
struct ConfigCollectKeyRewardRecord;
struct EventCollectKey;

/// Returns the player's record of the sealed tower, or null if there is none.
const EventCollectKey* PlayerCollectKey();

/// Lets the player choose which item to search for on this floor.
class UIEventCollectKeySelectItem : public Component {
public:
    Ref<SceneObject> content;
    Ref<ItemDetailsComp> itemDesireSelect;
    Ref<Toggle> toggleRegular, toggleUltimate;
    Ref<Toggle> toggleDefault;  // keep this item on further floors if possible
    Ref<Label> txtFloor, txtRewardRegular, txtRewardUltimate;

    /// Opens the panel. `onSelect` is called after the choice has been saved.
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

/// Lists the items to search for on floors of this kind, and how often each can still be found.
class UIEventCollectKeyListReward : public Component {
public:
    Ref<SceneObject> content;

    void Setup();
    void OnClosed() { Owner().SetActive(false); }
};

}  // namespace talvenor
