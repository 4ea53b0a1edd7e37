#include "modes/trail/UITrailAscensionFloorComp.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/TrailAscensionMessages.h"
#include "modes/DoorGuard.h"
#include "modes/trail/AscensionChest.h"
#include "modes/trail/AscensionTeam.h"
#include "modes/trail/MyTrail.h"
#include "modes/trail/PopupTrailAscension.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

DESCRIBE(UITrailAscensionFloorComp, MEMBERS(uiChallenge, uiChest, txtFloor, boss_holder),
         Member<&Self::rewardContent>().Rows<AscensionChest>(),
         Member<&Self::btnChallenge, &Self::OnClickedChallenge>(),
         Member<&Self::btnHelp, &Self::OnClickedHelp>(), MEMBERS(btnAgain, imgGate, imgShade),
         Operation<&Self::OnClickedChest>());

void UITrailAscensionFloorComp::ShowTop() {
    floor_ = 0;
    uiChallenge->SetActive(false);
    uiChest->SetActive(true);
}

void UITrailAscensionFloorComp::LoadUI(int floorToShow, bool isJustUnlocked) {
    floor_ = floorToShow;
    uiChallenge->SetActive(true);
    uiChest->SetActive(false);
    const auto trail = MyTrail();
    txtFloor->SetText(Translate("UI_FLOOR_NAME", floor_));
    btnHelp->Owner().SetActive(floor_ == trail->currentFloorUnlocked);
    btnChallenge->Owner().SetActive(floor_ == trail->currentFloorUnlocked);
    // The upper floors open some days later. Until then the player can look at their enemies.
    btnChallenge->Owner().GetInChildren<Label>(true)->SetText(
        Translate(trail->IsOpen(floor_) ? "UI_CHALLENGE" : "UI_INFO"));
    btnAgain->Owner().SetActive(floor_ < trail->currentFloorUnlocked);
    if (const auto* enemies = GameConfigManager::ConfigTrailAscension->GetEnemyInfoByFloor(floor_))
        boss_holder->Show(AscensionTeam(*enemies));
    ShowDoor(isJustUnlocked);
    ShowChests();
}

/// Shows bars on all floors that the player hasn't won yet, and darkens the floors above the current one.
void UITrailAscensionFloorComp::ShowDoor(bool isJustUnlocked) {
    const int current = MyTrail()->currentFloorUnlocked;
    const Ref<GroupAlpha> shade = imgShade;
    Tween::StopAll(imgGate);
    shade->alpha = floor_ > current ? 1 : 0;
    imgGate->transform.SetLocalScale({1, floor_ >= current || isJustUnlocked ? 1.0f : 0.0f, 1});
    if (floor_ < current && isJustUnlocked) Tween::ScaleTo(imgGate, Axis::Y, 0, 0.8f).Unscaled();
}

void UITrailAscensionFloorComp::ShowChests() {
    const auto* floor = GameConfigManager::ConfigTrailAscension->GetListRewardsByFloor(floor_);
    const auto trail = MyTrail();
    rewardContent->SetActive(floor && trail->IsOpen(floor_));
    if (!floor) return;
    const bool hasMore = std::ranges::any_of(floor->rewards, [&](const AscensionReward& reward) {
        return !trail->IsEarned(floor_, reward.typeReward);
    });
    btnAgain->Owner().GetInChildren<Label>(true)->SetText(Translate(hasMore ? "UI_CHALLENGE" : "UI_INFO"));
    Rows(rewardContent, floor->rewards.size(), [&](int i, AscensionChest& chest) {
        const AscensionReward& reward = floor->rewards[i];
        chest.Show(floor_, reward.typeReward);
        const bool canClaim =
            trail->IsEarned(floor_, reward.typeReward) && !trail->IsClaimed(floor_, reward.typeReward);
        chest.OnTap = [this, &reward, canClaim] {
            if (canClaim) return OnClaimFloorReward(reward.typeReward);
            if (screen) screen->ShowItemRewardCondition(reward);
        };
    });
}

void UITrailAscensionFloorComp::OnClaimFloorReward(int reward) {
    claim_.Send(TrailAscensionClaimFloorRewardRequest{.floor = floor_, .typeReward = reward},
                [this, floor = floor_, reward] {
                    ShowChests();
                    constexpr const char* kNames[] = {"Bronze", "Silver", "Gold"};
                    GameAnalytic::AscensionTrialChestCollected(floor, kNames[std::clamp(reward, 0, 2)],
                                                               Me().Statistic.Stage, Me().Statistic.Server);
                });
}

void UITrailAscensionFloorComp::OnClickedChallenge() {
    if (screen) screen->ShowBattleInfo(floor_);
}
void UITrailAscensionFloorComp::OnClickedHelp() {
    if (screen) screen->ShowHelpRequest();
}
void UITrailAscensionFloorComp::OnClickedChest() {
    if (screen) screen->ShowUltimateRewards();
}

}  // namespace talvenor
