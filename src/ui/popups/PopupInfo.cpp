#include "ui/popups/PopupInfo.h"

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"

namespace talvenor {

DESCRIBE(PopupInfo, Extends<UIDialog>(), MEMBERS(txtTitle, txtContent));

void PopupInfo::Shown() {
    if (useMockupData) param_ = Param{"", Translate("UI_PRE_REGISTER_REWARD_DESC"), {}, {}};
    txtTitle->SetText(param_.title.empty() ? Text(Translate("UI_INFO")) : param_.title);
    txtContent->SetText(param_.content);
    if (param_.OnShow) param_.OnShow();
}

void PopupInfo::Hidden() {
    if (param_.OnHide) param_.OnHide();
}

}  // namespace talvenor
