#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// A message with buttons of whoever shows it:
///
///     ShowDialog(UIDialogName::PopupNotice, PopupNotice::PopupNoticeParam{"Gate", "It is shut.", {{"Knock",
///     Knock}}});
class PopupNotice : public UIDialog {
public:
    struct PopupNoticeParam {
        std::string title, content;
        std::vector<std::pair<std::string, std::function<void()>>> actions;  // what each button says and does
    };

    Ref<Label> txt_title, txt_content;
    Ref<SceneObject> buttons;

    void Shown() override;
};

}  // namespace talvenor
