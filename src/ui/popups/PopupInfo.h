#pragma once

#include "engine/ui/Label.h"
#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

struct PopupInfoParam {
    Text title, content;  // without a title it is "Info"
    std::function<void()> OnShow, OnHide;
};

/// Explains something in a few sentences, and tells its opener when it comes and goes.
class PopupInfo : public DialogWith<PopupInfoParam> {
public:
    Ref<Label> txtTitle, txtContent;

    void Shown() override;
    void Hidden() override;
};

}  // namespace talvenor
