#pragma once

#include <functional>
#include <memory>
#include <string>

#include "foundation/PreventSendMultiRequests.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ItemGrid;
class Label;
struct GiftPack;

/// A reward that the player may take, or let go for another try. Whoever opens it also closes it; it only
/// goes by itself when the battle is left.
class PopupConfirmReward : public UIDialog {
public:
    struct Param {
        std::shared_ptr<GiftPack> giftPack;
        std::string labelNegative, labelPositive;
        std::function<void()> OnNegative, OnPositive;
    };

    Ref<ItemGrid> itemGrid;
    Ref<Label> txtNegative, txtPositive;

    void OnNegativeClicked() { Choose(param_.OnNegative); }
    void OnPositiveClicked() { Choose(param_.OnPositive); }

    void Init() override;
    void Shown() override;
    void OnEscapePress() override {}

private:
    void Choose(const std::function<void()>& action);

    Param param_;
    PreventSendMultiRequests preventer_;
};

}  // namespace talvenor
