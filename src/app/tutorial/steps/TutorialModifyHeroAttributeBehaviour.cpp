#include "app/tutorial/TutorialBaseBehaviour.h"
#include "app/tutorial/steps/FindHero.h"
#include "engine/describe/Describe.h"
#include "engine/values/List.h"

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
        for (const ModifyData& modify : listModify)
            if (const Ref<BaseCharacter> hero = FindHero(modify.nameObject))
                hero->charAttr->SetMana(modify.manaInit);
        Complete();
    }
};

DESCRIBE(ModifyData, MEMBERS(nameObject, manaInit));
DESCRIBE(TutorialModifyHeroAttributeBehaviour, Extends<TutorialBaseBehaviour>(), MEMBERS(listModify));

}  // namespace talvenor
