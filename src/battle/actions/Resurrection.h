#pragma once

#include "battle/skills/Action.h"
#include "battle/units/CCharacter.h"
#include "battle/values/UnitHook.h"
#include "engine/time/Routine.h"

namespace talvenor {

class BaseCharacter;
class VFXSettings;
class VfxOnMarker;

namespace KSkill {

/// Lets its targets come back to life once instead of dying.
class Resurrection : public Action {
public:
    float TimeToResurrection = 0;
    FlatValue HpPercentWhenResurrected;  // a share: 1 restores all HP
    std::vector<Ref<Action>> ActWhenResurrected;
    std::vector<std::string> vfxConfigName;  // parts of an EffectUsage in the table of skill effects
    std::vector<std::shared_ptr<VfxOnMarker>> vfx;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    virtual void AfterResurrection(const Ref<ICharacter>&) {}

protected:
    void CopyParts() override { CopyForBattle(ActWhenResurrected); }

    Ref<ICharacter> casterCaching;
    Visitors extraCaching;

private:
    void OnResurrection(const Ref<ICharacter>& unit);
    void FetchFX();
    static Routine DoResurrection(Ref<Resurrection> self, Ref<ICharacter> unit);

    bool triedToFetchFX_ = false;
    UnitHook<&CCharacter::OnResurrect, &Resurrection::OnResurrection> guarded_;
};

}  // namespace KSkill

/// An ability or action that is told when a dead unit is back on the board, so that it can affect the unit
/// again.
class ISonata {
public:
    virtual ~ISonata() = default;
    virtual void Resurrects(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit,
                            Vector2Int cell) = 0;
};

/// Something that a unit can be added to, such as the effect of a signature item. AddCharacter returns the
/// unit.
class ISummon {
public:
    virtual ~ISummon() = default;
    virtual Ref<ICharacter> AddCharacter(const Ref<ICharacter>& unit) = 0;
};

/// Brings back units that have died.
struct KExecuteUnit {
    /// Brings a unit back on or near a cell of the board, and heals it.
    static Ref<ICharacter> OnResurrect(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit,
                                       Vector2Int cell, float hpHealed);
    /// Brings a unit back where it stands, with the HP it has.
    static Ref<ICharacter> Resurrect_(const Ref<BaseCharacter>& unit);
    /// Gives a unit HP bit by bit, for at most `duration` seconds.
    static Routine RestoreHpOverTime(Ref<ICharacter> unit, float hp, float duration);
    /// Shows how the unit falls, and then gets up with the same animation played backwards.
    static Routine FallAndRise(Ref<BaseCharacter> unit, float duration);
    /// Tells abilities and actions that a unit has come back (ISonata).
    static void Announce(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit, Vector2Int cell);
};

}  // namespace talvenor
