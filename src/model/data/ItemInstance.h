#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/values/DateTime.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Something a player owns, as the account service keeps it: a hero, a gear, a stack of scrolls.
struct ItemInstance {
    Text ItemInstanceId;               // no other item has it
    Text ItemId;                       // of the catalog
    Text ItemClass;                    // "Hero", "Gear", "Artifact"...
    std::optional<int> RemainingUses;  // of items that stack
    Map<Text, Text> CustomData;        // what the game keeps about it
    Text DisplayName;
    std::optional<DateTime> PurchaseDate, Expiration;

    /// Returns `defaultValue` if there is no such value, or if it isn't a whole number.
    int GetInt(std::string_view key, int defaultValue) const;
    void SetInt(std::string_view key, int value);
    Text GetString(std::string_view key, const Text& defaultValue = kEmpty) const {
        return CustomData.Get(key, defaultValue);
    }
    /// An empty text changes nothing.
    void SetString(std::string_view key, const Text& value) {
        if (!value.empty()) CustomData[Text(key)] = value;
    }
    int FindRemainQuantity() const { return RemainingUses.value_or(1); }

    bool operator==(const ItemInstance&) const = default;
};

/// Shared by all code that has looked the item up.
using ItemRef = std::shared_ptr<ItemInstance>;
using Items = std::vector<ItemRef>;

}  // namespace talvenor
