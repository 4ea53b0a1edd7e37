#pragma once

#include <optional>

#include "engine/core/Messages.h"
#include "engine/values/Text.h"

namespace talvenor {

struct BaseAttribute;
enum class GearType : int;

/// What the player gets, uses and puts on.
namespace MessageType {

constexpr Signal<> OnClaimedGiftPack{"OnClaimedGiftPack"};
constexpr Signal<> OnClosePopupReward{"OnClosePopupReward"};
constexpr Signal<> OnAcquireSkin{"OnAcquireSkin"};
constexpr Signal<> OnUsedItemConsumable{"OnUsedItemConsumable"};
// The chest's key in the bag.
constexpr Signal<Text> OnUseItemChoiceChestSuccess{"OnUseItemChoiceChestSuccess"};

// Where another one was put on.
constexpr Signal<std::optional<GearType>> OnEquippedGearChange{"OnEquippedGear"};
// What the hero has won or lost by it.
constexpr Signal<BaseAttribute> OnHeroStatsChange{"OnHeroStatsChange"};
constexpr Signal<> OnEnhanceGearSuccess{"OnEnhanceGearSuccess"};
constexpr Signal<> OnGearStrengthenSuccess{"OnGearStrengthenSuccess"};
constexpr Signal<> OnRaceGearChanged{"OnRaceGearChanged"};
constexpr Signal<> OnArtifactSlotChange{"OnArtifactSlotChange"};

}  // namespace MessageType

}  // namespace talvenor
