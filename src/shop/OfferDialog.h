#pragma once

#include <memory>
#include <string>

#include "engine/values/DateTime.h"
#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class ItemGrid;
class Label;
struct GiftPack;

/// One pack that is there for a while, and comes to the player by itself.
class OfferDialog : public UIDialog {
public:
    Ref<Label> TxtTitle, TextCon, TextBonus;
    Ref<ItemGrid> RewardView;
    Ref<CountTimerComp> TextExpireTime;
    Ref<Button> btnBuy;

    virtual void OnButtonBuyClick() = 0;

protected:
    struct Offer {
        std::string title, condition, bonus;
        std::shared_ptr<GiftPack> reward;
        Text product;
        DateTime end;
    };
    void Show(const Offer& offer);
};

/// For what the player has just reached.
class PopupPersonalOffer final : public OfferDialog {
public:
    void OnButtonBuyClick() override;
    void Shown() override;

private:
    int shopId_ = 0;
};

/// For coming back, by what the player is used to spend.
class PopupLoginPackOffer final : public OfferDialog {
public:
    void OnButtonBuyClick() override;
    void Shown() override;
    /// The server may show it again another day.
    void Hidden() override;

private:
    bool isSendUpdateOffer_ = false;
    Offer offer_;
};

}  // namespace talvenor
