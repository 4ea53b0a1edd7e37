#pragma once

#include <string_view>

#include "engine/values/Text.h"
#include "net/api/SingleRequest.h"
#include "ui/UIDialog.h"

namespace talvenor {

class TextInput;

/// The player names a saved team.
class PopupChangeSubFormationName : public UIDialog {
public:
    struct Param {
        int givenFormationIdx = 0;
        Text giveFormationName;  // as its card shows it
    };

    Ref<TextInput> inputField;

    void OnClickedConfirm();

    void Shown() override;

private:
    bool IsRefused(std::string_view name) const;

    Param param_;
    SingleRequest request_;
};

}  // namespace talvenor
