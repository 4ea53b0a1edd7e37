#include "pvp/HallOfFame.h"

#include <algorithm>

#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFDataManager.h"
#include "pvp/LeaderboardInfo.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

using Table = ConfigHallOfFameReward;
using Claimed = HallOfFameReward;
using Firsts = TitleHallOfFameContent;

static constexpr HallOfFameBoard kBoards[] = {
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

std::span<const HallOfFameBoard> HallOfFameBoard::All() { return kBoards; }

const HallOfFameBoard* HallOfFameBoard::Of(LeaderboardType type) {
    const auto found = std::ranges::find(kBoards, type, &HallOfFameBoard::type);
    return found == std::end(kBoards) ? nullptr : &*found;
}
const HallOfFameBoard* HallOfFameBoard::Of(HallOfFameRewardType type) {
    const auto found = std::ranges::find(kBoards, type, &HallOfFameBoard::rewardType);
    return found == std::end(kBoards) ? nullptr : &*found;
}

const char* HallOfFameBoard::Statistic() const { return LeaderboardInfo::Of(type)->statistic; }

const ConfigHallOfFameReward::Steps& HallOfFameBoard::Steps() const {
    return *GameConfigManager::configHallOfFameReward.*steps;
}

bool HallOfFameBoard::IsReached(int threshold, int value) const {
    return type == LeaderboardType::CAMPAIGN ? value > threshold : value >= threshold;
}

List<int> HallOfFameBoard::ClaimedBy(const ClientDataPlayer& player) const {
    const auto& reward = player.Data.KeyReward.HallOfFameReward;
    return reward ? (*reward).*claimed : List<int>();
}

std::shared_ptr<CacheLeaderboardEntry> HallOfFameBoard::Leader() const {
    return PFDataManager::Instance().HallOfFameData.Get(Statistic());
}

bool HallOfFameBoard::HasClaimable(const ClientDataPlayer& player) const {
    const auto leader = Leader();
    return leader && UINotificationManager::CheckCanClaimHallOfFame(
                         Steps(), ClaimedBy(player), leader->StatValue, type == LeaderboardType::CAMPAIGN);
}

}  // namespace talvenor
