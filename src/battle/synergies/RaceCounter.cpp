#include "battle/synergies/RaceCounter.h"

#include "battle/units/BaseCharacter.h"

namespace talvenor {
namespace {

constexpr ERace kCorrelate = ERace::Demon | ERace::Naga | ERace::God;
constexpr ERace kException = ERace::Dwarf | ERace::Dragon | ERace::Element | ERace::Ogre | ERace::Troll;

constexpr bool IsWithin(ERace races, ERace others) { return (races & others) == races; }

constexpr ERace RaceBeatenBy(ERace race) {
    switch (race) {
        case ERace::Beast:
            return ERace::Elf;
        case ERace::Elf:
            return ERace::Undead;
        case ERace::Undead:
            return ERace::Goblin;
        case ERace::Goblin:
            return ERace::Human;
        case ERace::Human:
            return ERace::Beast;
        default:
            return ERace::None;
    }
}

}  // namespace

bool RaceCounter::Check(ERace attacker, ERace defender) {
    if (IsWithin(defender, attacker)) return false;
    if (IsWithin(attacker, kCorrelate)) return IsWithin(defender, kCorrelate);
    if ((attacker & kException) != ERace::None) return false;
    return IsWithin(defender, RaceBeatenBy(attacker));
}

float RaceCounter::CalculateFactor(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim) {
    if (!Check(attacker->Races(), victim->Races())) return 1;
    return attacker->RaceCounterFactor + DAMAGE_RACE_COUNTER + 1;
}

}  // namespace talvenor
