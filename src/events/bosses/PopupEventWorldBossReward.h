#pragma once

#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "items/Claim.h"
#include "model/events/WorldBoss.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class ItemGrid;
class Label;
class Slider;
class Toggle;
class WorldBossBoard;

/// A reward for a number of crowns, won by one player or by the whole server.
class UIWorldBossRewardComp : public Component {
public:
    Ref<Label> txtAcquires, txtProgress;
    Ref<Slider> progress;
    Ref<ItemGrid> itemGrid;
    Ref<Button> btnGoTo, btnClaim;
    Ref<SceneObject> checkTs, fxReward;  // mark a reward that was claimed, and one to take

    void Setup(RewardType family, int id, int there, int needed, const Map<Text, int>& reward);

    void OnClickedGoBtn();
    void OnClickedClaimReward();

private:
    void ClaimedReward();

    RewardType rewardType_{};
    int rewardId_ = 0;
    Claim claim_{this};
};

/// Shows the rewards of the world boss, and the players who have won the most crowns. Going back opens the
/// dialog that is passed as the parameter, or else the list of events.
class PopupEventWorldBossReward : public DialogWith<UIDialogName> {
public:
    Ref<Label> txtTreasure, txtBossTime;
    Ref<Toggle> toggleIndividual, toggleServer, toggleBoard;
    Ref<SceneObject> individualNoti, serverNoti;
    Ref<SceneObject> pnlRewards, rewardContent;
    Ref<WorldBossBoard> pnlBoard;
    Ref<Button> goToBoss, goToEventOffer;

    void OnChangedTab();
    void OnClickedMoveToBoss();
    void OnClickedMoveToMerchant();

    void Shown() override;
    void OnEscapePress() override;

private:
    void ShowTime();
    void ShowTab();
    void OnUpdateTabNoti();
};

}  // namespace talvenor
