#include "ui/popups/PopupInformation.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PopupInformation, Extends<UIDialog>(), MEMBERS(txt_title, txt_content),
         Operation<&Self::OnClickExit>());

void PopupInformation::Shown() {
    if (useMockupData)
        param_ = {"mockup test", "lorem ipsum lorem ipsum lorem ipsum lorem ipsum lorem ipsum lorem ipsum "};
    txt_title->SetText(param_.title);
    txt_content->SetText(param_.content);
}

}  // namespace talvenor
