#include <algorithm>

#include "Answers.h"
#include "BegunBattle.h"
#include "ComputerPlayers.h"
#include "DefendingTeams.h"
#include "EstimatedBattle.h"
#include "Owned.h"
#include "PlayerStore.h"
#include "PvpTickets.h"
#include "SendMail.h"
#include "WaitLimit.h"
#include "engine/math/Random.h"
#include "foundation/QEVGameConst.h"
#include "foundation/Utils.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigTournament.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/KeyBattleLog.h"
#include "model/data/SyncEntityName.h"
#include "model/heroes/SavedTeams.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/pvp/PvpRewards.h"
#include "model/pvp/PvpRules.h"
#include "model/rules/GameFormula.h"
#include "model/shop/ShopStores.h"

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;

constexpr StatisticName kPoints = "tournamentPoint";
const SavedKey kOpponent("opponent in the tournament"), kFirstId("first battle of the match"),
    kBot("bot of the tournament"), kBotLevel("level of the bot"), kBotAvatar("avatar of the bot"),
    kLastSeason("tournament's last season");
constexpr int kLowest = TournamentRules::kLowest, kHighest = TournamentRules::kHighest,
              kTeams = TournamentRules::kTeams;

// --- Points, and the coins that they bring

void SettleCoins(StoredPlayer& player) {
    MyPFData data;
    *data.KeyReward.TournamentReward = player.Section<TournamentReward>();
    TournamentReward& reward = *data.KeyReward.TournamentReward;
    reward.cumulativeGladiatorCoin = data.GetCumGladiatorCoin(UtcTime::Now(), player.Statistic(kPoints));
    reward.lastTimeCumulativeGladiatorCoin = UtcTime::Now();
    player.SetSection(reward);
}

/// Pays the coins earned so far before the points change, because these decide how many come.
void MoveTo(StoredPlayer& player, int points) {
    if (!ComputerPlayers::Is(player)) SettleCoins(player);
    player.statistics[kPoints] = points;
}

// --- Entering

/// Deals the best heroes out to the teams in turns, so that all are about equally strong.
List<DefendingTeams::Slots> TeamsOfBest(const StoredPlayer& player) {
    List<DefendingTeams::Slots> teams{kEmpty, kEmpty, kEmpty};
    size_t next = 0;
    for (const auto& [power, id] : DefendingTeams::StrongestHeroes(
             *DefendingTeams::AsClient(player), kTeams * QEVGameConst::MAX_HERO_EACH_SIDE)) {
        auto& team = teams[next++ % kTeams];
        team[team.Count()] = id;
    }
    return teams;
}

TournamentActiveResponse Enter(StoredPlayer& player, const TournamentActiveRequest&) {
    if (player.Statistic(kPoints) > 0) throw Refusal{Error::TOURNAMENT_ACTIVE_ALREADY};
    player.statistics[kPoints] = kLowest;
    player.Edit<TournamentReward>(
        [&](auto& reward) { reward.lastTimeCumulativeGladiatorCoin = UtcTime::Now(); });
    const auto best = TeamsOfBest(player);
    for (const int entity : {Entity::TOURNAMENT_FORMATION, Entity::GRAND_TOURNAMENT_FORMATION}) {
        player.Edit<TournamentFormation>(entity, [&](auto& teams) {
            for (auto* side : {&teams.atkTeam, &teams.defTeam})
                if (side->empty()) *side = best;
        });
    }
    player.statistics["powerTournament"] = player.statistics["powerGrandTournament"] =
        DefendingTeams::PowerOf(DefendingTeams::Of(player, GameMode::TOURNAMENT));
    return {};
}

// --- Opponents whom the computer plays

TournamentGetBotTeamResponse GetBotTeam(StoredPlayer& player, const TournamentGetBotTeamRequest& request) {
    if (request.idxRank < 0 || request.idxRank >= kTeams)
        throw Refusal{Error::TOURNAMENT_BOT_TOURNAMENT_INVALID};
    const int points = player.Statistic(kPoints) + 1 + request.idxRank;
    const auto* row = GameConfigManager::configTournament->GetConfigByTournamentPoint(points);
    if (!row) throw Refusal{Error::TOURNAMENT_BOT_TOURNAMENT_INVALID};
    player.session[kBot] = request.idxRank + 1;

    std::vector<const ConfigHeroRecord*> heroes(GameConfigManager::configHero->Records().begin(),
                                                GameConfigManager::configHero->Records().end());
    std::erase_if(heroes, [&](const ConfigHeroRecord* hero) {
        return hero->catalogId.empty() || static_cast<int>(hero->GetHeroRarity()) > row->botTier;
    });
    // The seed depends on the points, so that players with the same points meet the same teams.
    Random random(static_cast<uint64_t>(points));
    TournamentGetBotTeamResponse answer{.opponentTeam = kEmpty};
    for (int team = 0; team < kTeams; ++team) {
        answer.opponentTeam.push_back(kEmpty);
        for (int slot = 0; slot < QEVGameConst::MAX_HERO_EACH_SIDE && !heroes.empty(); ++slot) {
            const auto chosen = heroes.begin() + random.Int(0, static_cast<int>(heroes.size()));
            answer.opponentTeam.back()[slot] =
                std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = slot,
                                                                .id = (*chosen)->id,
                                                                .level = row->botLevel,
                                                                .tier = row->botTier,
                                                                .division = row->botDivision});
            heroes.erase(chosen);
        }
    }
    return answer;
}

