#include <algorithm>
#include <ranges>

#include "Traveller.h"
#include "model/config/ConfigElderTreeSkill.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/BetterGears.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/LevelLimits.h"
#include "model/heroes/ShopResonate.h"
#include "model/items/GearEnhancement.h"
#include "model/items/ItemConsumableType.h"
#include "model/net/messages/ElderTreeMessages.h"
#include "model/net/messages/GearMessages.h"
#include "model/net/messages/HeroMessages.h"
#include "model/net/messages/ItemMessages.h"
#include "model/net/messages/StoreMessages.h"
#include "model/net/messages/SummonMessages.h"
#include "model/shop/ShopStores.h"

namespace talvenor::journey {

void Traveller::Spend() {
    OpenBag();
    if (habit.summons) Summon();
    Look();
    Ascend();
    if (!habit.isCareful) return;
    Equip();
    Enhance();
    Refine();
    Resonate();
    LevelUp(7);
}

void Traveller::OpenBag() {
    for (int type = 1; type <= static_cast<int>(ItemConsumableType::HERO_CHOICE_LEGENDARY_CARD); ++type) {
        const auto item = static_cast<ItemConsumableType>(type);
        const std::string name(ToString(item));
        const int count = name.empty() ? 0 : Count(name) / (name.ends_with("SOULSTONE") ? 60 : 1);
        if (count > 0) Do(UseItemConsumableRequest{.itemType = item, .quantity = count});
    }
    // Buys daily deals with gold that isn't needed for levels.
    const auto deals = Section<ShopDailyDeal>().l;
    for (int place = 0; day.lacks != "gold" && place < deals.Count(); ++place)
        if (const int price = deals[place]->goldCost; price > 0 && price < Has("GO") / 4)
            Do(BuyShopDailyDealRequest{.idx = place});
    // Spends coins that have no other use.
    for (int place = 0; habit.isCareful && place < 12; ++place) {
        Do(BuyShopBarrackRequest{.idx = place});
        Do(BuyShopChallengerRequest{.idx = place});
        Do(BuyShopClanRequest{.idx = place});
    }
}

void Traveller::Summon() {
    using enum SummonHeroType;
    const auto whileAny = [&](const char* scroll, int least, SummonHeroType type) {
        while (Count(scroll) >= least && Do(SummonHeroRequest{.summonType = type})) continue;
    };
    whileAny("HERO_SCROLL_SPECIAL", 1, HERO_SPECIAL_SCROLL);
    whileAny("HERO_SCROLL_COMMON", 10, HERO_SCROLL_PACK10);
    whileAny("HERO_SCROLL_COMMON", 1, HERO_SCROLL);
    while (Has("GE") >= 2700 && Do(SummonHeroRequest{.summonType = GEM_PACK10})) continue;
    while (Count("GRAND_SCROLL") > 0 && Do(GrandSummonRequest{.summonType = GrandSummonType::GRAND_SCROLL}))
        continue;
}

void Traveller::Ascend() {
    for (const ItemRef& hero : me_->Inventory.FindFromItemClass("Hero")) {
        const ConfigHeroRecord& row = *HeroHelper::RowOf(*hero);
        while (Count(row.GetHeroShardId()) > 0 && Do(HeroAscendRequest{.heroId = row.id})) continue;
    }
    Look();
}

/// Levels up the weakest of the team first, as long as all three currencies last. Heroes who have left the
/// team are reset, which returns the price of their levels.
void Traveller::LevelUp(size_t heroes) {
    const Items team = Best(heroes);
    if (habit.isCareful)
        for (const ItemRef& hero : me_->Inventory.FindFromItemClass("Hero"))
            if (std::ranges::find(team, hero) == team.end() && PFHero::GetLevel(*hero) > 5)
                Do(HeroResetRequest{.heroInstanceId = hero->ItemInstanceId});
    std::map<Text, int> levels;
    for (const ItemRef& hero : team) levels[hero->ItemInstanceId] = PFHero::GetLevel(*hero);
    const auto mayGrow = [&](const ItemRef& hero) {
        return LimitOf(*hero, levels[hero->ItemInstanceId], *me_) == LevelLimit::None;
    };
    int gold = Has("GO"), exp = Has("HX"), essence = Has("HE");
    for (day.lacks = "cap";;) {
        auto growing = team | std::views::filter(mayGrow);
        const auto next =
            std::ranges::min_element(growing, {}, [&](auto& hero) { return levels[hero->ItemInstanceId]; });
        if (next == growing.end()) break;
        int& level = levels[(*next)->ItemInstanceId];
        const auto* price = GameConfigManager::ConfigLevelUpHeroRequire->GetRecordByIndex(level + 1);
        if (!price) break;
        if (price->Gold > gold || price->HeroExp > exp || price->HeroEssence > essence) {
            day.lacks = price->Gold > gold ? "gold" : price->HeroExp > exp ? "elixir" : "essence";
            break;
        }
        gold -= price->Gold, exp -= price->HeroExp, essence -= price->HeroEssence;
        ++level;
    }
    for (const ItemRef& hero : team)
        if (const int from = PFHero::GetLevel(*hero), to = levels[hero->ItemInstanceId]; to > from)
            Do(HeroLevelUpRequest{
                .heroInstanceId = hero->ItemInstanceId, .currentLevel = from, .uptoLevel = to});
    Look();
}

void Traveller::Equip() {
    for (const ItemRef& hero : Best(7)) {
        List<Text> ids = kEmpty;
        for (const ItemRef& gear : FindBetterGears(*me_, *hero)) ids.push_back(gear->ItemInstanceId);
        if (!ids.empty() &&
            Do(HeroEquipGearsRequest{.heroInstanceId = hero->ItemInstanceId, .gearInstanceIds = ids}))
            Look();
    }
}

/// Uses up gear that nobody in the team wears, to give stars to the gear that they do wear.
void Traveller::Enhance() {
    for (const ItemRef& hero : Best(7)) {
        const auto worn = me_->Data.KeyEquippedGear.GetEquippedGearsOfHero(hero->ItemInstanceId);
        if (!worn) continue;
        for (const ItemRef& gear : me_->Inventory.GetGearInstances(*worn)) {
            const int need = GearEnhancement::PointsToNextStar(*gear, PFGear::GetStar(*gear));
            HeroEnhanceGearRequest request{.heroInstanceId = hero->ItemInstanceId,
                                           .gearInstanceId = gear->ItemInstanceId,
                                           .gearMaterials = kEmpty,
                                           .gearQuantities = kEmpty,
                                           .itemTokens = kEmpty,
                                           .itemQuantities = kEmpty};
            int64_t points = 0;
            for (const auto& [id, item] : client_->record.items) {
                const int each = GearEnhancement::PointsOf(item);
                if (each == 0 || !item.RemainingUses || points >= need || request.gearMaterials.Count() >= 10)
                    continue;
                const int count = std::min<int>(item.FindRemainQuantity(),
                                                static_cast<int>((need - points + each - 1) / each));
                const bool isGear = item.ItemClass == "Gear";
                (isGear ? request.gearMaterials : request.itemTokens).push_back(id);
                (isGear ? request.gearQuantities : request.itemQuantities).push_back(count);
                points += int64_t{each} * count;
            }
            const bool isCheap = points * GearEnhancement::kGoldForPoint <= Has("GO") / 4;
            if (need > 0 && points >= need && isCheap && Do(request)) Look();
        }
    }
}

/// Improves artifacts, signature items and the elder tree.
void Traveller::Refine() {
    Items artifacts = me_->Inventory.FindFromItemClass("Artifact");
    for (const ItemRef& hero : Best(7)) {
        const Text& id = hero->ItemInstanceId;
        for (int slot = 0; slot < 3 && !artifacts.empty(); ++slot)
            if (Do(HeroChangeArtifactRequest{.heroInstanceId = id,
                                             .artifactInstanceId = artifacts.back()->ItemInstanceId,
                                             .slot = slot}))
                artifacts.pop_back();
        for (int level = PFHero::GetSignatureLevel(*hero); Do(SignatureLevelUpRequest{
                 .heroInstanceId = id, .currentLevel = level, .uptoLevel = level + 1});)
            ++level;
    }
    for (const ItemRef& artifact : me_->Inventory.FindFromItemClass("Artifact"))
        while (Do(EnhanceArtifactRequest{.artifactInstanceId = artifact->ItemInstanceId})) continue;
    Do(ElderTreeLevelUpRequest{});
    while (Do(ElderTreeRankUpRequest{})) continue;
    for (const auto& [rank, skills] : ConfigElderTreeSkill::ListAllSkill())
        for (const auto& skill : skills)
            while (Do(ElderTreeLearnSkillRequest{.rank = std::atoi(rank.c_str()), .idSkill = skill.id}))
                continue;
    Look();
}

/// Puts further heroes into resonance slots, where they get the best heroes' level: towers and runs take more
/// than seven.
void Traveller::Resonate() {
    while (Do(BuySlotResonateRequest{.buyType = ResonateBuyType::BLESSING_ESSENCE})) continue;
    const Items best = Best(7);
    const auto slots = Section<ShopResonate>().slotData;
    for (int slot = 0; slot < slots.Count(); ++slot)
        if (std::ranges::find(best, slots[slot]->heroInstanceId, &ItemInstance::ItemInstanceId) != best.end())
            Do(HeroRemoveResonatedRequest{.slot = slot});
    const Items all = Best(7 + slots.size());
    for (size_t next = 7, slot = 0; next < all.size() && slot < slots.size(); ++slot)
        if (slots[slot]->heroInstanceId.empty())
            next += Do(HeroResonateRequest{.heroInstanceId = all[next]->ItemInstanceId,
                                           .slot = static_cast<int>(slot)});
}

}  // namespace talvenor::journey
