#include "events/hub/PopupEventAdvance.h"

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "events/EventSignals.h"
#include "events/EventTimes.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/GameConfigManager.h"
#include "model/config/GameFeature.h"
#include "model/data/PlayerNotice.h"
#include "model/events/LoginRewards.h"
#include "model/shop/OfferEvents.h"
#include "modes/bounty/PopupBountyHunter.h"
#include "modes/campaign/PopupCollectIdleReward.h"
#include "platform/UICachedDataManager.h"
#include "ui/UIManager.h"
#include "ui/UnlockText.h"
#include "ui/menu/UIRemote.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupEventAdvance, Extends<UIDialog>(), MEMBERS(ExpiredTime, txtTitleButton),
         Operation<&Self::OnClickedAdvance>());

using EventType = GameEventType;

static DateTime EndOf(EventType type) {
    const KeyEventOffer& offers = Me().Data.KeyEventOffer;
    switch (type) {
        case EventType::X2_AFK:
        case EventType::X2_Bounty:
        case EventType::Daily_Dungeon:
            return offers.weeklyEvent ? offers.weeklyEvent->endDate : DateTime();
        case EventType::Black_Friday:
            return offers.EventBlackFriday ? offers.EventBlackFriday->endAt : DateTime();
        default:
            return EventTimes::EndOf(type);
    }
}

void PopupEventAdvance::Shown() {
    const DateTime end = useMockupData ? UtcTime::Now().AddDays(3) : EndOf(param_.eventType);
    ExpiredTime->Init(
        {}, end, [this] { CloseDialog(); }, "UI_EXPIRE_IN");
    if (param_.eventType == EventType::Clan_Gift)
        txtTitleButton->SetText(Translate(Me().IsJoinedClan() ? "UI_ADVANCE" : "UI_JOIN_CLAN"));
    if (!useMockupData) MarkAsSeen();
}

void PopupEventAdvance::MarkAsSeen() const {
    static constexpr struct {
        EventType type;
        int64_t PlayerNotice::*mark;
        Signal<> read;
    } kMarks[] = {{EventType::X2_AFK, &PlayerNotice::tickEventX2AFK, MessageType::OnReadEventX2AFK},
                  {EventType::X2_Bounty, &PlayerNotice::tickEventX2Bounty, MessageType::OnReadEventX2Bounty},
                  {EventType::Daily_Dungeon, &PlayerNotice::tickEventDailyDungeon,
                   MessageType::OnReadEventDailyDungeon}};
    for (const auto& one : kMarks) {
        if (one.type != param_.eventType || !UINotificationManager::CheckGameEvent(one.type)) continue;
        const DateTime window = EventTimes::EndOf(one.type);
        const DateTime until = window > UtcTime::Now() ? window : EndOf(one.type);
        PFDataManager::Instance().EditNotices(
            [&](PlayerNotice& notices) { notices.*one.mark = UtcTime::ConvertToUnixTimestamp(until); },
            one.read);
    }
}

void PopupEventAdvance::OnClickedAdvance() {
    UIManager& screens = UIManager::Instance();
    const auto leave = [&] {
        screens.HideDialog(UIDialogName::PopupEvents);
        CloseDialog();
    };
    switch (param_.eventType) {
        case EventType::X2_AFK:
            leave();
            return PopupCollectIdleReward::SendCollectRequest();
        case EventType::X2_Bounty:
            OpenDialog<PopupBountyHunter>({PopupBountyHunter::BountyType::Normal});
            return leave();
        case EventType::Daily_Dungeon:
            return UIRemote::Show({UIDirection::TAB_FORTRESS, UIDirection::POPUP_DUNGEON});
        case EventType::Black_Friday:
            screens.ShowDialog(UICachedDataManager::MerchantUsing());
            return leave();
        case EventType::Custom_Bundle:
            screens.ShowDialog(UICachedDataManager::MerchantUsing(),
                               UIDirection::MERCHANT_EVENT_CUSTOM_OFFER);
            return leave();
        case EventType::Clan_Gift:
            if (Me().IsJoinedClan()) {
                screens.ShowDialog(UICachedDataManager::MerchantUsing());
            } else if (Me().IsUnlocked(GameFeature::Clan)) {
                UIRemote::Show({UIDirection::TAB_SOCIAL, UIDirection::CLAN});
            } else {
                const auto* clan = GameConfigManager::configFeatureUnlock->GetConfigByFeature("Clan");
                screens.AddFloatingText(UnlockTextAfter(clan ? clan->stage : 0));
            }
            return leave();
        default:
            return;
    }
}

}  // namespace talvenor
