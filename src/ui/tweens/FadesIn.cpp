#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Graphic.h"
#include "ui/Afterimage.h"

namespace talvenor {

/// A panel that opens within a dialog comes and goes as softly as the dialog itself.
class FadesIn : public Component {
public:
    void OnEnabled() override {
        const Ref<GroupAlpha> group = &Owner().GetOrAdd<GroupAlpha>();
        Tween::StopAll(group);
        group->alpha = 0;
        Tween::FadeTo(group, 1, kFades).Unscaled();
    }

    /// All else on and below the panel hears of it later, and can still be drawn.
    void OnDisabled() override {
        const Ref<SceneObject> dialog = Owner().Parent();
        const bool goesAlone = !Owner().IsActive() && dialog && dialog->IsShown();
        if (goesAlone) Afterimage::Leave(Owner(), kFades, 1, Afterimage::kOverDialogs);
    }

private:
    static constexpr float kFades = 0.15f;  // seconds
};

DESCRIBE(FadesIn);

}  // namespace talvenor
