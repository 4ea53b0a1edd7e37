#include "Answers.h"
#include "Owned.h"
#include "WaitLimit.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/ConfigResonate.h"
#include "model/config/GameConfigManager.h"
#include "model/data/MyInventory.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/ShopResonate.h"
#include "model/items/GameShareUtils.h"
#include "model/net/messages/HeroMessages.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {
namespace {

ShopResonate ResonanceOf(const StoredPlayer& player) {
    auto resonance = player.Section<ShopResonate>();
    if (resonance.slotData.IsNull()) resonance.slotData = kEmpty;
    return resonance;
}
PFInventory ItemsOf(const StoredPlayer& player) {
    PFInventory items;
    items.Sync(Changes(nullptr, player));
    return items;
}
PFShopSlotResonate& SlotOf(ShopResonate& resonance, int slot) {
    if (slot < 0 || slot >= resonance.slotData.Count()) throw Refusal{Error::SLOT_RESONATE_NOT_UNLOCKED};
    return *resonance.slotData[slot];
}

HeroResonateResponse PutHero(StoredPlayer& player, const HeroResonateRequest& request) {
    HeroOf(player, request.heroInstanceId);
    ShopResonate resonance = ResonanceOf(player);
    PFShopSlotResonate& slot = SlotOf(resonance, request.slot);
    if (player.items.Contains(slot.heroInstanceId)) throw Refusal{Error::SLOT_RESONATE_CONTAIN_HERO};
    if (slot.SecondsUntilOpen(UtcTime::Now()) > 0) throw Refusal{Error::SLOT_RESONATE_COOLDOWN};
    if (resonance.IsHeroResonating(request.heroInstanceId)) throw Refusal{Error::HERO_HAD_RESONATED};
    const auto best =
        GameShareUtils::GetHeroesHighestLevel(ItemsOf(player), ShopResonate::kBestHeroes, &resonance);
    if (!resonance.IsOpenedStrengthenBlessing())
        for (const ItemRef& hero : best.heroes)
            if (hero->ItemInstanceId == request.heroInstanceId)
                throw Refusal{Error::HERO_RESONATE_DATA_INVALID};
    slot.heroInstanceId = request.heroInstanceId;
    player.SetSection(resonance);
    return {.level = best.minLevel};
}

HeroRemoveResonatedResponse TakeOut(StoredPlayer& player, const HeroRemoveResonatedRequest& request) {
    ShopResonate resonance = ResonanceOf(player);
    PFShopSlotResonate& slot = SlotOf(resonance, request.slot);
    if (slot.heroInstanceId.empty()) throw Refusal{Error::SLOT_RESONATE_EMPTY_HERO};
    slot = {.heroInstanceId = "", .nextReset = UtcTime::Now().AddDays(1)};
    player.SetSection(resonance);
    return {};
}

BuySlotResonateResponse BuySlot(StoredPlayer& player, const BuySlotResonateRequest& request) {
    ShopResonate resonance = ResonanceOf(player);
    const int opened = resonance.slotData.Count();
    const auto* next = resonance.NextSlot();
    if (!next) throw Refusal{Error::MAX_SLOT_RESONATE};
    if (request.buyType == ResonateBuyType::BLESSING_ESSENCE)
        Pay(player, "BE", next->requireBlessing);
    else
        Pay(player, "GE", ConfigResonate::GetCostByGem(resonance.countBoughtByGem++));
    resonance.slotData.push_back(std::make_shared<PFShopSlotResonate>());
    player.SetSection(resonance);
    return {.slotUnlocked = opened};
}

RefreshSlotResonateResponse Refresh(StoredPlayer& player, const RefreshSlotResonateRequest& request) {
    ShopResonate resonance = ResonanceOf(player);
    PFShopSlotResonate& slot = SlotOf(resonance, request.idx);
    const int seconds = slot.SecondsUntilOpen(UtcTime::Now());
    if (seconds < 1) return {};  // the slot has become free in the meantime
    Pay(player, "GE", GameFormula::GetGemCostRefreshSlotResonate(seconds / UtcTime::SECOND_IN_HOUR + 1));
    slot.nextReset = {};
    player.SetSection(resonance);
    return {};
}

/// Opens the blessing. From now on only heroes in slots gain levels, so the best heroes get slots of their
/// own in front of the others.
OpenStrengthenBlessingResponse Open(StoredPlayer& player, const OpenStrengthenBlessingRequest&) {
    ShopResonate resonance = ResonanceOf(player);
    const PFInventory items = ItemsOf(player);
    List<Text> grown = kEmpty;
    if (resonance.IsOpenedStrengthenBlessing()) throw Refusal{Error::STRENGTHEN_BLESSING_IS_ALREADY_OPEN};
    if (!GameShareUtils::CanOpenStrengthenBlessing(items, grown))
        throw Refusal{Error::OPEN_STRENGTHEN_CONDITION_FAILED};
    List<std::shared_ptr<PFShopSlotResonate>> slots = kEmpty;
    for (const ItemRef& hero :
         GameShareUtils::GetHeroesHighestLevel(items, ShopResonate::kBestHeroes, &resonance).heroes)
        slots.push_back(
            std::make_shared<PFShopSlotResonate>(PFShopSlotResonate{.heroInstanceId = hero->ItemInstanceId}));
    slots.insert(slots.end(), resonance.slotData.begin(), resonance.slotData.end());
    resonance.slotData = slots;
    resonance.strengthBlessing = 1;
    player.SetSection(resonance);
    return {};
}

StrengthenBlessingResponse Strengthen(StoredPlayer& player, const StrengthenBlessingRequest& request) {
    ShopResonate resonance = ResonanceOf(player);
    if (!resonance.IsOpenedStrengthenBlessing()) throw Refusal{Error::STRENGTHEN_BLESSING_NOT_OPEN};
    const int next = resonance.levelStrengthen + 1;
    if (request.currentLevel != resonance.levelStrengthen || request.uptoLevel != next)
        throw Refusal{Error::WRONG_REQUEST};
    const int level = resonance.BlessedLevel();
    const auto* price = GameConfigManager::ConfigStrengthenBlessing->GetRecordByIndex(level);
    if (!price || level >= GameShareUtils::GetLevelLimitStrengthenBlessing(ItemsOf(player)))
        throw Refusal{Error::STRENGTHEN_LEVEL_LIMITED};
    Pay(player, "GO", price->Gold);
    Pay(player, "HX", price->HeroExp);
    if (ShopResonate::CompletesLevel(next)) Pay(player, "HE", price->HeroEssence);
    resonance.levelStrengthen = next;
    player.SetSection(resonance);
    player.CountAction("LEVEL_UP_HERO");  // heroes have no levels of their own to gain any more
    return {};
}

const Answers answers(PutHero, TakeOut, BuySlot, Refresh, Open, Strengthen);

const WaitLimit<ShopResonate> slots("slots that rest", [](auto& resonance, auto cut) {
    for (const auto& slot : resonance.slotData) cut(slot->nextReset, UtcTime::Now().AddDays(1));
});

}  // namespace
}  // namespace talvenor::backend
