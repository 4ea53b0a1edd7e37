#pragma once

#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"
#include "items/ItemDetail.h"

namespace talvenor {

class ItemDetailsComp;
class Label;

/// Asks how often something is to be traded.
class UIItemExchange : public Component {
public:
    Ref<ItemDetailsComp> detailComp;
    Ref<Label> txtAmountGain, txtItemRequired;

    void Show(const ItemDetailRef& item, int itemRequired, int itemOwned, int remainingClaim,
              std::function<void(int amount)> onClick);
    void Hide() { Owner().SetActive(false); }

    /// Returns how often the player can pay, up to `remainingClaim` but at least once.
    static int GetMaxGainable(int itemRequired, int itemOwned, int remainingClaim);
    /// "3/30", red when it isn't enough.
    static std::string RequiredText(int itemRequired, int itemOwned);

    void OnClickedLess() { OnChangeAmountExchange(-1); }
    void OnClickedMore() { OnChangeAmountExchange(1); }
    void OnClickedMost() { OnChangeAmountExchange(kMost); }
    void OnClickedExchange() const;

protected:
    /// For subclasses that have a price of another kind.
    void Ask(const ItemDetailRef& item, int most, std::function<void(int amount)> onClick);
    virtual void ShowPrice(int amount);

private:
    static constexpr int kMost = 1 << 20;
    void OnChangeAmountExchange(int step);

    int currentGain_ = 1, maxGainable_ = 1, itemRequired_ = 0;
    std::function<void(int)> OnClick_;
};

}  // namespace talvenor
