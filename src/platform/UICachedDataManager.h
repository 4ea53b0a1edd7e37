#pragma once

#include <cstdlib>

#include "engine/io/Settings.h"
#include "ui/UIDialogName.h"

namespace talvenor {

/// What screens ask about the shop that the publisher can change while the game is out.
struct UICachedDataManager {
    static int DefaultMerchantStyle() { return std::atoi(Settings::Get("default_merchant_style").c_str()); }
    /// The merchant's dialog, in its older form or its new one.
    static UIDialogName MerchantUsing() {
        return DefaultMerchantStyle() < 1 ? UIDialogName::PopupMerchant : UIDialogName::PopupMerchantNew;
    }
};

}  // namespace talvenor
