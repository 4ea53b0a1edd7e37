// Target rules for special cases, such as units in a cone. The general ones are in TargetRules.cpp.

#include <algorithm>
#include <cmath>

#include "battle/GameManager.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/targeting/TargetRules.h"
#include "battle/units/AIController.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/CCharacterManager.h"
#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/scene/Transform.h"
#include "engine/text/Translate.h"
#include "foundation/EnumExtension.h"
#include "foundation/Utils.h"

namespace talvenor {

using EnumExtension::IsSet;

namespace {

Vector2Int CellAt(Vector3 position) { return BoardGeometryHexagon::KGridFromPoint(position); }

/// Visits the units on the board, in the order in which the roster lists them.
template <class Visit>
void ForEachOnBoard(Visit&& visit) {
    if (!GameManager::instance) return;
    for (const Ref<AIController>& controller : GameManager::instance->heroesManager->listUnitOnBoard)
        if (controller) visit(controller->Character());
}

bool Passes(BaseCharacter& unit, ERace races, EClass classes) {
    return (races == ERace::None || IsSet(unit.Races(), races)) &&
           (classes == EClass::None || IsSet(unit.Classes(), classes));
}

}  // namespace

namespace KSkill {

void ConeTerm::Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    found.clear();
    if (!caster) return;
    if (relationShip == RelationShip::Owner)
        return FinderCharacter::AddOrRemoveCaster(caster, relationShip, found);
    FinderCharacter::FindAOECharacterDontIgnoreUntargetable(caster, position, Range, relationShip, found);
    if (relationShip != RelationShip::IgnoreCaster && relationShip != RelationShip::None)
        FinderCharacter::AddOrRemoveCaster(caster, relationShip, found);

    const Vector3 facing = caster->GetTransform().Forward(), place = caster->Position();
    std::erase_if(found, [&](const Ref<ICharacter>& unit) {
        if (KMathf::Angle(facing, unit->Position() - place) > Angle * 0.5f) return true;
        return IsFacing &&
               glm::dot(Normalized(place - unit->Position()), unit->GetTransform().Forward()) < 0.8f;
    });
}

void GenusTerm::Func(const Ref<IAbilityExecuter>& caster, Vector3, Characters& found) {
    found.clear();
    const int team = caster && !DontCareCaster ? FinderCharacter::TeamOf(caster) : IdTeam;
    ForEachOnBoard([&](const Ref<BaseCharacter>& unit) {
        const bool isSide = relationShip == RelationShip::All ||
                            (relationShip == RelationShip::MyForce && unit->IdTeam() == team) ||
                            (relationShip == RelationShip::Enemies && unit->IdTeam() != team);
        if (isSide && Passes(*unit, raceFilter, classFilter)) found.push_back(unit);
    });
    if (!IsSet(relationShip, RelationShip::Owner)) std::erase(found, caster);
}

void ItSelfTerm::Func(const Ref<IAbilityExecuter>& caster, Vector3, Characters& found) {
    found.clear();
    FinderCharacter::AddOrRemoveCaster(caster, RelationShip::Owner, found);
}
std::string ItSelfTerm::ToString() const { return Translate("Ability/UI_ITSELF"); }

void IgnoreTargetableTerm::Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    found.clear();
    Range = std::min(Range, 7.0f);
    if (relationShip == RelationShip::None) return;
    if (relationShip != RelationShip::Owner)
        FinderCharacter::FindDontIgnoreUnTargetable(caster, position, Range, relationShip, found);
    FinderCharacter::AddOrRemoveCaster(caster, relationShip, found);
    if (relationShip == RelationShip::IgnoreCaster) LogError("Ignore Caster {}", found.size());
}

void Undead5TermIgnoreBoss::Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    FinderCharacter::FindAOECharacter(caster, position, Range, relationShip, found);
    std::erase_if(found, [](const Ref<ICharacter>& unit) {
        const Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
        return hero && (hero->IsMysteryBoss || hero.As<BossCharacter>());
    });
    Utils::Shuffle(found);
    found.resize(std::min(found.size(), static_cast<size_t>(std::max(0, Amount))));
}

}  // namespace KSkill

