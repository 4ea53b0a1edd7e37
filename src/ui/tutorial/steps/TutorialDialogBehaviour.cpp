#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/values/List.h"
#include "ui/tutorial/PopupGuide.h"
#include "ui/tutorial/TutorialBaseBehaviour.h"
#include "ui/tutorial/TutorialManager.h"

namespace talvenor {

/// Tells something in one text after the other. It is done when the player has answered the last one.
class TutorialDialogBehaviour : public TutorialBaseBehaviour {
public:
    List<GuideContent> listContent = kEmpty;
    bool closeDialogOnCompleted = false;

    void OnInit() override { ShowNext(); }

private:
    void ShowNext() {
        PopupGuide& guide = *TutorialManager::Instance()->popupGuide;
        if (next_ < listContent.Count())
            return guide.Show(listContent[next_++], [self = Ref(this)] { self->ShowNext(); });
        if (closeDialogOnCompleted) guide.Hide();
        Complete();
    }

    int next_ = 0;
};

DESCRIBE(TutorialDialogBehaviour, Extends<TutorialBaseBehaviour>(), Member<&Self::listContent>(),
         Member<&Self::closeDialogOnCompleted>());

}  // namespace talvenor
