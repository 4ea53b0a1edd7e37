#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "engine/values/Text.h"

namespace talvenor {

class Label;

/// What something costs, beside how much the player has of it: "7000/8000". The first number is red if the
/// player can't pay, and changes as soon as the player gets or spends something.
class CostLabel : public Component {
public:
    /// Shows a price in a label. `code` is a currency such as "GO", or the id of an item that stacks.
    static void Show(Label& label, std::string_view code, int price);

    void OnFrame() override;

private:
    void ShowAmounts();

    Text code_;
    int price_ = 0, owned_ = 0;
};

}  // namespace talvenor
