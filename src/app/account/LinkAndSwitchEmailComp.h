#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "engine/values/Text.h"

namespace talvenor {

class TextInput;

/// Input fields for an e-mail address and a password. The Validate functions tell the player what is wrong.
class LinkAndSwitchEmailComp : public Component {
public:
    Ref<TextInput> emailField, passField, rePassField;

    Text Email() const;
    Text Password() const;

    bool ValidateLinkEmail() const;
    bool ValidateLoginEmail() const;
    bool ValidateResetMail() const;
    void ResetValue();

    static bool IsEmail(std::string_view text);

    void OnEnabled() override { ResetValue(); }

private:
    /// Shows the first mistake. Returns true if there is none.
    bool Check(bool withPassword, bool isNew) const;
};

}  // namespace talvenor
