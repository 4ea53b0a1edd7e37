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
    Text ItemInstanceId;               // unique to this item
    Text ItemId;                       // id in the catalog
    Text ItemClass;                    // "Hero", "Gear", "Artifact"...
    std::optional<int> RemainingUses;  // number of pieces, if it stacks
    Map<Text, Text> CustomData;        // what the game stores about it
    Text DisplayName;
    std::optional<DateTime> PurchaseDate, Expiration;

    /// Returns `defaultValue` if there is no such value, or if it isn't a whole number.
    int GetInt(std::string_view key, int defaultValue) const;
    void SetInt(std::string_view key, int value);
    Text GetString(std::string_view key, const Text& defaultValue = kEmpty) const {
        return CustomData.Get(key, defaultValue);
    }
    /// Does nothing for an empty text.
    void SetString(std::string_view key, const Text& value) {
        if (!value.empty()) CustomData[Text(key)] = value;
    }
    int FindRemainQuantity() const { return RemainingUses.value_or(1); }

    bool operator==(const ItemInstance&) const = default;
};

using ItemRef = std::shared_ptr<ItemInstance>;
using Items = std::vector<ItemRef>;

}  // namespace talvenor
