#pragma once

#include <cstdlib>
#include <memory>

#include "engine/io/Settings.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "ui/UIDialogName.h"

namespace talvenor {

struct PFBattleLogInfo;

/// What several screens look at: logs of the last battles, and what the publisher can change about the shop
/// while the game is out.
struct UICachedDataManager {
    // By team: those of a campaign stage that several teams fight.
    static inline Map<int, std::shared_ptr<PFBattleLogInfo>> cachedListCampaignTeamBattle = kEmpty;
    // In the order of the battles: of the last tournament, and of the last attack on a castle.
    static inline List<std::shared_ptr<PFBattleLogInfo>> cachedListBattleLogInfo = kEmpty,
                                                         cachedListCastleBattleLog = kEmpty;

    /// The player's places in the arena, in tournaments and among lords of castles: PFDataManager keeps them.
    static void GetPlayerRanks();
    static void UpdateCastleLordRank();

    static int DefaultMerchantStyle() { return std::atoi(Settings::Get("default_merchant_style").c_str()); }
    static int MaxDailyFreeGem() { return SettingOr("freegem_max_daily", 4); }
    static bool HasRewardedVideos() { return SettingOr("ads_show_rewarded_video_percent", 1) > 0; }
    // Special offers open with so many dollars spent, or days played.
    static int SpecialOffersSpendUnlock() { return SettingOr("special_offers_spend_unlock", 15); }
    static int SpecialOffersDayUnlock() { return SettingOr("special_offers_day_unlock", 7); }
    /// The merchant's dialog, in its older form or its new one.
    static UIDialogName MerchantUsing() {
        return DefaultMerchantStyle() < 1 ? UIDialogName::PopupMerchant : UIDialogName::PopupMerchantNew;
    }

private:
    static int SettingOr(std::string_view name, int usual) {
        const std::string set = Settings::Get(name);
        return set.empty() ? usual : std::atoi(set.c_str());
    }
};

}  // namespace talvenor
