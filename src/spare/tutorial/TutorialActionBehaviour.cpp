#include "engine/describe/Describe.h"
#include "ui/tutorial/TutorialBaseBehaviour.h"
#include "ui/tutorial/TutorialManager.h"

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
