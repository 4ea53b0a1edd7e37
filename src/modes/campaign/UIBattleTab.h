#pragma once

#include "engine/scene/Component.h"
#include "engine/time/After.h"
#include "modes/campaign/StartupDialogs.h"

namespace talvenor {

class Button;
class Image;
class Label;
struct ResetParam;
enum class GameMode : int;

/// The menu's first page: how far the campaign has come, what waits at the end of the chapter, the way to the
/// next battle, and a button for whatever deserves a look each day. Behind it the heroes fight on.
class UIBattleTab : public Component {
public:
    // The stage on its way: the one that is won, the one to win, the one that follows.
    Ref<Label> txtStage, txtPrevStage, txtCurrentStage, txtNextStage;
    Ref<SceneObject> prevStageGO, nextStageGO;
    Ref<SceneObject> nextEnemyGO;  // what the chapter brings in the end
    Ref<Image> imgAvatarNextEnemy;
    Ref<Label> txtBattle;
    Ref<Button> btnStartBattle;
    Ref<SceneObject> ico_bag;  // where received things fly to

    // The way to other screens. Those that this version doesn't have yet have no button.
    Ref<SceneObject> btnMail, btnQuest, btnWorldMap, ButtonEvents, ButtonFirstPurchase, btnPersonalOffer,
        btnSkinOffer, btnMerchant, btnBattlePass, btnFreeGems, btnHallOfFame;
    Ref<SceneObject> btnExpand, notifyBtnExpand;  // folds those of the shop away
    Ref<Image> iconBtnExpand;
    Ref<Label> txtRemainingClaimFreeGem;
    Ref<SceneObject> imgNotiFreeGem;

    /// Also an end of a chapter, which belongs to the stage before it.
    void SetTextStageNode(int stage);

    // What buttons call.

    void OnPlayClick();
    void OnClickedNodeInfo();
    void OnClickedWorldMap();
    void OnClickedChapterReward();
    void OnClickedSettings();
    void OnBagClick();
    void OnFastRewardsClick();
    void OnMailClick();
    void OnClickedQuest();
    void OnClickedEvent();
    void OnClickedFirstPurchaseOffer();
    void OnClickedMerchant();
    void OnClickedBattlePass();
    void OnHOFClick();
    void OnClickedFreeGem();
    void OnClickedSkinOffer();
    void OnClickedPersonalOffer();
    void OnBtnExpandClick();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Show();
    void ShowChapterReward(int chapter);
    void SubscribePlayerEvents();
    void CheckHideNoSenseButton();
    void CheckShowStartupDialogs();
    void CheckShowDialogs();
    void OnOpenClosePopup(UIDialogName dialog, bool isShown);
    void OnResetGame(const ResetParam& battle);
    void OnClosePopupSetupTeam(GameMode mode);

    StartupDialogs startup_;
    Delay checking_;  // until nothing is left to greet the player with
    bool isExpand_ = true;
    bool firstEnableUI_ = true, flagCheckShowDialog_ = true;
};

}  // namespace talvenor
