#pragma once

#include <string>

#include "items/Claim.h"
#include "model/events/ItemEvents.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ConfigExchangeItemSingle;
class UIItemExchange;
struct ConfigExchangeItemRecord;

/// Offers that are paid with one kind of item. Each has a limit, and used-up offers come last.
class ExchangeDialog : public UIDialog {
public:
    Ref<SceneObject> content;
    Ref<UIItemExchange> uiItemExchange;

protected:
    struct Stock {
        std::string item;  // the item to pay with
        const ConfigExchangeItemSingle* table = nullptr;
        ExchangeItems used = kEmpty;
    };
    virtual Stock GetStock() const = 0;
    /// Sends the exchange to the server. Once the server has agreed, hide `uiItemExchange`, and call Setup to
    /// show what has changed.
    virtual void Exchange(const ConfigExchangeItemRecord& offer, int amount) = 0;

    /// Shows the offers. Returns how many of Stock::item the player has.
    int Setup();

    Claim claim_{this};
};

}  // namespace talvenor
