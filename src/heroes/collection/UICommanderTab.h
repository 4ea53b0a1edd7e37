#pragma once

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class SceneObject;

/// Buttons on the page of heroes that open the elder tree, the resonance and the reset of a hero's level.
class UICommanderTab : public Component {
public:
    List<Ref<SceneObject>> listNoti = kEmpty;  // red dots: a slot of the resonance can be opened

    void OnResetHeroClick();
    void OnResonateClicked();
    void OnElderTreeClicked();

    void OnCreated() override;
    void OnEnabled() override { CheckNotice(); }

private:
    void CheckNotice();
};

}  // namespace talvenor
