#include "ClanWars.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "ComputerPlayers.h"
#include "DefendingTeams.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "foundation/UtcTime.h"
#include "model/battle/GameMode.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigReward.h"
#include "model/data/ClientDataPlayer.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/ClanWarMessages.h"

namespace talvenor::backend {
namespace {

using Base = ClanTowerDefenseBasePlayer;

constexpr int kMonday = 1, kTuesday = 2;

/// Gives each tower as many bases as its configuration says. New bases have all their conquest points.
void Build(ClanWar& war) {
    bool isBuilt = true;
    for (const ClanTowerConfig& tower : ConfigClanWar::ClanTowerConfig()) {
        auto& bases = war.listTowerDefenseStatus[tower.tower];
        while (bases.Count() < tower.maxBase) {
            bases.push_back(std::make_shared<Base>());
            bases.back()->id = bases.Count();
            isBuilt = false;
        }
    }
    if (!isBuilt) war.ResetTowerDefenseBase();
}

int ConquestPointsOf(int tower) {
    const auto* rules = ConfigClanWar::GetTowerBase(tower);
    return rules ? rules->conquestPoint : 0;
}

void Free(Base& base) {
    base.memberAssigned = nullptr;
    base.listHeroes = kEmpty;
}

}  // namespace

// --- The calendar

int ClanWars::WeekAt(DateTime now) {
    static const int before = WeekOf(DateTime::Of(2019, 12, 30));
    return WeekOf(now) - before;
}

int ClanWars::FightAt(DateTime now) {
    const int fight = ClanWar::FightIndexOn(now);
    return fight < 0 ? FightAt(now.AddDays(-1)) : 3 * WeekAt(now) + fight;
}

bool ClanWars::IsBattleDay(DateTime day) {
    const int fight = ClanWar::FightIndexOn(day);
    return fight >= 0 && fight == ClanWar::FightIndexOn(day.AddDays(-1));
}

void ClanWars::ResetForNextFight(StoredPlayer& player) {
    auto war = player.Section<PlayerClanWar>();
    const DateTime now = UtcTime::Now();
    // Clients only show the clan's result if it isn't older than the player's own. So a new player needs a
    // result as well. Its date must not be in the future, which happens if the clock was ahead.
    if (!war.warResult || war.warResult->dtUpdate > now) {
        war.warResult = std::make_shared<ClanWarResult>(ClanWarResult{.dtUpdate = now});
        player.SetSection(war);
    }
    DateTime next = now.Date().AddDays(1);
    while (FightAt(next) == FightAt(now)) next = next.AddDays(1);
    if (war.nextResetSession == next) return;
    war.nextResetSession = next;
    war.warTicker = kTickets;
    war.listTowerDefBaseHadFight = kEmpty;
    // All heroes are alive again, and those of the last attack keep their slots.
    const auto fought = std::exchange(war.listHeroes, kEmpty);
    const auto client = fought.empty() ? nullptr : DefendingTeams::AsClient(player);
    for (const auto& hero : fought) {
        if (!hero || hero->idx < 0) continue;
        const auto fresh = client->GetBattleHeroInfo(hero->instanceId, GameMode::CLAN_WAR);
        if (!fresh) continue;
        fresh->idx = hero->idx;
        fresh->listGearEquipped = kEmpty;
        war.listHeroes.push_back(fresh);
    }
    player.SetSection(war);
}

StoredClan* ClanWars::EnemyOf(const StoredClan& clan, DateTime day) const {
    const Text enemy = clan.war.isOn ? WarOf(clan).OpponentOn(day) : Text("");
    return enemy.empty() ? nullptr : clans_.Find(enemy);
}

// --- Messages to the clans

void ClanWars::Push(const StoredClan& clan) const {
    if (std::ranges::none_of(clan.clan.members, [&](const auto& member) {
            const StoredPlayer* player = clans_.PlayerOf(*member);
            return player && player->isOnline;
        }))
        return;
    ClanWarUpdateMessageServer news{.clanWar = clan.clan.clanWar};
    const DateTime now = UtcTime::Now();
    if (const StoredClan* enemy = IsBattleDay(now) ? EnemyOf(clan, now) : nullptr)
        news.opponentBattleData =
            std::make_shared<ClanOpponentBattleData>(WarOf(*enemy).ToClanOpponentBattleData());
    clans_.Push(clan, news);
}

void ClanWars::Change(StoredClan& clan, const std::function<void()>& change) const {
    clans_.Change(clan, change);
    Push(clan);
}

/// Tells a clan in its chat how an attack by or on a real player has ended.
void ClanWars::ReportAttack(StoredClan& clan, EClanSystemMessage kind, const ClanPlayer& member,
                            const ClanPlayer& other, bool isWon, int64_t time) {
    if (ComputerPlayers::Is(clans_.PlayerOf(member))) return;
    const ClanWarResultData result{.result = isWon ? BattleResult::WIN : BattleResult::LOSE,
                                   .senderName = member.displayName,
                                   .targetName = other.displayName};
    clans_.Push(clan, Clans::AddToHistory(clan, {.senderId = member.playFabId,
                                                 .createAt = time,
                                                 .sysMsg = kind,
                                                 .customData = ToJson(result)}));
}

// --- Attacks

ClanWars::Gain ClanWars::Attack(StoredClan& clan, const StoredPlayer& attacker, int tower, Base& base,
                                std::shared_ptr<PFBattleLogInfo> log) {
    constexpr int kPointsOfWin = 100, kMaxLogs = 100;
    StoredClan& enemy = *EnemyOf(clan, UtcTime::ConvertFromUnixTimestamp(static_cast<double>(log->time)));
    const bool isWon = log->isPlayerWin;
    Gain gain;
    if (isWon) {
        ++base.numDefFailed;
        gain.points = std::min(kPointsOfWin, base.conquestPoint);
        base.conquestPoint -= gain.points;
        if (base.conquestPoint < 1 && base.status == ClanTowerStatus::ALIVE) {
            base.status = ClanTowerStatus::DESTROYED;
            if (WarOf(enemy).CountDefenseBaseAlive(tower) == 0) gain.points += ConquestPointsOf(tower);
        }
    } else {
        ++base.numDefSuccess;
    }
    gain.left = base.conquestPoint;
    WarOf(clan).conquestPoint += gain.points;

    ClanWarLog entry{.towerId = tower,
                     .playerAtk = std::make_shared<ClanPlayer>(),
                     .playerDef = std::make_shared<ClanPlayer>(*base.memberAssigned),
                     .battleLog = std::move(log),
                     .isPlayerAttack = true};
    Clans::CopyPlayerData(attacker, *entry.playerAtk);
    for (StoredClan* side : {&clan, &enemy}) {
        entry.isPlayerAttack = side == &clan;
        auto& logs = side->war.logs;
        logs.insert(logs.begin(), std::make_shared<ClanWarLog>(entry));
        if (logs.Count() > kMaxLogs) logs.pop_back();
    }
    const int64_t time = entry.battleLog->time;
    ReportAttack(clan, EClanSystemMessage::PLAYER_ATTACK_CLAN_WAR, *entry.playerAtk, *entry.playerDef, isWon,
                 time);
    ReportAttack(enemy, EClanSystemMessage::PLAYER_DEFEND_CLAN_WAR, *entry.playerDef, *entry.playerAtk,
                 !isWon, time);
    return gain;
}

void ClanWars::UpdateDefenders(const StoredClan& clan) const {
    for (const auto& [tower, bases] : WarOf(clan).listTowerDefenseStatus)
        for (const auto& base : bases) {
            const StoredPlayer* player =
                base->memberAssigned ? clans_.PlayerOf(*base->memberAssigned) : nullptr;
            if (!player || ComputerPlayers::Is(player))
                continue;  // AssignToBase renews the teams of computer players
            const auto client = DefendingTeams::AsClient(*player);
            for (auto& hero : base->listHeroes) {
                const auto grown =
                    hero ? client->GetUsableBattleHeroInfo(hero->instanceId, GameMode::CLAN_WAR) : nullptr;
                if (!grown) continue;
                grown->idx = hero->idx;
                hero = grown;
            }
        }
}

void ClanWars::Leave(StoredClan& clan, const Text& playerId) {
    const auto base = WarOf(clan).GetOwnTowerDefenseBaseByMemberId(playerId);
    if (!base || IsBattleDay(UtcTime::Now())) return;
    Free(*base);
    Push(clan);
}

// --- The course of the war

std::set<StoredClan*> ClanWars::Update(const ClanList& clans) {
    constexpr int kWeek = 7;
    const DateTime now = UtcTime::Now();
    for (StoredClan* clan : clans) {
        if (clan->war.upTo == DateTime()) Join(*clan, now);
        clan->war.upTo = std::min(clan->war.upTo, now);  // the clock may have been set back
    }
    const auto next = [&](DateTime after) {  // clans may have been saved at different times
        DateTime first = now;
        for (const StoredClan* clan : clans)
            if (clan->war.upTo > after) first = std::min(first, clan->war.upTo);
        return first;
    };
    for (DateTime from = next({}); from < now;) {
        const DateTime midnight = from.Date().AddDays(1), to = std::min(midnight, next(from));
        ClanList due;
        std::ranges::copy_if(clans, std::back_inserter(due),
                             [&](const StoredClan* clan) { return clan->war.upTo <= from; });
        PlayForComputerPlayers(due, from, to);
        if (to == midnight) BeginDay(due, to);
        from = to;
        // If nobody has played for weeks, only the last week is worked out.
        if (const int weeks = (now - from).WholeDays() / kWeek;
            weeks > 1 && from == midnight && from.DayOfWeek() == kMonday)
            from = from.AddDays(kWeek * (weeks - 1));
        for (StoredClan* clan : due) clan->war.upTo = from;
    }
    for (const StoredClan* clan : changed_) Push(*clan);
    return std::exchange(changed_, {});
}

/// Gives a clan of computer players points from past seasons, as if it had always taken part. A clan that was
/// founded by a real player begins next Tuesday.
void ClanWars::Join(StoredClan& clan, DateTime now) {
    constexpr int kDaysOfWeek = 7, kDaysOfSeason = 4 * kDaysOfWeek, kSeasons = 3;
    clan.war.upTo = now.Date().AddDays(-((now.DayOfWeek() - kMonday + kDaysOfWeek) % kDaysOfWeek));
    clan.war.season = SeasonAt(now);
    const StoredPlayer* master = clan.house ? clans_.PlayerOf(*clan.clan.members[0]) : nullptr;
    if (!master) return;
    for (int ago = kSeasons; ago > 0; --ago) {
        const int season = SeasonAt(now.AddDays(-ago * kDaysOfSeason));
        const int points = 2000 + 100 * ComputerPlayers::Choose(*master, "season", season, 30);
        clan.war.seasons[season] = points;
        WarOf(clan).totalConquestPoint += points;
    }
}

void ClanWars::BeginDay(const ClanList& clans, DateTime day) {
    constexpr int kSeasonsKept = 12;
    if (IsBattleDay(day.AddDays(-1))) EndFight(clans, day);
    for (StoredClan* clan : clans) {
        StoredWar& war = clan->war;
        if (const int season = std::exchange(war.season, SeasonAt(day)); season != war.season) {
            if (season) war.seasons[season] = WarOf(*clan).seasonPoint;
            while (war.seasons.Count() > kSeasonsKept) war.seasons.Remove(war.seasons.At(0).first);
            WarOf(*clan).seasonPoint = 0;
            war.results = kEmpty;
        }
    }
    if (day.DayOfWeek() == kTuesday) BeginWeek(clans);
    if (!IsBattleDay(day) && ClanWar::FightIndexOn(day) >= 0) MatchEnemies(clans, day);
    for (StoredClan* clan : clans) {
        if (!clan->war.isOn) continue;
        changed_.insert(clan);
        for (auto& [tower, bases] : WarOf(*clan).listTowerDefenseStatus)
            for (const auto& base : bases)
                if (base->memberAssigned && !clan->clan.FindMemberById(base->memberAssigned->playFabId))
                    Free(*base);
        UpdateDefenders(*clan);
        if (IsBattleDay(day)) BeginBattle(*clan, day);
    }
}

/// Begins a week of the war. Clans take part if their level and number of members are high enough.
void ClanWars::BeginWeek(const ClanList& clans) {
    for (StoredClan* clan : clans) {
        clan->war.isOn = clan->Info().level >= ConfigClanWar::ClanLevelRequired() &&
                         clan->clan.members.Count() >= ConfigClanWar::ClanMemberRequired();
        clan->war.chat.Clear();
        WarOf(*clan).opponentClanIds = kEmpty;
        Build(WarOf(*clan));
        changed_.insert(clan);
    }
}

/// Pairs clans of similar strength that haven't met this week. If their number is odd, one clan gets no
/// enemy: if possible a clan without real players, and among several the one whose last pause was longest
/// ago.
void ClanWars::MatchEnemies(ClanList clans, DateTime day) {
    std::erase_if(clans, [](const StoredClan* clan) { return !clan->war.isOn; });
    if (clans.size() % 2) {
        const auto idle = std::ranges::min_element(clans, {}, [&](const StoredClan* clan) {
            const bool isPlayed = std::ranges::any_of(clan->clan.members, [&](const auto& one) {
                return !ComputerPlayers::Is(clans_.PlayerOf(*one));
            });
            return std::pair(isPlayed, clan->war.satOut);
        });
        (*idle)->war.satOut = FightAt(day);
        WarOf(**idle).opponentClanIds.push_back("");
        clans.erase(idle);
    }
    while (!clans.empty()) {
        ClanWar& war = WarOf(*clans.back());
        const Text id = clans.back()->Id();
        clans.pop_back();
        const auto enemy = std::ranges::min_element(clans, {}, [&](const StoredClan* other) {
            return std::pair(std::ranges::count(war.opponentClanIds, other->Id()),
                             std::abs(WarOf(*other).totalConquestPoint - war.totalConquestPoint));
        });
        war.opponentClanIds.push_back((*enemy)->Id());
        WarOf(**enemy).opponentClanIds.push_back(id);
        clans.erase(enemy);
    }
}

/// Begins a battle day for a clan. The enemy's undefended towers count as conquered from the start.
void ClanWars::BeginBattle(StoredClan& clan, DateTime day) {
    ClanWar& war = WarOf(clan);
    war.ResetTowerDefenseBase();
    war.conquestPoint = war.ticketUsed = 0;
    war.totalWarTicket = kTickets * war.CountMemberAssigned();
    war.listPlayerJoined = kEmpty;
    for (const auto& [tower, bases] : war.listTowerDefenseStatus)
        for (const auto& base : bases)
            if (base->memberAssigned) war.listPlayerJoined.push_back(base->memberAssigned->playFabId);
    clan.war.logs = kEmpty;
    if (const StoredClan* enemy = EnemyOf(clan, day))
        for (const int tower : WarOf(*enemy).CountTowerBaseNotAssigned())
            war.conquestPoint += ConquestPointsOf(tower);
}

void ClanWars::EndFight(const ClanList& clans, DateTime day) {
    const auto rowOf = [](const StoredClan& clan) {
        auto row = std::make_shared<ClanLeaderboard>(clan.clan.ToClanLeaderboard());
        row->conquestPoint = WarOf(clan).conquestPoint;
        return row;
    };
    for (StoredClan* clan : clans) {
        const StoredClan* enemy = EnemyOf(*clan, day.AddDays(-1));
        if (!enemy) continue;
        ClanWar& war = WarOf(*clan);
        const int own = war.conquestPoint, others = WarOf(*enemy).conquestPoint;
        const int league = ConfigClanWar::GetLeagueIdByConquestPoint(war.totalConquestPoint);
        war.lastConquestPointOnBattle = own;
        war.totalConquestPoint += own;
        war.seasonPoint += own;
        const int newLeague = ConfigClanWar::GetLeagueIdByConquestPoint(war.totalConquestPoint);
        war.warResult =
            std::make_shared<ClanWarResult>(ClanWarResult{.result = own > others   ? BattleResult::WIN
                                                                    : own < others ? BattleResult::LOSE
                                                                                   : BattleResult::NONE,
                                                          .weekSession = WeekAt(day),
                                                          .newLeagueId = newLeague > league ? newLeague : 0,
                                                          .playerData = rowOf(*clan),
                                                          .opponentData = rowOf(*enemy),
                                                          .dtUpdate = day});
        clan->war.results.insert(clan->war.results.begin(), war.warResult);
        Reward(*clan, *war.warResult);
    }
}

static const SavedKey kWarPaid("clan war paid");

/// Mails a reward to every member who has held a base.
void ClanWars::Reward(StoredClan& clan, const ClanWarResult& result) {
    const float ratio = ConfigClanWar::GetRatioByConquestPoint(WarOf(clan).totalConquestPoint);
    GiftPack mail = ConfigReward::Of(result.result == BattleResult::WIN    ? "CLAN_WAR_WON"
                                     : result.result == BattleResult::LOSE ? "CLAN_WAR_LOST"
                                                                           : "CLAN_WAR_DRAWN",
                                     ratio);
    mail.Name = "UI_MAIL_CLAN_WAR";
    mail.Description = "UI_MAIL_CLAN_WAR_TEXT";
    for (const Text& id : WarOf(clan).listPlayerJoined)
        clans_.PayOnce(id, kWarPaid, FightAt(result.dtUpdate.AddDays(-1)), mail);
}

}  // namespace talvenor::backend
