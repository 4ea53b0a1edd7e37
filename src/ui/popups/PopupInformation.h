#pragma once

#include "engine/ui/Label.h"
#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// Explains something in a few sentences.
class PopupInformation : public UIDialog {
public:
    struct PopupInfoParam {
        Text title, content;
    };

    Ref<Label> txt_title, txt_content;

    void Shown() override;
    void OnClickExit() { CloseDialog(); }
};

}  // namespace talvenor
