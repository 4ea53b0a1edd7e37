#include "items/ItemGrid.h"

#include <algorithm>
#include <cmath>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Strings.h"
#include "engine/time/Routine.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/PopupNewHero.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/rules/GameUtils.h"
#include "ui/UIManager.h"
#include "ui/menu/CurrencyController.h"
#include "ui/menu/MainTabsController.h"
#include "ui/widgets/CollectParticleController.h"
#include "ui/widgets/OwnedCurrency.h"

namespace talvenor {

DESCRIBE(ItemGrid, Member<&Self::myRect>().Outside(), Member<&Self::myGrid>().Outside(),
         MEMBERS(glows, largest, smallest, width));

/// Returns the size at which these cells fill the width in rows of about the same length, so that
/// none stands alone below the others.
static float SizeOfCells(int count, float largest, float smallest, float width) {
    constexpr float kGap = 12;
    const int most = static_cast<int>((width + kGap) / (smallest + kGap));
    const int rows = (count + most - 1) / most, columns = (count + rows - 1) / rows;
    return std::min(largest, std::floor((width + kGap) / static_cast<float>(columns) - kGap));
}

void ItemGrid::SetGiftPack(std::shared_ptr<GiftPack> pack) {
    giftPack_ = std::move(pack);
    if (giftPack_) SetItemDetails(MakeItemDetails(*giftPack_, customHeroRarity, tierList));
}

void ItemGrid::SetItemDetails(ItemDetails details) {
    itemDetails_ = std::move(details);
    Setup();
}

static bool Glows(const ItemDetail& item) {
    return item.isShardItem || item.itemConsumableType == ItemConsumableType::HERO_LEGENDARY_CARD ||
           item.itemConsumableType == ItemConsumableType::HERO_CHOICE_LEGENDARY_CARD;
}

void ItemGrid::Setup() {
    std::erase(itemDetails_, nullptr);
    if (myRect) {
        if (myGrid) myRect->vertical = static_cast<int>(itemDetails_.size()) > myGrid->Columns();
        myRect->SetVerticalPosition(1);
    }
    listComps.clear();
    Rows(Ref(&Owner()), itemDetails_.size(), [this](int i, ItemDetailsComp& cell) {
        if (largest > 0) {
            const Vector2 size(SizeOfCells(static_cast<int>(itemDetails_.size()), largest, smallest, width));
            cell.Owner().Get<LayoutElement>()->SetLeast(size);
            cell.Owner().Get<LayoutElement>()->SetPreferred(size);
        }
        if (giftPack_ && !giftPack_->heroTrialCustomData.empty())
            cell.UpdateHeroTrialData(giftPack_->heroTrialCustomData);
        cell.SetupItem(itemDetails_[i]);
        if (cell.fxGO) cell.fxGO->SetActive(glows && Glows(*itemDetails_[i]));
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

namespace {

/// Returns the object that leads to the place where the player will find the item later.
Ref<SceneObject> PlaceOf(const ItemDetail& item) {
    const bool isHero = item.itemID.find("hero_") != item.itemID.npos || item.isShardItem;
    const Ref<SceneObject> bag = isHero ? nullptr : Scenes::Find("ico_bag");
    if (bag) return bag;
    const auto& menu = MainTabsController::instance;
    return menu ? menu->ButtonOf(isHero ? MainTabsController::Tab::Heroes : MainTabsController::Tab::Battle)
                : nullptr;
}

}  // namespace

void ItemGrid::PlayGetItemsEffect() {
    ForEach(PlayGetItemEffect);
    if (std::ranges::any_of(listComps, [](const auto& cell) { return cell && cell->isFlyingCurrency; }))
        SfxManager::Play2D("SFX_Menu_Currency_Fly");
}

void ItemGrid::PlayGetItemEffect(ItemDetailsComp& cell) {
    const ItemDetail& item = *cell.Item();
    if (!item.isFlyingCurrency || !CurrencyController::instance)
        return CollectParticleController::PlayCopy(&cell.Owner(), PlaceOf(item));
    const Text currency(ReplaceAll(item.currencyType, "_SUBS", ""));  // the extra share of subscribers
    CollectParticleController::Play(OwnedCurrency::IconOf(currency), &cell.Owner(),
                                    CurrencyController::instance->PlaceOf(currency), std::max(item.num, 1));
}

void ItemGrid::CheckRewardHeroes() const {
    PFDataManager& data = PFDataManager::Instance();
    data.cachedGiftHeroes.clear();
    if (!giftPack_) return;
    const auto& heroes = *GameConfigManager::configHero;
    for (size_t i = 0; i < giftPack_->Items.size(); ++i) {
        const Text& id = giftPack_->Items[i];
        const bool isHero = id.starts_with("hero_");
        if (!isHero && !id.starts_with("shard_")) continue;
        const auto* hero = isHero ? heroes.GetConfigRecordByCatalogId(id) : heroes.FindByShardId(id);
        // The shards may have completed the hero.
        if (hero && (isHero || Me().Inventory.FirstOfItemId(hero->catalogId)))
            data.AddNewHeroToGift(*hero, 1);
        Messages::Send(MessageType::OnReceivedHeroItem);
    }
    if (!data.cachedGiftHeroes.empty()) OpenDialog<PopupNewHero>({.configs = data.cachedGiftHeroes});
    data.GetHeroesList();
}

void ItemGrid::CheckRewardItemHeroes() const {
    PFDataManager::Instance().GetHeroesList();
    PopupNewHeroParam heroes;
    if (giftPack_)
        for (const Text& id : giftPack_->Items)
            if (const auto* hero = id.starts_with("hero_")
                                       ? GameConfigManager::configHero->GetConfigRecordByCatalogId(id)
                                       : nullptr)
                heroes.configs.push_back(hero);
    if (heroes.configs.empty()) return;
    OpenDialog<PopupNewHero>(heroes);
    Messages::Send(MessageType::OnReceivedHeroItem);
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
