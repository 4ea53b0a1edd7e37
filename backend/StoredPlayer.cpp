#include "StoredPlayer.h"

#include <algorithm>

#include "ChoiceChests.h"
#include "Secrets.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Resources.h"
#include "engine/math/Numbers.h"
#include "foundation/GiftSource.h"
#include "model/config/ConfigAccountLevel.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigGiftBox.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigMiscItem.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/data/PFData.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/events/ItemEvents.h"
#include "model/events/Sigils.h"
#include "model/heroes/ERace.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "model/rules/GameFormula.h"
#include "model/rules/GameUtils.h"

namespace talvenor {

DESCRIBE(backend::HeroReview, Member<&Self::text>(), Member<&Self::written>(), Member<&Self::reactions>());
DESCRIBE(backend::StoredPlayer, Member<&Self::id>(), Member<&Self::entityId>(), Member<&Self::masterId>(),
         Member<&Self::displayName>(), Member<&Self::created>(), Member<&Self::tickets>(),
         Member<&Self::password>(), Member<&Self::mailedPassword>(), Member<&Self::linked>(),
         Member<&Self::currencies>(), Member<&Self::statistics>(), Member<&Self::items>(),
         Member<&Self::documents>(), Member<&Self::sections>(), Member<&Self::reviews>(),
         Member<&Self::friends>(), Member<&Self::session>(), Member<&Self::notes>());

}  // namespace talvenor

