#include <algorithm>
#include <cmath>

#include "Answers.h"
#include "BattlePasses.h"
#include "BegunBattle.h"
#include "ComputerPlayers.h"
#include "DefendingTeams.h"
#include "EstimatedBattle.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "PvpTickets.h"
#include "SendMail.h"
#include "foundation/UtcTime.h"
#include "foundation/Utils.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigArena.h"
#include "model/config/ConfigReward.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/KeyBattleLog.h"
#include "model/heroes/SavedTeams.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/pvp/PvpRewards.h"
#include "model/pvp/PvpRules.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {
namespace {

using Entry = std::shared_ptr<PFBattleLogInfo>;

constexpr StatisticName kPoints = "ladderPoint";
const SavedKey kOpponent("opponent in the arena"), kAtStake("arena points at stake");

// --- Points and logs

/// Returns the points that the winner gains and the loser loses: more if the result was unlikely.
int PointsFor(int winner, int loser) {
    constexpr double kMax = 30, kFar = 400;
    return std::max(static_cast<int>(std::lround(kMax / (1 + std::pow(10, (winner - loser) / kFar)))), 1);
}

/// Returns a player's points, with those at stake while he fights.
int PointsOf(const StoredPlayer& player) {
    const bool isFighting = player.isOnline && BegunBattle::Is(player, GameMode::ARENA);
    return player.Statistic(kPoints) + (isFighting ? player.session.Get(kAtStake) : 0);
}

/// Changes a player's points, and returns by how much. They never fall below 1, because 0 means that the
/// player hasn't entered the arena yet.
int ChangePoints(StoredPlayer& player, int change) {
    int& points = player.statistics[kPoints];
    const int before = points;
    points = std::max(points + change, 1);
    return points - before;
}

void AddToLog(StoredPlayer& player, const Entry& battle) {
    KeyBattleLog logs;
    *logs.arena = player.Section<ArenaLog>();
    logs.InsertArenaLog(battle);
    if (!battle->isPlayerWin &&
        logs.arena->timeFirstDefeatedInDay <
            (UtcTime::ToDay() - DateTime::FromUnixSeconds(0)).ticks / TimeSpan::kPerSecond)
        logs.arena->timeFirstDefeatedInDay = battle->time;
    player.SetSection(*logs.arena);
}

// --- Commands

/// Lets a player enter the arena. If he has never set up a team for it, he attacks and defends with that of
/// the campaign.
ArenaActiveRankResponse Enter(StoredPlayer& player, const ArenaActiveRankRequest&) {
    if (player.Statistic(kPoints) > 0) throw Refusal{Error::ARENA_ACTIVE_ALREADY};
    player.statistics[kPoints] = ArenaRules::kPointsOfNewcomers;
    player.Edit<ArenaFormation>([&](auto& teams) {
        const auto campaign = player.Section<CampaignFormation>().l;
        if (teams.atkFormation.empty()) teams.atkFormation = campaign;
        if (teams.defFormation.empty()) teams.defFormation = campaign;
    });
    player.statistics["powerArena"] = DefendingTeams::PowerOf(DefendingTeams::Of(player, GameMode::ARENA));
    return {};
}

/// Marks a lost battle as avenged. Throws a Refusal if it already is.
void MarkAsAvenged(StoredPlayer& player, int64_t battleId) {
    player.Edit<ArenaLog>([&](auto& log) {
        const auto lost = std::ranges::find_if(log.battleLog, [&](const Entry& battle) {
            return battle && battle->battleId == battleId && !battle->isPlayerWin;
        });
        if (lost == log.battleLog.end()) throw Refusal{Error::ARENA_OPPONENT_ID_INVALID};
        if ((*lost)->revenge) throw Refusal{Error::ARENA_REVENGED_ALREADY};
        (*lost)->revenge = 1;
    });
}

/// Begins a battle. It takes the points of a defeat at once, or else a player who is losing could close the
/// game and keep them. The battle's end gives them back before it counts the result.
ArenaBeginResponse Begin(StoredPlayer& player, const ArenaBeginRequest& request, GameServer& server) {
    const StoredPlayer* opponent = server.Players().Find(request.opponentId);
    if (!opponent || opponent == &player) throw Refusal{Error::ARENA_OPPONENT_ID_INVALID};
    if (GameFormula::IsTimeDuringResetSeasonArena()) throw Refusal{Error::ARENA_IN_RESET_SEASON};
    if (request.isRevenge) MarkAsAvenged(player, request.battleId);
    const int freeTicketUsed =
        TakeTicket(player, &ArenaReward::freeArenaTicketUsed, &ArenaReward::lastTimeUsedArenaTicket,
                   "ARENA_TICKET", Error::NOT_ENOUGH_ARENA_TICKET);
    player.notes[kOpponent] = request.opponentId;
    player.session[kAtStake] =
        -ChangePoints(player, -PointsFor(opponent->Statistic(kPoints), player.Statistic(kPoints)));
    BegunBattle::Begin(player, GameMode::ARENA);
    return {.freeTicketUsed = freeTicketUsed};
}

ArenaCompletedResponse Complete(StoredPlayer& player, const ArenaCompletedRequest& request,
                                GameServer& server) {
    BegunBattle::End(player, GameMode::ARENA, Error::ARENA_END_INVALID);
    StoredPlayer* opponent = server.Players().Find(player.notes.Get(kOpponent));
    if (!opponent) throw Refusal{Error::ARENA_OPPONENT_GET_DATA_FAILED};
    const bool isWon = request.result == BattleResult::WIN;
    player.CountAction("ARENA_BATTLE");
    if (isWon) player.CountAction("ARENA_WIN");

    ChangePoints(player, player.session.Get(kAtStake));
    player.session.Remove(kAtStake);
    const int own = player.Statistic(kPoints), others = opponent->Statistic(kPoints);
    const int change = isWon ? PointsFor(own, others) : -PointsFor(others, own);
    ArenaCompletedResponse answer{.battleResult = request.result,
                                  .playerLPChanged = ChangePoints(player, change)};
    const Entry battle = EstimatedBattle::Log(*opponent, isWon);
    battle->battleId = Utils::RandomLong();
    battle->gameMode = GameMode::ARENA;
    battle->pointChanged = answer.playerLPChanged;
    battle->playerStatistics = request.playerStatistics;
    battle->opponentStatistics = request.opponentStatistics;
    AddToLog(player, battle);
    GiftPack reward;
    if (isWon) reward = ConfigReward::Of("ARENA_VICTORY", static_cast<float>(player.Statistic("stage")));
    AddArenaMedals(reward, player);
    answer.giftPack = Give(player, std::move(reward));

    server.Change(*opponent, [&] {
        answer.opponentLPChanged = ChangePoints(*opponent, -change);
        if (ComputerPlayers::Is(*opponent)) return;
        const Entry defence = EstimatedBattle::Log(player, !isWon);
        defence->battleId = battle->battleId;  // both can watch it
        defence->gameMode = GameMode::ARENA;
        defence->pointChanged = answer.opponentLPChanged;
        defence->playerStatistics = request.opponentStatistics;
        defence->opponentStatistics = request.playerStatistics;
        AddToLog(*opponent, defence);
    });
    answer.playerNewLP = player.Statistic(kPoints);
    answer.opponentNewLP = opponent->Statistic(kPoints);
    answer.battleId = battle->battleId;
    return answer;
}

ArenaBuyTicketResponse BuyTicket(StoredPlayer& player, const ArenaBuyTicketRequest& request) {
    if (request.countTicket > ArenaRules::kMaxTicketsAtOnce) throw Refusal{Error::WRONG_REQUEST};
    Pay(player, "GE", request.countTicket * GameFormula::GemCostBuyArenaTicket);
    GiftPack tickets;
    tickets.AddItem("ARENA_TICKET", request.countTicket);
    return {.giftPack = Give(player, std::move(tickets))};
}

const Answers answers(Enter, Begin, kIdempotent<Complete>, BuyTicket);

// --- Days and seasons

bool IsInArena(const StoredPlayer& player) { return player.Statistic(kPoints) > 0; }

int SeasonOf(DateTime now) {
    return (GameFormula::GetNextDateResetSeasonArena(now) - GameFormula::shiftTimeResetSeasonArena)
               .WholeDays() /
           GameFormula::kDaysOfSeason;
}

/// A day or a season of the arena. Its rewards depend on the ladder at its end. So a player's session keeps
/// the last day and season that have begun for him, and his points at the end of earlier ones.
struct PayoutKeys {
    static constexpr int kKept = 8;  // later ones take the place of older ones
    SavedKey last, points;