void SideTerm::Func(const Ref<IAbilityExecuter>& caster, Vector3, Characters& found) {
    Range = std::min(Range, 7.0f);
    FinderCharacter::FindBasedOnIdTeam(FinderCharacter::TeamOf(caster), found);
    const int ahead = caster->GetTransform().Forward().z >= 0 ? 1 : -1;
    const Vector2Int own = CellAt(caster->Position());
    std::erase_if(found, [&](const Ref<ICharacter>& unit) {
        const Vector2Int cell = CellAt(unit->Position());
        const int way = Axis_ == SideAxis::Z ? cell.y - own.y : cell.x - own.x;
        return ahead * way < 0 || static_cast<float>(std::abs(cell.y - own.y)) < Range;
    });
}

namespace {

/// Finds living friends of the caster, if a place is near enough to the caster itself.
template <class Test>
void FindFriends(const Ref<IAbilityExecuter>& caster, Vector3 position, float range, Characters& found,
                 Test&& isMeant) {
    found.clear();
    if (!KMathf::InRange(CellAt(position), CellAt(caster->Position()), TruncToInt(range))) return;
    for (const Ref<ICharacter>& unit : CCharacterManager::Instance().GetAllCharacter())
        if (unit && unit != caster && unit->IsAlive() && isMeant(unit)) found.push_back(unit);
}

}  // namespace

void JustAliveTerm::Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    const Ref<ICharacter> me = caster.As<ICharacter>();
    FindFriends(caster, position, Range, found, [&](const Ref<ICharacter>& unit) {
        return me && KRulesFind::IsFriend(unit, me) && (IsGetAll || !unit->IsIgnored());
    });
}
void SyllabearLink::Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    FindFriends(caster, position, Range, found, [&](const Ref<ICharacter>& unit) {
        return unit->IdTeam() == caster->IdTeam() && !unit->IsIgnored() && !KRulesFind::IsIllusion(unit);
    });
}

void FriendIgnoreMesmerized::Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    found.clear();
    for (const Ref<ICharacter>& unit : CCharacterManager::Instance().GetAllCharacter())
        if (unit && unit != caster && unit->IsAlive() && unit->IdTeam() == caster->IdTeam() &&
            KMathf::InRange(CellAt(position), CellAt(unit->Position()), TruncToInt(Range)))
            found.push_back(unit);
}

void DorividaUltimateTerm::Func(const Ref<IAbilityExecuter>& caster, Vector3, Characters& found) {
    found.clear();
    const Ref<ICharacter> me = caster.As<ICharacter>();
    if (!me) return;
    Ref<ICharacter> best;
    bool isBestMeant = false;  // a unit that passes the filters wins over one that doesn't
    ForEachOnBoard([&](const Ref<BaseCharacter>& unit) {
        if (KRulesFind::IsFriend(unit, me) || !unit->IsAlive() || unit->IsIgnored()) return;
        const bool isMeant = unit->IsTargetable() && Passes(*unit, raceFilter, classFilter);
        if (best && isMeant == isBestMeant ? unit->Defense() < best->Defense() : !best || isMeant)
            best = unit, isBestMeant = isMeant;
    });
    if (best) found.push_back(best);
}

using namespace KSkill;
DESCRIBE(ConeTerm, MEMBERS(Range, relationShip, IsFacing, Angle));
DESCRIBE(GenusTerm, MEMBERS(DontCareCaster, IdTeam, relationShip, raceFilter, classFilter));
DESCRIBE(ItSelfTerm);
DESCRIBE(FarthestTerm);
DESCRIBE(IgnoreTargetableTerm, MEMBERS(Offset, Range, relationShip));
DESCRIBE(Undead5TermIgnoreBoss, MEMBERS(Range, relationShip, Amount));
DESCRIBE(SideTerm, Member<&Self::Axis_>("Axis"), MEMBERS(Range, relationShip));
DESCRIBE(JustAliveTerm, MEMBERS(Range, IsGetAll));
DESCRIBE(SyllabearLink, MEMBERS(Range));
DESCRIBE(FriendIgnoreMesmerized, MEMBERS(Range));
DESCRIBE(DorividaUltimateTerm, MEMBERS(raceFilter, classFilter));

}  // namespace talvenor
