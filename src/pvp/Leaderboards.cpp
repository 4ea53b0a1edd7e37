#include "pvp/Leaderboards.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(CacheLeaderboardEntry, Member<&CacheLeaderboardEntry::PlayFabId>(0, "i"),
         Member<&CacheLeaderboardEntry::DisplayName>(1, "n"),
         Member<&CacheLeaderboardEntry::StatValue>(2, "v"), Member<&CacheLeaderboardEntry::Avatar>(3, "a"),
         Member<&CacheLeaderboardEntry::Level>(4, "l"), Member<&CacheLeaderboardEntry::ClanName>(5, "c"),
         Member<&CacheLeaderboardEntry::Frame>(6, "f"),
         Member<&CacheLeaderboardEntry::PowerCampaign>(7, "pc"),
         Member<&CacheLeaderboardEntry::PowerTower>(8, "pt"),
         Member<&CacheLeaderboardEntry::PowerArena>(9, "pa"),
         Member<&CacheLeaderboardEntry::PowerTournament>(10, "pp"),
         Member<&CacheLeaderboardEntry::TimeUpdate>(11, "cd"));
DESCRIBE(TitleHallOfFameContent, Member<&Self::server>("s"), Member<&Self::listUserCampaignAchivement>("lc"),
         Member<&Self::listUserTowerAchivement>("lt"), Member<&Self::listUserRaceElfAchivement>("le"),
         Member<&Self::listUserRaceUndeadAchivement>("lu"), Member<&Self::listUserRaceGoblinAchivement>("lg"),
         Member<&Self::listUserRaceHumanAchivement>("lh"), Member<&Self::listUserRaceBeastAchivement>("lb"));
DESCRIBE(PlayerMatchmakeProfile, Member<&PlayerMatchmakeProfile::playFabId>(0),
         Member<&PlayerMatchmakeProfile::displayName>(1), Member<&PlayerMatchmakeProfile::level>(2),
         Member<&PlayerMatchmakeProfile::avatar>(3), Member<&PlayerMatchmakeProfile::frame>(4),
         Member<&PlayerMatchmakeProfile::clanName>(5), Member<&PlayerMatchmakeProfile::statValue>(6));

}  // namespace talvenor
