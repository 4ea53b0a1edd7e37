#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/values/List.h"
#include "ui/UIDialog.h"
#include "ui/UIDialogManager.h"
#include "ui/tutorial/PopupGuide.h"
#include "ui/tutorial/TutorialBaseBehaviour.h"
#include "ui/tutorial/TutorialManager.h"

namespace talvenor {

/// Tells something in one text after the other. It is done when the player has answered the last one.
class TutorialDialogBehaviour : public TutorialBaseBehaviour {
public:
    List<GuideContent> listContent = kEmpty;
    bool closeDialogOnCompleted = false;

    void OnInit() override { isWaiting_ = true; }
    void OnUpdate() override {
        if (isWaiting_ && !IsCovered()) ShowNext();
    }

private:
    /// What comes in between is looked at first: a reward, a new hero. The text could lie over it otherwise.
    bool IsCovered() const {
        const Ref<UIDialog> top = UIDialogManager::Instance().GetTopDialogShowing();
        if (!top || listContent.empty() || listContent[0].is3DObject) return false;
        const Ref<SceneObject> focus = Scenes::Find(listContent[0].nameFocusObject);
        return focus && focus->GetInParents<UIDialog>() != top.Get();
    }

    void ShowNext() {
        isWaiting_ = false;
        PopupGuide& guide = *TutorialManager::Instance()->popupGuide;
        if (next_ < listContent.Count())
            return guide.Show(listContent[next_++], [self = Ref(this)] { self->ShowNext(); });
        if (closeDialogOnCompleted) guide.Hide();
        Complete();
    }

    int next_ = 0;
    bool isWaiting_ = false;
};

DESCRIBE(TutorialDialogBehaviour, Extends<TutorialBaseBehaviour>(),
         MEMBERS(listContent, closeDialogOnCompleted));

}  // namespace talvenor
