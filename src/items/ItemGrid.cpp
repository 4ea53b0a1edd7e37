#include "items/ItemGrid.h"

#include "engine/describe/Describe.h"
#include "engine/time/Routine.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "items/ItemDetailsComp.h"
#include "rules/GameUtils.h"

namespace talvenor {

DESCRIBE(ItemGrid, Member<&Self::myRect>().Outside(), Member<&Self::myGrid>().Outside());

void ItemGrid::SetGiftPack(std::shared_ptr<GiftPack> pack) {
    giftPack_ = std::move(pack);
    if (giftPack_) SetItemDetails(MakeItemDetails(*giftPack_, customHeroRarity, tierList));
}

void ItemGrid::SetItemDetails(ItemDetails details) {
    itemDetails_ = std::move(details);
    Setup();
}

void ItemGrid::Setup() {
    std::erase(itemDetails_, nullptr);
    if (myRect) {
        if (myGrid) myRect->vertical = static_cast<int>(itemDetails_.size()) > myGrid->Columns();
        myRect->SetVerticalPosition(1);
    }
    listComps.clear();
    Rows(Ref(&Owner()), itemDetails_.size(), [this](int i, ItemDetailsComp& cell) {
        if (giftPack_ && !giftPack_->heroTrialCustomData.empty())
            cell.UpdateHeroTrialData(giftPack_->heroTrialCustomData);
        cell.SetupItem(itemDetails_[i]);
        listComps.push_back(&cell);
    });
}

void ItemGrid::AddRewards(const GiftPack& pack, bool isBonus) {
    if (MakeItemDetails(pack).empty()) return;
    std::shared_ptr<GiftPack>& sum = isBonus ? bonusGiftPack_ : giftPack_;
    sum = std::make_shared<GiftPack>(sum ? GameUtils::MergeGiftPack(*sum, pack) : pack);
    ItemDetails all = giftPack_ ? MakeItemDetails(*giftPack_) : ItemDetails();
    if (bonusGiftPack_) {
        for (const ItemDetailRef& bonus : MakeItemDetails(*bonusGiftPack_)) {
            bonus->isBonus = true;
            all.push_back(bonus);
        }
    }
    SetItemDetails(std::move(all));
}

bool ItemGrid::Available() const { return giftPack_ && !MakeItemDetails(*giftPack_).empty(); }

void ItemGrid::PlayEffectItemsAppear() {
    Run([this]() -> Routine {
        const auto cells = listComps;
        for (const auto& cell : cells) cell->GetTransform().SetLocalScale(Vector3(0));
        for (const auto& cell : cells) {
            if (cell) cell->PlayAppearEffect();
            co_await Seconds(0.05f);
        }
    });
}

void ItemGrid::SetupActiveItems(bool active) {
    ForEach([&](ItemDetailsComp& cell) { cell.SetActiveItem(active); });
}

void ItemGrid::ForEach(const std::function<void(ItemDetailsComp&)>& action) const {
    const auto cells = listComps;
    for (const auto& cell : cells)
        if (cell) action(*cell);
}

}  // namespace talvenor
