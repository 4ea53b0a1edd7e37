#pragma once

#include <optional>
#include <string>

#include "engine/values/DateTime.h"
#include "engine/values/Text.h"

namespace talvenor {

class Label;

/// What mails say in the list and when they are open.
struct MailTexts {
    /// Translates a text key that contains "UI_", with the player's VIP level for "{0}". Returns any other
    /// text as it is.
    static std::string Read(const Text& textOrTerm);
    /// Shows how long a mail stays; hides the label if it stays for ever.
    static void ShowTimeLeft(Label& label, const std::optional<DateTime>& expiration);
};

}  // namespace talvenor
