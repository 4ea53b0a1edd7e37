#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "items/ItemDetail.h"
#include "model/items/GiftPack.h"

namespace talvenor {

class GridLayout;
class ItemDetailsComp;
class ScrollView;

/// Shows the items of a bundle, or any other list of items, with a cell for each:
///
///     itemGrid->SetGiftPack(mail.rewards);
///
/// The first child is the template for the cells.
class ItemGrid : public Component {
public:
    Ref<ScrollView> myRect;
    Ref<GridLayout> myGrid;
    bool glows = false;  // highlights hero shards and some legendary cards
    // Between these sizes, the cells fill this width: that of a card. 0: they keep the size of their
    // template.
    float largest = 0, smallest = 0, width = 920;

    // Show heroes with other tiers than usual. Set these before the bundle.
    bool customHeroRarity = false;
    std::vector<ItemRarity> tierList;

    std::vector<Ref<ItemDetailsComp>> listComps;  // the cells in use, in the order of the items

    const std::shared_ptr<GiftPack>& giftPack() const { return giftPack_; }
    /// Shows the items of a bundle. With null, the cells stay as they are.
    void SetGiftPack(std::shared_ptr<GiftPack> pack);
    void SetGiftPack(const GiftPack& pack) { SetGiftPack(std::make_shared<GiftPack>(pack)); }
    const ItemDetails& itemDetails() const { return itemDetails_; }
    void SetItemDetails(ItemDetails details);
    /// Adds rewards to the bundle that is already shown. A bonus is marked, and comes last.
    void AddRewards(const GiftPack& pack, bool isBonus);
    bool Available() const;

    /// Presents the heroes in the rewards that are new to the player, except for common ones. Shards may have
    /// completed them.
    void CheckRewardHeroes() const;
    /// Presents all heroes in the rewards that didn't come as shards, new or not.
    void CheckRewardItemHeroes() const;

    /// Fills the cells again.
    void Setup();
    /// Lets the cells pop up one after another.
    void PlayEffectItemsAppear();
    /// Lets the items fly to their places, such as the currency bar.
    void PlayGetItemsEffect();
    /// Lets the item of one cell fly to its place.
    static void PlayGetItemEffect(ItemDetailsComp& cell);
    /// Shows the cells in colour, or in grey.
    void SetupActiveItems(bool active);
    void ForEach(const std::function<void(ItemDetailsComp&)>& action) const;

    void OnDisabled() override { bonusGiftPack_ = nullptr; }

private:
    std::shared_ptr<GiftPack> giftPack_, bonusGiftPack_;
    ItemDetails itemDetails_;
};

}  // namespace talvenor
