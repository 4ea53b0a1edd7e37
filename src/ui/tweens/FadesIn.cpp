#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Graphic.h"

namespace talvenor {

/// A panel that opens within a dialog comes as softly as the dialog itself.
class FadesIn : public Component {
public:
    void OnEnabled() override {
        constexpr float kFades = 0.15f;  // seconds
        const Ref<GroupAlpha> group = &Owner().GetOrAdd<GroupAlpha>();
        Tween::StopAll(group);
        group->alpha = 0;
        Tween::FadeTo(group, 1, kFades).Unscaled();
    }
};

DESCRIBE(FadesIn);

}  // namespace talvenor
