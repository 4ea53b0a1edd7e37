#include "model/data/MyInventory.h"

#include <algorithm>
#include <climits>

#include "engine/describe/Equal.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"

namespace talvenor {
namespace {

constexpr std::pair<std::string_view, MyInventory::Changed MyInventory::*> kStacks[] = {
    {"HERO_SCROLL_COMMON", &MyInventory::OnChangedScrollAmount},
    {"HERO_SCROLL_SPECIAL", &MyInventory::OnChangedSpecialScrollAmount},
    {"ARENA_TICKET", &MyInventory::OnChangedArenaTicketAmount},
    {"TOURNAMENT_TICKET", &MyInventory::OnChangedTournamentTicketAmount},
    {"ELIXIR", &MyInventory::OnChangedElixirAmount},
    {"GRAND_SCROLL", &MyInventory::OnChangedGrandScrollAmount},
    {"RESET_SCROLL", &MyInventory::OnChangedResetScrollAmount},
    {"CASTLE_TICKET", &MyInventory::OnChangedCastleTicketAmount}};

}  // namespace

void MyInventory::Set(const ItemRef& instance) {
    PFInventory::Set(instance);
    for (const auto& [itemId, event] : kStacks)
        if (instance->ItemId == itemId) (this->*event)(instance->RemainingUses.value_or(0));
}

void MyInventory::Revoke(const List<Text>& instanceIds) {
    for (const Text& id : instanceIds) {
        if (const ItemRef item = FindFromInstanceId(id)) OnRevokeItem(*item);
        items_.Remove(id);
    }
}

/// Items that haven't changed stay the same objects, because other code may hold them.
void MyInventory::UpdateFrom(const PFInventory& now) {
    List<Text> gone;
    for (const auto& [id, item] : items_)
        if (!now.FindFromInstanceId(id)) gone.push_back(id);
    Revoke(gone);
    for (const auto& [id, item] : now.All()) {
        const ItemRef mine = FindFromInstanceId(id);
        if (!mine || !IsEqual(*mine, *item)) Set(item);
    }
}

int MyInventory::UpdateTotalPowerRating(const ClientDataPlayer& player, int usedLevelStrengthen) {
    int64_t total = 0;
    for (const ItemRef& hero : FindFromItemClass("Hero"))
        total +=
            HeroHelper::FindHeroStats(player, *hero, player.IsHeroResonated(*hero) ? usedLevelStrengthen : -1)
                .power;
    const int power = static_cast<int>(std::min<int64_t>(total, INT_MAX));
    if (power != totalPower_) OnTotalPowerChanged(totalPower_ = power);
    return power;
}

Items MyInventory::GetGearInstances(const EquippedGears& equippedGears) const {
    Items worn;
    for (const Text& id : equippedGears.equips)
        if (ItemRef item = id.empty() ? nullptr : FindFromInstanceId(id)) worn.push_back(std::move(item));
    return worn;
}

List<std::shared_ptr<HeroGearInfo>> MyInventory::GetHeroGearsEquipped(const EquippedGears* equippedGears,
                                                                      const ItemInstance& hero) const {
    if (!equippedGears || equippedGears->CountNumOfWearingGears() == 0) return nullptr;
    const auto* record = HeroHelper::RowOf(hero);
    List<std::shared_ptr<HeroGearInfo>> worn = kEmpty;
    for (const ItemRef& item : GetGearInstances(*equippedGears))
        if (auto info = HeroHelper::ToGearInfo(*item, record)) worn.push_back(std::move(info));
    return worn;
}

int MyInventory::GetHeroSkinEquipped(const KeyEquippedGear& key, const ItemInstance& hero) {
    return key.GetSkinEquippedByHero(hero.ItemInstanceId);
}

namespace {

int LevelOf(const ItemRef& hero) { return PFHero::GetLevel(*hero); }

}  // namespace

ItemRef MyInventory::GetHeroLowestLevel() const {
    const Items heroes = FindFromItemClass("Hero");
    return heroes.empty() ? nullptr : *std::ranges::min_element(heroes, {}, LevelOf);
}
ItemRef MyInventory::GetHeroHighestLevel() const {
    const Items heroes = FindFromItemClass("Hero");
    return heroes.empty() ? nullptr : *std::ranges::max_element(heroes, {}, LevelOf);
}

Items MyInventory::GetHeroesById(const List<int>& heroIds) const {
    Items heroes = FindFromItemClass("Hero");
    std::erase_if(heroes, [&](const ItemRef& hero) {
        const auto* record = HeroHelper::RowOf(*hero);
        return !record || !heroIds.Contains(record->id);
    });
    return heroes;
}

Items MyInventory::GetAllSkinInstanceOwnedByHero(int heroId) const {
    Items skins = GetAllSkinInstanceOwned();
    std::erase_if(skins, [&](const ItemRef& skin) {
        const auto* record = GameConfigManager::configHeroSkin->GetConfigByItemId(skin->ItemId);
        return !record || record->heroId != heroId;
    });
    return skins;
}
std::vector<int> MyInventory::GetAllSkinIdOwnedByHero(int heroId) const {
    std::vector<int> ids{0};
    for (const ItemRef& skin : GetAllSkinInstanceOwnedByHero(heroId))
        ids.push_back(GameConfigManager::configHeroSkin->GetConfigByItemId(skin->ItemId)->id);
    return ids;
}
std::vector<int> MyInventory::GetAllOwnedSkinId() const {
    std::vector<int> ids;
    for (const ItemRef& skin : GetAllSkinInstanceOwned())
        if (const auto* record = GameConfigManager::configHeroSkin->GetConfigByItemId(skin->ItemId))
            ids.push_back(record->id);
    return ids;
}

}  // namespace talvenor
