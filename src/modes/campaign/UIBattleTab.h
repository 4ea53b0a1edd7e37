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

/// The page on which the menu opens. It shows the player's progress in the campaign and the reward at the end
/// of the chapter. It has buttons for the next battle and for other screens. The heroes of the idle battle
/// fight behind it.
class UIBattleTab : public Component {
public:
    Ref<Image> imgLand;  // behind the skirmish
    // The current stage's name, and the numbers of the stage before it, of itself, and of the next one.
    Ref<Label> txtStage, txtPrevStage, txtCurrentStage, txtNextStage;
    Ref<SceneObject> prevStageGO, nextStageGO;
    Ref<SceneObject> nextEnemyGO;  // the reward at the end of the chapter
    Ref<Image> imgAvatarNextEnemy;
    Ref<Label> txtBattle;
    Ref<Button> btnStartBattle;
    Ref<SceneObject> ico_bag;  // most items that the player gets fly there

    // Other buttons.
    Ref<SceneObject> btnMail, btnQuest, btnWorldMap, ButtonEvents, ButtonFirstPurchase, btnPersonalOffer,
        btnSkinOffer, btnMerchant, btnBattlePass, btnFreeGems, btnHallOfFame;
    Ref<SceneObject> btnExpand, notifyBtnExpand;  // folds the shop's buttons away, and its red dot
    Ref<Image> iconBtnExpand;
    Ref<Label> txtRemainingClaimFreeGem;
    Ref<SceneObject> imgNotiFreeGem;

    /// Shows the player's place in the campaign. If `stage` has no battle, shows the stage before it.
    void SetTextStageNode(int stage);

    // What the buttons do.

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
    Delay startupCheck_;  // runs until all start-up dialogs were shown
    bool isExpand_ = true;
    bool firstEnableUI_ = true, flagCheckShowDialog_ = true;
};

}  // namespace talvenor
