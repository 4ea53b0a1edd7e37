#include "ui/popups/PopupInformation.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PopupInformation, Extends<UIDialog>(), MEMBERS(txt_title, txt_content),
         Operation<&Self::OnClickExit>());

void PopupInformation::Shown() {
    PopupInfoParam param;
    if (useMockupData)
        param = {"mockup test", "lorem ipsum lorem ipsum lorem ipsum lorem ipsum lorem ipsum lorem ipsum "};
    else if (Parameter.has_value())
        param = std::any_cast<const PopupInfoParam&>(Parameter);
    else
        return;  // its texts stay as they are
    txt_title->SetText(param.title);
    txt_content->SetText(param.content);
}

}  // namespace talvenor
