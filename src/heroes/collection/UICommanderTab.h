#pragma once

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class SceneObject;

/// Buttons that lead from the list of heroes to what makes all of them stronger.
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
