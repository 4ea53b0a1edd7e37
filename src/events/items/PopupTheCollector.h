#pragma once

#include "items/Claim.h"
#include "model/events/GameEventType.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class ScrollView;
class UITheCollectorChestComp;
struct ConfigTheCollectorRecord;
struct SyncPlayerDataReceipt;
template <class T>
class List;

struct PopupTheCollectorParam {
    GameEventType eventType = GameEventType::Treasure_Hunter;
};

/// A tower of chests. Players can open a chest when they have found enough of the event's items. Friends
/// stand at the highest chest that they have reached.
class PopupTheCollector : public DialogWith<PopupTheCollectorParam> {
public:
    Ref<SceneObject> floorContent;              // the lowest floor is the last
    Ref<SceneObject> naviMoveUp, naviMoveDown;  // point to the next chest while it is out of sight
    Ref<Button> btnMerchant;

    void OnClickedScrollToChest();
    void OnClickedMoveToQuest();
    void OnClickedMoveToMerchant();
    void ClaimChest(const ConfigTheCollectorRecord& chest);

    void Shown() override;
    void OnFrame() override;

private:
    void OnSyncData(const List<int>& changed);
    void Setup();
    void LoadFriendProgressNetwork();
    void OnResponseFriendProgress(const List<std::shared_ptr<SyncPlayerDataReceipt>>& receipts);

    Ref<ScrollView> scrollRect_;
    Ref<UITheCollectorChestComp> next_;  // the chest that naviMoveUp and naviMoveDown point to
    Claim claim_{this};
};

}  // namespace talvenor
