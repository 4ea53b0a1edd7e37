#include "GrandTournamentSeason.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "ComputerPlayers.h"
#include "DefendingTeams.h"
#include "EstimatedBattle.h"
#include "PlayerStore.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/math/Random.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/GameMode.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/pvp/GrandTournament.h"
#include "model/pvp/PvpRules.h"

namespace talvenor {

DESCRIBE(backend::GrandTournamentSeason, Member<&Self::state>(), Member<&Self::former>(), Member<&Self::before>(),
         Member<&Self::players>());

}  // namespace talvenor

namespace talvenor::backend {

using Match = PFGrandTournamentPlayerMatchmake;

namespace {

constexpr int kGroupDays = 7, kMatchesADay = 4;
constexpr int kNoon = 12;                      // all battles are fought then
constexpr int kDayOfRound[] = {6, 8, 10, 12};  // by phase: the last group matches, then each knockout round

DateTime NoonOf(DateTime start, int day) {
    return start.AddDays(day).AddSeconds(kNoon * UtcTime::SECOND_IN_HOUR);
}

/// Returns the day of the season on which its last decided round was due.
int DayReached(const TitleGrandTournament& season) {
    const int rounds = season.phase + season.finished;
    return rounds > 0 ? kDayOfRound[rounds - 1] : 0;
}

/// Returns the best players of the ladder, real players before computer players.
std::vector<StoredPlayer*> BestOf(PlayerStore& players) {
    auto ladder = players.Ranking("tournamentPoint");
    std::erase_if(ladder,
                  [](const StoredPlayer* player) { return player->Statistic("tournamentPoint") < 1; });
    std::ranges::stable_partition(ladder,
                                  [](const StoredPlayer* player) { return !ComputerPlayers::Is(*player); });
    if (ladder.size() > GrandTournamentSeason::kPlayers) ladder.resize(GrandTournamentSeason::kPlayers);
    return ladder;
}

/// Returns the power of a player's teams. The statistic only exists for players who have set up their teams.
int PowerOf(const StoredPlayer& player) {
    const int known = player.Statistic("powerGrandTournament");
    return known > 0 ? known
                     : DefendingTeams::PowerOf(DefendingTeams::Of(player, GameMode::GRAND_TOURNAMENT));
}

PFGrandTournamentTopPlayerInfo MakeCard(const StoredPlayer& player) {
    return {.playfabId = player.id,
            .displayName = player.displayName,
            .level = player.Statistic("level"),
            .avatar = player.Statistic("avatar"),
            .powerRating = PowerOf(player),
            .server = player.Statistic("server"),
            .frame = player.Statistic("frame")};
}

}  // namespace

// --- The record

constexpr const char* kTournament = "grand-tournament";

GrandTournamentSeason GrandTournamentSeason::Now(PlayerStore& players) {
    GrandTournamentSeason season;
    if (const auto json = players.Data().Read("boards", kTournament)) {
        if (auto kept = FromJson<GrandTournamentSeason>(*json))
            season = std::move(*kept);
        else
            LogError("The grand tournament can't be read: {}", kept.Error());
    }
    if (season.before) season.former.push_back(std::exchange(season.before, nullptr));
    // The cards are updated, because players fight with the teams that they have now.
    for (const auto& card : season.players)
        if (const StoredPlayer* player = players.Find(card->playfabId)) *card = MakeCard(*player);
    const DateTime today = UtcTime::ToDay();
    bool isNew = false;
    if (season.state) {  // if the clock was ahead, the season continues from its last decided round
        const DateTime latest = today.AddDays(-DayReached(*season.state));
        isNew = season.state->timeStartSeason > latest;
        if (isNew) season.state->timeStartSeason = latest;
    }
    if (!season.state || today >= season.state->timeStartSeason.AddDays(kDays)) {
        // Seasons follow each other without a gap, even if nobody has asked for a long time.
        const int64_t days = season.state ? (today - season.state->timeStartSeason).WholeDays() : 0;
        const DateTime start = today.AddDays(-static_cast<int>(days % kDays));
        if (season.state) {  // first decides the remaining rounds of the last season
            season.SetTimes();
            season.Decide(players);
        }
        season.Begin(season.state ? season.state->season + 1 : 1, start, players);
        isNew = season.state != nullptr;
    }
    if (!season.state) {  // not enough players yet
        season.state = std::make_shared<TitleGrandTournament>();
        return season;
    }
    season.SetTimes();
    if (season.Decide(players) || isNew) players.Data().Write("boards", kTournament, ToJson(season));
    return season;
}

/// Computes all other times from the start of the season.
void GrandTournamentSeason::SetTimes() const {
    const DateTime start = state->timeStartSeason;
    state->timeStartGroupStage = NoonOf(start, 0);
    state->timeBetQuarterFinals = NoonOf(start, kDayOfRound[0]);
    state->timeStartQuarterFinals = NoonOf(start, kDayOfRound[1]);
    state->timeBetSemiFinalRound = NoonOf(start, kDayOfRound[1]);
    state->timeStartSemiFinalRound = NoonOf(start, kDayOfRound[2]);
    state->timeBetFinalRound = NoonOf(start, kDayOfRound[2]);
    state->timeStartFinalRound = NoonOf(start, kDayOfRound[3]);
}

static std::string NameOfGroup(int group) {
    return std::string(kTournament) + "-group-" + std::to_string(group);
}
std::string GrandTournamentSeason::LogsOfGroup(int group, PlayerStore& players) {
    return players.Data().Read("boards", NameOfGroup(group)).value_or("{}");
}

TitleGrandTournament GrandTournamentSeason::Published() const {
    TitleGrandTournament shown = *state;
    if (shown.finished) shown.timeStartSeason = shown.timeStartSeason.AddDays(kDays);
    return shown;
}

std::shared_ptr<PFGrandTournamentTopPlayerInfo> GrandTournamentSeason::CardOf(const Text& id) const {
    return FindBy(players, &PFGrandTournamentTopPlayerInfo::playfabId, id);
}

BattleResult GrandTournamentSeason::ResultOf(int season, int phase, int match) const {
    const auto ended = FindBy(former, &TitleGrandTournament::season, season);
    const TitleGrandTournament& meant = ended ? *ended : *state;
    const auto found = meant.GetMatchInfoByPhaseMatch(phase, match);
    return found && meant.season == season ? found->result : BattleResult::NONE;
}

/// Returns the ids of a season's best players by place, the champion first.
static List<Text> PlacesOf(const TitleGrandTournament& season) {
    List<Text> places = kEmpty;
    for (const auto* round :
         {&season.matchFinalRound, &season.matchSemiFinalRound, &season.matchQuarterFinals})
        for (const auto& match : *round)
            for (const bool isWinner : {true, false}) {
                const Text& id =
                    (match->result == BattleResult::WIN) == isWinner ? match->player1 : match->player2;
                if (!places.Contains(id)) places.push_back(id);
            }
    return places;
}

bool GrandTournamentSeason::HasPlaced(int place, const Text& id) const {
    return std::ranges::any_of(former, [&](const auto& season) {
        const auto places = PlacesOf(*season);
        return place <= places.Count() && places[place - 1] == id;
    });
}

// --- A new season

/// Spreads strong players over the groups. In a group everybody plays everybody, one match a day.
void GrandTournamentSeason::Begin(int number, DateTime start, PlayerStore& store) {
    const auto best = BestOf(store);
    if (best.size() < kPlayers) {
        state = nullptr;
        return;
    }
    Cards lastBest = kEmpty;
    if (state) {
        for (const Text& id : PlacesOf(*state))
            if (const auto card = CardOf(id)) lastBest.push_back(card);
        former.push_back(std::make_shared<TitleGrandTournament>(
            TitleGrandTournament{.season = state->season,
                                 .matchQuarterFinals = state->matchQuarterFinals,
                                 .matchSemiFinalRound = state->matchSemiFinalRound,
                                 .matchFinalRound = state->matchFinalRound}));
    }
    state = std::make_shared<TitleGrandTournament>(
        TitleGrandTournament{.season = number,
                             .timeStartSeason = start,
                             .status = TournamentStatus::PENDING_BATTLE,
                             .listPlayersHallOfFameLastSeason = lastBest});
    players = kEmpty;
    for (const StoredPlayer* player : best)
        players.push_back(std::make_shared<PFGrandTournamentTopPlayerInfo>(MakeCard(*player)));
    for (int group = 0; group < kGroups; ++group) {
        auto& drawn = state->listMatchGroupStage[group] = std::make_shared<PFGrandTournamentGroup>();
        std::array<Text, kPlayers / kGroups> members;
        for (size_t i = 0; i < members.size(); ++i) {
            members[i] = players[i * kGroups + group]->playfabId;
            drawn->listPlayers[members[i]] = 0;
        }
        // Round robin: the first keeps his seat, the others move on by one each day.
        for (int day = 0; day < kGroupDays; ++day) {
            const auto seat = [&](int place) { return place == 0 ? 0 : 1 + (place - 1 + day) % kGroupDays; };
            for (int i = 0; i < kMatchesADay; ++i)
                drawn->matchGroupStage.push_back(std::make_shared<Match>(
                    Match{.match = (day * kGroups + group) * kMatchesADay + i + 1,
                          .player1 = members[seat(i)],
                          .player2 = members[seat(static_cast<int>(members.size()) - 1 - i)]}));
        }
    }
}

// --- What is due

/// Decides the matches that are due; returns true if there were any.
bool GrandTournamentSeason::Decide(PlayerStore& store) {
    const DateTime now = UtcTime::Now();
    if (state->finished || now < NoonOf(state->timeStartSeason, 0)) return false;
    const std::string before = ToJson(state);
    if (state->phase == 0) DecideGroups(store);
    for (int phase = 1; phase <= 3; ++phase)
        if (state->phase == phase && now >= NoonOf(state->timeStartSeason, kDayOfRound[phase]) &&
            !DecideRound(phase, store))
            break;
    return ToJson(state) != before;
}

void GrandTournamentSeason::DecideGroups(PlayerStore& store) {
    const DateTime now = UtcTime::Now();
    const auto isDue = [&](const auto& match) {
        const int day = (match->match - 1) / (kGroups * kMatchesADay);
        return !match->IsFinished() && now >= NoonOf(state->timeStartSeason, day);
    };
    for (const auto& [number, group] : state->listMatchGroupStage) {
        const auto& matches = group->matchGroupStage;
        if (std::ranges::none_of(matches, isDue)) continue;
        Map<int, Logs> logs = kEmpty;
        if (!isDue(matches[0]))  // or else these are still the battles of the last season
            if (auto stored = FromJson<Map<int, Logs>>(LogsOfGroup(number, store))) logs = std::move(*stored);
        for (const auto& match : matches) {
            if (!isDue(match)) continue;
            match->result = Fight(0, *match);
            ++group->listPlayers[match->result == BattleResult::WIN ? match->player1 : match->player2];
            logs[match->match] = LogsOf(0, *match, store);
        }
        store.Data().Write("boards", NameOfGroup(number), ToJson(logs));
    }
    if (now < NoonOf(state->timeStartSeason, kDayOfRound[0])) return;
    List<Text> winners = kEmpty;
    for (const auto& [number, group] : state->listMatchGroupStage)
        winners.push_back(std::ranges::max_element(group->listPlayers, {}, [](const auto& one) {
                              return one.second;
                          })->first);
    for (int i = 0; i < kGroups / 2; ++i)
        state->matchQuarterFinals.push_back(std::make_shared<Match>(
            Match{.match = i, .player1 = winners[2 * i], .player2 = winners[2 * i + 1]}));
    state->phase = 1;
}

bool GrandTournamentSeason::DecideRound(int phase, PlayerStore& store) {
    using Matches = TitleGrandTournament::Matches;
    Matches* const rounds[] = {nullptr, &state->matchQuarterFinals, &state->matchSemiFinalRound,
                               &state->matchFinalRound};
    TitleGrandTournament::Logs* const logs[] = {nullptr, &state->listBattleLogsQuarterFinals,
                                                &state->listBattleLogsSemiFinalRound,
                                                &state->listBattleLogsFinalRound};
    List<Text> winners = kEmpty;
    for (const auto& match : *rounds[phase]) {
        match->result = Fight(phase, *match);
        (*logs[phase])[match->match] = LogsOf(phase, *match, store);
        winners.push_back(match->result == BattleResult::WIN ? match->player1 : match->player2);
    }
    if (phase < 3) {
        for (int i = 0; i < winners.Count() / 2; ++i)
            rounds[phase + 1]->push_back(std::make_shared<Match>(
                Match{.match = i, .player1 = winners[2 * i], .player2 = winners[2 * i + 1]}));
        state->phase = phase + 1;
        return true;
    }
    state->champion = winners[0];
    state->championsWinAt[winners[0]] = state->timeStartFinalRound;
    state->finished = true;
    state->status = TournamentStatus::END;
    return false;
}

// --- Made-up matches

static uint64_t SeedOf(int season, int round, int match) {
    return static_cast<uint64_t>(season) * 100'000 + static_cast<uint64_t>(round) * 10'000 + match;
}

/// Decides a match by chance and power. Power counts for less than elsewhere, because all heroes have the
/// same level in this tournament.
BattleResult GrandTournamentSeason::Fight(int round, const Match& match) const {
    const auto powerOf = [&](const Text& id) {
        const auto card = CardOf(id);
        return std::sqrt(static_cast<double>(card ? card->powerRating : 1));
    };
    Random luck(SeedOf(state->season, round, match.match));
    return luck.Int(0, 100) < EstimatedBattle::Chance(powerOf(match.player1), powerOf(match.player2))
               ? BattleResult::WIN
               : BattleResult::LOSE;
}

/// Makes up the battles of a match. The team that wins stays, and the other player sends his next one, until
/// one of them has none left.
GrandTournamentSeason::Logs GrandTournamentSeason::LogsOf(int round, const Match& match,
                                                          PlayerStore& store) const {
    const StoredPlayer *first = store.Find(match.player1), *second = store.Find(match.player2);
    Logs logs = kEmpty;
    if (!first || !second || !match.IsFinished()) return logs;
    const auto teams = DefendingTeams::Of(*first, GameMode::GRAND_TOURNAMENT),
               others = DefendingTeams::Of(*second, GameMode::GRAND_TOURNAMENT);
    const bool isWon = match.result == BattleResult::WIN;
    Random luck(~SeedOf(state->season, round, match.match));
    int lost = luck.Int(0, TournamentRules::kTeams);  // how many teams the winner loses
    for (int mine = 0, theirs = 0; (isWon ? theirs : mine) < TournamentRules::kTeams;) {
        const int left = TournamentRules::kTeams - (isWon ? theirs : mine);
        const bool winnerLoses = lost > 0 && (luck.Int(0, left + lost) < lost || left == 1);
        const bool isFirstWinner = isWon != winnerLoses;
        if (winnerLoses) --lost;
        if (mine >= teams.Count() || theirs >= others.Count()) break;
        const auto log = EstimatedBattle::Log(*second, isFirstWinner);
        log->gameMode = GameMode::GRAND_TOURNAMENT;
        log->playerStatistics = EstimatedBattle::Figures(teams[mine], others[theirs], isFirstWinner);
        log->opponentStatistics = EstimatedBattle::Figures(others[theirs], teams[mine], !isFirstWinner);
        for (const auto* heroes : {&log->playerStatistics, &log->opponentStatistics})
            for (const auto& hero : *heroes) hero->level = kGrandTournamentLevel;
        logs.push_back(log);
        ++(isFirstWinner ? theirs : mine);
    }
    return logs;
}

}  // namespace talvenor::backend
