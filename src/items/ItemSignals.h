#pragma once

#include <optional>

#include "engine/core/Messages.h"
#include "engine/values/Text.h"

namespace talvenor {

struct BaseAttribute;
enum class GearType : int;

/// Messages about the player's items.
namespace MessageType {

constexpr Signal<> OnClaimedGiftPack{"OnClaimedGiftPack"};
constexpr Signal<> OnClosePopupReward{"OnClosePopupReward"};
constexpr Signal<> OnAcquireSkin{"OnAcquireSkin"};
constexpr Signal<> OnUsedItemConsumable{"OnUsedItemConsumable"};
// Sends the key that the chest has in the bag.
constexpr Signal<Text> OnUseItemChoiceChestSuccess{"OnUseItemChoiceChestSuccess"};

// Sends the place where a gear or an artifact was put on, or nothing after other changes.
constexpr Signal<std::optional<GearType>> OnEquippedGearChange{"OnEquippedGear"};
// Sends how much the hero's HP, attack and defence have changed.
constexpr Signal<BaseAttribute> OnHeroStatsChange{"OnHeroStatsChange"};
constexpr Signal<> OnEnhanceGearSuccess{"OnEnhanceGearSuccess"};
constexpr Signal<> OnGearStrengthenSuccess{"OnGearStrengthenSuccess"};
constexpr Signal<> OnRaceGearChanged{"OnRaceGearChanged"};
constexpr Signal<> OnArtifactSlotChange{"OnArtifactSlotChange"};

}  // namespace MessageType

}  // namespace talvenor
