#include "app/tutorial/TutorialBaseBehaviour.h"
#include "assets/ZKGameObjectUtils.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Makes a named copy of a template.
class TutorialSpawnBehaviour : public TutorialBaseBehaviour {
public:
    Text spawnObject;  // its path
    Vector3 spawnPos{0}, spawnRot{0}, spawnScale{1};
    Text nameObject;
    bool checkExisted = false;  // makes no copy if there is one already

    void OnInit() override {
        if (spawnObject.empty()) return LogError("Missing Reference Spawn Object");
        if (checkExisted && Scenes::Find(nameObject)) return Complete();
        const Ref<SceneObject> made = ZKGameObjectUtils::LoadGameObject(spawnObject, false);
        if (!made) return;
        made->name = std::string_view(nameObject);
        made->transform.SetPosition(spawnPos);
        made->transform.SetEulerAngles(spawnRot);
        made->transform.SetLocalScale(spawnScale);
        Complete();
    }
};

DESCRIBE(TutorialSpawnBehaviour, Extends<TutorialBaseBehaviour>(),
         MEMBERS(spawnObject, spawnPos, spawnRot, spawnScale, nameObject, checkExisted));

}  // namespace talvenor
