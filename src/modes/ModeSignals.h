#pragma once

#include <memory>

#include "engine/core/Messages.h"

namespace talvenor {

struct DungeonCompletedNodeResponse;
struct PFDungeonNode;

/// Signals of the game modes.
namespace MessageType {

// The menu's pages and the campaign.
constexpr Signal<> OnEnableUIBattleTab{"OnEnableUIBattleTab"};
constexpr Signal<bool> OnOpenCloseTowerTab{"OnOpenCloseTowerTab"};  // whether it is open
constexpr Signal<> OnClaimFastReward{"OnClaimFastReward"};
constexpr Signal<> OnClosePopupCollectIdle{"OnClosePopupCollectIdle"};
constexpr Signal<int> OnCompletedCampaignStage{"OnCompletedCampaignStage"};  // the next stage
constexpr Signal<int> OnBeginChangeNextChapter{"OnBeginChangeNextChapter"};  // the next chapter's first stage
constexpr Signal<> OnHeroesMovedToPortalChapter{"OnHeroesMovedToPortalChapter"};
constexpr Signal<> OnCompletedLoadNewMap{"OnCompletedLoadNewMap"};
constexpr Signal<> OnCompletedChangeNextChapter{"OnCompletedChangeNextChapter"};

// The dungeon.
// Sends the node, and whether the player chose its left way.
constexpr Signal<std::shared_ptr<PFDungeonNode>, bool> OnChooseNodeDungeonSuccess{
    "OnChooseNodeDungeonSuccess"};
constexpr Signal<DungeonCompletedNodeResponse> OnCompletedNodeDungeon{"OnCompletedNodeDungeon"};
// Sends the first node of the next floor.
constexpr Signal<std::shared_ptr<PFDungeonNode>> OnChangeDungeonNextFloor{"OnChangeDungeonNextFloor"};
constexpr Signal<> OnUseElixirSuccess{"OnUseElixirSuccess"};

// Other modes.
constexpr Signal<> OnSetupMatrixGameSuccess{"OnSetupMatrixGameSuccess"};
constexpr Signal<> OnCloseMatrixGameSuccess{"OnCloseMatrixGameSuccess"};
constexpr Signal<> OnUpdateBountyNoti{"OnUpdateBountyNoti"};
constexpr Signal<> OnDepartQuestSuccess{"OnDepartQuestSuccess"};
constexpr Signal<> OnCollectBountySuccess{"OnCollectBountySuccess"};
constexpr Signal<> OnBountyLevelChanged{"OnBountyLevelChanged"};
constexpr Signal<int> OnTrailAscensionMoveToFloor{"OnTrailAscensionMoveToFloor"};
constexpr Signal<> OnTrailAscensionMoveToReward{"OnTrailAscensionMoveToReward"};
constexpr Signal<> OnHidePopupTowerRace{"OnHidePopupTowerRace"};
constexpr Signal<> OnBuyTicketCastleSuccess{"OnBuyTicketCastleSuccess"};

}  // namespace MessageType

}  // namespace talvenor
