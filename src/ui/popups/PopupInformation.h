#pragma once

#include "engine/ui/Label.h"
#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

struct PopupInformationParam {
    Text title, content;
};

/// Explains something in a few sentences.
class PopupInformation : public DialogWith<PopupInformationParam> {
public:
    Ref<Label> txt_title, txt_content;

    void Shown() override;
    void OnClickExit() { CloseDialog(); }
};

}  // namespace talvenor
