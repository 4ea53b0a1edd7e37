#pragma once

#include "engine/text/KnownText.h"

namespace talvenor {

/// The names of all statistics of players, on the servers and in what they send. They must never change, or
/// else players lose what they have under them.
inline constexpr std::string_view kStatisticNames[] = {
    // How far a player has come
    "stage", "level", "exp", "towerLevel", "towerLevelBeast", "towerLevelElf", "towerLevelGoblin",
    "towerLevelHuman", "towerLevelUndead", "elderLevel", "elderExp", "elderSP", "feature",
    // What others see of him
    "server", "old_server", "avatar", "frame", "renameCount", "status", "offline_14d_or_more", "NumFriend",
    "powerCampaign", "powerTower", "powerArena", "powerTournament", "powerGrandTournament", "powerLostSigil",
    // Ladders
    "ladderPoint", "peakArenaRank", "tournamentPoint", "WinChampion", "AccumulatedFamePoint",
    "CurrentFamePoint", "raceBeast", "raceElf", "raceGoblin", "raceHuman", "raceUndead",
    "TrailAscension_Leaderboard", "leaderboardServerChanged", "Clan_CheckedIn", "Clan_HighestDamageKOL",
    "Clan_HighestDamageQOD", "rank", "rankPoint",
    // What he buys and summons
    "spend", "vipExp", "vipLevel", "vipReward", "dailyDeal", "barrack", "clan_store", "tournament_store",
    "challenger_store", "summonToken", "summon10", "summonLuck", "summonGrandLuck", "countChestOpened",
    // Points that wait to be added to a battle pass
    "HEROIC_POINT", "CRUSADE_POINT", "GLORIUS_POINT"};

using StatisticName = KnownText<kStatisticNames>;

}  // namespace talvenor
