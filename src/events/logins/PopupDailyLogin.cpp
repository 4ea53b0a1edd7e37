#include "events/logins/PopupDailyLogin.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/values/OrEmpty.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/GameConfigManager.h"
#include "model/events/LoginRewards.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "net/accounts/PFClientHelper.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupDailyLogin, Extends<LoginCalendar>(), MEMBERS(imgHero));

constexpr int kDaysPerPage = 30;

void PopupDailyLogin::Setup() {
    const int next = OrEmpty(Me().Data.KeyReward.DailyLoginReward).CurrentDayIndex;
    std::vector<GiftPack> rewards;
    int taken = 0;
    for (const auto* day :
         GameConfigManager::ConfigDailyAndComebackLogin->GetDailyListConfigByCurrentIndex(next)) {
        GiftPack reward = day->GetGiftPack();
        if (reward.Items.size() > 1) {  // the tile shows the first one
            reward.Items.resize(1);
            reward.ItemQuantities.resize(1);
        }
        rewards.push_back(std::move(reward));
        taken += day->day < next;
    }
    ShowDays(rewards, taken, true);
    static constexpr const char* kHeroes[] = {"hero_Kha", "hero_Ares", "hero_Swift", "hero_Odin"};
    const size_t page = static_cast<size_t>(next / kDaysPerPage);
    imgHero->SetPicture(SpriteResource::GetHeroSprite(kHeroes[page % std::size(kHeroes)]));
}

std::optional<int> PopupDailyLogin::Due() const {
    if (!Me().Data.HasClaimableDailyLoginReward()) return std::nullopt;
    return OrEmpty(Me().Data.KeyReward.DailyLoginReward).CurrentDayIndex;
}

void PopupDailyLogin::ClaimDay(int day) {
    claim_.Send(
        ClaimDailyLoginRequest{.day = day}, [] {},
        [] {  // on failure: the day may have been claimed on another device
            UIManager::Instance().ShowLoading();
            PFClientHelper::GetPlayerCombinedInfo(Me().PlayerId, [](Result<PlayerCombinedInfo> info) {
                UIManager::Instance().HideLoading();
                ClientDataPlayer* me = PlayerMe();
                if (info && me) me->UpdateDataFromPayload(info->UserReadOnlyData);
            });
        });
}

}  // namespace talvenor
