#include "battle/units/BaseCharacter.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/values/List.h"
#include "ui/tutorial/TutorialBaseBehaviour.h"

namespace talvenor {

struct ModifyData {
    Text nameObject;
    int manaInit = 0;
};

/// Sets the fury of heroes.
class TutorialModifyHeroAttributeBehaviour : public TutorialBaseBehaviour {
public:
    List<ModifyData> listModify = kEmpty;

    void OnInit() override {
        if (listModify.empty()) return LogError("Cannot empty listTarget");
        for (const ModifyData& modify : listModify) {
            const Ref<SceneObject> object = Scenes::Find(modify.nameObject);
            auto* character = object ? object->Get<BaseCharacter>() : nullptr;
            if (character)
                character->charAttr->SetMana(modify.manaInit);
            else if (object)
                LogError("Hero {} missing BaseCharacter Component", modify.nameObject);
            else
                LogError("Cannot find object with name = {}", modify.nameObject);
        }
        Complete();
    }
};

DESCRIBE(ModifyData, Member<&Self::nameObject>(), Member<&Self::manaInit>());
DESCRIBE(TutorialModifyHeroAttributeBehaviour, Extends<TutorialBaseBehaviour>(), Member<&Self::listModify>());

}  // namespace talvenor
