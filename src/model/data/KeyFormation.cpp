#include "model/data/KeyFormation.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "model/battle/GameMode.h"
#include "model/data/CreateRecords.h"
#include "model/data/SyncEntityName.h"
#include "model/heroes/SavedTeams.h"

namespace talvenor {

DESCRIBE(KeyFormation, Member<&Self::camp>("100"), Member<&Self::tower>("101"), Member<&Self::arena>("102"),
         Member<&Self::tournament>("103"), Member<&Self::towerBeast>("104"), Member<&Self::towerElf>("105"),
         Member<&Self::towerGoblin>("106"), Member<&Self::towerHuman>("107"),
         Member<&Self::towerUndead>("108"), Member<&Self::sub1>("110"), Member<&Self::sub2>("111"),
         Member<&Self::sub3>("112"), Member<&Self::sub4>("113"), Member<&Self::sub5>("114"),
         Member<&Self::sub6>("115"), Member<&Self::sub7>("116"), Member<&Self::sub8>("117"),
         Member<&Self::sub9>("118"), Member<&Self::sub10>("119"), Member<&Self::kolFormation>("130"),
         Member<&Self::qodFormation>("131"), Member<&Self::evtLostSigilFormation>("140"),
         Member<&Self::grandTournament>("150"), Member<&Self::friendExploreFormation>("160"),
         Member<&Self::worldBossFormation>("170"));

KeyFormation::KeyFormation() { CreateRecords(*this); }

std::shared_ptr<SubFormation> KeyFormation::GetSubFormationByIndex(int index) const {
    const std::shared_ptr<SubFormation>* const saved[] = {&sub1, &sub2, &sub3, &sub4, &sub5,
                                                          &sub6, &sub7, &sub8, &sub9, &sub10};
    return index >= 0 && index < 10 ? *saved[index] : nullptr;
}
int KeyFormation::GetNameEntityByIndex(int index) {
    return index >= 0 && index < 10 ? SyncEntityName::SUB_FORMATION_1 + index : -1;
}

List<Map<int, Text>> KeyFormation::TournamentDefence(bool isGrand) const {
    if (isGrand && grandTournament && !grandTournament->defTeam.empty()) return grandTournament->defTeam;
    return tournament ? tournament->defTeam : List<Map<int, Text>>(kEmpty);
}

bool KeyFormation::IsHeroInFormation(std::string_view heroInstanceId, GameMode mode) const {
    if (heroInstanceId.empty()) return false;
    const auto isIn = [&](const Map<int, Text>& team) {
        return std::ranges::any_of(team, [&](const auto& place) { return place.second == heroInstanceId; });
    };
    switch (mode) {
        case GameMode::CAMPAIGN:
            return camp && isIn(camp->l);
        case GameMode::TOWER:
            return tower && isIn(tower->l);
        case GameMode::ARENA:
            return arena && isIn(arena->defFormation);
        case GameMode::TOURNAMENT:
            return tournament && std::ranges::any_of(tournament->defTeam, isIn);
        case GameMode::GRAND_TOURNAMENT:
            return grandTournament && std::ranges::any_of(grandTournament->defTeam, isIn);
        default:
            return false;
    }
}

}  // namespace talvenor
