#include "app/tutorial/TutorialBaseBehaviour.h"
#include "assets/ZKGameObjectUtils.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Animator.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Plays a scene: an object with an animator. The scene ends with the animator's first state.
class TutorialTimelineBehaviour : public TutorialBaseBehaviour {
public:
    Text prefObject;  // its path

    void OnInit() override {
        const Ref<SceneObject> made = ZKGameObjectUtils::LoadGameObject(prefObject, false);
        director_ = made ? made->Get<Animator>() : nullptr;
        if (director_) return;
        LogError("There is no timeline {}", prefObject);
        Complete();
    }

    void OnUpdate() override {
        constexpr float kEnd = 0.999f;  // a state that isn't repeated stays just before its end
        if (!director_ || director_->NormalizedTime() < kEnd) return;
        Destroy(director_);
        director_ = nullptr;
        Complete();
    }

private:
    Ref<Animator> director_;
};

DESCRIBE(TutorialTimelineBehaviour, Extends<TutorialBaseBehaviour>(), MEMBERS(prefObject));

}  // namespace talvenor
