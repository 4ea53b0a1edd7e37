#include "model/data/PFStatistic.h"

#include <algorithm>
#include <climits>
#include <iterator>

#include "engine/values/FindBy.h"
#include "model/data/StatisticName.h"
#include "model/data/SyncPlayerDataReceipt.h"

namespace talvenor {
namespace {

bool Contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

/// Statistics that each game server keeps separately. Their full names contain `name`: "stage_12" contains
/// "stage". Race towers come first, because their names contain "towerLevel", too.
struct Leaderboard {
    StatisticName name;
    int PFStatistic::*member;
    int lowest = INT_MIN, highest = INT_MAX;
    bool isBestOfAll = true;  // at login the highest value of all servers counts
};
constexpr Leaderboard kLeaderboards[] = {
    {"stage", &PFStatistic::Stage, 101, 100'000},
    {"towerLevelBeast", &PFStatistic::TowerLevelBeast, 1, 99'999},
    {"towerLevelElf", &PFStatistic::TowerLevelElf, 1, 99'999},
    {"towerLevelGoblin", &PFStatistic::TowerLevelGoblin, 1, 99'999},
    {"towerLevelHuman", &PFStatistic::TowerLevelHuman, 1, 99'999},
    {"towerLevelUndead", &PFStatistic::TowerLevelUndead, 1, 99'999},
    {"towerLevel", &PFStatistic::TowerLevel, 1, 99'999},
    {"ladderPoint", &PFStatistic::LadderPoint},
    {"tournamentPoint", &PFStatistic::TournamentPoint},
    {"raceElf", &PFStatistic::RaceElfPoint, INT_MIN, INT_MAX, false},
    {"raceUndead", &PFStatistic::RaceUndeadPoint, INT_MIN, INT_MAX, false},
    {"raceGoblin", &PFStatistic::RaceGoblinPoint, INT_MIN, INT_MAX, false},
    {"raceHuman", &PFStatistic::RaceHumanPoint, INT_MIN, INT_MAX, false},
    {"raceBeast", &PFStatistic::RaceBeastPoint, INT_MIN, INT_MAX, false}};

const Leaderboard* LeaderboardOf(std::string_view name) {
    const auto found = std::ranges::find_if(
        kLeaderboards, [&](const Leaderboard& leaderboard) { return Contains(name, leaderboard.name); });
    return found == std::end(kLeaderboards) ? nullptr : found;
}

/// All other statistics, by their exact names.
struct Plain {
    StatisticName name;
    int PFStatistic::*member;
    enum Login { AsItIs, AtLeast0 } login = AsItIs;
    bool isKept = true;
};
constexpr Plain kPlain[] = {{"server", &PFStatistic::Server},
                            {"old_server", &PFStatistic::OldServer},
                            {"level", &PFStatistic::Level},
                            {"exp", &PFStatistic::Exp},
                            {"rank", &PFStatistic::Rank, Plain::AsItIs, false},
                            {"rankPoint", &PFStatistic::RankPoint, Plain::AsItIs, false},
                            {"countChestOpened", &PFStatistic::ChestPoint, Plain::AsItIs, false},
                            {"offline_14d_or_more", &PFStatistic::Offline14dOrMore},
                            {"renameCount", &PFStatistic::RenameCount},
                            {"vipExp", &PFStatistic::VipExp},
                            {"vipLevel", &PFStatistic::VipLevel},
                            {"vipReward", &PFStatistic::VipReward},
                            {"avatar", &PFStatistic::Avatar},
                            {"frame", &PFStatistic::Frame},
                            {"dailyDeal", &PFStatistic::DailyDeal, Plain::AtLeast0},
                            {"clan_store", &PFStatistic::ClanStore, Plain::AtLeast0},
                            {"summonToken", &PFStatistic::SummonToken, Plain::AtLeast0},
                            {"barrack", &PFStatistic::Barrack, Plain::AtLeast0},
                            {"tournament_store", &PFStatistic::TournamentStore, Plain::AtLeast0},
                            {"challenger_store", &PFStatistic::ChallengerStore, Plain::AtLeast0},
                            {"powerArena", &PFStatistic::PowerArena, Plain::AtLeast0},
                            {"powerCampaign", &PFStatistic::PowerCampaign, Plain::AtLeast0},
                            {"powerTower", &PFStatistic::PowerTower, Plain::AtLeast0},
                            {"powerTournament", &PFStatistic::PowerTournament, Plain::AtLeast0},
                            {"powerLostSigil", &PFStatistic::PowerLostSigil, Plain::AtLeast0},
                            {"feature", &PFStatistic::UnlockGameFeatures, Plain::AtLeast0},
                            {"spend", &PFStatistic::SpendMoney, Plain::AtLeast0},
                            {"summon10", &PFStatistic::Summon10, Plain::AtLeast0},
                            {"peakArenaRank", &PFStatistic::PeakArenaRank, Plain::AtLeast0},
                            {"summonLuck", &PFStatistic::LuckLegendary, Plain::AtLeast0},
                            {"summonGrandLuck", &PFStatistic::GrandLuckLegendary, Plain::AtLeast0},
                            {"leaderboardServerChanged", &PFStatistic::LeaderboardServerChanged},
                            {"Clan_CheckedIn", &PFStatistic::CheckedIn},
                            {"Clan_HighestDamageKOL", &PFStatistic::HighestDamageKOL},
                            {"Clan_HighestDamageQOD", &PFStatistic::HighestDamageQOD},
                            {"WinChampion", &PFStatistic::WinChampion},
                            {"elderLevel", &PFStatistic::ElderLevel},
                            {"elderExp", &PFStatistic::ElderExp},
                            {"elderSP", &PFStatistic::ElderSP},
                            {"NumFriend", &PFStatistic::NumFriend},
                            {"AccumulatedFamePoint", &PFStatistic::AccumulatedFamePoint},
                            {"CurrentFamePoint", &PFStatistic::CurrentFamePoint}};

const Plain* PlainOf(std::string_view name) { return FindBy(kPlain, &Plain::name, name); }

}  // namespace

int PFStatistic::*PFStatistic::MemberOf(std::string_view name) {
    if (const Leaderboard* leaderboard = LeaderboardOf(name)) return leaderboard->member;
    const Plain* plain = PlainOf(name);
    return plain ? plain->member : nullptr;
}

void PFStatistic::ImportFromPlayFab(const Map<Text, int>& statistics) {
    for (const auto& [name, value] : statistics) {
        if (IsStatisticLeaderboard(name))
            SetValueStatisticLeaderboard(name, value, true);
        else if (const Plain* plain = PlainOf(name); plain && plain->isKept)
            this->*plain->member = plain->login == Plain::AtLeast0 ? std::max(value, 0) : value;
    }
}

void PFStatistic::Sync(const SyncPlayerDataReceipt& receipt) {
    if (!receipt.Statistic.IsNull()) Sync(receipt.Statistic);
}

void PFStatistic::Sync(const Map<Text, int>& statistics) {
    for (const auto& [name, value] : statistics) {
        if (IsStatisticLeaderboard(name))
            SetValueStatisticLeaderboard(name, value, false);
        else if (const Plain* plain = PlainOf(name); plain && plain->isKept)
            this->*plain->member = value;
    }
}

void PFStatistic::SetValueStatisticLeaderboard(std::string_view name, int value, bool importFromPlayFab) {
    if (const Leaderboard* leaderboard = LeaderboardOf(name)) {
        int& own = this->*leaderboard->member;
        if (importFromPlayFab && leaderboard->isBestOfAll && own > value) return;
        own = std::clamp(value, leaderboard->lowest, leaderboard->highest);
    } else {
        for (std::string_view other : {"offline_14d_or_more", "AccumulatedFamePoint", "CurrentFamePoint"})
            if (Contains(name, other)) return void(this->*PlainOf(other)->member = value);
    }
}

bool PFStatistic::IsStatisticLeaderboard(std::string_view name) { return LeaderboardOf(name); }

std::string PFStatistic::GetKeyStatisticLeaderboardByServer(std::string_view name, int server) {
    // From server 50 on players share the ladders of older servers.
    constexpr int kFirstShared = 50;
    static constexpr int kLadders[] = {2,  3,  4,  5,  6,  7,  8,  9,  11, 12, 13, 14, 16, 17, 18,
                                       19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29, 31, 32, 33, 34};
    if (server < 2) return std::string(name);
    int own = server <= MAX_SERVER_USED_OLD_KEY_STAT || Contains(name, "stage") ? server : 0;
    if (Contains(name, "ladderPoint")) {
        const size_t shared = static_cast<size_t>(server - kFirstShared);
        own = server < kFirstShared ? server : shared < std::size(kLadders) ? kLadders[shared] : 0;
    }
    const std::string ending = own ? "_" + std::to_string(own) : "";
    return std::string(name) + (Contains(name, ending) ? "" : ending);
}

int PFStatistic::GetValueFromStatisticValue(const Map<Text, int>& statistics, std::string_view name) {
    if (const int* value = statistics.Find(name)) return *value;
    static constexpr std::pair<std::string_view, int> kMissing[] = {{"level", 1},
                                                                    {"stage", 101},
                                                                    {"towerLevel", 1},
                                                                    {"ladderPoint", 1000},
                                                                    {"tournamentPoint", 247},
                                                                    {"avatar", 1},
                                                                    {"AccumulatedFamePoint", 1}};
    for (const auto& [part, value] : kMissing)
        if (Contains(name, part)) return value;
    return 0;
}

}  // namespace talvenor
