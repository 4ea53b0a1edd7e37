#include "pvp/GrandTournament.h"

#include "battle/PFBattleLogInfo.h"
#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PFGrandTournamentTopPlayerInfo, Member<&PFGrandTournamentTopPlayerInfo::playfabId>(0, "p"),
         Member<&PFGrandTournamentTopPlayerInfo::displayName>(1, "n"),
         Member<&PFGrandTournamentTopPlayerInfo::level>(2, "l"),
         Member<&PFGrandTournamentTopPlayerInfo::avatar>(3, "a"),
         Member<&PFGrandTournamentTopPlayerInfo::powerRating>(4, "r"),
         Member<&PFGrandTournamentTopPlayerInfo::server>(5, "s"),
         Member<&PFGrandTournamentTopPlayerInfo::frame>(6, "f"));
DESCRIBE(GrandTournamentBetInfo, Member<&GrandTournamentBetInfo::season>(0, "s"),
         Member<&GrandTournamentBetInfo::match>(1, "m"), Member<&GrandTournamentBetInfo::phase>(2, "p"),
         Member<&GrandTournamentBetInfo::idx>(3, "i"), Member<&GrandTournamentBetInfo::costGold>(4, "c"),
         Member<&GrandTournamentBetInfo::result>(5, "r"), Member<&GrandTournamentBetInfo::p1>(6),
         Member<&GrandTournamentBetInfo::p2>(7), Member<&GrandTournamentBetInfo::viewed>(8, "v"));
DESCRIBE(GrandTournamentBetMode, Member<&GrandTournamentBetMode::listBetRecord>(0, "l"),
         Member<&GrandTournamentBetMode::checkWinAllBet>(1, "w"));
DESCRIBE(PFGrandTournamentPlayerMatchmake, Member<&Self::match>("b"), Member<&Self::result>("r"),
         Member<&Self::player1>("p1"), Member<&Self::player2>("p2"));
DESCRIBE(PFGrandTournamentGroup, Member<&Self::listPlayers>("l"), Member<&Self::matchGroupStage>("m"));
DESCRIBE(TitleGrandTournament, Member<&Self::season>("s"), Member<&Self::phase>("p"),
         Member<&Self::timeStartSeason>("ts"), Member<&Self::timeStartGroupStage>("t1"),
         Member<&Self::timeStartQuarterFinals>("t2"), Member<&Self::timeStartSemiFinalRound>("t3"),
         Member<&Self::timeStartFinalRound>("t4"), Member<&Self::timeBetQuarterFinals>("tb2"),
         Member<&Self::timeBetSemiFinalRound>("tb3"), Member<&Self::timeBetFinalRound>("tb4"),
         Member<&Self::champion>("c"), Member<&Self::grantReward>("gr"), Member<&Self::manualStop>("m"),
         Member<&Self::finished>("f"), Member<&Self::status>("st"), Member<&Self::listMatchGroupStage>("g1"),
         Member<&Self::matchQuarterFinals>("g2"), Member<&Self::matchSemiFinalRound>("g3"),
         Member<&Self::matchFinalRound>("g4"), Member<&Self::listBattleLogsQuarterFinals>("b2"),
         Member<&Self::listBattleLogsSemiFinalRound>("b3"), Member<&Self::listBattleLogsFinalRound>("b4"),
         Member<&Self::championsWinAt>("tw"), Member<&Self::listPlayersHallOfFameLastSeason>("hof"));

}  // namespace talvenor
