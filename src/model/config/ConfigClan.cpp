#include "model/config/ConfigClan.h"

#include <algorithm>

#include "engine/math/Numbers.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/ExpLevels.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/social/ClanTypes.h"

namespace talvenor {

COLUMNS(ConfigClanRecord, level, cumXP, maxMember, maxDeputy, maxElder, badgeUnlocked, maxActivityPoint);
TABLE(ConfigClan);
COLUMNS(ConfigClanBadgeRecord, id, icon);
TABLE(ConfigClanBadge);
COLUMNS(ConfigClanCheckInRecord, id, memberCheckIn, clanCoinReward, goldReward, catalogId);
TABLE(ConfigClanCheckIn);
COLUMNS(ConfigClanGiftRecord, pack, gemReward, candidate, icon, tooltip);
TABLE(ConfigClanGift);
COLUMNS(ClanTowerConfig, tower, conquestPoint, maxBase);
COLUMNS(ClanWarLeagueConfig, leagueId, conquestPoint, rewardRatio);
COLUMNS(ConfigClanWarRecord, id, clanLevelRequired, clanMemberRequired, tower, league);
TABLE(ConfigClanWar);
COLUMNS(ConfigClanBossItemRateRecord, id, itemId, quantity, dropRate);
TABLE(ConfigClanBossItemRate);
COLUMNS(ConfigClanBossRewardRecord, itemChest, requiredDamage, clanCoinPerBattle, clanCoinPerDay, catalogId,
        goldMileStone, goldFactor);
TABLE(ConfigClanBossReward);

int ConfigClanRecord::GetMaxRoleMemberAvalable(ClanRoleType role) const {
    switch (role) {
        case ClanRoleType::MASTER:
            return 1;
        case ClanRoleType::DEPUTY:
            return maxDeputy;
        case ClanRoleType::ELDER:
            return maxElder;
        default:
            return maxMember;
    }
}

const ConfigClanRecord* ConfigClan::GetConfigByLevel(int level) const {
    return GetRecordByIndex(std::min(level, static_cast<int>(Records().size())));
}

int ConfigClan::LevelChangeOnUpdateExp(int currentLevel, int expUpdated) {
    return LevelsGained(*GameConfigManager::configClan, currentLevel, expUpdated);
}

Map<int, GiftPack> ConfigClanCheckIn::GetListCheckInRewards() {
    Map<int, GiftPack> rewards;
    for (const ConfigClanCheckInRecord* milestone : GameConfigManager::configClanCheckIn->Records()) {
        GiftPack pack;
        pack.IncGold(milestone->goldReward);
        pack.IncClanCoin(milestone->clanCoinReward);
        rewards[milestone->memberCheckIn] = std::move(pack);
    }
    return rewards;
}

const ConfigClanCheckInRecord* ConfigClanCheckIn::GetConfigByMemberCheckedIn(int memberCheckedIn) const {
    auto milestones = Records();
    if (memberCheckedIn < 1 || milestones.empty()) return nullptr;
    for (size_t i = milestones.size(); i-- > 0;)
        if (milestones[i]->memberCheckIn <= memberCheckedIn) return milestones[i];
    return milestones[0];
}

int ConfigClanCheckIn::GetCurrentIdxCheckedIn(int totalCheckedIn) const {
    const ConfigClanCheckInRecord* milestone = GetConfigByMemberCheckedIn(totalCheckedIn);
    return milestone && milestone->memberCheckIn <= totalCheckedIn ? milestone->memberCheckIn : -1;
}

bool ConfigClanCheckIn::ChangedUpdateReward(int newCheckedIn) {
    return newCheckedIn >= 2 &&
           GameConfigManager::configClanCheckIn->Find(&ConfigClanCheckInRecord::memberCheckIn, newCheckedIn);
}

void ConfigClanWar::RebuildIndex() {
    for (ConfigClanWarRecord* record : records) {
        record->clanTowerConfig = ReadJson<List<talvenor::ClanTowerConfig>>(record->tower);
        record->clanWarLeagueConfig = ReadJson<List<talvenor::ClanWarLeagueConfig>>(record->league);
    }
}

const ConfigClanWarRecord& ConfigClanWar::Rules() {
    static const ConfigClanWarRecord unread{.clanLevelRequired = 3, .clanMemberRequired = 12};
    auto rows = GameConfigManager::ConfigClanWar->Records();
    return rows.empty() ? unread : *rows.back();
}

ClanWarPhase ConfigClanWar::GetCurrentPhase() {
    using enum ClanWarPhase;
    constexpr ClanWarPhase kWeek[] = {BATTLE, WAITING_PERIOD, PREPARE, BATTLE, PREPARE, BATTLE, PREPARE};
    return kWeek[UtcTime::Now().DayOfWeek()];
}

const ClanWarLeagueConfig* ConfigClanWar::GetLeagueByConquestPoint(int conquestPoint) {
    const auto& leagues = ClanWarLeagueConfig();
    for (size_t i = leagues.size(); i-- > 0;)
        if (leagues[i].conquestPoint <= conquestPoint) return &leagues[i];
    return leagues.empty() ? nullptr : &leagues[0];
}
float ConfigClanWar::GetRatioByConquestPoint(int conquestPoint) {
    const auto* league = GetLeagueByConquestPoint(conquestPoint);
    return league && league->conquestPoint <= conquestPoint ? league->rewardRatio : 0;
}
int ConfigClanWar::GetLeagueIdByConquestPoint(int conquestPoint) {
    const auto* league = GetLeagueByConquestPoint(conquestPoint);
    return league && league->conquestPoint <= conquestPoint ? league->leagueId : 0;
}

const ClanTowerConfig* ConfigClanWar::GetTowerBase(int tower) {
    return FindBy(ClanTowerConfig(), &talvenor::ClanTowerConfig::tower, tower);
}
bool ConfigClanWar::CheckValidTowerDefBase(int tower, int defBase) {
    const auto* base = GetTowerBase(tower);
    return base && defBase <= base->maxBase;
}

void ConfigClanBossItemRate::RebuildIndex() {
    ListItems.clear();
    ListItemId = kEmpty;
    ListItemIdAbbr = kEmpty;
    for (const ConfigClanBossItemRateRecord* drop : Records()) {
        ListItems.emplace_back(drop->itemId, drop->dropRate);
        if (Text id(drop->itemId); !ListItemId.Contains(id)) ListItemId.push_back(id);
        AddToDropsShown(ListItemIdAbbr, drop->itemId);
    }
}

int ConfigClanBossReward::GetNextIndexConfigRecordByDamage(int64_t damage) const {
    auto tiers = Records();
    auto next = std::ranges::find_if(tiers, [&](auto* tier) { return tier->requiredDamage > damage; });
    return next == tiers.end() ? -1 : static_cast<int>(next - tiers.begin());
}

const ConfigClanBossRewardRecord* ConfigClanBossReward::GetConfigByDamage(int64_t damage) const {
    int next = GetNextIndexConfigRecordByDamage(damage);
    if (next < 0) return Records().empty() ? nullptr : Records().back();
    return next == 0 ? nullptr : Records()[next - 1];
}

int ConfigClanBossReward::GetGoldRewardByDamage(int64_t damage) {
    const auto& table = *GameConfigManager::configClanBossReward;
    auto tiers = table.Records();
    int next = table.GetNextIndexConfigRecordByDamage(damage);
    int reached = (next < 0 ? static_cast<int>(tiers.size()) : next) - 1;
    if (reached < 0) return RoundHalfEven(static_cast<float>(damage) / 2.67f);
    if (reached == 0) return RoundHalfEven(static_cast<float>(damage) / tiers[0]->goldFactor);
    const ConfigClanBossRewardRecord& before = *tiers[reached - 1];
    return RoundHalfEven(static_cast<float>(before.goldMileStone) +
                         static_cast<float>(damage - before.requiredDamage) / tiers[reached]->goldFactor);
}

}  // namespace talvenor
