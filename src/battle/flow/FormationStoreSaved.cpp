#include <algorithm>
#include <numeric>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/flow/FormationStore.h"
#include "data/ClientDataPlayer.h"
#include "heroes/team_setup/SavedTeams.h"
#include "modes/castle_lord/Castle.h"
#include "modes/castle_lord/CastleLordInfo.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/FormationMessages.h"
#include "rules/GameFormula.h"

namespace talvenor {
namespace {

using Slots = Map<int, Text>;  // instance ids of heroes
using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

HeroBoardInfo OnBoard(const BattleHeroInfo& hero, int slot) {
    return {hero.id, hero.instanceId, ChessBoardHexagon::PLAYER_FORMATION.at(slot)};
}
bool IsSlot(int slot) {
    return slot >= 0 && slot < static_cast<int>(ChessBoardHexagon::PLAYER_FORMATION.size());
}
/// There is such a slot, and the hero doesn't stand in another one already.
bool IsFree(const Formation& formation, int slot, const Text& instanceId) {
    return IsSlot(slot) && std::ranges::none_of(formation, [&](const auto& entry) {
               return entry.second.instanceId == instanceId;
           });
}

/// Owned heroes, and in some modes also borrowed ones and those of a run.
FormationRef Resolve(const ClientDataPlayer& me, const Slots& slots, GameMode mode) {
    auto formation = std::make_shared<Formation>(kEmpty);
    for (const auto& [slot, id] : slots)
        if (const auto hero = IsFree(*formation, slot, id) ? me.GetBattleHeroInfo(id, mode) : nullptr)
            (*formation)[slot] = OnBoard(*hero, slot);
    return formation;
}
FormationRef ResolveOwned(const ClientDataPlayer& me, const Slots& slots) {
    auto formation = std::make_shared<Formation>(kEmpty);
    for (const auto& [slot, id] : slots)
        if (const ItemRef hero = IsFree(*formation, slot, id) ? me.Inventory.FindFromInstanceId(id) : nullptr)
            if (const BattleHeroInfo info = me.GetBattleHeroInfo(*hero); info.id)
                (*formation)[slot] = OnBoard(info, slot);
    return formation;
}

/// Teams of castles keep their heroes by value: those that the player has lost since are left out.
void AddOwned(const ClientDataPlayer& me, const HeroTeams& teams, Formations& formations) {
    for (const auto& [index, team] : teams) {
        FormationRef& formation = formations[index];
        if (!formation) formation = std::make_shared<Formation>(kEmpty);
        for (const auto& [slot, hero] : team)
            if (hero && IsFree(*formation, slot, hero->instanceId) &&
                me.Inventory.FindFromInstanceId(hero->instanceId))
                (*formation)[slot] = OnBoard(*hero, slot);
    }
}

/// The heroes of a run that can still fight, where they stood last.
Slots Standing(const Heroes& heroes) {
    Slots slots = kEmpty;
    for (const auto& hero : heroes)
        if (hero && hero->idx >= 0 && hero->status == HeroStatus::ALIVE) slots[hero->idx] = hero->instanceId;
    return slots;
}
/// What is saved for a mode.
Slots SavedSlots(const ClientDataPlayer& me, const BattleSetup& param) {
    const BattleModeTraits& mode = BattleMode::Of(param.gameMode);
    return mode.savedTeam ? mode.savedTeam(me, param) : Standing(mode.RunOf(me, param).heroes);
}

}  // namespace

void FormationStore::InitPlayerFormation() {
    *this = FormationStore();
    ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    constexpr auto kNormal = TowerRace::Normal;
    BattleMode::ForAll(
        [&](const BattleMode& mode) { SaveListFormationPlayerData(mode.mode, 0, false, kNormal); });
    for (TowerRace race :
         {kNormal, TowerRace::Beast, TowerRace::Elf, TowerRace::Goblin, TowerRace::Human, TowerRace::Undead})
        SaveListFormationPlayerData(GameMode::TOWER, 0, false, race);
    for (size_t i = 0; i < listPlayerSubFormation.size(); ++i)
        SaveListFormationPlayerData(GameMode::NONE, static_cast<int>(i), false, kNormal);
    SaveListTeamFormationCampaign();
    for (bool isDefence : {false, true}) SaveListTeamFormationPlayerData(GameMode::TOURNAMENT, isDefence);

    // Whoever never set up the grand tournament defends it with the tournament's teams.
    const KeyFormation& saved = me->Data.KeyFormation;
    if (saved.grandTournament && saved.grandTournament->defTeam.empty() && saved.tournament)
        saved.grandTournament->defTeam = saved.tournament->defTeam;
    SaveListTeamFormationPlayerData(GameMode::GRAND_TOURNAMENT, true);
    SaveListAtkCastleLord();

    if (saved.arena && !saved.arena->defFormation.IsNull()) {
        SaveListFormationPlayerData(GameMode::ARENA, 0, true, kNormal);
        const int power = std::accumulate(
            listPlayerArenaDef->begin(), listPlayerArenaDef->end(), 0, [&](int sum, const auto& entry) {
                const auto hero = me->GetBattleHeroInfo(entry.second.instanceId, GameMode::ARENA);
                return sum + (hero ? GameFormula::GetHeroPowerRating(*hero) : 0);
            });
        if (power != me->Statistic.PowerArena) SyncPowerRatingToServer(GameMode::ARENA, power);
    }
    listPlayerBattle = std::make_shared<Formation>(*listPlayerCampaignMode);
}

void FormationStore::SaveListFormationPlayerData(GameMode gameMode, int idxSubFormation, bool isDefTeam,
                                                 TowerRace towerType) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    BattleSetup param{.gameMode = gameMode,
                      .isDefTeam = isDefTeam,
                      .idxSubFormation = idxSubFormation,
                      .towerRace = towerType};
    if (gameMode == GameMode::CLAN_WAR) {
        param.isDeployTeam = GameManager::setup.isDeployTeam;
        param.listHeroesDeploy = GameManager::setup.listHeroesDeploy;
    }
    const BattleModeTraits& mode = BattleMode::Of(gameMode);
    FormationRef* store = !me || !(mode.savedTeam || mode.run) ? nullptr
                          : gameMode == GameMode::CAMPAIGN     ? &listPlayerCampaignMode
                                                               : Find(param);
    if (!store) return;
    const Slots slots = SavedSlots(*me, param);
    if (slots.empty()) {
        (*store)->clear();
    } else {
        *store = Resolve(*me, slots, gameMode);
    }
}

