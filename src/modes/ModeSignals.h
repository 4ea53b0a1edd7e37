#pragma once

#include <memory>

#include "engine/core/Messages.h"

namespace talvenor {

struct DungeonCompletedNodeResponse;
struct PFDungeonNode;

/// How the ways to play go on.
namespace MessageType {

// The campaign.
constexpr Signal<> OnEnableUIBattleTab{"OnEnableUIBattleTab"};
constexpr Signal<bool> OnOpenCloseTowerTab{"OnOpenCloseTowerTab"};  // whether it is open
constexpr Signal<> OnClaimFastReward{"OnClaimFastReward"};
constexpr Signal<> OnClosePopupCollectIdle{"OnClosePopupCollectIdle"};
constexpr Signal<int> OnCompletedCampaignStage{"OnCompletedCampaignStage"};  // the next one
constexpr Signal<int> OnBeginChangeNextChapter{"OnBeginChangeNextChapter"};  // its first stage
constexpr Signal<> OnHeroesMovedToPortalChapter{"OnHeroesMovedToPortalChapter"};
constexpr Signal<> OnCompletedLoadNewMap{"OnCompletedLoadNewMap"};
constexpr Signal<> OnCompletedChangeNextChapter{"OnCompletedChangeNextChapter"};

// The dungeon.
// Whether it lies to the left.
constexpr Signal<std::shared_ptr<PFDungeonNode>, bool> OnChooseNodeDungeonSuccess{
    "OnChooseNodeDungeonSuccess"};
constexpr Signal<DungeonCompletedNodeResponse> OnCompletedNodeDungeon{"OnCompletedNodeDungeon"};
// Its first.
constexpr Signal<std::shared_ptr<PFDungeonNode>> OnChangeDungeonNextFloor{"OnChangeDungeonNextFloor"};
constexpr Signal<> OnUseElixirSuccess{"OnUseElixirSuccess"};

// Others.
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
