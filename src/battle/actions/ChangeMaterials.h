#pragma once

#include "battle/skills/Action.h"

namespace talvenor {

class Material;

/// Changes the look of a unit's model. The model shows the newest look, and its own again when that is
/// removed. With `isReplay` the change is recorded for the replay.
struct FillColorModel {
    using Unit = const Ref<ICharacter>&;

    static void Change(Unit unit, const std::shared_ptr<Material>& material, bool isReplay = true);
    /// Changes the model's own look, for good.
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
