#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class BaseController;

/// The screen over a running battle. A battle without a display has none: `instance` is empty then.
class MainGameUI : public Component {
public:
    static inline Ref<MainGameUI> instance;

    void OnCreated() override { instance = this; }
    /// Gives the unit a bar, or binds the one it has again.
    virtual void CreateHPBar(const Ref<BaseController>& unit) = 0;
};

}  // namespace talvenor
