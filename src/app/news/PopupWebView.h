#pragma once

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Toggle;

struct PopupWebViewParams {
    Text url, newsId;
};

/// News that are a page of the web. The player may say that a page need not come again.
class PopupWebView : public DialogWith<PopupWebViewParams> {
public:
    Ref<Toggle> IsMarkUnShowAgain;

    void OnOpenPage();

    void Shown() override;
    void Hidden() override;
};

}  // namespace talvenor
