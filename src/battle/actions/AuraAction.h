#pragma once

#include <memory>

#include "battle/actions/Resurrection.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/skills/Action.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/UnitHook.h"

namespace talvenor::KSkill {

/// The base of actions that show an effect on units. The effect ends when a unit dies, and comes back with
/// the unit.
class AuraAction : public Action, public ISonata {
public:
    std::shared_ptr<VFXOnRig> _VFX;

    void Resurrects(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit, Vector2Int cell) override;

protected:
    void ShowAura(const Ref<ICharacter>& unit);
    void EndAura(const Ref<ICharacter>& unit);
    void EndAllAuras();

private:
    void Hide(const Ref<ICharacter>& unit);
    UnitHook<&CCharacter::OnRealDead, &AuraAction::Hide> wearers_;
};

}  // namespace talvenor::KSkill