namespace talvenor::backend {
namespace {

/// Returns the entries of `now` that are new or different; null if there are none.
template <class K, class V>
Map<K, V> Differences(const Map<K, V>* before, const Map<K, V>& now) {
    Map<K, V> result;
    for (const auto& [key, value] : now) {
        const V* old = before ? before->Find(key) : nullptr;
        if (!old || !(*old == value)) result[key] = value;
    }
    return result;
}

/// Returns the class of an item, and whether it forms stacks.
std::pair<Text, bool> KindOf(std::string_view itemId) {
    if (itemId.ends_with("_Trial")) return {"HeroTrial", false};
    if (GameConfigManager::configHero->GetConfigRecordByCatalogId(itemId)) return {"Hero", false};
    if (const auto* gear = GameConfigManager::configGear->GetGearByCatalogId(itemId))
        return {"Gear", gear->stackCatalogId == itemId};
    if (GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(itemId)) return {"Artifact", true};
    if (itemId.starts_with("shard_")) return {"HeroShard", true};
    if (itemId.starts_with("heroSkin_")) return {"HeroSkin", true};
    if (itemId.starts_with("FRAME_")) return {"AvatarFrame", true};
    if (itemId.starts_with("avatar_")) return {"Avatar", true};
    if (itemId == "ITEM_SIGIL" || itemId == "ITEM_EMBLEM" || FindChoiceChest(itemId))
        return {"ItemChoiceChest", true};
    if (GameConfigManager::ConfigGiftBox->GetConfigByCatalog(itemId)) return {"GiftBox", false};
    if (const auto* item = GameConfigManager::ConfigMiscItem->GetConfigByCatalog(itemId))
        return {item->itemClazz, true};
    return {"ItemConsumable", true};
}

/// Returns the id for a single piece, because gear with properties of its own can't lie in a stack.
std::string_view Unstacked(std::string_view itemId) {
    const auto* gear = GameConfigManager::configGear->GetGearByCatalogId(itemId);
    return gear ? std::string_view(gear->unstackCatalogId) : itemId;
}

/// Adds sigils to the event's record, so that they end with the event.
void AddSigils(StoredPlayer& player, std::string_view raceName, int quantity) {
    const SigilRace* race = SigilRace::Of(ParseEnum<ERace>(raceName).value_or(ERace::None));
    if (!race) return;
    player.Edit<EventLostSigil>([&](auto& event) {
        int& count = event.*race->owned;
        count = SaturatedSum(count, quantity);
    });
}

/// Adds a hero once; further ones turn into shards or the like.
void AddHeroes(StoredPlayer& player, const ConfigHeroRecord& hero, int count) {
    for (; count > 0; --count)
        if (player.OwnsHero(hero.catalogId))
            player.Grant(RewardForDuplicate(hero));
        else
            player.AddItem(hero.catalogId);
}

/// Raises the VIP level as far as the player's VIP points allow; the client celebrates it.
void RaiseVipLevel(StoredPlayer& player) {
    const int before = player.Statistic("vipLevel");
    int level = before;
    while (const auto* next = GameConfigManager::ConfigVip->GetConfigRecordByLevel(level + 1)) {
        if (next->cumXP > player.Statistic("vipExp")) break;
        ++level;
    }
    if (level == before) return;
    player.statistics["vipLevel"] = level;
    player.serverRewards.push_back(
        std::make_shared<GiftPack>(GiftPack{.source = GiftSource::VIP_LEVEL_UP, .tag = before}));
}

/// Raises the account level as far as the player's experience allows, and grants the rewards.
void RaiseLevel(StoredPlayer& player) {
    const int level = player.Statistic("level");
    const int gained = ConfigAccountLevel::LevelChangeOnUpdateExp(level, player.Statistic("exp"));
    if (gained < 1) return;
    player.statistics["level"] = level + gained;
    const auto celebration =
        std::make_shared<GiftPack>(ConfigAccountLevel::LevelUpReward(level, level + gained));
    player.serverRewards.push_back(celebration);
    player.Grant(*celebration);
}

}  // namespace

const ItemInstance* StoredPlayer::FindItem(std::string_view itemId) const {
    for (const auto& [id, item] : items)
        if (item.ItemId == itemId) return &item;
    return nullptr;
}

void StoredPlayer::AddCurrency(std::string_view code, int amount) {
    int& balance = currencies[Text(code)];
    balance = SaturatedSum(balance, amount);
}

ItemInstance& StoredPlayer::AddItem(std::string_view itemId, int quantity) {
    // An artifact and its fragments are one stack.
    const std::string_view whole = itemId.substr(0, itemId.rfind("_FRAGMENT"));
    if (GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(whole)) itemId = whole;
    auto [itemClass, stacks] = KindOf(itemId);
    if (ItemInstance* stack = stacks ? FindItem(itemId) : nullptr) {
        stack->RemainingUses = SaturatedSum(stack->FindRemainQuantity(), quantity);
        return *stack;
    }
    ItemInstance item{.ItemId = itemId, .ItemClass = itemClass};
    if (stacks) item.RemainingUses = quantity;
    if (itemClass == "GiftBox")
        item.DisplayName = GameConfigManager::ConfigGiftBox->GetConfigByCatalog(itemId)->title;
    if (itemClass == "Hero") item.CustomData = {{"lv", "1"}, {"t", "0"}, {"d", "0"}};
    if (itemClass == "Artifact") item.CustomData = {{"star", "0"}, {"lock", "1"}};  // 1: unlocked
    for (int left = stacks ? 1 : quantity;; --left) {
        item.ItemInstanceId = RandomHex(8);
        ItemInstance& added = items[item.ItemInstanceId] = item;
        if (left <= 1) return added;
    }
}

void StoredPlayer::AddElderExp(std::string_view shardId, int exp) {
    auto tree = Section<ElderTreeInfo>();
    int& waiting = tree.expElderTreeBonus[shardId];
    waiting = SaturatedSum(waiting, exp);
    SetSection(tree);
}

bool StoredPlayer::OwnsHero(std::string_view catalogId) const {
    return std::ranges::any_of(items, [&](const auto& item) {
        return item.second.ItemId == catalogId && item.second.ItemClass == "Hero";
    });
}

void StoredPlayer::AddShards(std::string_view shardId, int quantity) {
    const auto* hero = GameConfigManager::configHero->FindByShardId(shardId);
    if (hero && GameUtils::IsMaxAscend(FindItem(hero->catalogId))) return AddElderExp(shardId, quantity);
    ItemInstance& shards = AddItem(shardId, quantity);
    if (!hero || OwnsHero(hero->catalogId)) return;
    const int left =
        shards.FindRemainQuantity() - GameFormula::GetConvertShardByItemRarity(hero->GetHeroRarity());
    if (left < 0) return;
    if (left == 0)
        items.Remove(Text(shards.ItemInstanceId));
    else
        shards.RemainingUses = left;
    AddItem(hero->catalogId);
}

GiftPack RewardForDuplicate(const ConfigHeroRecord& hero) {
    GiftPack worth;
    if (const ItemRarity rarity = hero.GetHeroRarity(); rarity == ItemRarity::Common) {
        worth.IncHeroCoin(GameFormula::HeroCoinConvertUnit);
        worth.IncHeroEssence(GameFormula::HeroEssenceConvertUnit);
    } else {
        worth.AddItem(hero.GetHeroShardId(), GameFormula::GetConvertShardByItemRarity(rarity));
    }
    return worth;
}

void StoredPlayer::Grant(const GiftPack& reward) {
    for (const auto& [name, amount] : reward.PrimitiveInts) {
        int& total =
            GameShareUtils::IsItemCurrency(name) ? currencies[name] : statistics[StatisticName::Of(name)];
        total = SaturatedSum(total, amount);
    }
    for (int i = 0; i < reward.CurrenciesUnstack.Count(); ++i) {
        const auto code = std::string_view(reward.CurrenciesUnstack[i]).substr(0, 2);  // "GO" of "GO_SUBS"
        AddCurrency(code, reward.CurrenciesUnstackQuantity[i]);
    }
    for (int i = 0; i < reward.Items.Count(); ++i) {
        const std::string_view id = reward.Items[i] == "Gem" ? "GE" : std::string_view(reward.Items[i]);
        const int quantity = reward.ItemQuantities[i];
        if (GameShareUtils::IsItemCurrency(id))
            AddCurrency(id, quantity);
        else if (id.starts_with("sigil_"))
            AddSigils(*this, id.substr(6), quantity);
        else if (quantity > 0 && id.starts_with("shard_"))
            AddShards(id, quantity);
        else if (const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(id);
                 hero && hero->catalogId == id)  // heroes on trial have other ids
            AddHeroes(*this, *hero, quantity);
        else if (quantity > 0)
            AddItem(id, quantity);
    }
    for (const auto& given : reward.ItemInstances) {
        if (!given) continue;
        const int owned = items.Count();
        ItemInstance& item =
            AddItem(given->CustomData.empty() ? std::string_view(given->ItemId) : Unstacked(given->ItemId));
        if (items.Count() == owned) continue;  // joined a stack, which has its own data
        for (const auto& [key, value] : given->CustomData) item.CustomData[key] = value;
    }
    RaiseVipLevel(*this);
    RaiseLevel(*this);
}

Map<Text, Text> ReadOnlyDocuments(const StoredPlayer& player) {
    PFData data;
    data.Sync({.JsonEntities = player.sections});
    data.KeyReward.CreatePlayerAt = player.created;
    data.KeyEvent->seenEventSkinOfferVersion = player.session.Get(kSeenSkinOffer);
    return data.WriteDocuments();
}

SyncPlayerDataReceipt Changes(const StoredPlayer* before, const StoredPlayer& now) {
    SyncPlayerDataReceipt receipt{
        .Currency = Differences(before ? &before->currencies : nullptr, now.currencies),
        .Statistic = Differences(before ? &before->statistics : nullptr, now.statistics),
        .JsonEntities = Differences(before ? &before->sections : nullptr, now.sections),
        .playerId = now.id};
    for (const auto& [id, item] : Differences(before ? &before->items : nullptr, now.items))
        receipt.JsonUpdateItems.push_back(ToJson(item));
    if (before)
        for (const auto& [id, item] : before->items)
            if (!now.items.Contains(id)) receipt.RevokeItems.push_back(id);
    return receipt;
}

bool IsEmpty(const SyncPlayerDataReceipt& receipt) {
    return receipt.Currency.empty() && receipt.Statistic.empty() && receipt.JsonEntities.empty() &&
           receipt.JsonUpdateItems.empty() && receipt.RevokeItems.empty();
}

StoredPlayer NewPlayer() {
    const auto json = Resources::Load<TextAsset>("NewPlayer");
    if (!json) throw std::runtime_error("content/handmade/NewPlayer.json is missing");
    return *FromJson<StoredPlayer>(json->text);
}

}  // namespace talvenor::backend
