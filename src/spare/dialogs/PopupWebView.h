#pragma once

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Toggle;

struct PopupWebViewParams {
    Text url, newsId;
};

/// Offers to read news on a web page. The player may choose not to see this offer again.
class PopupWebView : public DialogWith<PopupWebViewParams> {
public:
    Ref<Toggle> IsMarkUnShowAgain;

    void OnOpenPage();
    /// Returns true if the player doesn't want to see this piece of news again.
    static bool CheckNewBeRead(std::string_view newsId);

    void Shown() override;
    void Hidden() override;
};

}  // namespace talvenor