// --- Matches

TournamentBeginResponse Begin(StoredPlayer& player, const TournamentBeginRequest& request,
                              GameServer& server) {
    const bool isBot = request.opponentId == "bot";
    const StoredPlayer* opponent = isBot ? nullptr : server.Players().Find(request.opponentId);
    if (isBot ? player.session.Get(kBot) == 0 : !opponent || opponent == &player)
        throw Refusal{Error::TOURNAMENT_OPPONENT_ID_INVALID};
    const int freeTicketUsed = TakeTicket(player, &TournamentReward::freeTournamentTicketUsed,
                                          &TournamentReward::lastTimeUsedTournamentTicket,
                                          "TOURNAMENT_TICKET", Error::NOT_ENOUGH_TOURNAMENT_TICKET);
    player.notes[kOpponent] = request.opponentId;
    if (isBot) {
        player.session[kBotLevel] = request.opponentLevel;
        player.session[kBotAvatar] = request.opponentAvatar;
    }
    BegunBattle::Begin(player, GameMode::TOURNAMENT);
    const int64_t id = Utils::RandomLong();
    player.notes[kFirstId] = std::to_string(id);
    return {.freeTicketUsed = freeTicketUsed, .tournamentBattleId = {id, id + 1, id + 2}};
}

using Figures = List<std::shared_ptr<BattleStatisticsHeroData>>;

/// Returns the share of its health that a team has lost; 1 if there was no team.
double LostHealthShare(const Figures& heroes) {
    double health = 0, lost = 0;
    for (const auto& hero : heroes) {
        const auto* row = hero ? GameConfigManager::configHero->GetConfigRecordById(hero->heroId) : nullptr;
        if (!row) continue;
        health += GameFormula::GetTotalBaseStatValue(row->maxHP, hero->level, hero->tier, hero->division, 0);
        lost += static_cast<double>(hero->takeDamage) - hero->heal;
    }
    return health > 0 ? lost / health : 1;
}

/// Makes up who has won each round, because the client doesn't report it: nearly always the team with more
/// health left. The last rounds are adjusted so that they fit the match's result.
List<KeyBattleLog::Log> RoundsOf(const StoredPlayer* opponent, const TournamentCompletedRequest& match,
                                 int64_t firstId, int points, int pointsOfOpponent) {
    const std::pair<const Figures*, const Figures*> rounds[] = {
        {&match.playerStatisticsTeam1, &match.opponentStatisticsTeam1},
        {&match.playerStatisticsTeam2, &match.opponentStatisticsTeam2},
        {&match.playerStatisticsTeam3, &match.opponentStatisticsTeam3}};
    const bool isWon = match.result == BattleResult::WIN;
    List<KeyBattleLog::Log> logs = kEmpty;
    int won = 0;
    for (int round = 0; round < kTeams; ++round) {
        const auto& [own, others] = rounds[round];
        const int lost = round - won, left = kTeams - round;
        bool isRoundWon = LostHealthShare(*own) <= LostHealthShare(*others);
        if (isWon && won + left <= 2) isRoundWon = true;
        if (!isWon && lost + left <= 2) isRoundWon = false;
        won += isRoundWon;
        auto log =
            opponent
                ? EstimatedBattle::Log(*opponent, isRoundWon)
                : std::make_shared<PFBattleLogInfo>(PFBattleLogInfo{
                      .opponentId = "bot", .isPlayerWin = isRoundWon, .time = UtcTime::CurrentSeconds()});
        log->battleId = firstId + round;  // the client has stored its recording under this id
        log->gameMode = GameMode::TOURNAMENT;
        log->playerStatistics = *own;
        log->opponentStatistics = *others;
        log->playerPoint = points;
        log->opponentPoint = pointsOfOpponent;
        logs.push_back(log);
    }
    return logs;
}

void AddToLog(StoredPlayer& player, const List<KeyBattleLog::Log>& match) {
    KeyBattleLog logs;
    *logs.tournament = player.Section<TournamentLog>();
    logs.InsertTournamentLog(match);
    player.SetSection(*logs.tournament);
}

