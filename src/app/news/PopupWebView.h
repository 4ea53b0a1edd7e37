#pragma once

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Toggle;

/// News that are a page of the web. The player may say that a page need not come again.
class PopupWebView : public UIDialog {
public:
    struct Params {
        Text url, newsId;
    };

    Ref<Toggle> IsMarkUnShowAgain;

    void OnOpenPage();

    void Shown() override;
    void Hidden() override;
};

}  // namespace talvenor
