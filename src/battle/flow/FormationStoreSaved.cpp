#include <algorithm>
#include <numeric>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/flow/FormationStore.h"
#include "data/Me.h"
#include "foundation/QEVGameConst.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/GameConfigManager.h"
#include "model/data/TeamRecords.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "model/net/messages/FormationMessages.h"
#include "model/rules/GameFormula.h"
#include "net/api/ServerAPINetwork.h"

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

/// Some stages of the campaign are fought by several teams.
const ConfigCampaignChapterRecord* StageOfTeams(const BattleSetup& setup) {
    if (setup.gameMode != GameMode::CAMPAIGN) return nullptr;
    const auto* stage =
        GameConfigManager::configCampaignChapter->GetConfigById(GameManager::GetCurrentStageId());
    return stage && stage->IsSpecialStage() ? stage : nullptr;
}

}  // namespace

Formation FormationStore::Saved(const TeamName& team) {
    return *Resolve(Me(), TeamRecords::Read(Me().Data.KeyFormation, team), team.mode);
}

Formations FormationStore::Saved(const BattleSetup& setup) {
    const KeyFormation& saved = Me().Data.KeyFormation;
    const BattleModeTraits& mode = BattleMode::Of(setup.gameMode);
    const bool isGrand = setup.gameMode == GameMode::GRAND_TOURNAMENT;
    Formations teams = kEmpty;
    const auto add = [&](int number, const Slots& heroes) {
        teams[number] = Resolve(Me(), heroes, setup.gameMode);
    };
    if (const auto* stage = StageOfTeams(setup)) {
        for (int i = 0; i < static_cast<int>(stage->listEnemyIdGroupStage.size()); ++i)
            add(i, SlotsOf(saved.camp ? saved.camp->lt.Get(i) : nullptr, &ListTeamCampaign::teamCampaign));
    } else if (isGrand || setup.gameMode == GameMode::TOURNAMENT) {
        const auto& record = isGrand ? saved.grandTournament : saved.tournament;
        const auto three = !record                      ? List<Slots>()
                           : isGrand || setup.isDefTeam ? record->defTeam
                                                        : record->atkTeam;
        for (int i = 0; i < QEVGameConst::MAX_TEAM_TOURNAMENT; ++i)
            add(i, i < three.Count() ? three[i] : Slots());
    } else if (mode.run) {
        add(setup.team, Standing(mode.run(Me(), setup).heroes));
    } else {
        add(setup.team, TeamRecords::Read(saved, {setup.gameMode, setup.isDefTeam, setup.towerRace}));
    }
    return teams;
}

void FormationStore::InitPlayerFormation() {
    *this = FormationStore();
    ClientDataPlayer* me = PlayerMe();
    if (!me) return;
    for (size_t i = 0; i < listPlayerSubFormation.size(); ++i) LoadSubFormation(static_cast<int>(i));

    // Whoever never set up the grand tournament defends it with the tournament's teams.
    const KeyFormation& saved = me->Data.KeyFormation;
    if (saved.grandTournament && saved.grandTournament->defTeam.empty() && saved.tournament)
        saved.grandTournament->defTeam = saved.tournament->defTeam;
    SaveListAtkCastleLord();

    if (saved.arena && !saved.arena->defFormation.IsNull()) {
        const Formation defence = Saved(TeamName{GameMode::ARENA, true});
        const int power = std::accumulate(defence.begin(), defence.end(), 0, [&](int sum, const auto& entry) {
            const auto hero = me->GetBattleHeroInfo(entry.second.instanceId, GameMode::ARENA);
            return sum + (hero ? GameFormula::GetHeroPowerRating(*hero) : 0);
        });
        if (power != me->Statistic.PowerArena) SyncPowerRatingToServer(GameMode::ARENA, power);
    }
}

void FormationStore::LoadSubFormation(int index) {
    listPlayerSubFormation.at(index) =
        Resolve(Me(), SlotsOf(Me().Data.KeyFormation.GetSubFormationByIndex(index), &SubFormation::l),
                GameMode::NONE);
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
