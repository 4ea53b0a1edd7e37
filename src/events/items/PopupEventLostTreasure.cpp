#include "events/items/PopupEventLostTreasure.h"

#include <fmt/core.h>

#include <algorithm>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/values/OrEmpty.h"
#include "events/EventSignals.h"
#include "events/EventTimes.h"
#include "events/items/UILostTreasureQuestComp.h"
#include "foundation/UtcTime.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigLostTreasure.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/data/PlayerNotice.h"
#include "model/events/ItemEvents.h"
#include "model/events/LostTreasureBoard.h"
#include "model/net/messages/EventMessages.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/OnTap.h"
#include "ui/widgets/RewardChest.h"

namespace talvenor {

/// Covers a part of the treasure until its reward has been collected.
struct LostTreasureSlot : Component {
    Ref<Button> btnQuest;
    Ref<Image> imgSlot;
    Ref<Label> txtNumber, txtTask;
    Ref<SceneObject> imgReady;
};
struct LostTreasureChest : RewardChest {
    Ref<Button> btnChest;
    Ref<Label> txtDone;

    void Show(int done, int need, bool isClaimed) {
        ShowState(isClaimed ? STATE_OPENED : done < need ? STATE_LOCK : STATE_UNLOCK);
        txtDone->Owner().SetActive(!isClaimed);
        txtDone->SetText(std::to_string(done) + "/" + std::to_string(need));
    }
};
DESCRIBE(LostTreasureSlot, MEMBERS(btnQuest, imgSlot, txtNumber, txtTask, imgReady));
DESCRIBE(LostTreasureChest, Extends<RewardChest>(), MEMBERS(btnChest, txtDone));
DESCRIBE(PopupEventLostTreasure, Extends<UIDialog>(),
         MEMBERS(txtExpired, txtCompleteAllQuest, itemFinal, btnCollectFinal, imgFinalChestClaimed,
                 pnlQuestInfo), Member<&Self::gridContent>().Rows<LostTreasureSlot>(),
         Member<&Self::listChestVertical>().Rows<LostTreasureChest>(),
         Member<&Self::listChestHorizontal>().Rows<LostTreasureChest>(), MEMBERS(tutorialHandGO),
         Operation<&Self::OnClickedCollectFinalChest>());

using Board = LostTreasureBoard;
using Collect = EventCollectLostTreasureRequest;
constexpr auto kEvent = GameEventType::The_Lost_Treasure;

void PopupEventLostTreasure::Shown() {
    Messages::ListenWhileShown<&PopupEventLostTreasure::Setup>(MessageType::OnLostTreasureCollectReward,
                                                               this);
    pnlQuestInfo->OnClosed();
    txtExpired->Init(
        {}, EventTimes::EndOf(kEvent),
        [this] {
            UIManager::Instance().HideDialog(UIDialogName::PopupEvents);
            CloseDialog();
        },
        "UI_EXPIRE_IN");
    Setup();
}
void PopupEventLostTreasure::Setup() {
    EventTheLostTreasure event = OrEmpty(Me().Data.KeyEvent->lostTreasure);
    if (event.listSlotClaimed.IsNull()) event.Clear();
    const int done = event.listSlotClaimed.Count();
    const auto& notices = PFDataManager::Instance().notices;
    tutorialHandGO->SetActive(notices && notices->tickEventTutorialLostTreasure < UtcTime::CurrentSeconds());
    txtCompleteAllQuest->SetText(Translate("UI_COMPLETE_ALL_QUEST_TO_COLLECT", done, Board::kSlots));
    const CustomItemReward& final = ConfigLostTreasure::GetItemFinalReward();
    itemFinal->SetupItem(MakeItemDetail(final.itemId, final.quantity));
    const bool canCollect = done >= Board::kSlots && !event.claimedFinalTreasure;
    btnCollectFinal->SetActive(canCollect);
    itemFinal->SetTap(canCollect ? std::function([this] { OnClickedCollectFinalChest(); }) : nullptr);
    imgFinalChestClaimed->SetActive(event.claimedFinalTreasure != 0);

    const auto& quests = GameConfigManager::ConfigLostTreasure->Records();
    Rows(gridContent, quests.size(), [&](int i, LostTreasureSlot& slot) {
        const int number = quests[i]->idx, need = quests[i]->valueRequired;
        const bool isClaimed = event.listSlotClaimed.Contains(number);
        const int reached = std::min(event.questProgress.Get(number), need);
        const bool isReached = reached >= need;
        slot.btnQuest->Owner().SetActive(!isClaimed);
        slot.imgReady->SetActive(isReached);
        slot.imgSlot->SetPicture(isReached ? "treasure_slot_ready" : "treasure_slot");
        slot.txtNumber->SetText(std::to_string(number));
        slot.txtTask->SetText(fmt::format("{} {}/{}", Translate(quests[i]->questDescription), reached, need));
        OnTap(*slot.btnQuest, [this, number] { OnClickedShowQuestSlot(number); });
    });
    const auto chests = [&](const Ref<SceneObject>& holder, int count, bool isRow, const List<int>& claimed) {
        Rows(holder, static_cast<size_t>(count), [&](int i, LostTreasureChest& chest) {
            const int number = i + 1;
            const auto line = isRow ? Board::Row(number) : Board::Column(number);
            chest.Show(Board::CountClaimed(event.listSlotClaimed, line), static_cast<int>(line.size()),
                       claimed.Contains(number));
            OnTap(*chest.btnChest, [=, this] {
                isRow ? OnClickedShowQuestSlotHorizontal(number) : OnClickedShowQuestSlotVertical(number);
            });
        });
    };
    chests(listChestHorizontal, Board::kRows, true, event.listHorizontalClaimed);
    chests(listChestVertical, Board::kColumns, false, event.listVerticalClaimed);
}

void PopupEventLostTreasure::OnClickedShowQuestSlot(int slot) {
    pnlQuestInfo->LoadUI(Collect::COLLECT_QUEST_SLOT, slot);
    if (tutorialHandGO->IsActive()) HideHand();
}
void PopupEventLostTreasure::OnClickedShowQuestSlotHorizontal(int row) {
    pnlQuestInfo->LoadUI(Collect::COLLECT_HORIZONTAL, row);
}
void PopupEventLostTreasure::OnClickedShowQuestSlotVertical(int column) {
    pnlQuestInfo->LoadUI(Collect::COLLECT_VERTICAL, column);
}

/// Hides the tutorial's hand until one day after the end of the event.
void PopupEventLostTreasure::HideHand() {
    PFDataManager::Instance().EditNotices([](PlayerNotice& notices) {
        notices.tickEventTutorialLostTreasure =
            UtcTime::ConvertToUnixTimestamp(EventTimes::EndOf(kEvent).AddDays(1));
    });
    tutorialHandGO->SetActive(false);
}

void PopupEventLostTreasure::OnClickedCollectFinalChest() {
    claim_.Send(Collect{.idx = 1, .typeReward = Collect::COLLECT_FINAL}, [this] { Setup(); });
}

}  // namespace talvenor
