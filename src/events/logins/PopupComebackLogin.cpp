#include "events/logins/PopupComebackLogin.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/GameConfigManager.h"
#include "model/events/LoginRewards.h"
#include "model/net/messages/LoginRewardMessages.h"

namespace talvenor {

DESCRIBE(PopupComebackLogin, Extends<LoginCalendar>());

static int CountClaimedDays() {
    const auto record = Me().Data.KeyReward.ComebackLoginReward;
    return record ? record->currentDayIdx + 1 : 0;
}

void PopupComebackLogin::Setup() {
    const auto* config = GameConfigManager::ConfigComebackLogin->GetConfigById(0);
    std::vector<GiftPack> rewards;
    for (int day = 0; config && day < config->Rewards.Count(); ++day)
        rewards.push_back(config->GetGiftPack(day).value_or(GiftPack()));
    ShowDays(rewards, CountClaimedDays());
}

std::optional<int> PopupComebackLogin::Due() const {
    return Me().CanClaimComebackLogin() ? std::optional(CountClaimedDays()) : std::nullopt;
}

void PopupComebackLogin::ClaimDay(int day) {
    claim_.Send(ClaimComebackLoginRequest{.day = day}, [] {});
}

}  // namespace talvenor
