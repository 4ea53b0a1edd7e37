#include <algorithm>

#include "data/PFDataManager.h"
#include "data/ReadPublished.h"
#include "engine/core/Messages.h"
#include "foundation/MessageType.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/LeaderboardMessages.h"
#include "pvp/Leaderboards.h"

namespace talvenor {

namespace {

constexpr struct {
    LeaderboardType type;
    CacheDataType cache;
} kCached[] = {{LeaderboardType::CAMPAIGN, CacheDataType::Stage_Leaderboard},
               {LeaderboardType::TOWER, CacheDataType::Tower_Leaderboard},
               {LeaderboardType::TOURNAMENT, CacheDataType::Tournament_Leaderboard},
               {LeaderboardType::BEAST, CacheDataType::Beast_Leaderboard},
               {LeaderboardType::GOBLIN, CacheDataType::Goblin_Leaderboard},
               {LeaderboardType::HUMAN, CacheDataType::Human_Leaderboard},
               {LeaderboardType::UNDEAD, CacheDataType::Undead_Leaderboard},
               {LeaderboardType::ELF, CacheDataType::Elf_Leaderboard},
               {LeaderboardType::TOWER_BEAST, CacheDataType::TowerBeast_Leaderboard},
               {LeaderboardType::TOWER_ELF, CacheDataType::TowerElf_Leaderboard},
               {LeaderboardType::TOWER_GOBLIN, CacheDataType::TowerGoblin_Leaderboard},
               {LeaderboardType::TOWER_HUMAN, CacheDataType::TowerHuman_Leaderboard},
               {LeaderboardType::TOWER_UNDEAD, CacheDataType::TowerUndead_Leaderboard}};

/// Null for boards without milestones.
const Map<int, Text>* MilestonesOf(const TitleHallOfFameContent& server, LeaderboardType type) {
    switch (type) {
        case LeaderboardType::CAMPAIGN:
            return &server.listUserCampaignAchivement;
        case LeaderboardType::TOWER:
            return &server.listUserTowerAchivement;
        case LeaderboardType::ELF:
            return &server.listUserRaceElfAchivement;
        case LeaderboardType::UNDEAD:
            return &server.listUserRaceUndeadAchivement;
        case LeaderboardType::GOBLIN:
            return &server.listUserRaceGoblinAchivement;
        case LeaderboardType::HUMAN:
            return &server.listUserRaceHumanAchivement;
        case LeaderboardType::BEAST:
            return &server.listUserRaceBeastAchivement;
        default:
            return nullptr;
    }
}

}  // namespace

PFDataManager::Board PFDataManager::GetLeaderboardCache(LeaderboardType type) const {
    for (const auto& row : kCached)
        if (row.type == type) return boards_.Get(row.cache, nullptr);
    return nullptr;
}

void PFDataManager::SetLeaderboardCache(CacheDataType type, Board board) {
    for (const auto& row : kCached)
        if (row.cache == type) boards_[type] = std::move(board);
}

void PFDataManager::SetLeaderboard(LeaderboardType type, PlayerBoard board) {
    if (type == LeaderboardType::ARENA || type == LeaderboardType::CASTLE_LORD)
        playerBoards_[type] = std::move(board);
}

void PFDataManager::ClearLeaderboards() {
    boards_.clear();
    playerBoards_.clear();
    worldBossLeaderboard.clear();
}
void PFDataManager::ClearTowerBoard() { boards_.Remove(CacheDataType::Tower_Leaderboard); }
void PFDataManager::ClearCampaignBoard() { boards_.Remove(CacheDataType::Stage_Leaderboard); }
void PFDataManager::ClearArenaLeaderboard() { playerBoards_.Remove(LeaderboardType::ARENA); }

void PFDataManager::InitHallOfFame() {
    ServerAPINetwork::Instance().SendRequest(
        GetLeaderboardCacheRequest{.cacheDataType = static_cast<int>(CacheDataType::All), .top1 = true},
        {.success = [](GetLeaderboardCacheResponse& answer, ClientDataPlayer&) {
            for (const char* statistic :
                 {"raceElf", "raceUndead", "raceGoblin", "raceHuman", "raceBeast", "stage", "towerLevel"})
                if (auto rows = answer.data.Get(statistic); !rows.empty())
                    Instance().HallOfFameData[statistic] = rows[0];
            Messages::Send(MessageType::OnHallOfFameUpdate);
        }});
}

void PFDataManager::ParseHallOfFameData(const Text& json) { ReadPublished(json, hallOfFameAchivements); }

void PFDataManager::UpdateLeaderboardAchivement(LeaderboardType type, const Board& board, int server) {
    if (board.empty()) return;
    const auto content = std::ranges::find_if(
        hallOfFameAchivements, [&](const auto& each) { return each && each->server == server; });
    const auto* milestones = content == hallOfFameAchivements.end() ? nullptr : MilestonesOf(**content, type);
    if (!milestones || milestones->empty()) return;
    Milestones& entries = hallOfFameEntries[type] = kEmpty;
    for (const auto& [milestone, player] : *milestones) {
        const auto row =
            std::ranges::find_if(board, [&](const auto& each) { return each && each->PlayFabId == player; });
        entries.emplace_back(milestone, row == board.end() ? nullptr : *row);
    }
}

}  // namespace talvenor
