#include "modes/trail/UIAscensionCollectReward.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rows.h"
#include "items/ItemDetailsComp.h"
#include "items/UITooltipComponent.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/modes/UltimateChoices.h"
#include "model/net/messages/TrailAscensionMessages.h"
#include "modes/trail/MyTrail.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

DESCRIBE(UIAscensionCollectReward, Member<&Self::slotRewardContent>().Rows<ItemDetailsComp>(),
         Member<&Self::listChoiceRewardContent>().Rows<ItemDetailsComp>(),
         MEMBERS(pnlItemChoiceList), Member<&Self::btnCollect, &Self::OnClickedCollect>(),
         Operation<&Self::OnClickedBack>());

namespace {

auto Rewards() { return GameConfigManager::ConfigTrailAscensionUltiReward->Records(); }

}  // namespace

void UIAscensionCollectReward::LoadUI() {
    itemSelect = kEmpty;
    opened_ = nullptr;
    Owner().SetActive(true);
    ShowChoiceList(false);
    const auto rewards = Rewards();
    Rows(slotRewardContent, rewards.size(),
         [&](int i, ItemDetailsComp& slot) { ShowSlot(*rewards[i], slot); });
    Highlight(nullptr);
}

/// Returns what the player has chosen last, even if it isn't sent yet.
std::shared_ptr<CustomItemReward> UIAscensionCollectReward::ChosenFor(int id) const {
    const auto pending = itemSelect.Get(id);
    return pending ? pending : MyTrail()->listUltiRewardsChoiced.Get(id);
}

void UIAscensionCollectReward::ShowSlot(const Reward& reward, ItemDetailsComp& slot) {
    const auto chosen = ChosenFor(reward.id);
    if (chosen) slot.SetupItem(MakeItemDetail(chosen->itemId, chosen->quantity));
    const bool isUnlocked = reward.IsUnlocked(Me().Statistic.Stage);
    slot.SetEmpty(!chosen && isUnlocked);
    slot.SetLocked(!isUnlocked);
    slot.SetSelected(chosen && MyTrail()->listUltiRewardsClaimed.Contains(reward.id));
    slot.SetTap([this, &reward, self = Ref(&slot)] { OnClickedSlot(reward, self); });
}

void UIAscensionCollectReward::OnClickedSlot(const Reward& reward, const Ref<ItemDetailsComp>& slot) {
    if (slot->isLocked())
        UIManager::Instance().AddFloatingText(Translate("UI_COMPLETE_STAGE_TO_UNLOCK", reward.Chapter()));
    else if (slot->isSelected())
        return ShowFloatingText("UI_CLAIMED_REWARD");
    OpenChoices(reward, slot);
}

void UIAscensionCollectReward::Highlight(const Ref<ItemDetailsComp>& slot) {
    for (const auto& other : slotRewardContent->GetAllInChildren<ItemDetailsComp>())
        if (other->fxGO) other->fxGO->SetActive(slot == other);
}

/// Shows or hides the list of items. While it is open, the button to collect is hidden, because the choice
/// has to be sent first.
void UIAscensionCollectReward::ShowChoiceList(bool isShown) {
    pnlItemChoiceList->SetActive(isShown);
    btnCollect->Owner().SetActive(!isShown);
    ButtonExtension::SetImageMaterial(*btnCollect, !FindCollectError());
}

void UIAscensionCollectReward::OpenChoices(const Reward& reward, const Ref<ItemDetailsComp>& slot) {
    opened_ = slot;
    Highlight(slot);
    ShowChoices(reward);
    ShowChoiceList(true);
}

void UIAscensionCollectReward::ShowChoices(const Reward& reward) {
    const List<CustomItemReward> choices = UltimateChoices(reward);
    const auto chosen = ChosenFor(reward.id);
    Rows(listChoiceRewardContent, choices.size(), [&](int i, ItemDetailsComp& cell) {
        cell.SetupItem(MakeItemDetail(choices[i].itemId, choices[i].quantity));
        cell.SetSelected(chosen && chosen->itemId == choices[i].itemId);
        cell.OnActionHoldItem = [](ItemDetailsComp& held) {
            if (auto* tooltip = held.Owner().Get<UITooltipComponent>()) tooltip->OnClick();
        };
        cell.SetTap([this, &reward, choice = choices[i]] { Choose(reward, choice); });
    });
}

void UIAscensionCollectReward::Choose(const Reward& reward, const CustomItemReward& choice) {
    const auto saved = MyTrail()->listUltiRewardsChoiced.Get(reward.id);
    if (saved && saved->itemId == choice.itemId)
        itemSelect.Remove(reward.id);
    else
        itemSelect[reward.id] = std::make_shared<CustomItemReward>(
            CustomItemReward{.itemId = choice.itemId, .quantity = choice.quantity});
    if (opened_) ShowSlot(reward, *opened_);
    ShowChoices(reward);
}

void UIAscensionCollectReward::OnClickedBack() {
    if (!pnlItemChoiceList->IsActive()) return Owner().SetActive(false);
    ShowChoiceList(false);
    Highlight(nullptr);
    if (itemSelect.empty()) return;
    save_.Send(
        TrailAscensionUpdateItemRewardRequest{.choiceItems = itemSelect},
        [this, sent = itemSelect] {
            for (const auto& [id, choice] : sent) MyTrail()->listUltiRewardsChoiced[id] = choice;
            if (Owner().IsShown()) LoadUI();
        },
        [this](int refusal) {
            if (!Owner().IsShown() || itemSelect.empty()) return;
            if (refusal) return LoadUI();  // the server would refuse it again, so the earlier choice counts
            Highlight(opened_);
            ShowChoiceList(true);  // nothing can be collected until the choice is saved
        });
}

const char* UIAscensionCollectReward::FindCollectError() {
    const auto trail = MyTrail();
    if (trail->currentFloorUnlocked <= TrailAscensionInfo::kTop) return "UI_UNABLE_TO_COLLECT";
    const auto isDue = [&](const Reward* reward) {
        return reward->IsUnlocked(Me().Statistic.Stage) &&
               !trail->listUltiRewardsClaimed.Contains(reward->id) &&
               trail->listUltiRewardsChoiced.Get(reward->id);
    };
    return std::ranges::any_of(Rewards(), isDue) ? nullptr : "UI_NO_REWARD_TO_COLLECT";
}

void UIAscensionCollectReward::OnClickedCollect() {
    if (const char* why = FindCollectError()) return ShowFloatingText(why);
    claim_.Send(TrailAscensionClaimUltiRewardRequest{},
                [this](TrailAscensionClaimUltiRewardResponse& answer) {
                    for (const int id : answer.listUltiRewardsClaimed)
                        if (auto& claimed = MyTrail()->listUltiRewardsClaimed; !claimed.Contains(id))
                            claimed.push_back(id);
                    if (Owner().IsShown()) LoadUI();
                });
}

}  // namespace talvenor
