// Rules by kind and by area; the special ones are in SpecialRules.cpp.

#include "battle/targeting/TargetRules.h"

#include <algorithm>

#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseController.h"
#include "engine/math/Numbers.h"
#include "foundation/Utils.h"

namespace talvenor {
namespace KSkill {
namespace {

constexpr bool Has(RelationShip relation, int bit) { return static_cast<int>(relation) & bit; }

/// Moves the best units to the front and drops the rest. `isBetter` compares a unit with the best so far.
template <class Better>
void Rank(Characters& found, int amount, Better&& isBetter) {
    size_t picked = 0;
    for (; picked < found.size() && static_cast<int>(picked) < amount; ++picked) {
        size_t best = picked;
        for (size_t i = picked + 1; i < found.size(); ++i)
            if (isBetter(*found[i], *found[best])) best = i;
        std::rotate(found.begin() + static_cast<std::ptrdiff_t>(picked),
                    found.begin() + static_cast<std::ptrdiff_t>(best),
                    found.begin() + static_cast<std::ptrdiff_t>(best) + 1);
    }
    found.resize(picked);
}

}  // namespace

void UnitTerm::Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    found.clear();
    if (!caster) return;
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    if (relationShip == RelationShip::Owner) {
        if (unit) found.push_back(unit);
        return;
    }
    if (typeFinder == EUnitTermType::LowestHP)
        return FinderCharacter::FindLowestHP(caster, position, Range, relationShip, Amount, found);

    if (FindDontCareAnythingElse) {
        FinderCharacter::FindAllCharacsterDontCareIgnore(caster, position, Range, relationShip, found);
    } else if (DontIgnoreUntargetable) {
        FinderCharacter::FindAOECharacterDontIgnoreUntargetable(caster, position, Range, relationShip, found);
    } else {
        FinderCharacter::FindAOECharacter(caster, position, Range, relationShip, found);
    }
    for (const Ref<ICharacter>& except : listExcept) std::erase(found, except);
    if (unit && !found.empty()) {
        std::erase(found, unit);
        if (Has(relationShip, 1)) found.push_back(unit);
    }
    Select(unit, position, found);
}

void UnitTerm::Select(const Ref<ICharacter>& caster, Vector3 position, Characters& found) const {
    const Vector3 me = caster ? caster->Position() : position;
    auto distance = [&](CCharacter& unit) { return Distance(me, unit.Position()); };
    switch (typeFinder) {
        case EUnitTermType::LowestHPPercent:
            return Rank(found, Amount, [](CCharacter& a, CCharacter& best) {
                return a.CurrentHpPercent() <= best.CurrentHpPercent();
            });
        case EUnitTermType::HighestHp:
            return Rank(found, Amount,
                        [](CCharacter& a, CCharacter& best) { return a.CurrentHp() > best.CurrentHp(); });
        case EUnitTermType::HighestAttackDamage:
            return Rank(found, Amount, [](CCharacter& a, CCharacter& best) {
                return a.AttackDamage() > best.AttackDamage();
            });
        case EUnitTermType::HighestDefense:
            return Rank(found, Amount,
                        [](CCharacter& a, CCharacter& best) { return a.Defense() > best.Defense(); });
        case EUnitTermType::LowestDefense:
            return Rank(found, Amount,
                        [](CCharacter& a, CCharacter& best) { return a.Defense() < best.Defense(); });
        case EUnitTermType::FarthestEnemies:
            return Rank(found, Amount,
                        [&](CCharacter& a, CCharacter& best) { return distance(a) >= distance(best); });
        case EUnitTermType::Nearby:
            std::erase_if(found, [&](const auto& unit) { return Distance(position, unit->Position()) <= 1; });
            [[fallthrough]];
        case EUnitTermType::Nearest:
            return Rank(found, Amount,
                        [&](CCharacter& a, CCharacter& best) { return distance(a) < distance(best); });
        case EUnitTermType::RandomHero:
            Utils::Shuffle(found);
            found.resize(std::min(found.size(), static_cast<size_t>(std::max(0, Amount))));
            return;
        case EUnitTermType::AttackTarget:
        case EUnitTermType::AttackTargetInAttackRange: {
            found.clear();
            const Ref<BaseCharacter> hero = caster.As<BaseCharacter>();
            const Ref<IDamagedAble> target = hero ? hero->Controller().target() : nullptr;
            if (!target) return;
            if (typeFinder == EUnitTermType::AttackTarget ||
                KRulesFind::Distance(hero, target) <= TruncToInt(hero->AttackRange()))
                found.push_back(target);
            return;
        }
        default:
            found.clear();
    }
}

void AOETerm::FindAll_(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    if (DontIgnoreUntargetable) {
        FinderCharacter::FindAOECharacterDontIgnoreUntargetable(caster, position, Range, relationShip, found);
    } else {
        FinderCharacter::FindAOECharacter(caster, position, Range, relationShip, found);
    }
}
void RagnukTerm::FindAll_(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    FinderCharacter::Ragnuk(caster, position, Range, relationShip, found);
}

void AOETerm::Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    found.clear();
    if (!caster || relationShip == RelationShip::None) return;
    Range = std::min(Range, 7.0f);
    if (relationShip != RelationShip::Owner) FindAll_(caster, position, found);
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    if (!unit) return;
    if (!Has(relationShip, 1)) {
        std::erase(found, unit);
    } else if (std::ranges::find(found, unit) == found.end()) {
        found.push_back(unit);
    }
}

void AOERangeRecale::Init(IRepeat& controller) {
    currentTime = 0;
    facorRange = (Range - static_cast<float>(MinRange)) / TimeToReachMaxRange;
    CachingFinded.clear();
    interval_ = controller.GetInterval();
}

void AOERangeRecale::Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    const float range = std::min(static_cast<float>(MinRange + FloorToInt(facorRange * currentTime)), 7.0f);
    currentTime = std::min(currentTime + interval_, TimeToReachMaxRange);
    found.clear();
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    switch (relationShip) {
        case RelationShip::Owner:
            break;
        case RelationShip::Teamate:
        case RelationShip::MyForce:
        case RelationShip::Enemies:
        case RelationShip::All:
            FinderCharacter::FindAOECharacter(caster, position, range, relationShip, found);
            break;
        default:
            return;
    }
    std::erase(found, unit);
    if (unit && Has(relationShip, 1)) found.push_back(unit);
    if (!ExcludeCharacterFinded) return;
    std::erase_if(found, [&](const Ref<ICharacter>& one) {
        return std::ranges::find(CachingFinded, one) != CachingFinded.end();
    });
    CachingFinded.insert(CachingFinded.end(), found.begin(), found.end());
}

}  // namespace KSkill

using namespace KSkill;
DESCRIBE(TargetBehaviour);
DESCRIBE(FindPointToMove);
DESCRIBE(PrevFindPositionToPerform);
DESCRIBE(UnitTerm, Member<&Self::DontIgnoreUntargetable>(), Member<&Self::typeFinder>(),
         Member<&Self::Range>(), Member<&Self::relationShip>(), Member<&Self::Amount>(),
         Member<&Self::FindDontCareAnythingElse>());
DESCRIBE(AOETerm, Member<&Self::DontIgnoreUntargetable>(), Member<&Self::Offset>(), Member<&Self::Range>(),
         Member<&Self::relationShip>());
DESCRIBE(RagnukTerm, Extends<AOETerm>());
DESCRIBE(AOERangeRecale, Extends<AOETerm>(), Member<&Self::ExcludeCharacterFinded>(),
         Member<&Self::MinRange>(), Member<&Self::TimeToReachMaxRange>());

}  // namespace talvenor
