#include "pvp/GrandTournament.h"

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

}  // namespace talvenor
