#include "Answers.h"
#include "ChoiceChests.h"
#include "Owned.h"
#include "SummonedHero.h"
#include "engine/text/Strings.h"
#include "foundation/ExtensionMethods.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigItemUnlock.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/items/Consumables.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/ItemMessages.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {
namespace {

using Type = ItemConsumableType;

void AddHero(GiftPack& reward, StoredPlayer& player, ItemRarity rarity, ERace race) {
    std::vector<const ConfigHeroRecord*> heroes =
        GameConfigManager::configHero->GetListRecordsByRarity(rarity, true);
    if (race != ERace::None) std::erase_if(heroes, [&](const auto* hero) { return hero->Race_() != race; });
    if (heroes.empty()) throw Refusal{Error::HERO_CONF_NOT_EXIST};
    AddSummoned(reward, player, *Extensions::GetRandom(heroes));
}

/// Opens a card such as "EPIC_ELF_CARD" or "HERO_EPIC_CARD". For "HERO_CHOICE_EPIC_CARD" the player has
/// chosen the race.
void OpenCard(GiftPack& reward, StoredPlayer& player, Type type, int idxRace) {
    std::string rarityName, raceName;
    for (std::string_view part : Split(ToString(type), '_')) {
        std::string word = ToLower(part);
        word[0] = static_cast<char>(std::toupper(word[0]));
        if (ParseEnum<ItemRarity>(word)) rarityName = word;
        if (ParseEnum<ERace>(word)) raceName = word;
    }
    const bool isChoice = type == Type::HERO_CHOICE_EPIC_CARD || type == Type::HERO_CHOICE_LEGENDARY_CARD;
    const ERace race = isChoice ? GameFormula::GetRaceAvailableByIndex(idxRace)
                                : ParseEnum<ERace>(raceName).value_or(ERace::None);
    AddHero(reward, player, ParseEnum<ItemRarity>(rarityName).value_or(ItemRarity::Rare), race);
}

UseItemConsumableResponse UseConsumable(StoredPlayer& player, const UseItemConsumableRequest& request) {
    if (request.quantity < 1) throw Refusal{Error::WRONG_REQUEST};
    const Type type = request.itemType;
    const bool isSoulstone = IsSoulstone(type);
    if (request.quantity > 99'999) throw Refusal{Error::WRONG_REQUEST};
    Use(player, ToString(type), isSoulstone ? request.quantity * kSoulstonesOfAHero : request.quantity,
        Error::ITEM_NOT_ENOUGH_QUANTITY);
    GiftPack reward;
    const auto gain = [&](Type each, int count) {
        reward.IncCurrency(CurrencyOf(each), GainOf(each, count, player.Statistic("stage")));
    };
    if (!CurrencyOf(type).empty()) {
        gain(type, request.quantity);
    } else if (type == Type::SMALL_PILE_REWARDS || type == Type::LARGE_CRATE_REWARDS) {
        for (Type part : {Type::GOLD_2_HOURS, Type::HERO_EXP_2_HOURS, Type::HERO_ESSENCE_2_HOURS})
            gain(part, request.quantity * (type == Type::LARGE_CRATE_REWARDS ? 4 : 1));
    } else if (isSoulstone) {
        for (int i = 0; i < request.quantity; ++i)
            AddHero(
                reward, player,
                static_cast<ItemRarity>(1 + static_cast<int>(type) - static_cast<int>(Type::RARE_SOULSTONE)),
                ERace::None);
    } else if (ToString(type).ends_with("_CARD")) {
        for (int i = 0; i < request.quantity; ++i) OpenCard(reward, player, type, request.idxRace);
    } else {
        throw Refusal{Error::ITEM_TYPE_INVALID};
    }
    return {.giftPack = GiveInReturn(player, std::move(reward))};
}

/// Opens a chest: one for sigils or emblems gives the chosen number for each race, any other one piece of its
/// contents.
UseItemChoiceChestResponse OpenChest(StoredPlayer& player, const UseItemChoiceChestRequest& request) {
    if (player.Statistic("stage") < GameConfigManager::ConfigItemUnlock->StageOf(request.itemId))
        throw Refusal{Error::WRONG_REQUEST};
    GiftPack reward;
    if (request.itemId == "ITEM_SIGIL" || request.itemId == "ITEM_EMBLEM") {
        int64_t total = 0;
        for (const auto& [race, count] : request.itemChoices) {
            if (count < 1 || ParseEnum<ERace>(race).value_or(ERace::None) == ERace::None)
                throw Refusal{Error::WRONG_REQUEST};
            total += count;
            reward.AddItem(request.itemId == "ITEM_SIGIL" ? "sigil_" + race : "EMBLEM_" + ToUpper(race),
                           count);
        }
        if (total < 1 || total > INT32_MAX) throw Refusal{Error::ITEM_CHOICE_QUANTITY_INVALID};
        Use(player, request.itemId, static_cast<int>(total), Error::ITEM_NOT_ENOUGH_QUANTITY);
        return {.giftPack = Give(player, std::move(reward))};
    }
    const ChoiceChest* chest = FindChoiceChest(request.itemId);
    if (!chest || std::ranges::find(chest->contents, request.itemChoiceId) == chest->contents.end())
        throw Refusal{Error::ITEM_CHOICE_NOT_CONTAIN};
    Use(player, request.itemId, 1, Error::ITEM_NOT_ENOUGH_QUANTITY);
    const ERace race = GameShareUtils::GearRaceChoiceChest(request.itemId);
    if (race == ERace::None) {
        reward.AddItem(request.itemChoiceId, 1);
        return {.giftPack = Give(player, std::move(reward))};
    }
    // A gear with a race can't lie in a stack with others.
    const auto* gear = GameConfigManager::configGear->GetGearByCatalogId(request.itemChoiceId);
    ItemInstance item{.ItemId = gear->unstackCatalogId};
    PFGear::SetRaceBonus(item, race);
    reward.AddItemInstance(item);
    return {.giftPack = Give(player, std::move(reward))};
}

const Answers answers(UseConsumable, OpenChest);

}  // namespace
}  // namespace talvenor::backend
