#include "events/items/PopupEventExchange.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Label.h"
#include "events/EventTimes.h"
#include "events/WaysToGetMore.h"
#include "events/items/PopupTheCollector.h"
#include "foundation/MessageType.h"
#include "items/UIItemExchange.h"
#include "model/config/ConfigExchangeItem.h"
#include "model/config/ConfigTheCollector.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/EventMessages.h"
#include "platform/GameAnalytic.h"
#include "ui/UIManager.h"
#include "ui/widgets/UITooltipComponent.h"

namespace talvenor {

DESCRIBE(PopupEventExchange, Extends<ExchangeDialog>(),
         MEMBERS(eventType, txtTreasure, txtEventTime, txtChallengeTime, tooltipTreasure, btnCollector),
         Member<&Self::notiCollector>().In("btnCollector"), Operation<&Self::OnClickedGetMore>().Button(),
         Operation<&Self::OnClickedShowPopupCollector>());

struct ExchangeEventKind {
    GameEventType type;
    const char* item;
    ConfigExchangeItemSingle** table;
    const ExchangeEvent* (*record)(const KeyEvent&);  // what the player has bought
    std::string_view about;
    void (*tellOfExchange)(std::string_view reward, int stage) = nullptr;
};

template <auto Event>
static const ExchangeEvent* RecordOf(const KeyEvent& events) {
    return (events.*Event).get();
}

static std::span<const ExchangeEventKind> Kinds() {
    using enum GameEventType;
    using Tables = GameConfigManager;
    static const ExchangeEventKind kinds[] = {
        {Treasure_Hunter, "DUNGEON_TREASURE", &Tables::ConfigExchangeItemTreasureHunter,
         RecordOf<&KeyEvent::treasureHunter>, "UI_DUNGEON_TREASURE_DESC",
         GameAnalytic::EventTreasureHunterExchangeReward},
        {Halloween, "PUMPKIN", &Tables::ConfigExchangeItemHalloween, RecordOf<&KeyEvent::halloween>,
         "UI_EVENT_HALLOWEEN_DESC", GameAnalytic::EventMemorableHalloweenExchangeReward},
        {Lunar, "GOLD_INGOT", &Tables::ConfigExchangeItemLunar, RecordOf<&KeyEvent::lunar>,
         "UI_EVENT_LUNAR_DESC"}};
    return kinds;
}
const ExchangeEventKind& PopupEventExchange::Kind() const {
    const auto found = std::ranges::find(Kinds(), eventType, &ExchangeEventKind::type);
    if (found == Kinds().end()) throw std::logic_error("This event trades nothing");
    return *found;
}

// --- The offers

ExchangeDialog::Stock PopupEventExchange::GetStock() const {
    Stock stock{Kind().item, *Kind().table};
    if (const ExchangeEvent* record = Kind().record(Me().Data.KeyEvent))
        stock.used = record->listExchangeItem;
    return stock;
}

void PopupEventExchange::Exchange(const ConfigExchangeItemRecord& offer, int amount) {
    claim_.Send(EventExchangeItemRequest{.eventType = eventType, .confId = offer.id, .quantity = amount},
                [this, &offer] {
                    Show();
                    if (Kind().tellOfExchange) Kind().tellOfExchange(offer.itemId, Me().Statistic.Stage);
                });
}

void PopupEventExchange::Show() { txtTreasure->SetText(std::to_string(Setup())); }

void PopupEventExchange::Shown() {
    WaysToGetMore::Hide(*this);
    uiItemExchange->Hide();
    tooltipTreasure->isStatic = true;
    tooltipTreasure->key_content = Kind().about;
    btnCollector->SetActive(eventType == GameEventType::Treasure_Hunter);
    Messages::ListenWhileShown<&PopupEventExchange::CheckCollector>(MessageType::OnClaimedChestCollector,
                                                                    this);
    CheckCollector();
    Show();
    TimerCountDown();
    EveryUnscaled(1, Visit(), [this] { TimerCountDown(); });
    if (eventType == GameEventType::Lunar) MarkAsSeen();
}

void PopupEventExchange::OnEscapePress() {
    CloseDialog();
    if (eventType == GameEventType::Lunar)
        Messages::Send(MessageType::OnOpenClosePopupInBattleTab, std::pair(UIDialogName::PopupEvents, true));
}

void PopupEventExchange::TimerCountDown() {
    txtEventTime->SetText(EventTimes::Ends(eventType));
    txtChallengeTime->SetText(EventTimes::DropsEnd(eventType));
}

void PopupEventExchange::MarkAsSeen() {
    const auto event = Me().Data.KeyEvent.lunar;
    if (!event || event->flagSeenDaily) return;
    ServerAPINetwork::Instance().SendRequest(
        LunarEventMarkAsSeenDailyRequest{.SeenDaily = true},
        {.success = [](auto&, ClientDataPlayer&) { Messages::Send(MessageType::OnReadEventLunar); },
         .showError = false});
}

// --- Where to find more

void PopupEventExchange::OnClickedGetMore() {
    if (const ExchangeEvent* record = Kind().record(Me().Data.KeyEvent))
        WaysToGetMore::Show(*this, WaysToGetMore::ToItemOf(*record));
}

void PopupEventExchange::CheckCollector() {
    const auto event = Me().Data.KeyEvent.treasureHunter;
    notiCollector->SetActive(
        event && ConfigTheCollector::HasChestCanClaimable(event->itemAccumulate, event->listChestClaimed));
}
void PopupEventExchange::OnClickedShowPopupCollector() { OpenDialog<PopupTheCollector>({eventType}); }

}  // namespace talvenor
