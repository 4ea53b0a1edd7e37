#include "events/items/CollectKeyPanels.h"

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Toggle.h"
#include "events/Prizes.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigCollectKeyReward.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/events/ItemEvents.h"
#include "model/net/messages/EventMessages.h"
#include "ui/UIManager.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

/// A reward that the player can choose. The whole cell is a button.
struct CollectKeyChoice : Component {
    Ref<ItemDetailsComp> item;
    Ref<Label> txtMaxReward;
    Ref<Button> btnChoose;
    Text itemId;
};
struct UIEventCollectKeyItemRewardComp : Component {
    Ref<ItemDetailsComp> detailsComp;
    Ref<Label> txtName, txtMaxReward;
};
DESCRIBE(CollectKeyChoice, MEMBERS(item, txtMaxReward, btnChoose));
DESCRIBE(UIEventCollectKeyItemRewardComp, MEMBERS(detailsComp, txtName, txtMaxReward));
DESCRIBE(UIEventCollectKeySelectItem, Member<&Self::content>().Rows<CollectKeyChoice>(),
         MEMBERS(itemDesireSelect), Member<&Self::toggleRegular, &Self::OnToggleChangeReward>(),
         Member<&Self::toggleUltimate, &Self::OnToggleChangeReward>(),
         MEMBERS(toggleDefault, txtFloor, txtRewardRegular, txtRewardUltimate),
         Operation<&Self::OnClickedSave>(), Operation<&Self::OnClosed>());
DESCRIBE(UIEventCollectKeyListReward, Member<&Self::content>().Rows<UIEventCollectKeyItemRewardComp>(),
         Operation<&Self::OnClosed>());

using Reward = ConfigCollectKeyRewardRecord;

const EventCollectKey* PlayerCollectKey() { return Me().Data.KeyEvent->collectKey.get(); }
static const ConfigCollectKeyReward& Table() { return *GameConfigManager::ConfigCollectKeyReward; }
static const ConfigCollectKeyReward::Rewards& ListOf(bool isUltimate) {
    const auto& rewards = isUltimate ? Table().listRewardUltimate : Table().listRewardRegular;
    if (rewards.empty()) LogError("ListRewards empty");
    return rewards;
}
static std::string Left(const EventCollectKey& event, const Reward& reward) {
    return std::to_string(reward.maxReward - event.TimesRewarded(reward.id)) + "/" +
           std::to_string(reward.maxReward);
}

// --- Choosing a reward

void UIEventCollectKeySelectItem::Setup(bool isUltimateItem, std::function<void()> onSelect) {
    const EventCollectKey* event = PlayerCollectKey();
    if (!event) return;
    onSelect_ = std::move(onSelect);
    claim_.showsReward = false;
    itemSelected_ = event->itemDesire;
    const int begin = (event->floor - 1) / 10 * 10;
    txtRewardRegular->SetText(Translate("UI_FLOOR_REWARD", Format("{0}-{1}", begin + 1, begin + 9)));
    txtRewardUltimate->SetText(Translate("UI_FLOOR_REWARD", begin + 10));
    txtFloor->SetText(Translate("UI_CURRENT_FLOOR", event->floor));
    (isUltimateItem ? toggleUltimate : toggleRegular)->ShowOn(true);
    toggleDefault->ShowOn(event->defaultItem);
    ShowRewards();
    Owner().SetActive(true);
}

void UIEventCollectKeySelectItem::OnToggleChangeReward() {
    if (Owner().IsActive()) ShowRewards();
}

void UIEventCollectKeySelectItem::ShowRewards() {
    const EventCollectKey& event = *PlayerCollectKey();
    const bool isUltimate = toggleUltimate->IsOn();
    std::vector<const Reward*> rewards;
    for (const Reward* reward : ListOf(isUltimate))
        if (reward->stageRequired <= Me().Statistic.Stage) rewards.push_back(reward);
    Rows(content, rewards.size(), [&](int i, CollectKeyChoice& cell) {
        const Reward& reward = *rewards[i];
        const bool canSelect = event.floor >= reward.floorRequired && isUltimate == event.IsUltimateFloor();
        cell.itemId = reward.itemId;
        cell.item->SetupItem(MakeItemDetail(reward.itemId, reward.quantity));
        cell.item->SetLocked(!canSelect);
        cell.txtMaxReward->SetText(Left(event, reward));
        OnTap(*cell.btnChoose, [=, this, &reward, floor = event.floor] {
            if (canSelect) return OnSelectItem(reward.itemId);
            UIManager::Instance().AddFloatingText(
                floor % 10 ? Translate("UI_CANNOT_SELECT_REWARD_AT_CURRENT_FLOOR",
                                       std::max(reward.floorRequired, floor / 10 * 10 + 10))
                           : Translate("UI_UNLOCK_AFTER_REACHING_FLOOR",
                                       isUltimate ? reward.floorRequired : floor + 1));
        });
    });
    OnSelectItem(itemSelected_);
}

void UIEventCollectKeySelectItem::OnSelectItem(const std::string& itemId) {
    const Reward* reward =
        itemId.empty() ? nullptr : Table().GetConfigByItemId(PlayerCollectKey()->floor, itemId);
    itemSelected_ = reward ? itemId : "";
    itemDesireSelect->SetEmpty(!reward);
    if (reward) itemDesireSelect->SetupItem(MakeItemDetail(reward->itemId, reward->quantity));
    for (int i = 0; i < content->ChildCount(); ++i)
        if (auto* cell = content->Child(i)->Get<CollectKeyChoice>())
            cell->item->SetSelected(reward && !cell->item->isLocked() && cell->itemId == itemSelected_);
}

void UIEventCollectKeySelectItem::OnClickedSave() {
    const EventCollectKey& event = *PlayerCollectKey();
    const Reward* reward =
        itemSelected_.empty() ? nullptr : Table().GetConfigByItemId(event.floor, itemSelected_);
    if (!reward) return ShowFloatingText("UI_SELECT_ITEM_EMPTY");
    if (event.TimesRewarded(reward->id) >= reward->maxReward) return ShowFloatingText("UI_MAX_ITEM");
    claim_.Send(EventCollectKeyRequest{.eventType = GameEventType::Collect_Key,
                                       .act = EvtCollectKeyRequestAction::SELECT_REWARD,
                                       .brickIndex = -1,
                                       .itemDesireSelected = itemSelected_,
                                       .useDefault = toggleDefault->IsOn()},
                [this] {
                    OnClosed();
                    if (onSelect_) onSelect_();
                });
}

// --- The list of rewards

void UIEventCollectKeyListReward::Setup() {
    const EventCollectKey* event = PlayerCollectKey();
    if (!event) return;
    const auto& rewards = ListOf(event->IsUltimateFloor());
    if (rewards.empty()) return;
    Rows(content, rewards.size(), [&](int i, UIEventCollectKeyItemRewardComp& row) {
        row.detailsComp->SetupItem(MakeItemDetail(rewards[i]->itemId, rewards[i]->quantity));
        row.txtName->SetText(NameOfPrize(rewards[i]->itemId));
        row.txtMaxReward->SetText(Left(*event, *rewards[i]));
    });
    Owner().SetActive(true);
}

}  // namespace talvenor
