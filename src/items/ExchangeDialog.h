#pragma once

#include <string>

#include "items/Claim.h"
#include "model/events/ItemEvents.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ConfigExchangeItemSingle;
class UIItemExchange;
struct ConfigExchangeItemRecord;

/// Offers that one kind of item pays for, each so often. What is used up comes last.
class ExchangeDialog : public UIDialog {
public:
    Ref<SceneObject> content;
    Ref<UIItemExchange> uiItemExchange;

protected:
    struct Stock {
        std::string item;  // what pays
        const ConfigExchangeItemSingle* table = nullptr;
        ExchangeItems used = kEmpty;
    };
    virtual Stock GetStock() const = 0;
    /// Asks the server; Setup shows what has changed.
    virtual void Exchange(const ConfigExchangeItemRecord& offer, int amount) = 0;

    /// Answers how many of the item the player has.
    int Setup();

    Claim claim_{this};
};

}  // namespace talvenor
