#include "Owned.h"

#include "Answers.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"

namespace talvenor::backend {

void RequireEvent(const StoredPlayer& player, GameEventType type) {
    if (!ConfigEvent::IsEventPlayerActive(type, player.Statistic("stage")))
        throw Refusal{Error::EVENT_INACTIVE};
}

/// Returns the error code for a player who has too little of a currency.
static int ErrorOfMissing(std::string_view currency) {
    static constexpr std::pair<std::string_view, int> kErrors[] = {
        {"GO", Error::NOT_ENOUGH_GOLD},
        {"GE", Error::NOT_ENOUGH_GEM},
        {"HX", Error::NOT_ENOUGH_HERO_EXP},
        {"HE", Error::NOT_ENOUGH_HERO_ESSENCE},
        {"HC", Error::NOT_ENOUGH_HERO_COIN},
        {"GC", Error::NOT_ENOUGH_GLADIATOR_COIN},
        {"CC", Error::NOT_ENOUGH_CHALLENGER_COIN},
        {"GP", Error::NOT_ENOUGH_CLAN_COIN},
        {"FP", Error::NOT_ENOUGH_FRIEND_POINT},
        {"BE", Error::BUY_SLOT_RESONATE_INVALID}};  // blessing essence buys nothing else
    for (const auto& [code, error] : kErrors)
        if (currency == code) return error;
    return Error::COMMON_ERROR;
}

void Pay(StoredPlayer& player, std::string_view currency, int64_t amount) {
    int& balance = player.currencies[currency];
    if (balance < amount) throw Refusal{ErrorOfMissing(currency)};
    balance -= static_cast<int>(amount);
    if (currency == "GE" && amount > 0) player.CountAction("SPEND_GEM", static_cast<int>(amount));
}

int CountOf(const StoredPlayer& player, std::string_view itemId) {
    const ItemInstance* stack = player.FindItem(itemId);
    return stack ? stack->FindRemainQuantity() : 0;
}
void Use(StoredPlayer& player, std::string_view itemId, int quantity, int error) {
    ItemInstance* stack = player.FindItem(itemId);
    if (!stack || stack->FindRemainQuantity() < quantity) throw Refusal{error};
    stack->RemainingUses = stack->FindRemainQuantity() - quantity;
    if (stack->RemainingUses == 0) player.items.Remove(Text(stack->ItemInstanceId));
}

std::shared_ptr<GiftPack> Give(StoredPlayer& player, GiftPack reward) {
    for (const Text& id : List<Text>(reward.Items))
        if (player.OwnsHero(id)) {
            reward.RemoveItems({id});
            reward.AddGiftPack(
                RewardForDuplicate(*GameConfigManager::configHero->GetConfigRecordByCatalogId(id)));
        }
    player.Grant(reward);
    return std::make_shared<GiftPack>(std::move(reward));
}

std::shared_ptr<GiftPack> GiveInReturn(StoredPlayer& player, GiftPack gain) {
    for (const auto& [currency, amount] : gain.PrimitiveInts)  // INT_MAX may stand for a larger amount
        if (int64_t{player.currencies.Get(currency)} + amount >= INT32_MAX)
            throw Refusal{Error::ITEM_CHOICE_QUANTITY_INVALID};
    return Give(player, std::move(gain));
}

ItemInstance& HeroOf(StoredPlayer& player, std::string_view instanceId) {
    ItemInstance* hero = player.items.Find(instanceId);
    if (!hero || hero->ItemClass != "Hero") throw Refusal{Error::HERO_INSTANCE_NOT_EXIST};
    return *hero;
}

}  // namespace talvenor::backend
