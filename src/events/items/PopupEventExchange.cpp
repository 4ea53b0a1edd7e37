#include "events/items/PopupEventExchange.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/EventSignals.h"
#include "events/EventTimes.h"
#include "events/WaysToGetMore.h"
#include "events/items/PopupTheCollector.h"
#include "items/UIItemExchange.h"
#include "items/UITooltipComponent.h"
#include "model/config/ConfigExchangeItem.h"
#include "model/config/ConfigTheCollector.h"
#include "model/data/KeyEvent.h"
#include "model/net/messages/EventMessages.h"
#include "model/rules/GameUtils.h"
#include "net/NetSignals.h"
#include "platform/GameAnalytic.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupEventExchange, Extends<ExchangeDialog>(),
         MEMBERS(txtTitle, txtTreasure, txtEventTime, txtChallengeTime, tooltipTreasure, btnCollector),
         Member<&Self::notiCollector>().In("btnCollector"), Operation<&Self::OnClickedGetMore>().Button(),
         Operation<&Self::OnClickedShowPopupCollector>());

const ExchangeEvent& PopupEventExchange::Event() const { return Me().Data.KeyEvent->Exchange(param_.event); }

// --- The offers

ExchangeDialog::Stock PopupEventExchange::GetStock() const {
    return {std::string(Event().Item()), &Event().Offers(), Event().listExchangeItem};
}

void PopupEventExchange::Exchange(const ConfigExchangeItemRecord& offer, int amount) {
    claim_.Send(EventExchangeItemRequest{.eventType = param_.event, .confId = offer.id, .quantity = amount},
                [this, &offer] {
                    uiItemExchange->Hide();
                    Show();
                    ReportToAnalytics(offer.itemId);
                });
}
void PopupEventExchange::ReportToAnalytics(std::string_view reward) const {
    const int stage = Me().Statistic.Stage;
    if (param_.event == GameEventType::Treasure_Hunter)
        GameAnalytic::EventTreasureHunterExchangeReward(reward, stage);
    if (param_.event == GameEventType::Halloween)
        GameAnalytic::EventMemorableHalloweenExchangeReward(reward, stage);
}

void PopupEventExchange::Show() { txtTreasure->SetText(std::to_string(Setup())); }

void PopupEventExchange::Shown() {
    WaysToGetMore::Hide(*this);
    uiItemExchange->Hide();
    const bool isHunt = param_.event == GameEventType::Treasure_Hunter;
    const std::string name = ToUpper(ToString(param_.event));
    txtTitle->SetText(Translate("UI_HUB_" + name));
    tooltipTreasure->Owner().Get<Image>()->SetPicture(
        SpriteResource::GetItemReward(GameUtils::GetItemRewardTypeById(Event().Item()), {}, true));
    tooltipTreasure->isStatic = true;
    tooltipTreasure->key_content = isHunt ? "UI_DUNGEON_TREASURE_DESC" : "UI_EVENT_" + name + "_DESC";
    btnCollector->SetActive(isHunt);
    // Redraws the offers, because the trades are reset when the event ends.
    Messages::ListenWhileShown<&PopupEventExchange::Show>(MessageType::OnReceiveSyncDataMessage, this);
    Messages::ListenWhileShown<&PopupEventExchange::ShowCollectorNotice>(
        MessageType::OnClaimedChestCollector, MessageType::OnReceiveSyncDataMessage, this);
    ShowCollectorNotice();
    Show();
    TimerCountDown();
    EveryUnscaled(1, Visit(), [this] { TimerCountDown(); });
    if (param_.event == GameEventType::Lunar) MarkAsSeen();
}

void PopupEventExchange::OnEscapePress() {
    CloseDialog();
    // If no other dialog is open, returns to the list of events. A player who came from a hero's page, for
    // example, goes back there.
    if (param_.event == GameEventType::Lunar && !UIDialogManager::Instance().isAnyDialogShown())
        Messages::Send(MessageType::OnOpenClosePopupInBattleTab, UIDialogName::PopupEvents, true);
}

void PopupEventExchange::TimerCountDown() {
    txtEventTime->SetText(EventTimes::EndText(param_.event));
    txtChallengeTime->SetText(EventTimes::DropsEndText(param_.event));
}

void PopupEventExchange::MarkAsSeen() {
    const auto event = Me().Data.KeyEvent->lunar;
    if (!event || event->flagSeenDaily) return;
    ServerAPINetwork::Tell(LunarEventMarkAsSeenDailyRequest{.SeenDaily = true},
                           [](auto&, ClientDataPlayer&) { Messages::Send(MessageType::OnReadEventLunar); });
}

// --- Where to find more

void PopupEventExchange::OnClickedGetMore() {
    WaysToGetMore::Show(*this, WaysToGetMore::ForEventItem(Event()));
}

void PopupEventExchange::ShowCollectorNotice() {
    const auto event = Me().Data.KeyEvent->treasureHunter;
    notiCollector->SetActive(
        event && ConfigTheCollector::HasChestCanClaimable(event->itemAccumulate, event->listChestClaimed));
}
void PopupEventExchange::OnClickedShowPopupCollector() { OpenDialog<PopupTheCollector>({param_.event}); }

}  // namespace talvenor
