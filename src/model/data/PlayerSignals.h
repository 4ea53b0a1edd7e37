#pragma once

#include "engine/core/Messages.h"

namespace talvenor {

namespace MessageType {

constexpr Signal<> OnQuestChange{"OnQuestChange"};
constexpr Signal<> OnQuestBootCampChange{"OnQuestBootCampChange"};
constexpr Signal<> OnShopDataChange{"OnShopDataChange"};
constexpr Signal<> OnVipDataChange{"OnVipDataChange"};
constexpr Signal<> OnClaimFirstPurchaseChanged{"OnClaimFirstPurchaseReward"};
constexpr Signal<> OnGiftOfSaintChange{"OnGiftOfSaintChange"};
constexpr Signal<> OnMercenaryChanged{"OnMercenaryChanged"};
constexpr Signal<> OnEventOfferChanged{"OnEventOfferChanged"};
constexpr Signal<> OnUpdateFriendExploreQuest{"OnUpdateFriendExploreQuest"};
constexpr Signal<> OnKeyFriendChanged{"OnNeedCheckNotifySocialTab"};

}  // namespace MessageType

}  // namespace talvenor
