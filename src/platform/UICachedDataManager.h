#pragma once

#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "platform/ZKFirebaseAPI.h"
#include "ui/UIDialogName.h"

namespace talvenor {

/// Data for several screens: the player's places on the leaderboards, and what the publisher can change after
/// the game's release.
struct UICachedDataManager {
    /// These fetch the player's places in the arena, in the tournament and among the castle lords.
    /// PFDataManager keeps them.
    static void GetPlayerRanks();
    static void UpdateCastleLordRank();
    static inline Event<void()> onRankKnown;

    // What the publisher can change: see RemoteConfigKey.
    static int DefaultMerchantStyle() { return Remote::GetIntConfig(Key::default_merchant_style); }
    static int MaxDailyFreeGem() { return Remote::GetIntConfig(Key::freegem_max_daily); }
    static int FreeGemRequest() { return Remote::GetIntConfig(Key::freegem_gem_request); }
    static bool HasRewardedVideos() { return Remote::GetBoolConfig(Key::ads_show_rewarded_video_percent); }
    static int MaxDailyAdsFastReward() { return Remote::GetIntConfig(Key::ads_fast_reward_max_daily); }
    static int ForwardedMinutesAdsFastReward() {
        return Remote::GetIntConfig(Key::ads_fast_reward_forward_minutes);
    }
    // The special offers appear when the player has spent more dollars than this, or has played for so many
    // days.
    static int SpecialOffersSpendUnlock() { return Remote::GetIntConfig(Key::special_offers_spend_unlock); }
    static int SpecialOffersDayUnlock() { return Remote::GetIntConfig(Key::special_offers_day_unlock); }
    // Packs that are offered at the login, by what the player has spent so far.
    static std::string LoginSmallOffer() { return Remote::GetStringConfig(Key::login_small_offer_reward); }
    static std::string LoginMediumOffer() { return Remote::GetStringConfig(Key::login_offer_medium_reward); }
    static std::string LoginBigOffer() { return Remote::GetStringConfig(Key::login_offer_big_reward); }
    /// Returns the pack of one of these offers, by the remoteId of its row in ConfigLoginPackOffer.
    static std::string LoginOffer(std::string_view remoteId);
    static int LoginOfferRepeatTime() { return Remote::GetIntConfig(Key::login_offer_repeat_time); }
    static int DefaultLuckyWheelTime() { return Remote::GetIntConfig(Key::default_luck_wheel_time); }
    /// Returns the merchant's dialog, in its older or its newer form.
    static UIDialogName MerchantUsing() {
        return DefaultMerchantStyle() < 1 ? UIDialogName::PopupMerchant : UIDialogName::PopupMerchantNew;
    }

private:
    using Remote = ZKFirebaseAPI;
    using Key = RemoteConfigKey;
};

}  // namespace talvenor
