#include "events/bosses/PopupEventWorldBossReward.h"

#include <string>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "events/EventSignals.h"
#include "events/EventTimes.h"
#include "events/bosses/WorldBossBoard.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigWorldBossReward.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/events/GameEventType.h"
#include "model/net/messages/BossMessages.h"
#include "net/NetSignals.h"
#include "shop/merchant/BeginnerPackTab.h"
#include "ui/UIManager.h"
#include "ui/menu/UIRemote.h"

namespace talvenor {

DESCRIBE(UIWorldBossRewardComp, MEMBERS(txtAcquires, txtProgress, progress, itemGrid),
         Member<&Self::btnGoTo, &Self::OnClickedGoBtn>(),
         Member<&Self::btnClaim, &Self::OnClickedClaimReward>(), MEMBERS(checkTs, fxReward));
DESCRIBE(PopupEventWorldBossReward, Extends<UIDialog>(), MEMBERS(txtTreasure, txtBossTime),
         Child<ToggleGroup>("Tabs"), Member<&Self::toggleIndividual, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::toggleServer, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::toggleBoard, &Self::OnChangedTab>().In("Tabs"),
         MEMBERS(individualNoti, serverNoti, pnlRewards),
         Member<&Self::rewardContent>().Rows<UIWorldBossRewardComp>(), MEMBERS(pnlBoard),
         Member<&Self::goToBoss, &Self::OnClickedMoveToBoss>(),
         Member<&Self::goToEventOffer, &Self::OnClickedMoveToMerchant>());

/// Returns true if the boss can't be fought any more, and only rewards are left to take.
static bool IsOver() { return EventTimes::SecondsTo(EventTimes::EndOfDrops(GameEventType::WorldBoss)) < 1; }

void UIWorldBossRewardComp::Setup(RewardType family, int id, int there, int needed,
                                  const Map<Text, int>& reward) {
    rewardType_ = family;
    rewardId_ = id;
    txtAcquires->SetText(Translate("UI_ACQUIRE_CROWNS", needed));
    GiftPack gift;
    gift.AddItems(reward);
    itemGrid->SetGiftPack(gift);
    const auto& event = Me().Data.KeyEvent->eventWorldBoss;
    if (event && event->HasClaimedReward(ToString(family), id)) return ClaimedReward();
    checkTs->SetActive(false);
    progress->Owner().SetActive(true);
    progress->SetValue(needed > 0 ? static_cast<float>(there) / static_cast<float>(needed) : 1);
    txtProgress->SetText(std::to_string(there) + "/" + std::to_string(needed));
    btnGoTo->Owner().SetActive(there < needed && !IsOver());
    btnClaim->Owner().SetActive(there >= needed);
    fxReward->SetActive(there >= needed);
}

void UIWorldBossRewardComp::ClaimedReward() {
    progress->Owner().SetActive(false);
    btnGoTo->Owner().SetActive(false);
    btnClaim->Owner().SetActive(false);
    fxReward->SetActive(false);
    checkTs->SetActive(true);
}

void UIWorldBossRewardComp::OnClickedGoBtn() {
    UIManager::Instance().HideDialog(UIDialogName::PopupEventWorldBossReward);
    OpenDialog(UIDialogName::PopupEventWorldBossInfo);
}

void UIWorldBossRewardComp::OnClickedClaimReward() {
    claim_.Send(WorldBossClaimRewardRequest{.rewardType = Text(std::string(ToString(rewardType_))),
                                            .rewardId = rewardId_},
                [] { Messages::Send(MessageType::OnUpdateWorldBossReward); });
}

void PopupEventWorldBossReward::Shown() {
    Messages::ListenWhileShown<&PopupEventWorldBossReward::OnUpdateTabNoti>(
        MessageType::OnUpdateWorldBossReward, MessageType::OnReceiveSyncDataMessage, this);
    // Redraws the rewards. When the event ends, unclaimed rewards are sent by mail and disappear here.
    Messages::ListenWhileShown<&PopupEventWorldBossReward::ShowTab>(MessageType::OnReceiveSyncDataMessage,
                                                                    this);
    toggleIndividual->ShowOn(true);
    ShowTime();
    EveryUnscaled(1, Visit(), [this] { ShowTime(); });
    OnUpdateTabNoti();
    OnChangedTab();
}

void PopupEventWorldBossReward::OnEscapePress() {
    CloseDialog();
    if (param_ != UIDialogName::None) return OpenDialog(param_);
    Messages::Send(MessageType::OnOpenClosePopupInBattleTab, UIDialogName::PopupEvents, true);
}

void PopupEventWorldBossReward::ShowTime() {
    txtBossTime->SetText(EventTimes::DropsEndText(GameEventType::WorldBoss));
    goToBoss->Owner().SetActive(!IsOver());
    goToEventOffer->Owner().SetActive(!IsOver() && BeginnerPackTab::HasEventOffer(Me(), "ITEM_CROWN"));
}

void PopupEventWorldBossReward::OnUpdateTabNoti() {
    individualNoti->SetActive(Me().Data.CanClaimIndividualReward(Me()));
    serverNoti->SetActive(Me().Data.CanClaimServerReward(WorldBossBoard::CrownsOfAll()));
}

void PopupEventWorldBossReward::OnChangedTab() {
    ShowTab();
    pnlRewards->Get<ScrollView>()->SetVerticalPosition(1);
}
void PopupEventWorldBossReward::ShowTab() {
    using Tables = GameConfigManager;
    pnlRewards->SetActive(!toggleBoard->IsOn());
    pnlBoard->Owner().SetActive(toggleBoard->IsOn());
    const int crowns = WorldBossBoard::MyCrowns();
    txtTreasure->SetText(std::to_string(crowns));
    if (toggleIndividual->IsOn()) {
        const auto rows = Tables::ConfigWorldBossIndividualReward->Records();
        Rows(rewardContent, rows.size(), [&](int i, UIWorldBossRewardComp& row) {
            row.Setup(RewardType::Individual, rows[i]->id, crowns, rows[i]->requiredPoint,
                      rows[i]->ListReward);
        });
    } else if (toggleServer->IsOn()) {
        const auto rows = Tables::ConfigWorldBossServerReward->Records();
        const int total = WorldBossBoard::CrownsOfAll();
        Rows(rewardContent, rows.size(), [&](int i, UIWorldBossRewardComp& row) {
            row.Setup(RewardType::Server, rows[i]->id, total, rows[i]->totalRequired, rows[i]->ListReward);
        });
    }
}

void PopupEventWorldBossReward::OnClickedMoveToBoss() {
    CloseDialog();
    UIRemote::Show({UIDirection::EVENT_WORLD_BOSS});
}
void PopupEventWorldBossReward::OnClickedMoveToMerchant() {
    CloseDialog();
    UIRemote::Show({UIDirection::MERCHANT_EVENT_DEALS});
}

}  // namespace talvenor
