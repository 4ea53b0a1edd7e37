#pragma once

#include "engine/time/Routine.h"
#include "engine/values/Map.h"
#include "items/Claim.h"
#include "model/events/EvtCollectKeyRequestAction.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ItemDetailsComp;
class Label;
class Toggle;
class UIEventCollectKeyListReward;
class UIEventCollectKeySelectItem;
struct CollectKeyBrick;
struct ConfigCollectKeyRewardRecord;
struct EventCollectKey;
struct EventCollectKeyResponse;
struct GiftPack;

/// A tower that the player searches floor by floor for a chosen item. Each key opens a brick. One brick of
/// each floor hides both the item and the way up.
class PopupEventCollectKey : public UIDialog {
public:
    Ref<Label> txtKeyQuantity, txtFloor, txtChallengeTime;
    Ref<Label> txtKeyAnim;            // how many keys have just been used
    Ref<SceneObject> content;         // the bricks, or the possible rewards before the search
    Ref<ItemDetailsComp> itemDesire;  // the item that the player searches for
    Ref<SceneObject> tutHandItem, tutHandBegin, btnBegin, btnAutoSearch;
    Ref<SceneObject> pnlConfirmAutoSearch;
    Ref<Toggle> toggleAutoSearch;             // don't ask again today
    Ref<SceneObject> blockRayCastDuringAnim;  // shown during long animations; a tap on it ends them
    Ref<UIEventCollectKeySelectItem> selectItemGO;
    Ref<UIEventCollectKeyListReward> itemListGO;

    void OnClickedBegin();
    void OnClickedAutoSearch(int fromConfirmPopup);
    void OnClickedCancelAutoSearch();
    void OnClickOpenBrick(int index);
    void OnClickedMoveNextFloor();
    void OnClickedShowSelectItem();
    void OnClickedShowListItem();
    void OnClickedGetMore();
    void OnClickedEndAnim();

    void Shown() override;
    void OnEscapePress() override;

private:
    using Action = EvtCollectKeyRequestAction;
    template <class Done>
    void Ask(Action action, int brick, Done done);

    void OnSyncData();
    void Setup();
    void ShowSearch(const EventCollectKey& event);
    void ShowKeys(int left, int used);
    void ShowBricks();
    void ShowPreview();
    void TimerCountDown();
    void GoToNextFloor();

    // After an interrupted animation, the board shows the server's record again.
    Routine PlayBegin();
    Routine PlayNextFloor();
    Routine Reveal(int brick, const ConfigCollectKeyRewardRecord& found);
    Routine RevealAll();
    void Celebrate(CollectKeyBrick& cell);
    void Report(const ConfigCollectKeyRewardRecord& found);
    GiftPack Found(bool onlyDesired) const;
    Routine ShowFound();
    void Block(bool on);

    Map<int, int> found_ = kEmpty;  // rewards by brick, from a search of all bricks
    Claim claim_{this};
};

}  // namespace talvenor
