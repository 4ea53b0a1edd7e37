#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "engine/values/Text.h"

namespace talvenor {

class Button;

/// What a tap on a button costs, with the picture of what it is paid with. A price that the player can't pay
/// is red on a grey button, before anybody has tapped; it can be tapped all the same, to be told more.
class PriceTag : public Component {
public:
    /// "GE" and its like, or the id of an item. Nothing to pay is free.
    static void Show(Button& button, std::string_view code, int price);
    bool CanPay() const;

    void OnFrame() override;

private:
    void ShowState();

    Text code_;
    int price_ = 0;
    bool canPay_ = true;
};

}  // namespace talvenor
