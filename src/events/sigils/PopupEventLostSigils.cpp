#include "events/sigils/PopupEventLostSigils.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/values/OrEmpty.h"
#include "events/EventTimes.h"
#include "events/sigils/SigilNeededComp.h"
#include "events/sigils/UISigilChallenger.h"
#include "events/sigils/UISigilExchange.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigExchangeItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/net/messages/EventMessages.h"
#include "net/NetSignals.h"
#include "platform/GameAnalytic.h"
#include "ui/AddPanel.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

/// A reward that the player can get for sigils.
struct UILostSigilComp : Component {
    Ref<ItemDetailsComp> itemComp;
    Ref<Label> txtRemainignClaims;
    Ref<SceneObject> pnlSigils;
    Ref<Button> btnExchange;
};
DESCRIBE(UILostSigilComp, MEMBERS(itemComp, txtRemainignClaims),
         Member<&Self::pnlSigils>().Rows<SigilNeededComp>(), MEMBERS(btnExchange));
DESCRIBE(PopupEventLostSigils, Extends<UIDialog>(), Member<&Self::pnlSigils>().Rows<SigilNeededComp>(),
         MEMBERS(txtEventTime, txtChallengeTime), Member<&Self::btnChallenge, &Self::OnClickedChallenge>(),
         Member<&Self::imgNotice>().In("btnChallenge"), Member<&Self::content>().Rows<UILostSigilComp>(),
         MEMBERS(uiSigilExchange));

static constexpr GameEventType kEvent = GameEventType::Lost_Sigil;

void PopupEventLostSigils::Init() { uISigilChallenger_ = AddPanel<UISigilChallenger>(*this); }

void PopupEventLostSigils::Shown() {
    uISigilChallenger_->OnClickedExit();
    uiSigilExchange->Hide();
    constexpr int kSome = 35;
    if (useMockupData)
        for (const SigilRace& race : SigilRace::All())
            PlayerMe()->Data.KeyEvent->lostSigil.get()->*race.owned = kSome;
    Setup();
    TimerCountDown();
    EveryUnscaled(1, Visit(), [this] { TimerCountDown(); });
    // Redraws the sigils, because they are gone when the event ends.
    Messages::ListenWhileShown<&PopupEventLostSigils::Setup>(MessageType::OnReceiveSyncDataMessage, this);
    Messages::ListenWhileShown<&PopupEventLostSigils::OnClickedChallenge>(
        MessageType::OnReceiveRequestFindNewOpp, this);
}

void PopupEventLostSigils::Setup() {
    const EventLostSigil event = OrEmpty(Me().Data.KeyEvent->lostSigil);
    const auto& races = SigilRace::All();
    Rows(pnlSigils, races.size(), [&](int i, SigilNeededComp& counter) {
        counter.LoadUI(races[i].race, std::to_string(event.*races[i].owned));
    });
    ShowOffers();
}

void PopupEventLostSigils::TimerCountDown() {
    const bool isOver = EventTimes::SecondsTo(EventTimes::EndOfDrops(kEvent)) < 1;
    const bool hasAttempts = UISigilChallenger::Attempts().first > 0;
    txtEventTime->SetText(EventTimes::EndText(kEvent));
    txtChallengeTime->SetText(EventTimes::ChallengesEndText(kEvent));
    ButtonExtension::SetText(*btnChallenge,
                             Translate(hasAttempts ? "UI_CHALLENGE" : "UI_CHALLENGE_EXHAUSTED"));
    ButtonExtension::SetImageMaterial(*btnChallenge, hasAttempts && !isOver);
    imgNotice->SetActive(UINotificationManager::CheckGameEvent(kEvent));
}

void PopupEventLostSigils::OnClickedChallenge() {
    if (!ConfigEvent::IsEventActive(kEvent)) {
        ShowFloatingText("UI_EVENT_EXPIRED");
        return CloseDialog();
    }
    if (ConfigEvent::IsEventConcluded(kEvent)) return ShowFloatingText("UI_EVENT_CONCLUDED");
    if (UISigilChallenger::Attempts().first < 1) return ShowFloatingText("UI_MAX_DAILY_CHALLENGE");
    uISigilChallenger_->Show();
}

// --- Trade

void PopupEventLostSigils::ShowOffers() {
    const EventLostSigil event = OrEmpty(Me().Data.KeyEvent->lostSigil);
    const ConfigExchangeItemLostSigil& table = *GameConfigManager::ConfigExchangeItemLostSigil;
    const auto left = [&](const ConfigExchangeItemRecord* offer) {
        return TimesLeft(*offer, event.listExchangeItem,
                         Me().Inventory.FirstOfItemId(offer->itemId) != nullptr);
    };
    std::vector<const ConfigExchangeItemRecord*> offers;
    for (const ConfigExchangeItemRecord* offer : table.Records())
        if (offer->stageRequired <= Me().Statistic.Stage) offers.push_back(offer);
    std::ranges::stable_partition(offers, [&](const auto* offer) { return left(offer) > 0; });

    Rows(content, offers.size(), [&](int i, UILostSigilComp& row) {
        const ConfigExchangeItemRecord* offer = offers[i];
        const SigilPrice price(table.ItemRequired.Get(offer->id));
        const ItemDetailRef item = MakeItemDetail(offer->itemId, offer->quantity);
        const int most = std::min(left(offer), price.AffordableCount(event));
        row.itemComp->SetupItem(item);
        row.txtRemainignClaims->SetText(Translate("UI_NAMED", Translate("UI_EXCHANGABLE"), left(offer)));
        Rows(row.pnlSigils, price.parts.size(), [&](int part, SigilNeededComp& needed) {
            const auto [race, count] = price.parts[part];
            const int owned = event.*race->owned;
            needed.LoadUI(race->race, UIItemExchange::RequiredText(count, owned), owned);
        });
        row.btnExchange->SetInteractable(most > 0);
        OnTap(*row.btnExchange, [=, this] {
            uiSigilExchange->Show(item, price, most, [this, offer](int amount) { Exchange(*offer, amount); });
        });
    });
}

void PopupEventLostSigils::Exchange(const ConfigExchangeItemRecord& offer, int amount) {
    claim_.Send(EventExchangeItemRequest{.eventType = kEvent, .confId = offer.id, .quantity = amount},
                [this, reward = offer.itemId] {
                    uiSigilExchange->Hide();
                    Setup();
                    GameAnalytic::EventAncientWarExchangeReward(reward, Me().Statistic.Stage);
                });
}

}  // namespace talvenor
