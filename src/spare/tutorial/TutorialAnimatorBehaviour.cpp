#include "app/tutorial/TutorialBaseBehaviour.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Scenes.h"
#include "engine/values/List.h"

namespace talvenor {

struct TutorialAnimation {
    Text nameObject, clipName;
    int layer = 0;
    float normalizedTime = 0;
};

/// Lets objects play states of their animators.
class TutorialAnimatorBehaviour : public TutorialBaseBehaviour {
public:
    List<TutorialAnimation> components = kEmpty;

    void OnInit() override {
        for (const TutorialAnimation& animation : components) {
            const Ref<SceneObject> object = Scenes::Find(animation.nameObject);
            auto* animator = object ? object->Get<Animator>() : nullptr;
            if (animator)
                animator->Play(std::string_view(animation.clipName), animation.layer,
                               animation.normalizedTime);
            else
                LogError("{} is not there, or has no animator", animation.nameObject);
        }
        Complete();
    }
};

DESCRIBE(TutorialAnimation, MEMBERS(nameObject, clipName, layer, normalizedTime));
DESCRIBE(TutorialAnimatorBehaviour, Extends<TutorialBaseBehaviour>(), MEMBERS(components));

}  // namespace talvenor
