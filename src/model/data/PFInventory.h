#pragma once

#include "engine/values/List.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

struct SyncPlayerDataReceipt;

/// All items that a player owns, in the order in which they came.
class PFInventory {
public:
    virtual ~PFInventory() = default;

    const Map<Text, ItemRef>& All() const { return items_; }
    /// Returns the item with this instance id, or null.
    ItemRef FindFromInstanceId(std::string_view itemInstanceId) const { return items_.Get(itemInstanceId); }
    Items FindFromItemId(std::string_view itemId) const;
    Items FindFromItemClass(std::string_view itemClass) const;
    /// Returns the first item with this catalog id, or null.
    ItemRef FirstOfItemId(std::string_view itemId) const;
    /// Returns the number of pieces of an item that stacks.
    int CountOf(std::string_view itemId) const;

    /// Adds a new item. Throws if there is one with its id.
    void Grant(const ItemRef& instance);
    /// Adds an item, or replaces the one with its id.
    virtual void Set(const ItemRef& instance);
    void Revoke(const ItemInstance& instance) { items_.Remove(instance.ItemInstanceId); }
    virtual void Revoke(const List<Text>& instanceIds);

    /// Imports the account service's list of all items, without raising events.
    void ImportFromPlayFab(const Items& userInventory);
    /// Applies what the game server has taken, given and changed.
    void Sync(const SyncPlayerDataReceipt& receipt);

protected:
    Map<Text, ItemRef> items_{kEmpty};  // by instance id
};

}  // namespace talvenor
