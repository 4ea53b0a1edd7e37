#include "app/tutorial/TutorialBaseBehaviour.h"
#include "app/tutorial/TutorialManager.h"
#include "engine/describe/Describe.h"

namespace talvenor {

/// Takes the back key away from the player, or gives it back.
class TutorialActionBehaviour : public TutorialBaseBehaviour {
public:
    bool disableDialogEscape = false;

    void OnInit() override {
        TutorialManager::Instance()->SetDisableEscape(disableDialogEscape);
        Complete();
    }
};

DESCRIBE(TutorialActionBehaviour, Extends<TutorialBaseBehaviour>(), MEMBERS(disableDialogEscape));

}  // namespace talvenor
