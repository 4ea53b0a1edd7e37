#include "modes/trail/UITrailAscensionRewardComp.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"
#include "modes/ModeSignals.h"
#include "modes/trail/MyTrail.h"
#include "modes/trail/PopupTrailAscension.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

DESCRIBE(AscensionFloorRewardComp, MEMBERS(txtFloor), Member<&Self::rewardContent>().Rows<ItemDetailsComp>(),
         MEMBERS(btnProcess));
DESCRIBE(UIAscensionItemComp, MEMBERS(txtRequireUnlock, rewardContent, heroContent));
DESCRIBE(UITrailAscensionRewardComp, Extends<OverPanel>(),
         Member<&Self::toggleFloors, &Self::OnChangeToggle>(),
         Member<&Self::toggleUltimate, &Self::OnChangeToggle>(), MEMBERS(pnlFloorReward, pnlAscensionReward),
         Member<&Self::floorRewardContent>().Rows<AscensionFloorRewardComp>(),
         Member<&Self::ascensionRewardContent>().Rows<UIAscensionItemComp>(),
         Operation<&Self::OnClickedAscensionReward>());

void AscensionFloorRewardComp::LoadUI(const AscensionRewardInfo& floor,
                                      const Ref<PopupTrailAscension>& screen) {
    const auto trail = MyTrail();
    txtFloor->SetText(Translate("UI_FLOOR_NAME", floor.floor));
    Rows(rewardContent, floor.rewards.size(), [&](int i, ItemDetailsComp& cell) {
        const AscensionReward& reward = floor.rewards[i];
        cell.SetupItem(MakeItemDetail(reward.itemId, reward.numReward));
        cell.SetSelected(trail->IsClaimed(floor.floor, reward.typeReward));
        OnTap(cell.Owner().GetOrAdd<Button>(), [screen, &reward] {
            if (screen) screen->ShowItemRewardCondition(reward);
        });
    });
    const bool isReached = floor.floor <= trail->currentFloorUnlocked;
    ButtonExtension::SetImageMaterial(*btnProcess, isReached);
    OnTap(*btnProcess, [isReached, number = floor.floor] {
        if (!isReached) return ShowFloatingText("UI_UNABLE_TO_PROCESS");
        Messages::Send(MessageType::OnTrailAscensionMoveToFloor, number);
    });
}

void UIAscensionItemComp::LoadUI(const ConfigTrailAscensionUltimateRewardRecord& conf) {
    txtRequireUnlock->Owner().SetActive(!conf.IsUnlocked(Me().Statistic.Stage));
    txtRequireUnlock->SetText(Translate("UI_COMPLETE_STAGE_TO_UNLOCK", conf.Chapter()));
    const auto& choices = conf.ListChoiceRewards;
    const bool isHero = !choices.empty() && choices[0].itemId.find("Legendary Hero") != Text::npos;
    heroContent->SetActive(isHero);
    rewardContent->Owner().SetActive(!isHero);
    if (isHero) return;
    ItemDetails items;
    for (const CustomItemReward& choice : choices)
        if (auto item = MakeItemDetail(choice.itemId, choice.quantity)) items.push_back(item);
    rewardContent->SetItemDetails(items);
}

void UITrailAscensionRewardComp::OnChangeToggle() {
    const bool isUltimate = toggleUltimate->IsOn();
    pnlFloorReward->SetActive(!isUltimate);
    pnlAscensionReward->SetActive(isUltimate);
    if (isUltimate) {
        const auto rewards = GameConfigManager::ConfigTrailAscensionUltiReward->Records();
        Rows(ascensionRewardContent, rewards.size(),
             [&](int i, UIAscensionItemComp& row) { row.LoadUI(*rewards[i]); });
        return;
    }
    const ConfigTrailAscensionRecord* month = GameConfigManager::ConfigTrailAscension->ThisMonth();
    Ref<SceneObject> current;
    Rows(floorRewardContent, month ? month->listFloorRewards.size() : 0,
         [&](int i, AscensionFloorRewardComp& row) {
             row.LoadUI(month->listFloorRewards[i], screen);
             if (month->listFloorRewards[i].floor <= MyTrail()->currentFloorUnlocked) current = &row.Owner();
         });
    if (current) ScrollView::ShowItem(*current);
}

void UITrailAscensionRewardComp::OnClickedAscensionReward() {
    Messages::Send(MessageType::OnTrailAscensionMoveToReward);
}

}  // namespace talvenor
