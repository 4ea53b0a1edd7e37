#include "pvp/GrandTournament.h"

#include "battle/PFBattleLogInfo.h"
#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PFGrandTournamentTopPlayerInfo,
         Member<&Self::playfabId>(0, "p"),
         Member<&Self::displayName>(1, "n"),
         Member<&Self::level>(2, "l"),
         Member<&Self::avatar>(3, "a"),
         Member<&Self::powerRating>(4, "r"),
         Member<&Self::server>(5, "s"),
         Member<&Self::frame>(6, "f"));
DESCRIBE(GrandTournamentBetInfo,
         Member<&Self::season>(0, "s"),
         Member<&Self::match>(1, "m"),
         Member<&Self::phase>(2, "p"),
         Member<&Self::idx>(3, "i"),
         Member<&Self::costGold>(4, "c"),
         Member<&Self::result>(5, "r"),
         Member<&Self::p1>(6),
         Member<&Self::p2>(7),
         Member<&Self::viewed>(8, "v"));
DESCRIBE(GrandTournamentBetMode, Member<&Self::listBetRecord>(0, "l"), Member<&Self::checkWinAllBet>(1, "w"));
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
