#pragma once

#include <string_view>

namespace talvenor {

/// Shows a single dialog to its developer, without a server: ./play --dialog PopupMail. An advanced sample
/// player is logged in. Dialogs that need more data than that show sample data of their own.
class DialogPreview {
public:
    /// Returns false if there is no such dialog.
    static bool Open(std::string_view name);
};

}  // namespace talvenor
