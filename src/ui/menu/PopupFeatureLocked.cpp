#include "ui/menu/PopupFeatureLocked.h"

#include "engine/describe/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "ui/UIDialogManager.h"
#include "ui/UnlockText.h"

namespace talvenor {

DESCRIBE(PopupFeatureLocked, Extends<UIDialog>(), MEMBERS(content),
         Member<&Self::txtContent>().In("content"));

void PopupFeatureLocked::OnCreated() {
    UIDialog::OnCreated();
    UIDialogManager::Instance().OnShowDialog.Add<&PopupFeatureLocked::OnShowDialog>(this);
}

void PopupFeatureLocked::OnShowDialog(UIDialogName name) {
    if (name != dialogName && state == DialogState::Shown) CloseDialog();
}

void PopupFeatureLocked::Shown() {
    if (useMockupData) param_ = Param{UnlockText(305)};
    txtContent->SetText(param_.text);
    content->SetAnchoredPosition(param_.anchorPosition);
}

}  // namespace talvenor
