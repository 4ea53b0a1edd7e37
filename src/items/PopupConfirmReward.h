#pragma once

#include <functional>

#include "engine/values/Text.h"
#include "model/items/GiftPack.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ItemGrid;
class Label;

struct PopupConfirmRewardParam {
    GiftPack giftPack;
    Text labelNegative, labelPositive;
    std::function<void()> OnNegative, OnPositive;
};

/// Shows a reward, and lets the player take it or try again. The code that opens the dialog has to close it.
class PopupConfirmReward : public DialogWith<PopupConfirmRewardParam> {
public:
    Ref<ItemGrid> itemGrid;
    Ref<Label> txtHint, txtNegative, txtPositive;

    void OnNegativeClicked() { Choose(param_.OnNegative); }
    void OnPositiveClicked() { Choose(param_.OnPositive); }

    void Shown() override;
    void OnEscapePress() override {}

private:
    void Choose(std::function<void()> action);

    bool hasChosen_ = false;
};

}  // namespace talvenor
