#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace talvenor {

class BaseCharacter;
struct ShieldComp;

/// The bar over a unit with its HP, its shields and its fury. A battle without a display has none.
class HPBarController : public Component {
public:
    bool canUpdate = false;
    float Recoverable = 0;  // HP that the unit may get back, as a share of its maximum

    virtual void Init(const Ref<BaseCharacter>& unit, const std::shared_ptr<ShieldComp>& shields) = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void ActiveHPBar(bool active) = 0;
};

}  // namespace talvenor
