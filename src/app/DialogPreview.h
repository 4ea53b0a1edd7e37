#pragma once

#include <string_view>

namespace talvenor {

/// One dialog by itself, for those who build it: ./play --dialog PopupMail. It is told to use its sample
/// data, and a player is logged in who has come far, so that most dialogs need none.
class DialogPreview {
public:
    /// False when there is no such dialog.
    static bool Open(std::string_view name);
};

}  // namespace talvenor
