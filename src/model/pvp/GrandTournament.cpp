#include "model/pvp/GrandTournament.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigIdleReward.h"
#include "model/config/GameConfigManager.h"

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

namespace {

enum Phase { Groups, QuarterFinals, SemiFinals, Final };

}  // namespace

int GrandTournamentBetInfo::StakeAt(int stage) {
    constexpr int kMinutes = 2880;
    const auto* row = GameConfigManager::ConfigIdleReward->GetConfigByStage(stage);
    return row ? row->GetGoldProfitEach(kMinutes) : 0;
}

std::shared_ptr<PFGrandTournamentPlayerMatchmake> PFGrandTournamentGroup::Find(int match) const {
    return FindBy(matchGroupStage, &PFGrandTournamentPlayerMatchmake::match, match);
}

const TitleGrandTournament::Matches& TitleGrandTournament::MatchesOf(int ofPhase) const {
    static const Matches none;
    return ofPhase == QuarterFinals ? matchQuarterFinals
           : ofPhase == SemiFinals  ? matchSemiFinalRound
           : ofPhase == Final       ? matchFinalRound
                                    : none;
}
const TitleGrandTournament::Logs& TitleGrandTournament::LogsOf(int ofPhase) const {
    static const Logs none;
    return ofPhase == QuarterFinals ? listBattleLogsQuarterFinals
           : ofPhase == SemiFinals  ? listBattleLogsSemiFinalRound
           : ofPhase == Final       ? listBattleLogsFinalRound
                                    : none;
}

bool TitleGrandTournament::IsStartingTournament() const {
    return UtcTime::Now() >= timeStartSeason &&
           (status == TournamentStatus::PENDING_BATTLE || status == TournamentStatus::BATTLE);
}
DateTime TitleGrandTournament::GetDateTimeBetByPhase(int ofPhase) const {
    return ofPhase == QuarterFinals ? timeBetQuarterFinals
           : ofPhase == SemiFinals  ? timeBetSemiFinalRound
           : ofPhase == Final       ? timeBetFinalRound
                                    : DateTime();
}
DateTime TitleGrandTournament::GetDateTimeStartByPhase(int ofPhase) const {
    return ofPhase == QuarterFinals ? timeStartQuarterFinals
           : ofPhase == SemiFinals  ? timeStartSemiFinalRound
           : ofPhase == Final       ? timeStartFinalRound
                                    : DateTime();
}
bool TitleGrandTournament::IsBetOpen() const {
    const DateTime now = UtcTime::Now();
    return !IsEndSeason() && now >= GetDateTimeBetByPhase(phase) && now < GetDateTimeStartByPhase(phase);
}
/// Returns when the matches of a group are fought today.
static DateTime Noon() { return UtcTime::Now().Date().AddSeconds(12 * UtcTime::SECOND_IN_HOUR); }
DateTime TitleGrandTournament::GetTimeOfBattles() const {
    if (IsEndSeason() || !IsStartingTournament()) return {};
    return phase == Groups ? Noon() : GetDateTimeStartByPhase(phase);
}
DateTime TitleGrandTournament::GetTimeOfLock() const {
    const DateTime battles = GetTimeOfBattles();
    return phase == Groups ? battles : battles.AddSeconds(-UtcTime::SECOND_IN_HOUR);
}
/// In the group stage, only the hour counts, even while the servers still prepare the matches.
bool TitleGrandTournament::CanSetTeams() const {
    const DateTime now = UtcTime::Now();
    if (IsEndSeason() || now < timeStartSeason) return false;
    return now < (phase == Groups ? Noon() : GetTimeOfLock());
}

std::shared_ptr<PFGrandTournamentPlayerMatchmake> TitleGrandTournament::GetMatchInfoByPhaseMatch(
    int ofPhase, int match) const {
    return FindBy(MatchesOf(ofPhase), &PFGrandTournamentPlayerMatchmake::match, match);
}
List<std::shared_ptr<PFBattleLogInfo>> TitleGrandTournament::GetBattleLogByPhaseMatch(int ofPhase,
                                                                                      int match) const {
    return LogsOf(ofPhase).Get(match);
}
int TitleGrandTournament::GetGroupIdByMatch(int match) const {
    for (const auto& [id, group] : listMatchGroupStage)
        if (group && group->Find(match)) return id;
    return -1;
}

bool TitleGrandTournament::IsMatchFinished(int ofPhase, int group, int match) const {
    if (ofPhase != Groups) return LogsOf(ofPhase).Contains(match);
    const auto matches = listMatchGroupStage.Get(group);
    const auto found = matches ? matches->Find(match) : nullptr;
    return found && found->IsFinished();
}
bool TitleGrandTournament::IsFinishedPhase(int ofPhase) const {
    if (ofPhase < Groups || ofPhase > Final) return false;
    if (ofPhase == Final) return !listBattleLogsFinalRound.empty();
    // A phase ends when the bets on the next one open.
    if (UtcTime::Now() >= GetDateTimeBetByPhase(ofPhase + 1)) return true;
    if (ofPhase != Groups) return LogsOf(ofPhase).size() >= (ofPhase == QuarterFinals ? 4u : 2u);
    return !listMatchGroupStage.empty() && std::ranges::all_of(listMatchGroupStage, [](const auto& entry) {
        return !entry.second || std::ranges::all_of(entry.second->matchGroupStage, [](const auto& match) {
            return !match || match->IsFinished();
        });
    });
}

}  // namespace talvenor
