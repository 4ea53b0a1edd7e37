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
    /// Whether this piece of news need not come again.
    static bool CheckNewBeRead(std::string_view newsId);

    void Shown() override;
    void Hidden() override;
};

}  // namespace talvenor
