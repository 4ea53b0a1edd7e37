#pragma once

#include <optional>
#include <string>

#include "engine/values/DateTime.h"
#include "engine/values/Text.h"

namespace talvenor {

class Label;

/// What mails say in the list and when they are open.
struct MailTexts {
    /// A text, or the translation of a term, with the player's VIP level where it has a "{0}".
    static std::string Read(const Text& textOrTerm);
    /// Hidden for what stays for ever.
    static void ShowTimeLeft(Label& label, const std::optional<DateTime>& expiration);
};

}  // namespace talvenor
