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

/// Shows what could be taken, and leaves the choice: to try again, or to take it. Whoever opens it also
/// closes it.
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