    SavedKey PointsAtEndOf(int number) const { return points + number % kKept; }
    /// Notes the points at the end of earlier days or seasons; returns true if `number` is new.
    bool Begin(StoredPlayer& player, int number) const {
        for (int ended = std::max(player.session.Get(last), number - kKept); ended < number; ++ended)
            player.session[PointsAtEndOf(ended)] = PointsOf(player);
        return TryBeginPeriod(number, player.session[last]);
    }
};
const PayoutKeys kDay{SavedKey("arena's last day"), SavedKey("arena's points of day ")},
    kSeason{SavedKey("arena's last season"), SavedKey("arena's points of season ")};

/// Returns the reward for a player's place at the end of a past day or season. Other players may have begun
/// newer ones since.
const ConfigArenaRewardRecord* RewardOf(const StoredPlayer& player, const PayoutKeys& keys, int ended,
                                        GameServer& server) {
    const auto pointsThen = [&, kept = keys.PointsAtEndOf(ended)](const StoredPlayer& other) {
        const int points = PointsOf(other);
        return other.session.Get(keys.last) > ended ? other.session.Get(kept, points) : points;
    };
    return GameConfigManager::configArenaReward->GetConfigByRank(
        server.Players().PlaceOf(player, pointsThen));
}

const SavedKey kPaid("arena's last day paid");

/// Notes the points of past days, before they change.
void BeginDay(StoredPlayer& player) {
    // Older records lack this number, because each day was paid as it began.
    if (!player.session.Contains(kPaid)) player.session[kPaid] = player.session.Get(kDay.last);
    kDay.Begin(player, DayOf(UtcTime::Now()));
}

/// Mails the gems for past days, at most for a week. The place at the end of the first of these days counts
/// for all of them.
const PeriodicUpdate payouts("paid in the arena", DayOf, [](StoredPlayer& player, GameServer& server) {
    constexpr int kMaxDays = 7;
    passSeasons.RunIfDue(player, server);  // only players whose pass is running get medals
    BeginDay(player);
    const int today = DayOf(UtcTime::Now()), last = player.session.Get(kPaid);
    const int days = std::min(today - last, kMaxDays);
    if (!TryBeginPeriod(today, player.session[kPaid]) || last == 0 || days < 1) return;
    if (!IsInArena(player) || ComputerPlayers::Is(player)) return;
    const auto* reward = RewardOf(player, kDay, today - days, server);
    if (!reward) return;
    GiftPack mail{.Name = "UI_MAIL_ARENA_DAY", .Description = "UI_MAIL_ARENA_DAY_TEXT"};
    mail.IncGem(days * reward->gemDailyReward);
    if (DefendingTeams::AsClient(player)->Data.HasGloriusPass())
        mail.IncPrimitiveInt("GLORIUS_POINT", days * reward->medalDailyReward);
    SendMail(player, std::move(mail));
});

/// A new season halves everybody's distance to the points of a beginner. Computer players begin it with their
/// usual points.
const PeriodicUpdateForAll seasons(
    "season of the arena", SeasonOf, [](StoredPlayer& player, GameServer& server) {
        BeginDay(player);
        const int last = player.session.Get(kSeason.last);
        if (!kSeason.Begin(player, SeasonOf(UtcTime::Now()))) return;
        if (last == 0 || !IsInArena(player)) return;  // the first time nothing has ended yet
        int& points = player.statistics[kPoints];
        if (const int number = ComputerPlayers::NumberOf(player)) {
            points = ComputerPlayers::LadderPointsOf(number);
            return;
        }
        if (const auto* reward = RewardOf(player, kSeason, last, server)) {
            GiftPack mail{.Name = "UI_MAIL_ARENA_SEASON", .Description = "UI_MAIL_ARENA_SEASON_TEXT"};
            mail.IncGem(reward->gemSeasonReward);
            SendMail(player, std::move(mail));
        }
        points = ArenaRules::kPointsOfNewcomers + (points - ArenaRules::kPointsOfNewcomers) / 2;
    });

/// Returns a computer player near him on the ladder, a different one for each attack.
StoredPlayer* AttackerOf(const StoredPlayer& player, int attack, GameServer& server) {
    constexpr int kNear = 10;
    std::vector<StoredPlayer*> near = server.Players().Ranking(kPoints, player.Statistic("server"));
    std::erase_if(near, [](const StoredPlayer* other) { return !ComputerPlayers::Is(*other); });
    std::ranges::stable_sort(near, {}, [&](const StoredPlayer* other) {
        return std::abs(other->Statistic(kPoints) - player.Statistic(kPoints));
    });
    const int count = std::min(kNear, static_cast<int>(near.size()));
    if (count == 0) return nullptr;
    const int day = DayOf(UtcTime::Now());
    return near[(ComputerPlayers::Choose(player, "attacked", day, count) + attack) % count];
}

const SavedKey kAttacked("arena's last day attacked");

/// Twice a day a computer player attacks the player's defence. The log dates it to the last hours.
const PeriodicUpdate attacks("attacked in the arena", DayOf, [](StoredPlayer& player, GameServer& server) {
    constexpr int kAttacks = 2;
    if (!IsInArena(player) || ComputerPlayers::Is(player)) return;
    // The payouts depend on the points from before.
    payouts.RunIfDue(player, server);
    seasons.RunIfDue(player, server);
    if (!TryBeginPeriod(DayOf(UtcTime::Now()), player.session[kAttacked])) return;
    const HeroTeam own = DefendingTeams::Of(player, GameMode::ARENA)[0];
    if (own.empty()) return;
    for (int attack = 0; attack < kAttacks; ++attack) {
        const StoredPlayer* attacker = AttackerOf(player, attack, server);
        if (!attacker) return;
        const HeroTeam others = DefendingTeams::Of(*attacker, GameMode::ARENA)[0];
        const bool isHeld = DefendingTeams::PowerOf(own) >= DefendingTeams::PowerOf(others);
        const int points = player.Statistic(kPoints), theirs = attacker->Statistic(kPoints);
        const Entry battle = EstimatedBattle::Log(*attacker, isHeld);
        battle->gameMode = GameMode::ARENA;
        battle->time -= (kAttacks - attack) * UtcTime::SECOND_IN_HOUR;
        battle->pointChanged =
            ChangePoints(player, isHeld ? PointsFor(points, theirs) : -PointsFor(theirs, points));
        battle->playerStatistics = EstimatedBattle::Figures(own, others, isHeld);
        battle->opponentStatistics = EstimatedBattle::Figures(others, own, !isHeld);
        AddToLog(player, battle);
    }
});

}  // namespace
}  // namespace talvenor::backend
