#pragma once

#include "app/ChooseAccountInfo.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// Signing in at another company has found an account that isn't the one in use: to be chosen or left alone.
class PopupSelectAccount : public DialogWith<ChooseAccountInfo> {
public:
    Ref<Label> lbName, lbLevel;

    void OnClickedChooseAccount();

    void Shown() override;
    /// Nothing has changed yet.
    void OnEscapePress() override;
};

}  // namespace talvenor
