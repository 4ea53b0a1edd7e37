#include "model/data/PFInventory.h"

#include <charconv>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/text/Strings.h"
#include "model/data/SyncPlayerDataReceipt.h"

namespace talvenor {

DESCRIBE(ItemInstance,
         MEMBERS(ItemInstanceId, ItemId, ItemClass, RemainingUses, CustomData, DisplayName, PurchaseDate,
                 Expiration));

int ItemInstance::GetInt(std::string_view key, int defaultValue) const {
    const Text* value = CustomData.Find(key);
    if (!value) return defaultValue;
    std::string_view text = Trim(*value);
    if (text.starts_with('+')) text.remove_prefix(1);
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : defaultValue;
}
void ItemInstance::SetInt(std::string_view key, int value) { CustomData[Text(key)] = std::to_string(value); }

namespace {
Items Find(const Map<Text, ItemRef>& items, Text ItemInstance::*member, std::string_view value) {
    Items found;
    for (const auto& [id, item] : items)
        if ((*item).*member == value) found.push_back(item);
    return found;
}
}  // namespace

Items PFInventory::FindFromItemId(std::string_view itemId) const {
    return Find(items_, &ItemInstance::ItemId, itemId);
}
Items PFInventory::FindFromItemClass(std::string_view itemClass) const {
    return Find(items_, &ItemInstance::ItemClass, itemClass);
}
ItemRef PFInventory::FirstOfItemId(std::string_view itemId) const {
    for (const auto& [id, item] : items_)
        if (item->ItemId == itemId) return item;
    return nullptr;
}
int PFInventory::CountOf(std::string_view itemId) const {
    const ItemRef stack = FirstOfItemId(itemId);
    return stack ? stack->RemainingUses.value_or(0) : 0;
}

void PFInventory::Grant(const ItemRef& instance) {
    if (instance) items_.Add(instance->ItemInstanceId, instance);
}
void PFInventory::Set(const ItemRef& instance) { items_[instance->ItemInstanceId] = instance; }
void PFInventory::Revoke(const List<Text>& instanceIds) {
    for (const Text& id : instanceIds) items_.Remove(id);
}

void PFInventory::ImportFromPlayFab(const Items& userInventory) {
    items_ = kEmpty;
    // Skip items without an id, because they would replace each other.
    for (const ItemRef& item : userInventory)
        if (item && !item->ItemInstanceId.empty()) items_[item->ItemInstanceId] = item;
}

void PFInventory::Sync(const SyncPlayerDataReceipt& receipt) {
    if (!receipt.RevokeItems.empty()) Revoke(receipt.RevokeItems);
    for (const Text& json : receipt.JsonUpdateItems) {
        auto item = FromJson<ItemInstance>(json);
        if (!item)
            LogError("An item of the inventory can't be read: {}", item.Error());
        else if (item->ItemInstanceId.empty())
            LogError("An item of the inventory has no id: {}", item->ItemId);
        else
            Set(std::make_shared<ItemInstance>(std::move(*item)));
    }
}

}  // namespace talvenor
