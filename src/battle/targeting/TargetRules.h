#pragma once

#include <string>

#include "battle/skills/ActionController.h"
#include "battle/skills/TargetBehaviour.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"

namespace talvenor {
namespace KSkill {

/// Units chosen by `typeFinder`, such as the weakest or the nearest ones.
class UnitTerm : public TargetBehaviour {
public:
    bool DontIgnoreUntargetable = false;
    EUnitTermType typeFinder = EUnitTermType::LowestHP;
    float Range = 9999;
    RelationShip relationShip{};
    int Amount = 1;
    bool FindDontCareAnythingElse = false;  // also finds ignored units, but not for LowestHP

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;

private:
    void FindAttackTarget(const Ref<ICharacter>& caster, Characters& found) const;
    void Select(const Ref<ICharacter>& caster, Vector3 position, Characters& found) const;
};

/// Units within `Range` cells, but never more than 7 cells away. If `relationShip` includes the caster, it is
/// found anywhere.
class AOETerm : public TargetBehaviour {
public:
    bool DontIgnoreUntargetable = true;
    float Offset = 0;  // not used
    float Range = 0;
    RelationShip relationShip{};

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
    bool IsCacheable() const override;

protected:
    virtual void FindAll_(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found);
};

class RagnukTerm : public AOETerm {
protected:
    void FindAll_(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

/// An area that grows while its action repeats.
class AOERangeRecale : public AOETerm, public ITargetBehaviourUpdage {
public:
    bool ExcludeCharacterFinded = false;  // finds no unit twice
    int MinRange = 0;
    float TimeToReachMaxRange = 5;

    void Init(IRepeat& controller) override;
    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;

private:
    float interval_ = 0, currentTime = 0, facorRange = 0;
    Characters CachingFinded;
};

/// Units in front of the caster, within an angle.
class ConeTerm : public TargetBehaviour {
public:
    float Range = 0;
    RelationShip relationShip{};
    bool IsFacing = false;  // only units that face the caster
    float Angle = 0;        // the whole cone, in degrees

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

/// Units of certain races and classes, all over the board. An empty filter accepts every unit.
class GenusTerm : public TargetBehaviour {
public:
    bool DontCareCaster = false;
    int IdTeam = 0;
    RelationShip relationShip = RelationShip::MyForce;
    ERace raceFilter{};
    EClass classFilter{};

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

/// The caster alone.
class ItSelfTerm : public TargetBehaviour {
public:
    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
    std::string ToString() const;
};

/// Finds no unit.
class FarthestTerm : public TargetBehaviour {
public:
    void Func(const Ref<IAbilityExecuter>&, Vector3, Characters& found) override { found.clear(); }
};

/// An area in which units are found even if they can't be chosen as targets.
class IgnoreTargetableTerm : public TargetBehaviour {
public:
    float Offset = 0, Range = 0;
    RelationShip relationShip{};

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

/// Random units, but no boss.
class Undead5TermIgnoreBoss : public TargetBehaviour {
public:
    float Range = 7;
    RelationShip relationShip{};
    int Amount = 1;

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

}  // namespace KSkill

ENUM(SideAxis, int, X, Z)

/// Units of the side that the caster fights for. They don't stand behind the caster along an axis, and are at
/// least `Range` rows away.
class SideTerm : public TargetBehaviour {
public:
    SideAxis Axis_{};
    float Range = 0;
    RelationShip relationShip{};

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

/// The living friends of the caster, as long as the place is near the caster.
class JustAliveTerm : public TargetBehaviour {
public:
    float Range = 0;
    bool IsGetAll = false;  // also finds ignored units

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

/// Works like JustAliveTerm, but finds no summons and no illusions. Units of the caster's own side count as
/// friends, even while they are mesmerized.
class SyllabearLink : public TargetBehaviour {
public:
    float Range = 0;

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

/// The other living units of the caster's own side around a place, whether they are mesmerized or not.
class FriendIgnoreMesmerized : public TargetBehaviour {
public:
    float Range = 0;

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

/// The enemy with the least defence, of certain races and classes first.
class DorividaUltimateTerm : public TargetBehaviour {
public:
    ERace raceFilter{};
    EClass classFilter{};

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

}  // namespace talvenor
