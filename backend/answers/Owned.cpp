#include "Owned.h"

#include "Answers.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/codes/NetAPIErrorCode.h"

namespace talvenor::backend {

void Pay(StoredPlayer& player, std::string_view currency, int amount, int error) {
    int& balance = player.currencies[Text(currency)];
    if (balance < amount) throw Refusal{error};
    balance -= amount;
    if (currency == "GE" && amount > 0) player.CountAction("SPEND_GEM", amount);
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

void GrantInReturn(StoredPlayer& player, const GiftPack& gain) {
    for (const auto& [currency, amount] : gain.PrimitiveInts)  // INT_MAX may stand for a larger amount
        if (int64_t{player.currencies.Get(currency)} + amount >= INT32_MAX)
            throw Refusal{NetAPIErrorCode::ITEM_CHOICE_QUANTITY_INVALID};
    player.Grant(gain);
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

ItemInstance& HeroOf(StoredPlayer& player, std::string_view instanceId) {
    ItemInstance* hero = player.items.Find(instanceId);
    if (!hero || hero->ItemClass != "Hero") throw Refusal{NetAPIErrorCode::HERO_INSTANCE_NOT_EXIST};
    return *hero;
}

}  // namespace talvenor::backend
