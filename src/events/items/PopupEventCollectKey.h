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
struct EventCollectKeyResponse;
struct GiftPack;

/// A tower to search floor by floor. The player chooses an item to look for. Each key opens a brick, and one
/// brick hides both the item and the way up. Everything is drawn from the record that the server keeps.
class PopupEventCollectKey : public UIDialog {
public:
    Ref<Label> txtKeyQuantity, txtFloor, txtChallengeTime;
    Ref<SceneObject> content;         // the bricks
    Ref<ItemDetailsComp> itemDesire;  // what the player looks for
    Ref<SceneObject> tutHandItem, tutHandBegin, btnBegin, btnAutoSearch;
    Ref<SceneObject> pnlConfirmAutoSearch;
    Ref<Toggle> toggleAutoSearch;             // don't ask again today
    Ref<SceneObject> blockRayCastDuringAnim;  // while the bricks move; a tap on it ends that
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
    void ShowBricks();
    void ShowPreview();
    void TimerCountDown();
    void GoUp();

    // Animations of the bricks. If one is interrupted, the board shows the server's record again.
    Routine PlayBegin();
    Routine PlayNextFloor();
    Routine Reveal(int brick, int reward);
    Routine RevealAll();
    GiftPack Found(bool onlyDesired) const;
    Routine ShowFound();
    void Block(bool on);

    Map<int, int> found_ = kEmpty;  // by brick: rewards of a search of all bricks, until they have been shown
    Claim claim_{this};
};

}  // namespace talvenor
