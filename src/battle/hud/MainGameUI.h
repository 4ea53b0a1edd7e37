#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class BaseController;

/// The screen over a running battle. A battle without a display has none: `instance` is empty then.
class MainGameUI : public Component {
public:
    static inline Ref<MainGameUI> instance;

    Ref<SceneObject> canvas_HeroHUD;  // holds the bars of all units

    void OnCreated() override;
    void OnDestroyed() override;
    /// Gives the unit a bar, or binds the one it has again.
    void CreateHPBar(const Ref<BaseController>& unit);
    void HideHPBar();

private:
    void OnBattlePhase();
};

}  // namespace talvenor
