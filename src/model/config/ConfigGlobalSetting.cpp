#include "model/config/ConfigGlobalSetting.h"

#include "engine/text/Strings.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

COLUMNS(ConfigGlobalSettingRecord, id, maxInventory, gemPriceChangeName, limitAdsReduceTimeChest,
        limitAdsViewStreakChest, rewardSubscribeFB, rewardSubscribeYouTube, rewardSubscribeReddit,
        rewardSubscribeTwitter, rewardSubscribeDiscord, rewardExp, limitAdsViewWoodenChest,
        requiredGuaranteeChest);
TABLE(ConfigGlobalSetting);

std::vector<int> ConfigGlobalSettingRecord::RewardExp() const {
    std::vector<int> numbers;
    for (std::string_view piece : Split(rewardExp, ';')) numbers.push_back(ReadIntOrZero(piece));
    return numbers;
}

const ConfigGlobalSettingRecord& ConfigGlobalSetting::Get() {
    static const ConfigGlobalSettingRecord none;
    auto rows = GameConfigManager::configGlobalSetting->Records();
    return rows.empty() ? none : *rows[0];
}

}  // namespace talvenor
