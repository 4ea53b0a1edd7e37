#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "engine/values/Text.h"

namespace talvenor {

class Button;

/// What a tap on a button costs, with the picture of what it is paid with. If the player can't pay, the price
/// is red and the button grey, but a tap still calls the page, which can say what is missing.
class PriceTag : public Component {
public:
    /// Shows a price on a button. `code` is a currency such as "GE", or the id of an item. A price of 0 shows
    /// as free. `isShort` writes 6000 as "6K".
    static void Show(Button& button, std::string_view code, int price, bool isShort = false);
    bool CanPay() const;

    void OnFrame() override;

private:
    void ShowState();

    Text code_;
    int price_ = 0;
    bool canPay_ = true;
};

}  // namespace talvenor
