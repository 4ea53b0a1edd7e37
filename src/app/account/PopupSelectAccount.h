#pragma once

#include "app/ChooseAccountInfo.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// Offers an account that was found by signing in at another company. The player may switch to it, or keep
/// the current account.
class PopupSelectAccount : public DialogWith<ChooseAccountInfo> {
public:
    Ref<Label> lbName, lbLevel;

    void OnClickedChooseAccount();

    void Shown() override;
    /// Keeps the account in use.
    void OnEscapePress() override;
};

}  // namespace talvenor
