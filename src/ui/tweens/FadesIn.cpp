#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ScrollView.h"
#include "ui/Afterimage.h"

namespace talvenor {

/// Makes a panel within a dialog fade in and out, as the dialog itself does. Its lists open at the top.
class FadesIn : public Component {
public:
    void OnEnabled() override {
        const Ref<GroupAlpha> group = &Owner().GetOrAdd<GroupAlpha>();
        Tween::StopAll(group);
        group->alpha = 0;
        Tween::FadeTo(group, 1, kFadeSeconds).Unscaled();
        ScrollView::ResetAll(Owner());
    }

    /// Runs before anything else on or below the panel is disabled, so all of it can still be drawn.
    void OnDisabled() override {
        const Ref<SceneObject> dialog = Owner().Parent();
        const bool goesAlone = !Owner().IsActive() && dialog && dialog->IsShown();
        if (goesAlone) Afterimage::Leave(Owner(), kFadeSeconds, 1, Afterimage::kOverDialogs);
    }

private:
    static constexpr float kFadeSeconds = 0.15f;
};

DESCRIBE(FadesIn);

}  // namespace talvenor
