#pragma once

#include "engine/values/Map.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

/// An item that stands for an amount of another one.
struct PFCustomItem {
    static void SetItem(ItemInstance& item, const Text& itemId, int quantity) {
        item.SetString("id", itemId);
        item.SetInt("q", quantity);
    }
    static Map<Text, int> GetItem(const ItemInstance& item) {
        return {{item.GetString("id"), item.GetInt("q", 0)}};
    }
};

}  // namespace talvenor
