#include "app/tutorial/TutorialBaseBehaviour.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/values/List.h"
#include "ui/TransformExtensions.h"

namespace talvenor {

struct TutorialPlacement {
    Text nameSelf, nameTarget, nameTargetRoot;
};

/// Moves objects to the places of other objects.
class TutorialCopyTransformBehaviour : public TutorialBaseBehaviour {
public:
    List<TutorialPlacement> components = kEmpty;

    void OnInit() override {
        for (const TutorialPlacement& placement : components) Place(placement);
        Complete();
    }

private:
    static void Place(const TutorialPlacement& placement) {
        const Ref<SceneObject> self = Scenes::Find(placement.nameSelf);
        if (!self) return LogError("Cannot find object with name = {}", placement.nameSelf);
        const Ref<SceneObject> root = Scenes::Find(placement.nameTargetRoot);
        if (!root) return LogError("Cannot found targetRoot with name = {}", placement.nameTargetRoot);
        const Ref<SceneObject> target = TransformExtensions::FindDeepChild(*root, placement.nameTarget);
        if (!target) return LogError("Cannot found target with name = {}", placement.nameTarget);
        self->transform.SetPosition(target->transform.Position());
        self->transform.SetRotation(target->transform.Rotation());
        self->transform.SetLocalScale(target->transform.LocalScale());
    }
};

DESCRIBE(TutorialPlacement, MEMBERS(nameSelf, nameTarget, nameTargetRoot));
DESCRIBE(TutorialCopyTransformBehaviour, Extends<TutorialBaseBehaviour>(), MEMBERS(components));

}  // namespace talvenor
