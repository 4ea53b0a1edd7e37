#pragma once

#include "engine/core/Messages.h"

namespace talvenor {

/// Signals about purchases and offers.
namespace MessageType {

constexpr Signal<> OnUpdatePopupMerchant{"OnUpdatePopupMerchant"};
constexpr Signal<> OnBuyFromMerchant{"OnBuyFromMerchant"};
constexpr Signal<> OnReadHeroCustomPack{"OnReadHeroCustomPack"};
constexpr Signal<> OnSeenSkinOffer{"OnSeenSkinOffer"};
constexpr Signal<> OnChangeSkinOffers{"OnChangeSkinOffers"};
constexpr Signal<> OnShowSubscriptionShop{"OnShowSubscriptionShop"};
constexpr Signal<> OnClaimFreeGemByAds{"OnClaimFreeGemByAds"};

// These signals send the offer's place in its store.
constexpr Signal<int> OnPurchasedItemBarrackSuccess{"OnPurchasedItemBarrackSuccess"};
constexpr Signal<int> OnPurchasedItemDailyDealSuccess{"OnPurchasedItemDailyDealSuccess"};
constexpr Signal<int> OnPurchasedItemTournamentSuccess{"OnPurchasedItemTournamentSuccess"};
constexpr Signal<int> OnPurchasedItemChallengerSuccess{"OnPurchasedItemChallengerSuccess"};
constexpr Signal<int> OnPurchasedItemDungeonStoreSuccess{"OnPurchasedItemDungeonStoreSuccess"};
constexpr Signal<int> OnPurchasedItemClanStoreSuccess{"OnPurchasedItemClanStoreSuccess"};

}  // namespace MessageType

}  // namespace talvenor
