#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class BaseCharacter;

/// A row of shield icons over a unit, which follows the unit across the screen.
class WukongShieldComp : public Component {
public:
    Ref<SceneObject> container;         // the icons; the first one is the template of the others
    float offsetX = 0, offsetY = 0.9f;  // from the unit's feet; offsetY counts three times

    void LoadData(const Ref<BaseCharacter>& owner, int shieldCount);
    void UpdateShieldCount(int newActiveShieldCount);
    void SwitchOwner(const Ref<BaseCharacter>& owner);
    void RemoveAShield() { UpdateShieldCount(count_ - 1); }

    void OnFrame() override;

private:
    Ref<BaseCharacter> owner_;
    int count_ = 0;
};

}  // namespace talvenor