/// Ends a match. A player who beats an opponent with more points swaps points with him.
TournamentCompletedResponse Complete(StoredPlayer& player, const TournamentCompletedRequest& request,
                                     GameServer& server) {
    BegunBattle::End(player, GameMode::TOURNAMENT, Error::TOURNAMENT_END_INVALID);
    const Text id = player.notes.Get(kOpponent);
    StoredPlayer* opponent = id == "bot" ? nullptr : server.Players().Find(id);
    if (opponent) server.Change(*opponent, [] {});  // a new season may have changed his points
    const int own = player.Statistic(kPoints);
    const int others =
        opponent ? opponent->Statistic(kPoints) : std::min(own + player.session.Get(kBot), kHighest);
    player.session.Remove(kBot);
    const bool isWon = request.result == BattleResult::WIN;
    if (isWon && others > own) MoveTo(player, others);
    const int64_t firstId = std::strtoll(player.notes.Get(kFirstId).c_str(), nullptr, 10);
    const auto rounds = RoundsOf(opponent, request, firstId, own, others);
    if (!opponent)
        for (const auto& log : rounds) {
            log->opponentLevel = player.session.Get(kBotLevel);
            log->avatar = player.session.Get(kBotAvatar);
        }
    AddToLog(player, rounds);

    if (opponent && (isWon || !ComputerPlayers::Is(*opponent)))
        server.Change(*opponent, [&] {
            if (isWon && others > own) MoveTo(*opponent, own);
            if (ComputerPlayers::Is(*opponent)) return;
            TournamentCompletedRequest seen{.result = isWon ? BattleResult::LOSE : BattleResult::WIN,
                                            .playerStatisticsTeam1 = request.opponentStatisticsTeam1,
                                            .opponentStatisticsTeam1 = request.playerStatisticsTeam1,
                                            .playerStatisticsTeam2 = request.opponentStatisticsTeam2,
                                            .opponentStatisticsTeam2 = request.playerStatisticsTeam2,
                                            .playerStatisticsTeam3 = request.opponentStatisticsTeam3,
                                            .opponentStatisticsTeam3 = request.playerStatisticsTeam3};
            AddToLog(*opponent, RoundsOf(&player, seen, firstId, others, own));
        });
    return {.battleResult = request.result,
            .playerNewTP = player.Statistic(kPoints),
            .playerTPChanged = player.Statistic(kPoints) - own};
}

// --- Tickets and coins

TournamentBuyTicketResponse BuyTicket(StoredPlayer& player, const TournamentBuyTicketRequest&) {
    player.Edit<ShopTournament>([&](auto& store) {
        Pay(player, "GE", GameFormula::GetGemCostTournamentTicket(store.countBuyTicket));
        ++store.countBuyTicket;
    });
    GiftPack ticket;
    ticket.AddItem("TOURNAMENT_TICKET", 1);
    return {.giftPack = Give(player, std::move(ticket))};
}

TournamentClaimCoinResponse ClaimCoins(StoredPlayer& player, const TournamentClaimCoinRequest&) {
    SettleCoins(player);
    auto reward = player.Section<TournamentReward>();
    GiftPack coins;
    coins.IncGladiatorCoin(std::exchange(reward.cumulativeGladiatorCoin, 0));
    if (coins.IsEmpty()) throw Refusal{Error::WRONG_REQUEST};
    player.SetSection(reward);
    return {.giftPack = Give(player, std::move(coins))};
}

const Answers answers(Enter, GetBotTeam, Begin, kIdempotent<Complete>, BuyTicket, ClaimCoins);

// --- Daily changes and seasons

const WaitLimit<TournamentReward> coins("coins of the tournament", [](auto& reward, auto cut) {
    cut(reward.lastTimeCumulativeGladiatorCoin, UtcTime::Now());
});

const PeriodicUpdate tickets("tournament tickets bought", DayOf, [](StoredPlayer& player) {
    if (!player.sections.Contains(Entity::SHOP_TOURNAMENT)) return;
    player.Edit<ShopTournament>([&](auto& store) { store.countBuyTicket = 0; });
});

int SeasonOf(DateTime now) { return DayOf(GameFormula::GetNextDateResetSeasonTournament(now)); }

/// Halves each player's distance to the top when a season begins. Computer players begin it with their usual
/// points.
const PeriodicUpdateForAll seasons("season of the tournament", SeasonOf, [](StoredPlayer& player) {
    const int last = player.session.Get(kLastSeason), points = player.Statistic(kPoints);
    if (!TryBeginPeriod(SeasonOf(UtcTime::Now()), player.session[kLastSeason], GameFormula::kDaysOfSeason))
        return;
    if (last == 0 || points < 1) return;  // the first time nothing has ended yet
    if (const int number = ComputerPlayers::NumberOf(player)) {
        player.statistics[kPoints] = ComputerPlayers::TournamentPointsOf(number);
        return;
    }
    if (const auto* row = GameConfigManager::configTournament->GetConfigByTournamentPoint(points)) {
        GiftPack mail{.Name = "UI_MAIL_TOURNAMENT_SEASON", .Description = "UI_MAIL_TOURNAMENT_SEASON_TEXT"};
        mail.IncChallengerCoin(row->championPointReward);
        SendMail(player, std::move(mail));
    }
    MoveTo(player, kLowest + std::max(points - kLowest, 0) / 2);
});

}  // namespace
}  // namespace talvenor::backend
