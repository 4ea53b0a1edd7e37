#pragma once

#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"
#include "items/ItemDetail.h"

namespace talvenor {

class ItemDetailsComp;
class Label;

/// Asks the player how many times to trade an item.
class UIItemExchange : public Component {
public:
    Ref<ItemDetailsComp> detailComp;
    Ref<Label> txtAmountGain, txtItemRequired;

    void Show(const ItemDetailRef& item, int itemRequired, int itemOwned, int remainingClaim,
              std::function<void(int amount)> onClick);
    void Hide() { Owner().SetActive(false); }

    /// Returns how many times the player can pay, up to `remainingClaim`, but at least 1.
    static int GetMaxGainable(int itemRequired, int itemOwned, int remainingClaim);
    /// Returns a text such as "3/30". The first number is red if the player doesn't have enough.
    static std::string RequiredText(int itemRequired, int itemOwned);

    void OnClickedLeast() { OnChangeAmountExchange(-kMax); }
    void OnClickedLess() { OnChangeAmountExchange(-1); }
    void OnClickedMore() { OnChangeAmountExchange(1); }
    void OnClickedMost() { OnChangeAmountExchange(kMax); }
    void OnClickedExchange() const;

protected:
    /// Opens the panel, for up to `most` exchanges. Subclasses with another kind of price call it directly.
    void Ask(const ItemDetailRef& item, int most, std::function<void(int amount)> onClick);
    virtual void ShowPrice(int amount);

private:
    static constexpr int kMax = 1 << 20;
    void OnChangeAmountExchange(int step);

    int currentGain_ = 1, maxGainable_ = 1, itemRequired_ = 0;
    std::function<void(int)> OnClick_;
};

}  // namespace talvenor
