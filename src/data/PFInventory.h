#pragma once

#include "data/ItemInstance.h"

namespace talvenor {

struct SyncPlayerDataReceipt;

/// All that a player owns, in the order it came.
class PFInventory {
public:
    const Map<Text, ItemRef>& All() const { return items_; }
    /// Null when there is none.
    ItemRef FindFromInstanceId(std::string_view itemInstanceId) const { return items_.Get(itemInstanceId); }
    Items FindFromItemId(std::string_view itemId) const;
    Items FindFromItemClass(std::string_view itemClass) const;
    /// How many of an item that stacks there are.
    int CountOf(std::string_view itemId) const;

    /// Adds an item, or puts it in the place of the one with its id.
    void Set(const ItemRef& instance) { items_[instance->ItemInstanceId] = instance; }
    void Revoke(std::string_view itemInstanceId) { items_.Remove(itemInstanceId); }

    /// Takes over what the game server has taken, given and changed.
    void Sync(const SyncPlayerDataReceipt& receipt);

private:
    Map<Text, ItemRef> items_{kEmpty};  // by instance id
};

}  // namespace talvenor
