#include "data/PFInventory.h"

#include <charconv>

#include "engine/text/Strings.h"

namespace talvenor {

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
int PFInventory::CountOf(std::string_view itemId) const {
    const Items stacks = FindFromItemId(itemId);
    return stacks.empty() ? 0 : stacks.front()->RemainingUses.value_or(0);
}

}  // namespace talvenor
