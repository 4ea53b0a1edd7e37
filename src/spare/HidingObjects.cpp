/*
 * Hides objects by making them inactive, after a set delay or shortly after a touch.
 */
#include "spare/HidingObjects.h"

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/time/After.h"
#include "ui/widgets/HUDTouchFeedback.h"

namespace talvenor {

DESCRIBE(HideOnStart, MEMBERS(delay));

void HideOnStart::OnFirstFrame() {
    After(delay, Ref(this), [this] { Owner().SetActive(false); });
}

DESCRIBE(ActiveOniOS);

DESCRIBE(UIHideOnTouchComp);

void UIHideOnTouchComp::OnEnabled() {
    HUDTouchFeedback::OnTouch().AddWhileShown<&UIHideOnTouchComp::OnTouch>(this);
}

void UIHideOnTouchComp::OnTouch() {
    // Uses unscaled time, so slowed game time doesn't lengthen the wait. The sound plays when the
    // object disappears.
    AfterUnscaled(0.1f, this, [this] {
        SfxManager::Play2D("SFX_Menu_BtnBack_Tap");
        Owner().SetActive(false);
    });
}

}  // namespace talvenor
