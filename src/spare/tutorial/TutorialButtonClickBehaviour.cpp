#include "app/tutorial/TutorialBaseBehaviour.h"
#include "app/tutorial/TutorialMarkers.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Waits until the player uses a marked button or toggle.
class TutorialButtonClickBehaviour : public TutorialBaseBehaviour {
public:
    Text nameRoot, nameObject;

    void OnInit() override {
        if (nameRoot.empty()) return LogError("nameRoot cannot empty");
        if (!Scenes::Find(nameRoot)) return LogError("rootObj not found");
        const Ref<SceneObject> object = TutorialMarkers::Find(nameRoot, nameObject);
        if (!object) return LogError("Cannot found TutorialPlaceHolder with name = {}", nameObject);
        if (auto* button = object->Get<Button>()) {
            TutorialMarkers::MakeUsable(*button);
            button->onClick.Add(Ref(this), [this] { Complete(); });
        } else if (auto* toggle = object->Get<Toggle>()) {
            TutorialMarkers::MakeUsable(*toggle);
            toggle->onValueChanged.Add(Ref(this), [this](bool) { Complete(); });
        } else {
            LogError("{} is neither a button nor a toggle", nameObject);
        }
    }
};

DESCRIBE(TutorialButtonClickBehaviour, Extends<TutorialBaseBehaviour>(), MEMBERS(nameRoot, nameObject));

}  // namespace talvenor
