#include "app/tutorial/PopupGuide.h"
#include "app/tutorial/TutorialBaseBehaviour.h"
#include "app/tutorial/TutorialManager.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/values/List.h"
#include "ui/UIDialog.h"
#include "ui/UIDialogManager.h"

namespace talvenor {

/// Shows one text after the other, and ends when the player has answered the last one.
class TutorialDialogBehaviour : public TutorialBaseBehaviour {
public:
    List<GuideContent> listContent = kEmpty;
    bool closeDialogOnCompleted = false;
    bool awaitsFocus = false;  // the text is only shown while its focus can be seen

    void OnInit() override { isReady_ = true; }
    /// Hides the text while another dialog is open, because it might cover that dialog, such as a reward or a
    /// new hero.
    void OnUpdate() override {
        if (!isReady_ || IsCovered() != isShown_) return;
        if (!isShown_ && !IsWanted()) return Complete();  // the player needs no help any more
        isShown_ = !isShown_;
        if (isShown_)
            Show();
        else
            TutorialManager::Instance()->popupGuide->Hide();
    }

private:
    bool IsCovered() {
        if (current_ >= listContent.Count() || listContent[current_].is3DObject) return false;
        const Ref<SceneObject> focus = Scenes::Find(listContent[current_].nameFocusObject);
        if (!focus) return awaitsFocus;
        const Ref<UIDialog> top = UIDialogManager::Instance().GetTopDialogShowing();
        if (top && focus->GetInParents<UIDialog>() != top.Get()) freeAt_ = Clock::UnscaledTime() + Pause();
        return Clock::UnscaledTime() < freeAt_;
    }

    /// Returns how many seconds the text waits after a dialog has closed.
    static float Pause() {
        constexpr float kFadeSeconds = 0.2f;  // the dialog is still fading out
        constexpr float kNextReward = 1.75f;  // ShowRewardFromServerComp opens the next one by then
        const ClientDataPlayer* me = PlayerMe();
        const bool isMoreToCome =
            me && !(me->Data.ServerRewards.empty() && me->Data.NewPersonalOffer.empty());
        return isMoreToCome ? kNextReward : kFadeSeconds;
    }

    void Show() {
        PopupGuide& guide = *TutorialManager::Instance()->popupGuide;
        if (current_ < listContent.Count()) {
            GuideContent text = listContent[current_];
            // Or else the speaker would change his size between two sentences.
            text.useLargeCharacterTutorial = listContent[0].useLargeCharacterTutorial;
            return guide.Show(text, [self = Ref(this)] {
                ++self->current_;
                self->Show();
            });
        }
        if (closeDialogOnCompleted) guide.Hide();
        Complete();
    }

    int current_ = 0;
    double freeAt_ = 0;
    bool isReady_ = false, isShown_ = false;
};

DESCRIBE(TutorialDialogBehaviour, Extends<TutorialBaseBehaviour>(),
         MEMBERS(listContent, closeDialogOnCompleted, awaitsFocus));

}  // namespace talvenor
