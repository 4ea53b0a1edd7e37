#pragma once

#include "battle/skills/Action.h"
#include "engine/time/Routine.h"

namespace talvenor {

class BaseCharacter;
class VFXSettings;
class VfxOnMarker;

namespace KSkill {

/// Marks units that come back to life, once for each mark, instead of dying.
class Resurrection : public Action {
public:
    float TimeToResurrection = 0;
    FlatValue HpPercentWhenResurrected;  // a share of 1
    std::vector<Ref<Action>> ActWhenResurrected;
    std::vector<std::string> vfxConfigName;  // usages in the table of skill effects
    std::vector<std::shared_ptr<VfxOnMarker>> vfx;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    virtual void AfterResurrection(const Ref<ICharacter>&) {}

protected:
    void OwnParts() override { CopyForBattle(ActWhenResurrected); }

    Ref<ICharacter> casterCaching;
    Visitors extraCaching;

private:
    void OnResurrection(const Ref<ICharacter>& unit);
    void FetchFX();
    static Routine DoResurrection(Ref<Resurrection> self, Ref<ICharacter> unit);

    Characters caching;
    bool triedToFetchFX_ = false;
};

}  // namespace KSkill

/// Hears of units that are put back on the board, to take hold of them again.
class ISonata {
public:
    virtual ~ISonata() = default;
    virtual void Resurrects(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit,
                            Vector2Int cell) = 0;
};

/// Takes a unit in that joins its side during the battle, and answers it.
class ISummon {
public:
    virtual ~ISummon() = default;
    virtual Ref<ICharacter> AddCharacter(const Ref<ICharacter>& unit) = 0;
};

/// Brings back units that have died.
struct KExecuteUnit {
    /// Onto a cell of the board, with so much HP.
    static Ref<ICharacter> OnResurrect(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit,
                                       Vector2Int cell, float hpHealed);
    /// Where it stands, and with the HP it has.
    static Ref<ICharacter> Resurrect_(const Ref<BaseCharacter>& unit);
    /// HP that grow over some seconds.
    static Routine Regain(Ref<ICharacter> unit, float hp, float duration);
    /// How it looks: the unit falls, and gets up again the same way backwards.
    static Routine FallAndRise(Ref<BaseCharacter> unit, float duration);
    /// Whoever cares for units that come back takes hold of one, and it has its first skill anew.
    static void Announce(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit, Vector2Int cell);
};

}  // namespace talvenor
