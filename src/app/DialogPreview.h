#pragma once

#include <string_view>

namespace talvenor {

/// Shows a single dialog to its developer, without a server: ./play --dialog PopupMail. An advanced sample
/// player is logged in. With UIDialog::useMockupData, a dialog can show more sample data of its own.
class DialogPreview {
public:
    /// Returns false if there is no such dialog.
    static bool Open(std::string_view name);
};

}  // namespace talvenor
