#include "battle/flow/SavedFormations.h"

#include <algorithm>

#include "battle/BattleMode.h"
#include "battle/BattleSetup.h"
#include "battle/board/ChessBoardHexagon.h"
#include "data/Me.h"
#include "model/data/TeamRecords.h"

namespace talvenor {
namespace {

using Slots = Map<int, Text>;  // instance ids of heroes

/// Returns true if the slot exists and the hero doesn't stand in another one already.
bool IsFree(const Formation& formation, int slot, const Text& instanceId) {
    return slot >= 0 && slot < static_cast<int>(ChessBoardHexagon::PLAYER_FORMATION.size()) &&
           std::ranges::none_of(formation,
                                [&](const auto& entry) { return entry.second.instanceId == instanceId; });
}

/// Returns the heroes in these slots: owned ones, and in some modes also borrowed heroes and those of a run.
Formation ToFormation(const Slots& slots, GameMode mode) {
    Formation formation = kEmpty;
    for (const auto& [slot, id] : slots)
        if (const auto hero = IsFree(formation, slot, id) ? Me().GetBattleHeroInfo(id, mode) : nullptr)
            formation[slot] = {hero->id, hero->instanceId, ChessBoardHexagon::PLAYER_FORMATION[slot]};
    return formation;
}

/// Returns the heroes of a run that can still fight, by the slots where they stood last.
Slots LivingHeroesBySlot(const BattleRun::Heroes& heroes) {
    Slots slots = kEmpty;
    for (const auto& hero : heroes)
        if (hero && hero->idx >= 0 && hero->status == HeroStatus::ALIVE) slots[hero->idx] = hero->instanceId;
    return slots;
}

}  // namespace

Formation SavedFormations::Of(const TeamName& team) {
    return ToFormation(TeamRecords::Read(Me().Data.KeyFormation, team), team.mode);
}

Formations SavedFormations::Of(const BattleSetup& setup) {
    const BattleModeTraits& mode = BattleMode::Of(setup.gameMode);
    if (!mode.savedTeams && !mode.run)
        return {{setup.team, Of(TeamName{setup.gameMode, setup.isDefTeam, setup.towerRace})}};
    const auto saved = mode.savedTeams
                           ? mode.savedTeams(Me(), setup)
                           : Map<int, Slots>{{setup.team, LivingHeroesBySlot(mode.run(Me(), setup).heroes)}};
    Formations teams = kEmpty;
    for (const auto& [number, slots] : saved) teams[number] = ToFormation(slots, setup.gameMode);
    return teams;
}

}  // namespace talvenor
