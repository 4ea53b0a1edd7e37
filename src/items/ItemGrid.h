#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "items/ItemDetail.h"
#include "model/items/GiftPack.h"

namespace talvenor {

class GridLayout;
class ItemDetailsComp;
class ScrollView;

/// Shows what a bundle holds, or any other list of items, a cell for each:
///
///     itemGrid->SetGiftPack(mail.rewards);
///
/// Its first child is the cell of which the others are copies.
class ItemGrid : public Component {
public:
    Ref<ScrollView> myRect;  // it scrolls only when there is more than one line
    Ref<GridLayout> myGrid;
    bool glows = false;  // what packs are bought for: hero shards and legendary cards

    // For heroes that are of another tier than usual; set before the bundle.
    bool customHeroRarity = false;
    std::vector<ItemRarity> tierList;

    std::vector<Ref<ItemDetailsComp>> listComps;  // the cells in use, in the order of the items

    const std::shared_ptr<GiftPack>& giftPack() const { return giftPack_; }
    /// Null leaves the cells as they are.
    void SetGiftPack(std::shared_ptr<GiftPack> pack);
    void SetGiftPack(const GiftPack& pack) { SetGiftPack(std::make_shared<GiftPack>(pack)); }
    const ItemDetails& itemDetails() const { return itemDetails_; }
    void SetItemDetails(ItemDetails details);
    /// On top of what is there already; a bonus is marked and comes last.
    void AddRewards(const GiftPack& pack, bool isBonus);
    bool Available() const;

    /// Shows the heroes among the rewards that the player didn't have, also those that shards suffice for.
    void CheckRewardHeroes() const;
    /// The same for all heroes that came whole.
    void CheckRewardItemHeroes() const;

    /// Fills the cells again.
    void Setup();
    /// They pop up one after another.
    void PlayEffectItemsAppear();
    /// What the player takes flies to its place: currencies to the bar, heroes to their page, all else into
    /// the bag.
    void PlayGetItemsEffect();
    /// In colour, or grey.
    void SetupActiveItems(bool active);
    void ForEach(const std::function<void(ItemDetailsComp&)>& action) const;

    void OnDisabled() override { bonusGiftPack_ = nullptr; }

private:
    std::shared_ptr<GiftPack> giftPack_, bonusGiftPack_;
    ItemDetails itemDetails_;
};

}  // namespace talvenor
