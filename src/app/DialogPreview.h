#pragma once

#include <string_view>

namespace talvenor {

/// Shows a single dialog to those who build it: ./play --dialog PopupMail. It is told to use its sample data,
/// but most dialogs need none, because an advanced player is logged in.
class DialogPreview {
public:
    /// False when there is no such dialog.
    static bool Open(std::string_view name);
};

}  // namespace talvenor
