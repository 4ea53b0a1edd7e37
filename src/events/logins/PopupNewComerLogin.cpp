#include "events/logins/PopupNewComerLogin.h"

#include "data/Me.h"
#include "data/PFCatalog.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Rows.h"
#include "events/EventSignals.h"
#include "events/logins/LoginDayCard.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/GameConfigManager.h"
#include "model/events/LoginRewards.h"
#include "model/items/GameShareUtils.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

DESCRIBE(PopupNewComerLogin, Extends<UIDialog>(), Member<&Self::contents>().Rows<LoginDayRow>());

void PopupNewComerLogin::Shown() {
    if (!PFCatalog::IsDownloaded() && !useMockupData) return CloseDialog();
    Setup();
}

void PopupNewComerLogin::Setup() {
    using State = LoginDay::State;
    const auto record = Me().Data.KeyReward.NewComerLoginReward;
    const DateTime created = !useMockupData ? Me().Data.KeyReward.CreatePlayerAt : UtcTime::Now();

    struct Shown {
        int id;
        LoginDay day;
    };
    std::vector<Shown> days;
    for (const ConfigNewComerLoginRecord* config : GameConfigManager::ConfigNewComerLogin->Records()) {
        const CatalogItem* item = PFCatalog::FindCatalogItem(config->catalogId);
        if (!item && !useMockupData) continue;
        LoginDay day{.title = Translate(item ? std::string_view(item->DisplayName) : config->title)};
        if (item)
            GameShareUtils::ConvertCatalogContainerToGiftPack(item, day.reward);
        else
            day.reward = config->GetGiftPack();
        if (record && record->IsClaimed(config->id))
            day.state = State::Taken;
        else if (const int left = config->DaysLeft(created))
            day.opensAt = UtcTime::NextMidnightDays(left);
        else
            day.state = State::Due;
        days.push_back({config->id, std::move(day)});
    }
    if (!days.empty()) days.back().day.isGreat = true;
    Rows(contents, days.size(), [&](int i, LoginDayRow& row) {
        row.Show(
            days[i].day, [this, id = days[i].id] { RequestClaimNewComerLoginReward(id); },
            [this] { Setup(); });
    });
}

void PopupNewComerLogin::RequestClaimNewComerLoginReward(int day) {
    claim_.Send(ClaimNewComerLoginRequest{.day = day}, [this](ClaimNewComerLoginResponse& answer) {
        Setup();
        Messages::Send(MessageType::OnClaimRewardInEventTab);
        GameAnalytic::EarnVirtualCurrency(answer.reward, "collect_idle_chest");
        Messages::Send(MessageType::OnClaimNewComerLoginSuccess);
    });
}

void PopupNewComerLogin::CloseDialog() {
    UIDialog::CloseDialog();
    Messages::Send(MessageType::OnClosePopupSubEvent);
}

}  // namespace talvenor
