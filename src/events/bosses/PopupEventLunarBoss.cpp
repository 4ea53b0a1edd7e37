#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "events/EventSignals.h"
#include "events/bosses/EventBossPage.h"
#include "events/items/PopupEventExchange.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigEvent.h"
#include "model/data/KeyEvent.h"
#include "model/events/EventBoss.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/net/messages/EventMessages.h"
#include "net/api/ServerAPINetwork.h"
#include "ui/UIManager.h"
#include "ui/popups/PopupInformation.h"

namespace talvenor {

/// The boss of an event that trades items. The event's record counts the fights of the day.
class ItemEventBoss : public EventBossPage {
protected:
    using EventBossPage::EventBossPage;

    Attempts AttemptsToday() const override {
        const ConfigEventRecord* window = ConfigEvent::GetEvent(boss_.event);
        return {.left = Event() ? Event()->FightsLeftToday() : 0, .all = window ? window->maxDailyActive : 0};
    }
    virtual const EventModel* Event() const = 0;

    /// Removes the boss's red dot for today, because the player has opened this page.
    template <class Request>
    static void MarkAsSeen(Request request, Signal<> news) {
        ServerAPINetwork::Tell(request, [news](auto&, ClientDataPlayer&) { Messages::Send(news); });
    }
};

/// The page of the dark knight, the boss of the Lunar festival.
class PopupEventLunarBoss : public ItemEventBoss {
public:
    PopupEventLunarBoss()
        : ItemEventBoss(GameMode::LUNAR_BOSS, UIDialogName::PopupEventExchange,
                        PopupEventExchange::Param{GameEventType::Lunar}) {}

    void Shown() override {
        EventBossPage::Shown();
        const auto& event = Me().Data.KeyEvent->lunar;
        if (event && !event->flagSeenBossDaily && !useMockupData)
            MarkAsSeen(LunarEventMarkAsSeenDailyRequest{.SeendBossDaily = true},
                       MessageType::OnChallengeLunarBoss);
    }

private:
    const EventModel* Event() const override { return Me().Data.KeyEvent->lunar.get(); }
};
DESCRIBE(PopupEventLunarBoss, Extends<EventBossPage>());

/// The page of the naga queen, the boss who drops tickets for the fortune wheel.
class PopupEventNagaBoss : public ItemEventBoss {
public:
    PopupEventNagaBoss() : ItemEventBoss(GameMode::NAGA_BOSS, UIDialogName::PopupWheelOfFortune) {}

    void Shown() override {
        EventBossPage::Shown();
        const auto& event = Me().Data.KeyEvent->fortuneWheel;
        if (event && !event->seenBossDaily && !useMockupData)
            MarkAsSeen(MarkAsSeenFortuneWheelRequest{.seenBossDaily = true},
                       MessageType::OnChallengeNagaBoss);
    }
    void OnClickedInfo() {
        OpenDialog<PopupInformation>({Translate(boss_.name), Translate("UI_NAGA_QUEEN_CHALLENGE_INFO")});
    }

private:
    const EventModel* Event() const override { return Me().Data.KeyEvent->fortuneWheel.get(); }
};
DESCRIBE(PopupEventNagaBoss, Extends<EventBossPage>(), Operation<&Self::OnClickedInfo>());

}  // namespace talvenor
