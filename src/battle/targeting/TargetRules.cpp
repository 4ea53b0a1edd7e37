// Rules by kind and by area; the special ones are in SpecialRules.cpp.

#include "battle/targeting/TargetRules.h"

#include <algorithm>
#include <typeinfo>

#include "battle/GameManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseAIBehavior.h"
#include "engine/math/Numbers.h"
#include "foundation/Utils.h"

namespace talvenor {
namespace KSkill {
void UnitTerm::Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    found.clear();
    if (!caster) return;
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    if (relationShip == RelationShip::Owner)
        return FinderCharacter::AddOrRemoveCaster(caster, relationShip, found);
    if (typeFinder == EUnitTermType::LowestHP)
        return FinderCharacter::FindLowestHP(caster, position, Range, relationShip, Amount, found);
    if (typeFinder == EUnitTermType::AttackTarget || typeFinder == EUnitTermType::AttackTargetInAttackRange)
        return FindAttackTarget(unit, found);

    if (FindDontCareAnythingElse) {
        FinderCharacter::FindAllCharacsterDontCareIgnore(caster, position, Range, relationShip, found);
    } else if (DontIgnoreUntargetable) {
        FinderCharacter::FindAOECharacterDontIgnoreUntargetable(caster, position, Range, relationShip, found);
    } else {
        FinderCharacter::FindAOECharacter(caster, position, Range, relationShip, found);
    }
    for (const Ref<ICharacter>& except : listExcept) std::erase(found, except);
    if (!found.empty() && relationShip != RelationShip::None)
        FinderCharacter::AddOrRemoveCaster(caster, relationShip, found);
    Select(unit, position, found);
}

void UnitTerm::FindAttackTarget(const Ref<ICharacter>& caster, Characters& found) const {
    const Ref<BaseCharacter> hero = caster.As<BaseCharacter>();
    const Ref<ICharacter> target = hero ? BaseAIBehavior::AttackedBy(*hero) : nullptr;
    if (!target) return;
    if (typeFinder == EUnitTermType::AttackTarget ||
        KRulesFind::Distance(hero, target) <= TruncToInt(hero->AttackRange()))
        found.push_back(target);
}

void UnitTerm::Select(const Ref<ICharacter>& caster, Vector3 position, Characters& found) const {
    const Vector3 me = caster ? caster->Position() : position;
    auto distance = [&](CCharacter& unit) { return Distance(me, unit.Position()); };
    switch (typeFinder) {
        case EUnitTermType::LowestHPPercent:
            return FinderCharacter::Rank(found, Amount, [](CCharacter& a, CCharacter& best) {
                return a.CurrentHpPercent() <= best.CurrentHpPercent();
            });
        case EUnitTermType::HighestHp:
            return FinderCharacter::Rank(found, Amount, [](CCharacter& a, CCharacter& best) {
                return a.CurrentHp() > best.CurrentHp();
            });
        case EUnitTermType::HighestAttackDamage:
            return FinderCharacter::Rank(found, Amount, [](CCharacter& a, CCharacter& best) {
                return a.AttackDamage() > best.AttackDamage();
            });
        case EUnitTermType::HighestDefense:
            return FinderCharacter::Rank(
                found, Amount, [](CCharacter& a, CCharacter& best) { return a.Defense() > best.Defense(); });
        case EUnitTermType::LowestDefense:
            return FinderCharacter::Rank(
                found, Amount, [](CCharacter& a, CCharacter& best) { return a.Defense() < best.Defense(); });
        case EUnitTermType::FarthestEnemies:
            return FinderCharacter::Rank(found, Amount, [&](CCharacter& a, CCharacter& best) {
                return distance(a) >= distance(best);
            });
        case EUnitTermType::Nearby:
            std::erase_if(found, [&](const auto& unit) { return Distance(position, unit->Position()) <= 1; });
            [[fallthrough]];
        case EUnitTermType::Nearest:
            return FinderCharacter::Rank(
                found, Amount, [&](CCharacter& a, CCharacter& best) { return distance(a) < distance(best); });
        case EUnitTermType::RandomHero:
            Utils::Shuffle(found);
            found.resize(std::min(found.size(), static_cast<size_t>(std::max(0, Amount))));
            return;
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

/// Returns false for subclasses, because their results may depend on anything.
bool AOETerm::IsCacheable() const { return typeid(*this) == typeid(AOETerm); }

void AOETerm::Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    found.clear();
    if (!caster) return;
    Range = std::min(Range, 7.0f);
    if (relationShip == RelationShip::None) return;
    if (relationShip != RelationShip::Owner) FindAll_(caster, position, found);
    FinderCharacter::AddOrRemoveCaster(caster, relationShip, found);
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
    if (!GameManager::instance) {  // without a board it uses the distance that the cells would cover
        FinderCharacter::FindAOECharacter(caster, position, range * 4.5f, relationShip, found);
    } else {
        if (relationShip == RelationShip::None || relationShip == RelationShip::IgnoreCaster) return;
        if (relationShip != RelationShip::Owner)
            FinderCharacter::FindAOECharacter(caster, position, range, relationShip, found);
        FinderCharacter::AddOrRemoveCaster(caster, relationShip, found);
    }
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
DESCRIBE(UnitTerm,
         MEMBERS(DontIgnoreUntargetable, typeFinder, Range, relationShip, Amount, FindDontCareAnythingElse));
DESCRIBE(AOETerm, MEMBERS(DontIgnoreUntargetable, Offset, Range, relationShip));
DESCRIBE(RagnukTerm, Extends<AOETerm>());
DESCRIBE(AOERangeRecale, Extends<AOETerm>(), MEMBERS(ExcludeCharacterFinded, MinRange, TimeToReachMaxRange));

}  // namespace talvenor