void FormationStore::SaveListTeamFormationCampaign() {
    const auto saved = Me().Data.KeyFormation.camp;
    if (!saved || saved->lt.empty()) return;
    listPlayerTeamCampaignMode = kEmpty;
    for (const auto& [team, heroes] : saved->lt)
        listPlayerTeamCampaignMode[team] =
            Resolve(Me(), heroes ? heroes->teamCampaign : Slots(), GameMode::CAMPAIGN);
    listPlayerTeamCampaignBattle = listPlayerTeamCampaignMode;
}

void FormationStore::SaveListTeamFormationPlayerData(GameMode gameMode, bool isDefendTeam) {
    const bool isGrand = gameMode == GameMode::GRAND_TOURNAMENT;
    const KeyFormation& all = Me().Data.KeyFormation;
    const auto& saved = isGrand ? all.grandTournament : all.tournament;
    if (!saved || (!isGrand && gameMode != GameMode::TOURNAMENT)) return;
    const auto& teams = isGrand || isDefendTeam ? saved->defTeam : saved->atkTeam;
    if (teams.IsNull()) return;
    ThreeFormations& store = isGrand ? listPlayerTeamGrandTournament : GetListHeroTournament(isDefendTeam);
    for (size_t i = 0; i < store.size(); ++i)
        store[i] = ResolveOwned(Me(), i < teams.size() ? teams[i] : Slots());
}

void FormationStore::SaveListAtkCastleLord() {
    const auto castles = Me().Data.KeyCastleLord.castleLordInfo;
    if (castles) AddOwned(Me(), castles->castleLordAtkData, castleLordAttack);
}

void FormationStore::SaveListDefCastleLord(const Map<int, std::shared_ptr<Castle>>& castles) {
    castleLordDefense = castleLordSubDef = kEmpty;
    for (const auto& [id, castle] : castles) {
        if (!castle || castle->ownerId != Me().PlayerId) continue;
        AddOwned(Me(), castle->defenseTeam, castleLordDefense[id]);
        AddOwned(Me(), castle->subDefTeam, castleLordSubDef[id]);
    }
}

void FormationStore::SyncPowerRatingToServer(GameMode gameMode, int powerRating) {
    ServerAPINetwork::Instance().SendRequest(
        UpdateFormationPowerRatingRequest{.gameMode = gameMode, .powerRating = powerRating});
}

}  // namespace talvenor
