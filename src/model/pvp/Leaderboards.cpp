#include "model/pvp/Leaderboards.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(CacheLeaderboardEntry,
         Member<&Self::PlayFabId>(0, "i"),
         Member<&Self::DisplayName>(1, "n"),
         Member<&Self::StatValue>(2, "v"),
         Member<&Self::Avatar>(3, "a"),
         Member<&Self::Level>(4, "l"),
         Member<&Self::ClanName>(5, "c"),
         Member<&Self::Frame>(6, "f"),
         Member<&Self::PowerCampaign>(7, "pc"),
         Member<&Self::PowerTower>(8, "pt"),
         Member<&Self::PowerArena>(9, "pa"),
         Member<&Self::PowerTournament>(10, "pp"),
         Member<&Self::TimeUpdate>(11, "cd"));
DESCRIBE(TitleHallOfFameContent, Member<&Self::server>("s"), Member<&Self::listUserCampaignAchivement>("lc"),
         Member<&Self::listUserTowerAchivement>("lt"), Member<&Self::listUserRaceElfAchivement>("le"),
         Member<&Self::listUserRaceUndeadAchivement>("lu"), Member<&Self::listUserRaceGoblinAchivement>("lg"),
         Member<&Self::listUserRaceHumanAchivement>("lh"), Member<&Self::listUserRaceBeastAchivement>("lb"));
DESCRIBE(PlayerMatchmakeProfile,
         Member<&Self::playFabId>(0),
         Member<&Self::displayName>(1),
         Member<&Self::level>(2),
         Member<&Self::avatar>(3),
         Member<&Self::frame>(4),
         Member<&Self::clanName>(5),
         Member<&Self::statValue>(6));

}  // namespace talvenor
