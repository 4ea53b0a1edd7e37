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

/// A tower to search floor by floor. The player says what he looks for; each key opens a brick, and behind
/// one of them is that, and the way up. All is drawn from the record that the server keeps.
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

    // Bricks that come, go, and open. Whatever ends one of them leaves the board as the record says.
    Routine PlayBegin();
    Routine PlayNextFloor();
    Routine Reveal(int brick, int reward);
    Routine RevealAll();
    GiftPack Found(bool onlyDesired) const;
    Routine ShowFound();
    void Block(bool on);

    Map<int, int> found_ = kEmpty;  // by brick: what a search of all has brought and nobody has seen yet
    Claim claim_{this};
};

}  // namespace talvenor
