#pragma once

#include <optional>

#include "engine/core/Messages.h"
#include "engine/values/Text.h"

namespace talvenor {

struct BaseAttribute;
enum class GearType : int;

/// Messages about items that the player gets, uses and puts on.
namespace MessageType {

constexpr Signal<> OnClaimedGiftPack{"OnClaimedGiftPack"};
constexpr Signal<> OnClosePopupReward{"OnClosePopupReward"};
constexpr Signal<> OnAcquireSkin{"OnAcquireSkin"};
constexpr Signal<> OnUsedItemConsumable{"OnUsedItemConsumable"};
// The chest's key in the bag.
constexpr Signal<Text> OnUseItemChoiceChestSuccess{"OnUseItemChoiceChestSuccess"};

// Where another gear was put on; empty after other changes.
constexpr Signal<std::optional<GearType>> OnEquippedGearChange{"OnEquippedGear"};
// How the hero's stats have changed by that.
constexpr Signal<BaseAttribute> OnHeroStatsChange{"OnHeroStatsChange"};
constexpr Signal<> OnEnhanceGearSuccess{"OnEnhanceGearSuccess"};
constexpr Signal<> OnGearStrengthenSuccess{"OnGearStrengthenSuccess"};
constexpr Signal<> OnRaceGearChanged{"OnRaceGearChanged"};
constexpr Signal<> OnArtifactSlotChange{"OnArtifactSlotChange"};

}  // namespace MessageType

}  // namespace talvenor
