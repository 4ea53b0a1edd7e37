#pragma once

#include <string_view>

#include "engine/values/Text.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class TextInput;

struct PopupChangeSubFormationNameParam {
    int givenFormationIdx = 0;
    Text giveFormationName;  // the current name, as the team's card shows it
};

/// Lets the player name a saved team.
class PopupChangeSubFormationName : public DialogWith<PopupChangeSubFormationNameParam> {
public:
    Ref<TextInput> inputField;

    void OnClickedConfirm();

    void Shown() override;

private:
    bool IsRefused(std::string_view name) const;

    RequestSender ask_{this};
};

}  // namespace talvenor
