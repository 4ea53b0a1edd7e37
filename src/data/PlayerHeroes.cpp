#include <functional>
#include <tuple>

#include "config/ConfigArtifact.h"
#include "config/ConfigGear.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "engine/core/Log.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "items/HeroGearInfo.h"
#include "rules/GameFormula.h"

namespace talvenor {
namespace {

constexpr int kBlessedLevel = 240;  // where the blessing begins

/// The lowest level among the seven best heroes, which all that resonate rise to.
int ResonanceLevel(const PFInventory& inventory) {
    constexpr size_t kBest = 7;
    Items heroes = inventory.FindFromItemClass("Hero");
    if (heroes.size() < kBest) return 1;
    std::ranges::stable_sort(heroes, std::greater(), [](const ItemRef& hero) {
        return std::tuple(PFHero::GetLevel(*hero), PFHero::GetTier(*hero, ItemRarity::Common),
                          PFHero::GetDivision(*hero));
    });
    return PFHero::GetLevel(*heroes[kBest - 1]);
}

List<std::shared_ptr<HeroGearInfo>> WornBy(const EquippedGears& equipped, const PFInventory& inventory,
                                           ERace race) {
    List<std::shared_ptr<HeroGearInfo>> worn(kEmpty);
    for (int slot = 0; slot < equipped.equips.Count(); ++slot) {
        const ItemRef item = inventory.FindFromInstanceId(equipped.equips[slot]);
        if (!item) continue;
        HeroGearInfo info{.idx = slot, .lv = PFGear::GetStar(*item)};
        if (const auto* gear = GameConfigManager::configGear->GetGearByCatalogId(item->ItemId)) {
            info.id = gear->id;
            info.rarity = gear->rarity;
            info.isRaceBonus = PFGear::GetRaceBonus(*item) == race;
            info.tier = PFGear::GetEnhanceStone(*item);
        } else if (const auto* artifact =
                       GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(item->ItemId)) {
            info.id = artifact->id;
        } else {
            continue;
        }
        worn.push_back(std::make_shared<HeroGearInfo>(info));
    }
    return worn;
}

}  // namespace

int ClientDataPlayer::GetLevelHero(const ItemInstance& hero) const {
    if (!IsHeroResonated(hero)) return PFHero::GetLevel(hero);
    const ShopResonate& resonance = Data.KeyShop.shopResonate;
    return resonance.IsOpenedStrengthenBlessing() ? kBlessedLevel + resonance.levelStrengthen / 10
                                                  : ResonanceLevel(Inventory);
}

int ClientDataPlayer::GetLevelStrengthen(const ItemInstance& hero) const {
    const ShopResonate& resonance = Data.KeyShop.shopResonate;
    return resonance.IsOpenedStrengthenBlessing() && IsHeroResonated(hero) ? resonance.levelStrengthen : 0;
}

BattleHeroInfo ClientDataPlayer::GetBattleHeroInfo(const ItemInstance& hero, int level) const {
    BattleHeroInfo info;
    const ConfigHeroRecord* record = GameConfigManager::configHero->GetConfigRecordByCatalogId(hero.ItemId);
    if (!record) return LogError("There is no hero {}", hero.ItemId), info;
    info.id = record->id;
    info.instanceId = hero.ItemInstanceId;
    info.level = level == -1 ? GetLevelHero(hero) : level;
    info.tier = PFHero::GetTier(hero, record->GetHeroRarity());
    info.division = PFHero::GetDivision(hero);
    info.levelStrengthen = GetLevelStrengthen(hero);
    info.signatureLevel = PFHero::GetSignatureLevel(hero);
    info.levelTree = GetLevelElderTree();
    info.skinId = Data.KeyEquippedGear.GetSkinEquippedByHero(hero.ItemInstanceId);
    if (const auto equipped = Data.KeyEquippedGear.GetEquippedGearsOfHero(hero.ItemInstanceId))
        info.listGearEquipped = WornBy(*equipped, Inventory, record->Race_());
    return info;
}

int ClientDataPlayer::UpdateTotalPowerRating(int usedLevelStrengthen) {
    int64_t total = 0;
    for (const ItemRef& hero : Inventory.FindFromItemClass("Hero"))
        total += GameFormula::GetHeroPowerRating(
            GetBattleHeroInfo(*hero, IsHeroResonated(*hero) ? usedLevelStrengthen : -1));
    const int power = static_cast<int>(std::min<int64_t>(total, INT32_MAX));
    if (power != totalPower_) OnTotalPowerChanged(totalPower_ = power);
    return power;
}

}  // namespace talvenor
