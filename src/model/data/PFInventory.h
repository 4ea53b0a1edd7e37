#pragma once

#include "engine/values/List.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

struct SyncPlayerDataReceipt;

/// All that a player owns, in the order it came.
class PFInventory {
public:
    virtual ~PFInventory() = default;

    const Map<Text, ItemRef>& All() const { return items_; }
    /// Null when there is none.
    ItemRef FindFromInstanceId(std::string_view itemInstanceId) const { return items_.Get(itemInstanceId); }
    Items FindFromItemId(std::string_view itemId) const;
    Items FindFromItemClass(std::string_view itemClass) const;
    /// Null when there is none.
    ItemRef FirstOfItemId(std::string_view itemId) const;
    /// The number of pieces of an item that stacks.
    int CountOf(std::string_view itemId) const;

    /// Adds a new item. Throws if there is one with its id.
    void Grant(const ItemRef& instance);
    /// Adds an item, or replaces the one with its id.
    virtual void Set(const ItemRef& instance);
    void Revoke(const ItemInstance& instance) { items_.Remove(instance.ItemInstanceId); }
    virtual void Revoke(const List<Text>& instanceIds);

    /// Takes over the whole list of the account service, without raising events.
    void ImportFromPlayFab(const Items& userInventory);
    /// Takes over what the game server has taken, given and changed.
    void Sync(const SyncPlayerDataReceipt& receipt);

protected:
    Map<Text, ItemRef> items_{kEmpty};  // by instance id
};

}  // namespace talvenor
