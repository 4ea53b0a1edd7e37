#include "model/config/ConfigCastleLord.h"

#include <fmt/core.h>

#include <algorithm>
#include <ctime>

#include "engine/text/Strings.h"
#include "foundation/UtcTime.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/Rewards.h"
#include "model/items/GiftPack.h"

namespace talvenor {

COLUMNS(ConfigCastleLordRecord, id, worldmapPos, unlockStage, famePointPerMin, resource, _perkList,
        maxTimePerkSlot, enemyFormation1, enemyFormation2, enemyFormation3, gearId1, gearId2, gearId3,
        botReward);
TABLE(ConfigCastleLord);
COLUMNS(ConfigCastleLordPerkRecord, id, battles, famePoint);
TABLE(ConfigCastleLordPerk);
COLUMNS(ConfigCastleLordSettingsRecord, id, startDay, duration, offTime);
TABLE(ConfigCastleLordSettings);
COLUMNS(ConfigCastleStoreRecord, id, itemId, amount, famePoint, gem);
TABLE(ConfigCastleStore);
COLUMNS(ConfigCastleLordLeaderboardRewardRecord, id, rank, dailyReward, seasonReward);
TABLE(ConfigCastleLordLeaderboardReward);

Vector2 ConfigCastleLordRecord::GetPos() const {
    std::vector<std::string_view> parts = Split(worldmapPos, ';');
    return parts.size() < 2 ? Vector2{-330, 115} : Vector2{ReadFloat(parts[0]), ReadFloat(parts[1])};
}
std::string ConfigCastleLordRecord::GetKeyName() const {
    return fmt::format("CastleLord/UI_CASTLE_NAME_{}", id);
}

void ConfigCastleLord::RebuildIndex() {
    for (ConfigCastleLordRecord* castle : records) {
        castle->dictResource = ReadJson<Map<Text, Text>>(castle->resource);
        castle->dictBotReward = ReadJson<Map<Text, int>>(castle->botReward);
        std::vector<int> perks = ReadInts(castle->_perkList);
        castle->perkList = perks.empty() ? List<int>() : List<int>(perks.begin(), perks.end());

        castle->dictFormation = kEmpty;
        const std::string* formations[] = {&castle->enemyFormation1, &castle->enemyFormation2,
                                           &castle->enemyFormation3};
        const std::string* gears[] = {&castle->gearId1, &castle->gearId2, &castle->gearId3};
        for (int i = 0; i < 3; ++i) {
            if (formations[i]->empty()) continue;
            HeroTeam& team = castle->dictFormation[i];
            team = ReadEnemyTeam(*formations[i], Strictness::Lenient);
            EquipEnemies(team, ReadJson<List<EnemyGearJsonInfo>>(*gears[i]));
        }
    }
}

std::string ConfigCastleLordPerkRecord::GetDescription() const {
    return fmt::format("UI_CASTLE_PEAK_{}_DES", id);
}

DateTime ConfigCastleLordSettingsRecord::GetTimeUntilInitDay() const {
    static constexpr std::string_view kDays[] = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                                 "Thursday", "Friday", "Saturday"};
    time_t now = (UtcTime::Now().ticks - DateTime::kUnixEpoch) / TimeSpan::kPerSecond;
    std::tm local{};
    localtime_r(&now, &local);
    DateTime today =
        DateTime::Of(local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, 0, 0, 0, DateTime::Kind::Local);
    std::string_view day = startDay == "WednesDay" ? kDays[3] : startDay;  // as older tables write it
    auto start = std::ranges::find(kDays, day) - kDays;
    return start == 7 ? today : today.AddDays((start - today.DayOfWeek() + 7) % 7);
}

void ConfigCastleLordLeaderboardReward::RebuildIndex() {
    for (ConfigCastleLordLeaderboardRewardRecord* record : records) {
        record->dictDailyReward = ReadJson<Map<Text, int>>(record->dailyReward);
        record->dictSeasonReward = ReadJson<Map<Text, int>>(record->seasonReward);
    }
}

using LeaderboardReward = ConfigCastleLordLeaderboardRewardRecord;
GiftPack LeaderboardReward::GetGiftPackDaily() const { return ToGiftPack(dictDailyReward); }
GiftPack LeaderboardReward::GetGiftPackSeason() const { return ToGiftPack(dictSeasonReward); }
std::string LeaderboardReward::GetKeyContainerDaily() const {
    return fmt::format("UI_CASTLE_LORD_DAILY_{}", rank);
}
std::string LeaderboardReward::GetKeyContainerSeason() const {
    return fmt::format("UI_CASTLE_LORD_SEASON_{}", rank);
}
std::string LeaderboardReward::GetKeyDailyTitle() const { return GetKeyContainerDaily() + "_TITLE"; }
std::string LeaderboardReward::GetKeyDailyDesc() const { return GetKeyContainerDaily() + "_DESC"; }
std::string LeaderboardReward::GetKeySeasonTitle() const { return GetKeyContainerSeason() + "_TITLE"; }
std::string LeaderboardReward::GetKeySeasonDesc() const { return GetKeyContainerSeason() + "_DESC"; }

}  // namespace talvenor
