#include <algorithm>
#include <set>

#include "BegunBattle.h"
#include "ClanMembership.h"
#include "ClanWars.h"
#include "DefendingTeams.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "foundation/Utils.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigReward.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/ClanActivity.h"

// What members do in the war between clans. Its course is in ClanWars.

namespace talvenor::backend {
namespace {

using Base = std::shared_ptr<ClanTowerDefenseBasePlayer>;
using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

// Session keys for the battle that the player has begun.
const SavedKey kFight("war: fight"), kAttackedBase("war: base");
int BaseKey(int tower, int base) { return 100 * tower + base; }

ClanWar& WarOf(const StoredClan& clan) { return *clan.clan.clanWar; }

Base BaseOf(const StoredClan& clan, int tower, int id) {
    if (!ConfigClanWar::CheckValidTowerDefBase(tower, id))
        throw Refusal{Error::CLAN_WAR_TOWER_DEF_BASE_INVALID};
    const Base base = WarOf(clan).GetOwnTowerDefenseBase(tower, id);
    if (!base) throw Refusal{Error::CLAN_WAR_DEFENSE_BASE_NOT_FOUND};
    return base;
}

// --- Teams on the clan's own bases

/// Throws a Refusal if the clan isn't in the war, or if the battle day has begun, because teams can't be
/// moved then.
void CheckPreparing(const StoredClan& clan) {
    if (!clan.war.isOn || ClanWars::IsBattleDay(UtcTime::Now())) throw Refusal{Error::CLAN_WAR_PHASE_INVALID};
}
/// Throws a Refusal if the member may not move this team. Members may move their own team, leaders any.
void CheckMayMove(const ClanMember& me, const Base& base) {
    if (!base->memberAssigned) throw Refusal{Error::CLAN_WAR_DEFENSE_BASE_NOT_ASSIGN};
    if (base->memberAssigned->playFabId != me.playFabId && me.role < ClanRoleType::DEPUTY)
        throw Refusal{Error::CLAN_MEMBER_PERMISSION_DENIED};
}

/// Returns the heroes that the client has sent, with their real values.
Heroes TeamOf(const StoredPlayer& player, const Heroes& sent) {
    const auto client = DefendingTeams::AsClient(player);
    Heroes team = kEmpty;
    std::set<int> slots, ids;
    for (const auto& hero : sent) {
        if (!hero) continue;
        if (hero->idx < 0 || hero->idx >= QEVGameConst::MAX_HERO_EACH_SIDE || !slots.insert(hero->idx).second)
            throw Refusal{Error::FORMATION_INVALID};
        const auto own = client->GetUsableBattleHeroInfo(hero->instanceId, GameMode::CLAN_WAR);
        if (!own) throw Refusal{Error::FORMATION_HERO_NOT_FOUND};
        if (!ids.insert(own->id).second) throw Refusal{Error::FORMATION_HERO_DUPLICATE};
        own->idx = hero->idx;
        team.push_back(own);
    }
    if (team.empty()) throw Refusal{Error::CLAN_WAR_FORMATION_EMPTY};
    return team;
}

ClanWarAssignDefenseBaseResponse Assign(StoredPlayer& player, const ClanWarAssignDefenseBaseRequest& request,
                                        GameServer& server) {
    const auto [clans, clan, me] = MembershipOf(player, server);
    CheckPreparing(clan);
    const Base base = BaseOf(clan, request.tower, request.defenseBase);
    const Base own = WarOf(clan).GetOwnTowerDefenseBaseByMemberId(player.id);
    if (own ? own != base : base->memberAssigned != nullptr)
        throw Refusal{Error::CLAN_WAR_MEMBER_HAD_ASSIGNED};
    ClanWars(server).Change(clan, [&] {
        base->listHeroes = TeamOf(player, request.listHeroes);
        base->memberAssigned = std::make_shared<ClanPlayer>();
        Clans::CopyPlayerData(player, *base->memberAssigned);
    });
    return {};
}

/// Moves a team to a free base, or swaps two teams.
ClanWarSwitchAssignBaseResponse Switch(StoredPlayer& player, const ClanWarSwitchAssignBaseRequest& request,
                                       GameServer& server) {
    const auto [clans, clan, me] = MembershipOf(player, server);
    CheckPreparing(clan);
    const Base from = BaseOf(clan, request.tower, request.defenseBase);
    const Base to = BaseOf(clan, request.towerTarget, request.defenseBaseTarget);
    CheckMayMove(me, from);
    if (to->memberAssigned) CheckMayMove(me, to);
    ClanWars(server).Change(clan, [&] {
        std::swap(from->memberAssigned, to->memberAssigned);
        std::swap(from->listHeroes, to->listHeroes);
    });
    return {};
}

ClanWarWithdrawResponse Withdraw(StoredPlayer& player, const ClanWarWithdrawRequest& request,
                                 GameServer& server) {
    const auto [clans, clan, me] = MembershipOf(player, server);
    CheckPreparing(clan);
    const Base base = BaseOf(clan, request.tower, request.defenseBase);
    CheckMayMove(me, base);
    ClanWars(server).Change(clan, [&] {
        base->memberAssigned = nullptr;
        base->listHeroes = kEmpty;
    });
    return {};
}

// --- Attacks

/// Counts the heroes of an attack as dead until it has ended, or else a player who is losing could close the
/// game and keep them. Heroes who died earlier leave their slots, so that a victory doesn't revive them.
void SendOut(const PlayerClanWar& war) {
    for (const auto& hero : war.listHeroes) {
        if (!hero || hero->idx < 0) continue;
        if (hero->status == HeroStatus::DIED) hero->idx = -1;
        hero->status = HeroStatus::DIED;
    }
}

/// Begins an attack. It uses up a ticket, and the base counts as attacked, however the battle ends.
ClanWarBattleBeginResponse Begin(StoredPlayer& player, const ClanWarBattleBeginRequest& request,
                                 GameServer& server) {
    const auto [clans, clan, me] = MembershipOf(player, server);
    const DateTime now = UtcTime::Now();
    if (!ClanWars::IsBattleDay(now)) throw Refusal{Error::CLAN_WAR_PHASE_INVALID};
    const StoredClan* enemy = ClanWars(server).EnemyOf(clan, now);
    if (!enemy) throw Refusal{Error::CLAN_WAR_OPPONENT_NOT_FOUND};
    if (!WarOf(clan).IsMemberAssigned(player.id)) throw Refusal{Error::CLAN_WAR_MEMBER_NOT_ASSIGNED};
    const Base base = BaseOf(*enemy, request.tower, request.defenseBase);
    if (!base->memberAssigned) throw Refusal{Error::CLAN_WAR_DEFENSE_BASE_EMPTY};
    if (base->status == ClanTowerStatus::DESTROYED) throw Refusal{Error::CLAN_WAR_DEFENSE_BASE_HAD_DESTROYED};
    auto war = player.Section<PlayerClanWar>();
    auto& fought = war.listTowerDefBaseHadFight[request.tower];
    if (fought.Contains(request.defenseBase)) throw Refusal{Error::CLAN_WAR_DEFENSE_BASE_HAD_FIGHTED};
    if (war.warTicker < 1) throw Refusal{Error::CLAN_WAR_TICKET_NOT_ENOUGH};
    if (std::ranges::none_of(war.listHeroes, [](const auto& hero) {
            return hero && hero->idx >= 0 && hero->status == HeroStatus::ALIVE;
        }))
        throw Refusal{Error::CLAN_WAR_FORMATION_EMPTY};
    fought.push_back(request.defenseBase);
    --war.warTicker;
    SendOut(war);
    player.SetSection(war);
    player.SuppressPush(SyncEntityName::CLAN_WAR);  // for the client, they are alive while they fight
    player.session[kFight] = ClanWars::FightAt(now);
    player.session[kAttackedBase] = BaseKey(request.tower, request.defenseBase);
    BegunBattle::Begin(player, GameMode::CLAN_WAR);
    ClanWars(server).Change(clan, [&] { ++WarOf(clan).ticketUsed; });
    return {.battleId = Utils::RandomLong()};
}

/// Heroes who have died stay dead until the next fight; all others are healed. After a defeat all of them are
/// dead.
void ApplyLosses(PlayerClanWar& war, const Heroes& after, bool isWon) {
    for (const auto& hero : war.listHeroes) {
        if (!hero || hero->idx < 0) continue;
        const bool hasFallen = std::ranges::any_of(after, [&](const auto& one) {
            return one && one->instanceId == hero->instanceId && one->status == HeroStatus::DIED;
        });
        hero->status = isWon && !hasFallen ? HeroStatus::ALIVE : HeroStatus::DIED;
        if (hero->status == HeroStatus::ALIVE) continue;
        hero->hpPercent = 0;
        hero->mana = 0;
    }
}

ClanWarBattleCompletedResponse Complete(StoredPlayer& player, const ClanWarBattleCompletedRequest& request,
                                        GameServer& server) {
    BegunBattle::End(player, GameMode::CLAN_WAR);
    if (player.session.Get(kAttackedBase) != BaseKey(request.tower, request.defenseBase))
        throw Refusal{Error::CLAN_WAR_TOWER_DEF_BASE_INVALID};
    const bool isWon = request.result == BattleResult::WIN;
    StoredClan* clan = server.AllClans().Of(player);
    if (!clan) return {};  // he has left it since
    const DateTime now = UtcTime::Now();
    ClanWars wars(server);
    StoredClan* enemy = ClanWars::IsBattleDay(now) ? wars.EnemyOf(*clan, now) : nullptr;
    const bool isInTime = enemy && player.session.Get(kFight) == ClanWars::FightAt(now);

    const float ratio = ConfigClanWar::GetRatioByConquestPoint(WarOf(*clan).totalConquestPoint);
    const char* outcome = isWon ? "CLAN_WAR_ATTACK_WON" : "CLAN_WAR_ATTACK_LOST";
    player.Grant(ConfigReward::Of(outcome, ratio));
    const int prestige =
        static_cast<int>(static_cast<float>(ConfigReward::RowOf(outcome).rewardMap.Get("PRESTIGE")) * ratio);
    player.Edit<PlayerClanWar>([&](auto& war) {
        war.prestigePoint += prestige;
        if (isInTime) ApplyLosses(war, request.listHeroesStatus, isWon);
    });
    // The fight between the clans may have ended during this battle, which then only pays the player.
    if (!isInTime) return {.rewardPrestigePoint = prestige};

    const Base base = BaseOf(*enemy, request.tower, request.defenseBase);
    if (!base->memberAssigned) return {.rewardPrestigePoint = prestige};
    const auto log = request.battleLog ? request.battleLog : std::make_shared<PFBattleLogInfo>();
    log->isPlayerWin = isWon;
    log->gameMode = GameMode::CLAN_WAR;
    log->time = UtcTime::CurrentSeconds();
    ClanWars::Gain gain;
    const auto attack = [&] { gain = wars.Attack(*clan, player, request.tower, *base, log); };
    wars.Change(*clan, [&] { wars.Change(*enemy, attack); });
    return {.rewardPrestigePoint = prestige,
            .rewardConquestPoint = gain.points,
            .defBaseConquestPoint = gain.left};
}

// --- Data for the screens

ClanWarGetDataResponse GetData(StoredPlayer& player, const ClanWarGetDataRequest&, GameServer& server) {
    const auto [clans, clan, me] = MembershipOf(player, server);
    const ClanWars wars(server);
    const DateTime now = UtcTime::Now();
    StoredClan* enemy = wars.EnemyOf(clan, now);
    clans.RefreshPlayerData(clan);
    for (const StoredClan* side : {&clan, enemy})
        if (side && !ClanWars::IsBattleDay(now)) wars.UpdateDefenders(*side);
    ClanWarGetDataResponse answer{.playerData = clan.clan.clanWar,
                                  .chatHistory = std::make_shared<ClanChatHistory>(clan.war.chat)};
    if (enemy)
        answer.opponentData =
            std::make_shared<ClanOpponent>(ClanOpponent{.id = enemy->Id(),
                                                        .name = enemy->Info().name,
                                                        .level = enemy->Info().level,
                                                        .badge = enemy->Info().badge,
                                                        .clanWar = enemy->clan.clanWar,
                                                        .members = enemy->clan.ToListClanPlayer()});
    return answer;
}

void SortByPoints(List<std::shared_ptr<ClanLeaderboard>>& rows) {
    constexpr int kMax = 100;
    std::ranges::stable_sort(rows, std::greater(), [](const auto& row) { return row->conquestPoint; });
    if (rows.Count() > kMax) rows.resize(kMax);
}

/// Returns the clans in the order of their points in this season.
ClanWarGetLeaderboardResponse GetLeaderboard(StoredPlayer& player, const ClanWarGetLeaderboardRequest&,
                                             GameServer& server) {
    ClanWarGetLeaderboardResponse answer{.data = kEmpty};
    for (const StoredClan* clan : server.AllClans().On(player.Statistic("server")))
        if (clan->war.isOn || WarOf(*clan).seasonPoint > 0)
            answer.data.push_back(std::make_shared<ClanLeaderboard>(clan->clan.ToClanLeaderboard()));
    SortByPoints(answer.data);
    return answer;
}

/// Returns the best results of past seasons.
ClanWarGetHallOfFameResponse GetHallOfFame(StoredPlayer& player, const ClanWarGetHallOfFameRequest&,
                                           GameServer& server) {
    ClanWarGetHallOfFameResponse answer{.data = kEmpty};
    for (const StoredClan* clan : server.AllClans().On(player.Statistic("server")))
        for (const auto& [season, points] : clan->war.seasons) {
            if (points <= 0) continue;
            auto row = std::make_shared<ClanLeaderboard>(clan->clan.ToClanLeaderboard());
            row->conquestPoint = points;
            answer.data[season].push_back(row);
        }
    for (auto& [season, rows] : answer.data) SortByPoints(rows);
    return answer;
}

ClanWarGetLogMemberStatusResponse GetMembers(StoredPlayer& player, const ClanWarGetLogMemberStatusRequest&,
                                             GameServer& server) {
    const auto [clans, clan, me] = MembershipOf(player, server);
    ClanWarGetLogMemberStatusResponse answer{.data = kEmpty};
    for (const auto& [tower, bases] : WarOf(clan).listTowerDefenseStatus)
        for (const Base& base : bases) {
            if (!base->memberAssigned) continue;
            const auto status = std::make_shared<ClanWarMemberStatus>(
                ClanWarMemberStatus{.tower = tower,
                                    .defBase = base->id,
                                    .memberAssigned = base->memberAssigned,
                                    .conquestPoint = base->conquestPoint,
                                    .maxConquestPoint = base->maxConquestPoint});
            for (const auto& log : clan.war.logs) {
                const bool isAttack = log->isPlayerAttack, hasAttackerWon = log->battleLog->isPlayerWin;
                if ((isAttack ? log->playerAtk : log->playerDef)->playFabId !=
                    base->memberAssigned->playFabId)
                    continue;
                ++(isAttack ? (hasAttackerWon ? status->numWinAtk : status->numLoseAtk)
                            : (hasAttackerWon ? status->numLoseDef : status->numWinDef));
            }
            answer.data.push_back(status);
        }
    return answer;
}

ClanWarGetWarLogResponse GetLog(StoredPlayer& player, const ClanWarGetWarLogRequest& request,
                                GameServer& server) {
    ClanWarGetWarLogResponse answer{.data = MembershipOf(player, server).clan.war.logs};
    std::erase_if(answer.data,
                  [&](const auto& log) { return request.towerId != 0 && log->towerId != request.towerId; });
    return answer;
}

ClanWarGetWarResultResponse GetResults(StoredPlayer& player, const ClanWarGetWarResultRequest&,
                                       GameServer& server) {
    return {.data = MembershipOf(player, server).clan.war.results};
}

/// Notes that the player has seen the last result. The noted time is a second later, because the client shows
/// results that aren't older.
ClanWarUpdateWarResultResponse MarkResultSeen(StoredPlayer& player, const ClanWarUpdateWarResultRequest&,
                                              GameServer& server) {
    const auto& result = WarOf(MembershipOf(player, server).clan).warResult;
    if (!result) return {};
    player.Edit<PlayerClanWar>([&](auto& war) {
        war.warResult = std::make_shared<ClanWarResult>(*result);
        war.warResult->dtUpdate = result->dtUpdate.AddSeconds(1);
    });
    return {};
}

ClanWarSendChatResponse Chat(StoredPlayer& player, const ClanWarSendChatRequest& request,
                             GameServer& server) {
    const auto [clans, clan, me] = MembershipOf(player, server);
    const ClanWarChatMessageServer news{
        .contents =
            MakeChatLines(clans, clan, player, std::string(request.GetValidMessage()), request.emote)};
    clans.Change(clan, [&] { clan.war.chat.AddMessages(news.contents); });
    clans.Push(clan, news);
    return {};
}

const PeriodicUpdate fightsAnew("fight of the clans", ClanWars::FightAt, [](StoredPlayer& player) {
    if (!player.Section<ClanPersistenceInfo>().id.empty()) ClanWars::ResetForNextFight(player);
});

const Answers answers(Assign, Switch, Withdraw, Begin, kIdempotent<Complete>, GetData, GetLeaderboard,
                      GetHallOfFame, GetMembers, GetLog, GetResults, MarkResultSeen, Chat);

}  // namespace
}  // namespace talvenor::backend
