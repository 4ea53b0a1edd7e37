#include "app/news/PopupNotice.h"

#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"

namespace talvenor {

/// One of the notice's buttons.
struct NoticeButton : Component {
    Ref<Button> btnAction;
    Ref<Label> txtAction;
};
DESCRIBE(NoticeButton, MEMBERS(btnAction, txtAction));
DESCRIBE(PopupNotice, Extends<UIDialog>(), MEMBERS(txt_title, txt_content),
         Member<&Self::buttons>().Rows<NoticeButton>());

void PopupNotice::Shown() {
    if (useMockupData) param_ = {"test", "This is a notice.", {{"One", {}}, {"Two", {}}}};
    txt_title->SetText(param_.title);
    txt_content->SetText(param_.content);
    Rows(buttons, param_.actions.size(), [&](int i, NoticeButton& row) {
        const auto& [label, action] = param_.actions[i];
        row.txtAction->SetText(label);
        row.btnAction->onClick.Clear();
        if (action) row.btnAction->onClick.Add(action);
    });
}

}  // namespace talvenor
