/*
 * Searches the roster for units by team, range and state, and picks single units from the results.
 * The area searches over the roster share FindAround: a caster's team comes from TeamOf, a small
 * test decides which states are accepted, and some variants remove the caster afterwards. The
 * picks by chance or HP within a range first fill a list with FindAOECharacter and then choose
 * from it. Searches replace what was in found. The rules at the end answer questions about one or
 * two units without searching.
 */
#include "battle/targeting/FinderCharacter.h"

#include <algorithm>
#include <limits>

#include "battle/GameManager.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/targeting/TargetRules.h"
#include "battle/units/AIController.h"
#include "battle/units/CCharacterManager.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "foundation/EnumExtension.h"
#include "model/battle/SpecialUnits.h"

namespace talvenor {

using EnumExtension::IsSet;

namespace {

const Characters& Roster() { return CCharacterManager::Instance().GetAllCharacter(); }

/// Returns true if `relation` includes units of `team`, seen from the searching team.
bool IncludesTeam(RelationShip relation, int searching, int team) {
    // Relations that sort below Enemies mean the own side alone. From Enemies upwards the other
    // team is included, and the own side joins it only if Teamate is set as well.
    if (team != searching) return relation >= RelationShip::Enemies;
    return relation < RelationShip::Enemies || IsSet(relation, RelationShip::Teamate);
}

template <class Test>
void FindAround(Vector3 position, const Characters& units, float range, RelationShip relation, int searching,
                Characters& found, Test&& isMeant) {
    // found must not be the same list as units, since it is emptied before units is read.
    found.clear();
    found.reserve(units.size());
    const Vector2Int centre = BoardGeometryHexagon::KGridFromPoint(position);
    // Range counts whole cells from the cell under the position, so 2.9 reaches no farther than 2.
    const int cells = TruncToInt(range);
    for (const Ref<ICharacter>& each : units) {
        ICharacter* const unit = each.Get();
        if (unit && unit->IsAlive() && IncludesTeam(relation, searching, unit->IdTeam()) && isMeant(*unit) &&
            KMathf::InRange(centre, unit->CellBelow(), cells))
            found.push_back(each);
    }
}

constexpr auto IsPresent = [](CCharacter& unit) { return !unit.IsIgnored() && !unit.IsStasis(); };

void RemoveCaster(FinderCharacter::Caster caster, RelationShip relation, Characters& found) {
    if (!IsSet(relation, RelationShip::Owner)) std::erase(found, caster);
}

// One list shared by the searches that return a single result. Each use overwrites the last, so
// nothing may keep a reference to it, and it must not be used from several threads at once.
Characters& Scratch() {
    static Characters units;
    return units;
}

}  // namespace

// A mesmerized unit searches as the other team: 0 becomes 1 and 1 becomes 0. A caster that is no
// unit keeps its team, and no caster at all counts as team 0.
int FinderCharacter::TeamOf(Caster caster) {
    if (!caster) return 0;
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    return unit && unit->IsMesmerized() ? (caster->IdTeam() + 1) % 2 : caster->IdTeam();
}

void FinderCharacter::FindBasedOnIdTeam(int idTeam, Characters& found) {
    found.clear();
    for (const Ref<ICharacter>& unit : Roster())
        if (unit && unit->IsAlive() && unit->IdTeam() == idTeam) found.push_back(unit);
}

// Looks at the real team, so mesmerizing changes nothing here, and doesn't ask whether units are
// alive. Any relation from Enemies upwards yields the other team alone. The target must be set
// unless the relation is Owner.
void FinderCharacter::FindCharacters(Caster target, RelationShip relation, Characters& found) {
    found.clear();
    const bool isOwnSide = relation < RelationShip::Enemies;
    for (const Ref<ICharacter>& unit : Roster()) {
        if (!unit) continue;
        if (relation == RelationShip::Owner ? unit == target
                                            : (unit->IdTeam() == target->IdTeam()) == isOwnSide)
            found.push_back(unit);
    }
    RemoveCaster(target, relation, found);
}

Vector3 FinderCharacter::FindPointCenter(const Characters& units) {
    // No units have no centre, so callers must be ready for negative infinity in the result.
    if (units.empty()) return Vector3(-std::numeric_limits<float>::infinity());
    Vector3 sum{0};
    for (const Ref<ICharacter>& unit : units) sum += unit->Position();
    return sum / static_cast<float>(units.size());
}
Vector3 FinderCharacter::PointerCenterAllCharacter(Caster caster, RelationShip relation) {
    FindCharacters(caster, relation, Scratch());
    return FindPointCenter(Scratch());
}

void FinderCharacter::FindAOECharacter(Caster caster, Vector3 position, float range, RelationShip relation,
                                       Characters& found) {
    FindAOECharacter(TeamOf(caster), position, Roster(), range, relation, found);
    RemoveCaster(caster, relation, found);
}
// Leaves the caster in the list even if the relation lacks Owner; FindDontIgnoreUnTargetable is
// the same search with the caster taken out.
void FinderCharacter::FindAOECharacterDontIgnoreUntargetable(Caster caster, Vector3 position, float range,
                                                             RelationShip relation, Characters& found) {
    FindCharacterDontIgnoreUnTargetable(TeamOf(caster), position, Roster(), range, relation, found);
}
void FinderCharacter::FindDontIgnoreUnTargetable(Caster caster, Vector3 position, float range,
                                                 RelationShip relation, Characters& found) {
    FindAOECharacterDontIgnoreUntargetable(caster, position, range, relation, found);
    RemoveCaster(caster, relation, found);
}
void FinderCharacter::FindAllCharacsterDontCareIgnore(Caster caster, Vector3 position, float range,
                                                      RelationShip relation, Characters& found) {
    FindCharacterDontCareIgnore(TeamOf(caster), position, Roster(), range, relation, found);
}
// There is no caster to leave out here, so IgnoreCaster is treated as Enemies.
void FinderCharacter::FindDontcareTargetable(int idTeam, Vector3 position, float range, RelationShip relation,
                                             Characters& found) {
    if (relation == RelationShip::IgnoreCaster) relation = RelationShip::Enemies;
    FindCharacterDontIgnoreUnTargetable(idTeam, position, Roster(), range, relation, found);
}
// Has a test of its own, which asks neither IsTargetable nor IsStasis but turns down units that
// are resurrecting or can't be chosen.
void FinderCharacter::Ragnuk(Caster caster, Vector3 position, float range, RelationShip relation,
                             Characters& found) {
    FindAround(position, Roster(), range, relation, TeamOf(caster), found, [](CCharacter& unit) {
        return !unit.IsResurrectting() && !unit.IsCantBeChosen() && !unit.IsIgnored();
    });
}

// Uses idTeam as it is. To respect mesmerizing, the caller has to get it from TeamOf, as the
// overload with a caster does.
void FinderCharacter::FindAOECharacter(int idTeam, Vector3 position, const Characters& units, float range,
                                       RelationShip relation, Characters& found) {
    FindAround(position, units, range, relation, idTeam, found,
               [](CCharacter& unit) { return unit.IsTargetable() && IsPresent(unit); });
}
void FinderCharacter::FindCharacterDontIgnoreUnTargetable(int idTeam, Vector3 position,
                                                          const Characters& units, float range,
                                                          RelationShip relation, Characters& found) {
    FindAround(position, units, range, relation, idTeam, found, IsPresent);
}
void FinderCharacter::FindCharacterDontCareIgnore(int idTeam, Vector3 position, const Characters& units,
                                                  float range, RelationShip relation, Characters& found) {
    FindAround(position, units, range, relation, idTeam, found,
               [](CCharacter& unit) { return !unit.IsStasis(); });
}

// Goes through AOETerm, so that loose parameters follow the same search rules as a configured
// area.
void FinderCharacter::FindCharacterByAOETerm(Caster caster, Vector3 position, float range,
                                             bool dontIgnoreUntargetable, RelationShip relation,
                                             Characters& found) {
    KSkill::AOETerm area;
    area.DontIgnoreUntargetable = dontIgnoreUntargetable;
    area.Range = range;
    area.relationShip = relation;
    area.Func(caster, position, found);
}

// Unlike RemoveCaster, this also adds the caster if Owner is set, wherever it stands, but not
// twice. A caster that is no unit leaves the list unchanged.
void FinderCharacter::AddOrRemoveCaster(Caster caster, RelationShip relation, Characters& found) {
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    if (!unit) return;
    if (!IsSet(relation, RelationShip::Owner)) {
        std::erase(found, unit);
    } else if (std::ranges::find(found, unit) == found.end()) {
        found.push_back(unit);
    }
}

Ref<ICharacter> FinderCharacter::FindRandomCharacter(Caster caster, Vector3 position, float range,
                                                     RelationShip relation) {
    Characters& found = Scratch();
    FindAOECharacter(caster, position, range, relation, found);
    // Returning early also means that an empty search draws no number from the battle's random
    // source.
    if (found.empty()) return nullptr;
    return found[Random::Battle().Int(0, static_cast<int>(found.size()))];
}

Ref<ICharacter> FinderCharacter::FindCharacterLowestHP(Caster caster, Vector3 position, float range,
                                                       RelationShip relation) {
    Characters& found = Scratch();
    FindAOECharacter(caster, position, range, relation, found);
    // Among units with equal HP, the first one found wins.
    auto best = std::ranges::min_element(found, {}, [](const auto& unit) { return unit->CurrentHp(); });
    return best == found.end() ? nullptr : *best;
}

Ref<ICharacter> FinderCharacter::FindCharacterLowestHPPercent(Caster caster, Vector3 position, float range,
                                                              RelationShip relation) {
    Characters& found = Scratch();
    FindAOECharacter(caster, position, range, relation, found);
    Ref<ICharacter> best;
    // Because of the <=, the later of two equal units wins: with both at 50%, the second is
    // returned. That is the reverse of FindCharacterLowestHP.
    for (const Ref<ICharacter>& unit : found)
        if (!best || (unit->CurrentHpPercent() <= best->CurrentHpPercent() &&
                      !(IsSet(relation, RelationShip::Owner) && unit == caster)))
            best = unit;
    return best;
}

void FinderCharacter::FindLowestHP(Caster caster, Vector3 position, float range, RelationShip relation,
                                   int amount, Characters& found) {
    FindAOECharacter(caster, position, range, relation, found);
    Rank(found, amount,
         [](ICharacter& unit, ICharacter& best) { return unit.CurrentHp() <= best.CurrentHp(); });
}

// Skips null entries and measures straight distance, not cells. The first of equally near units
// wins, and an empty list gives null.
Ref<ICharacter> FinderCharacter::FindNearestCharacter(Vector3 to, const Characters& units) {
    Ref<ICharacter> best;
    for (const Ref<ICharacter>& unit : units)
        if (unit && (!best || Distance(to, unit->Position()) < Distance(to, best->Position()))) best = unit;
    return best;
}
// Starts from 0 and needs a greater distance, so a unit exactly at the starting point is not
// chosen. Distances of 0, 3 and 3 give the second unit; a single 0 gives null.
Ref<ICharacter> FinderCharacter::FindFarthestCharacter(Vector3 from, const Characters& units) {
    Ref<ICharacter> best;
    float farthest = 0;
    for (const Ref<ICharacter>& unit : units)
        if (unit && Distance(from, unit->Position()) > farthest)
            best = unit, farthest = Distance(from, unit->Position());
    return best;
}

// Covers the heroes on the board without regard to range or targetability, and compares real
// teams, so a mesmerized caster still gets its usual enemies.
Ref<ICharacter> FinderCharacter::FindEnemiesLowsetHP(Caster caster) {
    Ref<ICharacter> weakest;
    if (!caster || !GameManager::instance) return weakest;
    for (const Ref<AIController>& controller : GameManager::instance->heroesManager->listHeroOnBoard) {
        if (!controller) continue;
        const Ref<BaseCharacter> unit = controller->Character();
        if (unit->IsAlive() && unit->IdTeam() != caster->IdTeam() &&
            (!weakest || unit->CurrentHp() < weakest->CurrentHp()))
            weakest = unit;
    }
    return weakest;
}

// --- Rules about single units

bool KRules::IsUnStable(Unit victim) {
    return !victim->IsCantChangedPosition() && !victim->IsIgnored() && !victim->IsImmuned();
}
bool KRules::IsInterup(Unit victim) { return victim->IsInterrup(); }
bool KRules::IsKataInterup(Unit victim) { return IsInterup(victim) || victim->IsSilenced(); }

bool KRulesFind::IsBreakMindSet(Unit me) { return me->IsMesmerized() || me->IsTaunted(); }
// Mesmerizing turns the answer around: for a mesmerized unit, a teammate gives true != true, so no
// friend, and an opponent gives false != true, so a friend. Only the state of the first unit
// counts, so swapping the arguments may change the result.
bool KRulesFind::IsFriend(Unit me, Unit you) { return (me->IdTeam() == you->IdTeam()) != me->IsMesmerized(); }
bool KRulesFind::IsSuperMech(Unit me) { return me->Id() == kSuperMech; }
// Summoned units count as illusions too; a unit that is no BaseCharacter doesn't.
bool KRulesFind::IsIllusion(Unit me) {
    const Ref<BaseCharacter> hero = me.As<BaseCharacter>();
    return hero && (hero->Type_ == CharacterType::Summon || hero->Type_ == CharacterType::Illusions);
}
// Counts hex cells between grid points, whereas FindNearestCharacter compares positions in the
// scene.
int KRulesFind::Distance(Unit me, Unit you) {
    return KMathf::RangeHexOdd_R(me->GridPoint(), you->GridPoint());
}

}  // namespace talvenor
