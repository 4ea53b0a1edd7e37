#pragma once

#include <cstdint>

#include "engine/describe/Enum.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

ENUM(CacheDataType, int, All, Stage_Leaderboard, Tower_Leaderboard, Elf_Leaderboard, Undead_Leaderboard,
     Goblin_Leaderboard, Human_Leaderboard, Beast_Leaderboard, TowerBeast_Leaderboard, TowerElf_Leaderboard,
     TowerGoblin_Leaderboard, TowerHuman_Leaderboard, TowerUndead_Leaderboard, TrailAscension_Leaderboard,
     Tournament_Leaderboard)

ENUM(LeaderboardType, int, CAMPAIGN = 0, TOWER = 1, ARENA = 2, TOURNAMENT = 3, BEAST = 4, GOBLIN = 5,
     HUMAN = 6, UNDEAD = 7, ELF = 8, TOWER_BEAST = 21, TOWER_ELF = 22, TOWER_GOBLIN = 23, TOWER_HUMAN = 24,
     TOWER_UNDEAD = 25, CASTLE_LORD = 30, WORLD_BOSS = 31)

/// A row of a leaderboard of the account service.
struct PlayerLeaderboardEntry {
    Text PlayFabId, DisplayName;
    int Position = 0;  // from 0
    int StatValue = 0;
    Map<Text, int> Statistics = kEmpty;  // such as "level" and "avatar"
};

/// A row of a leaderboard, as the game server sends it.
struct CacheLeaderboardEntry {
    Text PlayFabId, DisplayName;
    int StatValue = 0, Avatar = 0, Level = 0;
    int ClanName = 0;  // a number, in spite of its name
    int Frame = 0, PowerCampaign = 0, PowerTower = 0, PowerArena = 0, PowerTournament = 0;
    int64_t TimeUpdate = 0;
};

/// Who reached each milestone of a server first: player ids by the milestone's index.
struct TitleHallOfFameContent {
    int server = 0;
    Map<int, Text> listUserCampaignAchivement, listUserTowerAchivement;
    Map<int, Text> listUserRaceElfAchivement, listUserRaceUndeadAchivement, listUserRaceGoblinAchivement,
        listUserRaceHumanAchivement, listUserRaceBeastAchivement;
};

/// An opponent in the event of the lost sigils.
struct PlayerMatchmakeProfile {
    Text playFabId, displayName;
    int level = 0, avatar = 0, frame = 0;
    Text clanName;
    Map<Text, int> statValue;
};

}  // namespace talvenor
