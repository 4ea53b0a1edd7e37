#include "model/pvp/HallOfFame.h"

#include "engine/values/FindBy.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/pvp/LeaderboardInfo.h"

namespace talvenor {

using Table = ConfigHallOfFameReward;
using Claimed = HallOfFameReward;
using Firsts = TitleHallOfFameContent;

static constexpr HallOfFameBoard kHallOfFameBoards[] = {
    {LeaderboardType::CAMPAIGN, HallOfFameRewardType::Campaign, &Table::campaignReward,
     &Claimed::campainClaimed, &Firsts::listUserCampaignAchivement, "UI_HOF_COMPLETE_STAGE"},
    {LeaderboardType::TOWER, HallOfFameRewardType::Tower, &Table::towerReward, &Claimed::towerClaimed,
     &Firsts::listUserTowerAchivement, "UI_HOF_COMPLETE_TOWER"},
    {LeaderboardType::BEAST, HallOfFameRewardType::Beast, &Table::beastReward, &Claimed::beastClaimed,
     &Firsts::listUserRaceBeastAchivement, "UI_HOF_COMPLETE_BEAST"},
    {LeaderboardType::GOBLIN, HallOfFameRewardType::Goblin, &Table::goblinReward, &Claimed::goblinClaimed,
     &Firsts::listUserRaceGoblinAchivement, "UI_HOF_COMPLETE_GOBLIN"},
    {LeaderboardType::HUMAN, HallOfFameRewardType::Human, &Table::humanReward, &Claimed::humanClaimed,
     &Firsts::listUserRaceHumanAchivement, "UI_HOF_COMPLETE_HUMAN"},
    {LeaderboardType::UNDEAD, HallOfFameRewardType::Undead, &Table::undeadReward, &Claimed::undeadClaimed,
     &Firsts::listUserRaceUndeadAchivement, "UI_HOF_COMPLETE_UNDEAD"},
    {LeaderboardType::ELF, HallOfFameRewardType::Elf, &Table::elfReward, &Claimed::elfClaimed,
     &Firsts::listUserRaceElfAchivement, "UI_HOF_COMPLETE_ELF"}};

std::span<const HallOfFameBoard> HallOfFameBoard::All() { return kHallOfFameBoards; }

const HallOfFameBoard* HallOfFameBoard::Of(LeaderboardType type) {
    return FindBy(kHallOfFameBoards, &HallOfFameBoard::type, type);
}
const HallOfFameBoard* HallOfFameBoard::Of(HallOfFameRewardType type) {
    return FindBy(kHallOfFameBoards, &HallOfFameBoard::rewardType, type);
}

const char* HallOfFameBoard::Statistic() const { return LeaderboardInfo::Of(type)->statistic; }

const ConfigHallOfFameReward::Steps& HallOfFameBoard::Steps() const {
    return *GameConfigManager::configHallOfFameReward.*steps;
}

bool HallOfFameBoard::IsReached(int threshold, int value) const {
    return ConfigHallOfFameReward::IsReached(rewardType, threshold, value);
}

List<int> HallOfFameBoard::ClaimedBy(const ClientDataPlayer& player) const {
    const auto& reward = player.Data.KeyReward.HallOfFameReward;
    return reward ? (*reward).*claimed : List<int>();
}

bool HallOfFameBoard::HasClaimable(const ClientDataPlayer& player, const CacheLeaderboardEntry* best) const {
    const List<int> claimed = ClaimedBy(player);
    for (int i = 0; best && i < static_cast<int>(Steps().size()); ++i)
        if (!claimed.Contains(i) && IsReached(Steps()[i].first, best->StatValue)) return true;
    return false;
}

}  // namespace talvenor
