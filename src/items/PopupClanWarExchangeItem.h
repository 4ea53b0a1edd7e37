#pragma once

#include "items/ExchangeDialog.h"

namespace talvenor {

class CountTimerComp;
class Label;

/// Items that the player can get for prestige from clan wars. The limits are reset each month.
class PopupClanWarExchangeItem : public ExchangeDialog {
public:
    Ref<Label> txtItem;  // the prestige that the player has
    Ref<CountTimerComp> txtChallengeTime;

    void Shown() override;

private:
    Stock GetStock() const override;
    void Exchange(const ConfigExchangeItemRecord& offer, int amount) override;
    void Show();
};

}  // namespace talvenor
