#include <algorithm>

#include "data/DataSignals.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/values/FindBy.h"
#include "model/data/PFTitleDataKey.h"
#include "model/data/ReadPublished.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "model/pvp/HallOfFame.h"
#include "model/pvp/LeaderboardInfo.h"
#include "net/api/RequestSender.h"

namespace talvenor {

PFDataManager::Board PFDataManager::GetLeaderboardCache(LeaderboardType type) const {
    const LeaderboardInfo* info = LeaderboardInfo::Of(type);
    return info && info->statistic ? boards_.Get(info->cache, nullptr) : nullptr;
}

void PFDataManager::SetLeaderboardCache(CacheDataType type, Board board) {
    const auto isKept = [&](const LeaderboardInfo& info) { return info.statistic && info.cache == type; };
    if (std::ranges::any_of(LeaderboardInfo::All(), isKept)) boards_[type] = std::move(board);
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
    // Since the login, other players may have been the first to reach a milestone.
    const Text firsts = PFTitleDataKey::GetKeyHallofFameByServer(Me().Statistic.Server);
    GetTitleData({firsts},
                 [firsts](const Texts& found) { Instance().ParseHallOfFameData(found.Get(firsts)); });
    AskOnce(kForever,
            GetLeaderboardCacheRequest{.cacheDataType = static_cast<int>(CacheDataType::All), .top1 = true},
            [](GetLeaderboardCacheResponse& answer) {
                for (const HallOfFameBoard& board : HallOfFameBoard::All())
                    if (auto rows = answer.data.Get(board.Statistic()); !rows.empty())
                        Instance().HallOfFameData[board.Statistic()] = rows[0];
                Messages::Send(MessageType::OnHallOfFameUpdate);
            },
            nullptr, {.showLoading = false});
}

std::shared_ptr<CacheLeaderboardEntry> PFDataManager::BestOf(const HallOfFameBoard& board) const {
    return HallOfFameData.Get(board.Statistic());
}

void PFDataManager::ParseHallOfFameData(const Text& json) {
    if (ReadPublished(json, hallOfFameAchivements)) Messages::Send(MessageType::OnHallOfFameUpdate);
}

void PFDataManager::UpdateLeaderboardAchivement(LeaderboardType type, const Board& board, int server) {
    if (board.empty()) return;
    const auto content = FindBy(hallOfFameAchivements, &TitleHallOfFameContent::server, server);
    const HallOfFameBoard* hall = HallOfFameBoard::Of(type);
    if (!hall || !content) return;
    const Map<int, Text>& milestones = (*content).*hall->firsts;
    if (milestones.empty()) return;
    Milestones& entries = hallOfFameEntries[type] = kEmpty;
    for (const auto& [milestone, player] : milestones)
        entries.emplace_back(milestone, FindBy(board, &CacheLeaderboardEntry::PlayFabId, player));
}

}  // namespace talvenor
