#include "events/hub/PopupEvents.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "events/EventSignals.h"
#include "events/hub/HubEntries.h"
#include "events/hub/PopupEventsComp.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigEvent.h"
#include "model/config/GameConfigManager.h"
#include "model/config/GameFeature.h"
#include "model/data/PlayerSignals.h"
#include "model/events/LoginRewards.h"
#include "model/heroes/TrialHeroes.h"
#include "model/shop/OfferEvents.h"
#include "net/NetSignals.h"
#include "ui/menu/UIRemote.h"
#include "ui/reddot/NoticeType.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

DESCRIBE(PopupEvents, Extends<UIDialog>(), Member<&Self::pnlContent>().Rows<PopupEventsComp>());

/// Returns the heroes that the player may still borrow.
static std::vector<std::shared_ptr<TrialHeroInfo>> TrialHeroes() {
    std::vector<std::shared_ptr<TrialHeroInfo>> heroes;
    const ClientDataPlayer& me = Me();
    const auto offered = me.Data.KeyEventTrial.TrialHero;
    if (!offered || !me.IsUnlocked(GameFeature::TrialHero)) return heroes;
    const auto& owned = me.Data.KeyActivity.trialHeroesOwned;
    for (const auto& hero : offered->trialHeroes)
        if (hero && hero->endAt >= UtcTime::Now() && !(owned && owned->HasTrialHero(hero->heroId)))
            heroes.push_back(hero);
    return heroes;
}

void PopupEvents::Shown() {
    Messages::ListenWhileShown<&PopupEvents::OnClosePopupSubEvent>(MessageType::OnClosePopupSubEvent, this);
    // On a new day, some events begin and others end.
    Messages::ListenWhileShown<&PopupEvents::ShowEvents>(MessageType::OnEventOfferChanged,
                                                         MessageType::OnReceiveSyncDataMessage, this);
    ShowEvents();
}

/// Updates the red dot of the events, because the player may have seen the new ones by now.
void PopupEvents::Hidden() { UINotificationManager::CheckShowNotice(NoticeType::EVENT); }

void PopupEvents::ShowEvents() {
    const auto entries = HubEntry::All();
    const auto heroes = TrialHeroes();
    for (int i = 0; i < pnlContent->ChildCount(); ++i) pnlContent->Child(i)->SetActive(false);
    Rows(pnlContent, entries.size() + heroes.size(), [&](int i, PopupEventsComp& row) {
        const size_t place = static_cast<size_t>(i);
        if (place < entries.size())
            row.ShowEntry(entries[place]);
        else
            row.CheckEvent(heroes[place - entries.size()]);
    });
}

/// Closes this dialog if the last event has just ended.
void PopupEvents::OnClosePopupSubEvent() {
    const ClientDataPlayer& me = Me();
    const auto& offers = me.Data.KeyEventOffer;
    const bool remains = !GameConfigManager::configEvent->GetListEventActive().empty() ||
                         !me.Data.IsFinishNewComerLoginReward() ||
                         (offers.EventBlackFriday && offers.EventBlackFriday->IsActive()) ||
                         (offers.weeklyEvent && offers.weeklyEvent->HasAnyEventActive(me.Statistic.Stage));
    if (!remains) CloseDialog();
}

void PopupEvents::OnEscapePress() {
    UIRemote::SwitchTab({UIDirection::TAB_CAMPAIGN});
    CloseDialog();
}

}  // namespace talvenor
