#include "modes/campaign/StartupDialogs.h"

#include <algorithm>

#include "foundation/UtcTime.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/events/LoginRewards.h"
#include "ui/UIManager.h"

namespace talvenor {

bool StartupDialogs::OpenOnce(UIDialogName dialog, bool isDue) {
    if (!isDue || std::ranges::count(listShownPopup_, dialog)) return false;
    listShownPopup_.push_back(dialog);
    OpenDialog(dialog);
    return true;
}

/// Opens the login calendar of a season if it has a day to claim.
bool StartupDialogs::OpenCalendar(const ClientDataPlayer& me) {
    for (const ConfigEventLoginRecord* event : GameConfigManager::ConfigEventLogin->Records()) {
        if (std::ranges::count(listEventShown_, event) || !event->IsActive()) continue;
        const auto* calendar = dynamic_cast<const LoginAutoClaimModel*>(
            me.Data.KeyReward.GetLoginModelByType(event->EventLoginType()));
        if (!calendar || UtcTime::Now() <= calendar->CanClaimAt ||
            calendar->CurrentDayIndex >= event->Rewards.Count() - 1)
            continue;
        listEventShown_.push_back(event);
        OpenDialog(UIDialogName::PopupEventLogin, event);
        return true;
    }
    return false;
}

bool StartupDialogs::OpenNext(const ClientDataPlayer& me) {
    using enum UIDialogName;
    const auto& comeback = me.Data.KeyReward.ComebackLoginReward;
    return OpenOnce(PopupDailyLogin, me.Data.HasClaimableDailyLoginReward()) || OpenCalendar(me) ||
           OpenOnce(PopupComebackLogin, me.CanClaimComebackLogin()) ||
           OpenOnce(PopupEventComeback, me.IsComebackEventActive() && comeback && !comeback->seenRecommend) ||
           OpenOnce(PopupLoginPackOffer, me.IsShowLoginOffer());
}

}  // namespace talvenor
