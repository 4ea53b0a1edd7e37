#include "Formations.h"

#include <algorithm>
#include <array>
#include <set>
#include <span>

#include "Answers.h"
#include "ChangeHandler.h"
#include "DefendingTeams.h"
#include "GrandTournamentSeason.h"
#include "TrailAscension.h"
#include "engine/describe/Equal.h"
#include "engine/values/FindBy.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/SyncEntityName.h"
#include "model/data/TeamRecords.h"
#include "model/heroes/Mercenaries.h"
#include "model/modes/CastleLordInfo.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/TowerGate.h"
#include "model/net/messages/CastleLordMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/pvp/PvpRules.h"
#include "model/social/ClanWar.h"

namespace talvenor::backend {
namespace {

using Team = Map<int, Text>;

using Entity = SyncEntityName;

/// Refuses teams with invalid slots, with the same hero twice (even as two copies), with more than one rented
/// hero, or with heroes whom the player can't send.
void Check(const StoredPlayer& player, std::span<const Team> teams, GameMode mode,
           TowerRace tower = TowerRace::Normal) {
    const auto client = DefendingTeams::AsClient(player);
    std::set<int> heroes;
    TowerGate gate(mode == GameMode::TOWER ? tower : TowerRace::Normal);
    int rented = 0;
    for (const Team& team : teams)
        for (const auto& [slot, id] : team) {
            if (slot < 0 || slot >= QEVGameConst::MAX_HERO_EACH_SIDE) throw Refusal{Error::FORMATION_INVALID};
            if (id.empty()) continue;
            const auto hero = client->GetUsableBattleHeroInfo(id, mode, tower);
            const auto* row = hero ? GameConfigManager::configHero->GetConfigRecordById(hero->id) : nullptr;
            if (!row) throw Refusal{Error::FORMATION_HERO_NOT_FOUND};
            if (!heroes.insert(row->id).second) throw Refusal{Error::FORMATION_HERO_DUPLICATE};
            if (RentMercenarySlot::IsMercenary(id) && ++rented > 1) throw Refusal{Error::FORMATION_INVALID};
            if (!gate.TryAdmit(row->Race_())) throw Refusal{Error::FORMATION_TOWER_RACE_INVALID};
        }
}

/// Saves a team in a run, which keeps a list of heroes with their slots. A hero who is new there starts with
/// the health and mana of the whole run.
template <class Run>
void SavePlaces(StoredPlayer& player, GameMode mode, int entity, const Team& team) {
    auto run = player.Section<Run>(entity);
    std::shared_ptr<ClientDataPlayer> client;  // created when needed, for the heroes' values
    for (const auto& hero : run.listHeroes)
        if (hero) hero->idx = -1;
    for (const auto& [slot, id] : team) {
        auto hero = FindBy(run.listHeroes, &BattleHeroInfo::instanceId, id);
        if (!hero && !id.empty()) {
            if (!client) client = DefendingTeams::AsClient(player);
            if (!(hero = client->GetBattleHeroInfo(id, mode))) continue;
            hero->listGearEquipped = kEmpty;  // he may wear something else next time
            if constexpr (requires { run.hpStatus; })
                hero->hpPercent = run.hpStatus, hero->mana = run.manaStatus;
            run.listHeroes.push_back(hero);
        }
        if (hero && hero->status == HeroStatus::ALIVE) hero->idx = slot;
    }
    player.SetSection(entity, run);
}

int SavedEntity(int index) {
    if (index < 0 || index >= QEVGameConst::MAX_SUB_FORMATION)
        throw Refusal{Error::FORMATION_SUB_INDEX_OUT_OF_BOUND};
    return Entity::SUB_FORMATION_1 + index;
}

/// Saves a team in a place. If it stands in another one, the two places are swapped in a single write, so
/// neither a lost connection nor a full disk can lose a team.
void SaveTeam(StoredPlayer& player, const SetupFormationRequest& request) {
    const int place = SavedEntity(request.idxSubFormation);
    auto saved = player.Section<SubFormation>(place);
    for (int i = 0; i < QEVGameConst::MAX_SUB_FORMATION && !request.heroes.empty(); ++i)
        if (player.Section<SubFormation>(SavedEntity(i)).l == request.heroes)
            player.SetSection(SavedEntity(i), saved);
    saved.l = request.heroes;
    // An empty name keeps the old one; null removes it.
    if (!request.formationName.empty() || request.formationName.IsNull()) saved.name = request.formationName;
    player.SetSection(place, saved);
}

struct TeamPower {
    GameMode mode;
    StatisticName statistic;
};
constexpr TeamPower kPowers[] = {{GameMode::CAMPAIGN, "powerCampaign"},
                                 {GameMode::TOWER, "powerTower"},
                                 {GameMode::ARENA, "powerArena"},
                                 {GameMode::TOURNAMENT, "powerTournament"},
                                 {GameMode::GRAND_TOURNAMENT, "powerGrandTournament"},
                                 // These share a team.
                                 {GameMode::EVENT_LOST_SIGIL, "powerLostSigil"},
                                 {GameMode::TRAIL_ASCENSION, "powerLostSigil"},
                                 {GameMode::LUNAR_BOSS, "powerLostSigil"},
                                 {GameMode::NAGA_BOSS, "powerLostSigil"}};

/// Saves a team's power. The server computes it, because others are matched by it and the client could lie.
void SavePower(StoredPlayer& player, const ClientDataPlayer& client, GameMode mode) {
    const auto* kept = FindBy(kPowers, &TeamPower::mode, mode);
    const int power = kept ? DefendingTeams::PowerOf(DefendingTeams::Of(client, mode)) : 0;
    if (power > 0) player.statistics[kept->statistic] = power;
}
void SavePower(StoredPlayer& player, GameMode mode) {
    SavePower(player, *DefendingTeams::AsClient(player), mode);
}

/// Updates the power of all teams when their heroes grow, and when a new player gets the first ones.
const ChangeHandler growing([](const StoredPlayer& before, StoredPlayer& player) {
    const auto isSame = [&](int entity) {
        const Text *was = before.sections.Find(entity), *now = player.sections.Find(entity);
        return was && now ? *was == *now : was == now;
    };
    const auto isAsStrong = [&](const auto& item) {  // levels, ranks and stars; a new hero is in no team yet
        const ItemInstance* was = before.items.Find(item.first);
        return !was || IsEqual(was->CustomData, item.second.CustomData);
    };
    if (player.session.Contains(DefendingTeams::kPeakPower) &&
        std::ranges::all_of(player.items, isAsStrong) &&
        std::ranges::all_of(std::array{Entity::EQUIPPED_GEAR, Entity::SHOP_RESONATE, Entity::ELDER_TREE_INFO},
                            isSame))
        return;
    SavePowers(player);
});

SetupFormationResponse Setup(StoredPlayer& player, const SetupFormationRequest& request) {
    const Team& team = request.heroes;
    Check(player, {&team, 1}, request.gameMode, request.towerType);
    switch (request.gameMode) {
        case GameMode::NONE:
            SaveTeam(player, request);
            break;
        case GameMode::DUNGEON:
            SavePlaces<DungeonMode>(player, request.gameMode, Entity::DUNGEON_MODE, team);
            break;
        case GameMode::MATRIX:
            SavePlaces<MatrixMode>(player, request.gameMode, Entity::MATRIX_GAME_MODE, team);
            break;
        case GameMode::CLAN_WAR:
            SavePlaces<PlayerClanWar>(player, request.gameMode, Entity::CLAN_WAR, team);
            break;
        default: {
            const TeamName name{request.gameMode, request.setupDefend, request.towerType};
            const bool isKept = TeamRecords::Find(name, [&]<class Kept>(Kept) {
                player.Edit<typename Kept::Record>(Kept::kEntity,
                                                   [&](auto& saved) { saved.*Kept::kHeroes = team; });
            });
            if (!isKept)
                throw Refusal{request.gameMode == GameMode::TOWER ? Error::FORMATION_TOWER_RACE_INVALID
                                                                  : Error::FORMATION_INVALID};
        }
    }
    // In the arena others only see the defending team.
    if (request.gameMode != GameMode::ARENA || request.setupDefend) SavePower(player, request.gameMode);
    return {};
}

SetupTournamentResponse SetupTournament(StoredPlayer& player, const SetupTournamentRequest& request,
                                        GameServer& server) {
    if (request.team.Count() > TournamentRules::kTeams) throw Refusal{Error::FORMATION_INVALID};
    // The screen may have been open since before the deadline.
    if (request.isGrandTournament && !GrandTournamentSeason::Now(server.Players()).state->CanSetTeams())
        throw Refusal{Error::GRAND_TOURNAMENT_TIME_BET_INVALID};
    Check(player, request.team, GameMode::TOURNAMENT);
    player.Edit<TournamentFormation>(
        request.isGrandTournament ? Entity::GRAND_TOURNAMENT_FORMATION : Entity::TOURNAMENT_FORMATION,
        [&](TournamentFormation& saved) {
            (request.setupDefend ? saved.defTeam : saved.atkTeam) = request.team;
        });
    if (request.setupDefend)
        for (const GameMode mode : {GameMode::TOURNAMENT, GameMode::GRAND_TOURNAMENT})
            SavePower(player, mode);
    return {};
}

SetupTeamCampaignFormationResponse SetupCampaignTeams(StoredPlayer& player,
                                                      const SetupTeamCampaignFormationRequest& request) {
    List<Team> teams = kEmpty;
    for (const auto& [number, team] : request.teamHeroes) teams.push_back(team);
    Check(player, teams, GameMode::CAMPAIGN);
    player.Edit<CampaignFormation>(Entity::FORMATION, [&](CampaignFormation& saved) {
        saved.lt = kEmpty;  // removes teams that the request leaves out
        for (const auto& [number, team] : request.teamHeroes)
            saved.lt[number] = std::make_shared<ListTeamCampaign>(ListTeamCampaign{team});
    });
    SavePower(player, GameMode::CAMPAIGN);
    return {};
}

SetupSubFormationNameResponse Rename(StoredPlayer& player, const SetupSubFormationNameRequest& request) {
    player.Edit<SubFormation>(SavedEntity(request.idx),
                              [&](SubFormation& saved) { saved.name = request.name; });
    return {};
}

CastleLordSetupAttackTeamResponse SetupCastleAttack(StoredPlayer& player,
                                                    const CastleLordSetupAttackTeamRequest& request) {
    List<Team> teams = kEmpty;
    for (const auto& [number, team] : request.attackTeam) {
        teams.push_back(kEmpty);
        for (const auto& [slot, hero] : team)
            if (hero) teams.back()[slot] = hero->instanceId;
    }
    Check(player, teams, GameMode::CASTLE_LORD);
    player.Edit<CastleLordInfo>(Entity::CASTLE_LORD,
                                [&](CastleLordInfo& info) { info.castleLordAtkData = request.attackTeam; });
    return {};
}

ClearFormationResponse ClearTeam(StoredPlayer& player, const ClearFormationRequest& request) {
    player.SetSection(SavedEntity(request.idxFormation), SubFormation());
    return {};
}

UpdateFormationPowerRatingResponse UpdatePower(StoredPlayer& player,
                                               const UpdateFormationPowerRatingRequest& request) {
    SavePower(player, request.gameMode);
    return {};
}

const Answers answers(Setup, SetupTournament, SetupCampaignTeams, SetupCastleAttack, Rename, ClearTeam,
                      UpdatePower);

}  // namespace

void SavePowers(StoredPlayer& player) {
    const auto client = DefendingTeams::AsClient(player);
    for (const auto& [mode, statistic] : kPowers)
        if (player.statistics.Find(statistic)) SavePower(player, *client, mode);
    DefendingTeams::UpdatePeakPower(player, *client);
    UpdateTrailEnemies(player);
}

}  // namespace talvenor::backend
