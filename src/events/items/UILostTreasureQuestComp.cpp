#include "events/items/UILostTreasureQuestComp.h"

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "events/EventSignals.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigLostTreasure.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/events/ItemEvents.h"
#include "model/events/LostTreasureBoard.h"
#include "model/net/messages/EventMessages.h"
#include "platform/GameAnalytic.h"
#include "ui/UIManager.h"
#include "ui/UnlockText.h"
#include "ui/menu/UIRemote.h"

namespace talvenor {

DESCRIBE(UILostTreasureQuestComp, MEMBERS(txtQuestName, txtQuestDesc, txtQuestProgress),
         Member<&Self::content>().Rows<ItemDetailsComp>(), MEMBERS(sliderProgress, btnAdvance, btnCollect),
         Operation<&Self::OnClickedAdvance>(), Operation<&Self::OnClickedCollect>(),
         Operation<&Self::OnClosed>());

using Collect = EventCollectLostTreasureRequest;

static const EventTheLostTreasure* PlayerLostTreasure() { return Me().Data.KeyEvent->lostTreasure.get(); }
static const ConfigLostTreasureRecord* QuestOf(int slot) {
    return GameConfigManager::ConfigLostTreasure->Find(&ConfigLostTreasureRecord::idx, slot);
}
static bool IsIn(const List<int>& claimed, int number) {
    return !claimed.IsNull() && claimed.Contains(number);
}

void UILostTreasureQuestComp::ShowProgress(int done, int need, bool isClaimed) {
    txtQuestProgress->SetText(done < need ? std::to_string(done) + "/" + std::to_string(need)
                                          : Translate("UI_COMPLETED"));
    sliderProgress->SetLimits(0, static_cast<float>(need));
    sliderProgress->SetValue(static_cast<float>(done));
    btnAdvance->SetActive(typeReward_ == Collect::COLLECT_QUEST_SLOT && done < need);
    btnCollect->SetActive(done >= need && !isClaimed);
}

void UILostTreasureQuestComp::LoadUI(int typeReward, int idxSlot) {
    typeReward_ = typeReward;
    idxSlot_ = idxSlot;
    const EventTheLostTreasure* event = PlayerLostTreasure();
    if (!event) return OnClosed();
    const ConfigLostTreasure::Rewards* rewards = nullptr;
    if (typeReward == Collect::COLLECT_QUEST_SLOT) {
        const auto* quest = QuestOf(idxSlot);
        if (!quest) {
            LogError("ConfigLostTreasure idx {} not found", idxSlot);
            return OnClosed();
        }
        txtQuestName->SetText(Translate("UI_ACTIVITY", idxSlot));
        txtQuestDesc->SetText(Translate(quest->questDescription));
        ShowProgress(event->questProgress.Get(idxSlot), quest->valueRequired,
                     IsIn(event->listSlotClaimed, idxSlot));
        rewards = ConfigLostTreasure::GetItemSlotReward(idxSlot);
    } else {
        const bool isRow = typeReward == Collect::COLLECT_HORIZONTAL;
        const auto line = isRow ? LostTreasureBoard::Row(idxSlot) : LostTreasureBoard::Column(idxSlot);
        txtQuestName->SetText(Translate("UI_QUEST_CHEST"));
        txtQuestDesc->SetText(
            isRow
                ? Translate("UI_COMPLETE_QUEST_CHEST_HORIZONTAL", line[0], line[1], line[2])
                : Translate("UI_COMPLETE_QUEST_CHEST_VERTICAL", line[0], line[1], line[2], line[3], line[4]));
        ShowProgress(LostTreasureBoard::CountClaimed(event->listSlotClaimed, line),
                     static_cast<int>(line.size()),
                     IsIn(isRow ? event->listHorizontalClaimed : event->listVerticalClaimed, idxSlot));
        rewards = isRow ? ConfigLostTreasure::GetItemHorizontalReward(idxSlot)
                        : ConfigLostTreasure::GetItemVerticalReward(idxSlot);
    }
    if (!rewards || rewards->empty()) {
        LogError("listReward idx {} not found", idxSlot);
        return OnClosed();
    }
    Rows(content, rewards->size(), [&](int i, ItemDetailsComp& cell) {
        cell.SetupItem(MakeItemDetail((*rewards)[i].itemId, (*rewards)[i].quantity));
    });
    Owner().SetActive(true);
}

void UILostTreasureQuestComp::OnClickedAdvance() {
    const auto* quest = QuestOf(idxSlot_);
    if (!quest) return;
    if (quest->IsQuestFastReward() && !ConfigVip::HasFastRewards(Me().Statistic.VipLevel))
        return UIManager::Instance().AddFloatingText(Translate("UI_UNLOCK_AT_VIP", 1));
    if (!quest->IsUnlockedByCurrentStage(Me().Statistic.Stage))
        return UIManager::Instance().AddFloatingText(UnlockTextAfter(quest->stage));
    OnClosed();
    UIRemote::Show({quest->UnlockQuestDirection.begin(), quest->UnlockQuestDirection.end()});
}

void UILostTreasureQuestComp::OnClickedCollect() {
    claim_.Send(Collect{.idx = idxSlot_, .typeReward = typeReward_}, [this] {
        OnClosed();
        Messages::Send(MessageType::OnLostTreasureCollectReward);
        GameAnalytic::EventLostTreasureQuestComplete(Me().Statistic.Stage,
                                                     PlayerLostTreasure()->listSlotClaimed.Count(), idxSlot_);
    });
}

}  // namespace talvenor
