#pragma once

#include "battle/skills/Action.h"

namespace talvenor {

class Material;

/// Other looks for the models of units. A model shows the newest one; when that is taken off, it has its own
/// look again. A replay changes them, too, but then it isn't recorded.
struct FillColorModel {
    using Unit = const Ref<ICharacter>&;

    static void Change(Unit unit, const std::shared_ptr<Material>& material, bool isReplay = true);
    /// For good: this is its own look from now on.
    static void ChangeDiff(Unit unit, const std::shared_ptr<Material>& material, bool isReplay = true);
    static void Remove(Unit unit, const std::shared_ptr<Material>& material, bool isReplay = true);
};

namespace KSkill {

/// Gives its targets another look for a while.
class ChangeMaterials : public ActionOverTime {
public:
    float TimeExists = 4;
    std::shared_ptr<Material> materialToChange;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

protected:
    virtual bool IsMeant(const Ref<ICharacter>&) const { return true; }

private:
    float currentOverTime = 0;
    Characters beChanged;
};

}  // namespace KSkill
}  // namespace talvenor
