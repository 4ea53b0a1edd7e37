#pragma once

#include <vector>

#include "battle/units/BaseCharacter.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

/// Marks on the ground: a cell within a range, or a ring below a unit in the colour of its race or class.
class ACSynergyManager : public MonoSingleton<ACSynergyManager> {
public:
    using Units = std::vector<Ref<BaseCharacter>>;

    void ShowRange(int column, int row, int range);
    void HideRange() { SetHighlightCount(0); }

    void RaceRecalculate(const Units& units) { Recalculate(units, false); }
    void ClassesRecalculate(const Units& units) { Recalculate(units, true); }
    /// Adds or removes marks until there are as many as units.
    void AdJustListEffect(const Units& units);
    /// Moves each mark below its unit.
    void SetUpPosition();
    void HideEffects();
    void Hide();

private:
    struct Mark {
        Ref<SceneObject> Root;
        Ref<BaseCharacter> BeFollowed;
    };
    void SetHighlightCount(size_t cells);
    void Recalculate(const Units& units, bool byClass);
    Mark& Add();
    static void SetColor(Mark& mark, const Ref<BaseCharacter>& unit, bool byClass);

    std::vector<Ref<SceneObject>> HighlightRange_;
    std::vector<Mark> EffectSyneries_;
};

}  // namespace talvenor
