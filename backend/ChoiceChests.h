#pragma once

#include <vector>

#include "engine/values/Text.h"

namespace talvenor::backend {

/// A chest from which the player chooses one item.
struct ChoiceChest {
    Text id, name, picture;
    std::vector<Text> contents;
};
const std::vector<ChoiceChest>& ChoiceChests();
/// Returns null if no chest has this id.
const ChoiceChest* FindChoiceChest(std::string_view id);

}  // namespace talvenor::backend
