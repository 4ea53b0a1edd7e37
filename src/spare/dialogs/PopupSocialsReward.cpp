/*
 * Steps back one panel at each press of escape: an open reward gives way to the main panel, and
 * only a further press closes the dialog.
 */
#include "spare/dialogs/PopupSocialsReward.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(PopupSocialsReward, Extends<UIDialog>(), MEMBERS(popupGO), Member<&Self::content>().In("popupGO"),
         MEMBERS(popupRewardGO));

void PopupSocialsReward::OnEscapePress() {
    if (popupRewardGO->IsActive()) {
        popupRewardGO->SetActive(false);
        popupGO->SetActive(true);
    } else if (popupGO->IsActive()) {
        CloseDialog();
    }
}

}  // namespace talvenor
