#include "app/tutorial/TutorialBaseBehaviour.h"
#include "assets/SpriteResource.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/input/BoxCollider.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/values/List.h"
#include "spare/SceneExtensions.h"
#include "ui/TransformExtensions.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

struct TutorialSwitch {
    Text rootObject, nameObject;  // hidden objects are only found below their root
    bool active = true;
    bool ignoreSetActiveChilds = false, activeChilds = true;
    bool destroy = false;
    bool disableCollider = false;
    Text nameComponent;  // a component to switch on or off
    bool enable = true;
    bool interactButton = true;
};

/// Shows, hides or destroys objects, and switches their components.
class TutorialActiveComponentBehaviour : public TutorialBaseBehaviour {
public:
    List<TutorialSwitch> components = kEmpty;

    void OnInit() override {
        if (components.empty()) return LogError("nameObjects cannot null or empty");
        for (const TutorialSwitch& one : components) {
            if (const Ref<SceneObject> object = Find(one))
                Switch(one, object);
            else
                LogError("Cannot find object with name = {}", one.nameObject);
        }
        Complete();
    }

private:
    static Ref<SceneObject> Find(const TutorialSwitch& one) {
        if (const Ref<SceneObject> shown = Scenes::Find(one.nameObject)) return shown;
        const Ref<SceneObject> root = one.rootObject.empty() ? nullptr : Scenes::Find(one.rootObject);
        return root ? TransformExtensions::FindDeepChild(*root, one.nameObject) : nullptr;
    }

    static void Switch(const TutorialSwitch& one, const Ref<SceneObject>& object) {
        if (one.destroy) return Destroy(object);
        object->SetActive(one.active);
        if (!one.ignoreSetActiveChilds) SceneExtensions::SetActiveAllChild(object, one.activeChilds);
        if (auto* collider = object->Get<BoxCollider>()) collider->SetEnabled(!one.disableCollider);
        if (auto* button = object->Get<Button>())
            ButtonExtension::SetInteractWithImageMaterial(*button, one.interactButton,
                                                          SpriteResource::spriteGrayScale);
        if (one.nameComponent.empty()) return;
        if (const Ref<Component> component = object->Get(std::string_view(one.nameComponent)))
            component->SetEnabled(one.enable);
        else
            LogError("{} has no {}", one.nameObject, one.nameComponent);
    }
};

DESCRIBE(TutorialSwitch,
         MEMBERS(rootObject, nameObject, active, ignoreSetActiveChilds, activeChilds, destroy,
                 disableCollider, nameComponent, enable, interactButton));
DESCRIBE(TutorialActiveComponentBehaviour, Extends<TutorialBaseBehaviour>(), MEMBERS(components));

}  // namespace talvenor
