#pragma once

#include "items/UIItemExchange.h"
#include "model/events/Sigils.h"

namespace talvenor {

/// Asks the player how many times to trade sigils for a reward.
class UISigilExchange : public UIItemExchange {
public:
    Ref<SceneObject> pnlSigils;

    void Show(const ItemDetailRef& item, SigilPrice price, int most, std::function<void(int amount)> onClick);

private:
    void ShowPrice(int amount) override;

    SigilPrice price_;
};

}  // namespace talvenor
