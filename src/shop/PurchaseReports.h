#pragma once

#include "engine/values/Text.h"

namespace talvenor {

struct BuyHeroGrowthCustomRequest;
struct BuyHeroGrowthPackRequest;
struct ClaimCustomDungeonOfferRequest;
struct ClaimCustomOfferRequest;
struct ClaimLoginOfferPackRequest;
struct ClaimPersonalOfferRequest;
struct GiftPack;

/// Tells the analytics services about a purchase: first that it was paid for, then what was handed out.
namespace PurchaseReports {

void Paid(const Text& productId);

void Granted(const ClaimCustomOfferRequest& claim, const GiftPack& reward);
void Granted(const ClaimCustomDungeonOfferRequest& claim, const GiftPack& reward);
void Granted(const ClaimLoginOfferPackRequest& claim, const GiftPack& reward);
void Granted(const ClaimPersonalOfferRequest& claim, const GiftPack& reward);
void Granted(const BuyHeroGrowthPackRequest& claim, const GiftPack& reward);
void Granted(const BuyHeroGrowthCustomRequest& claim, const GiftPack& reward);
/// Does nothing for all other purchases, because only their product is reported.
template <class Claim>
void Granted(const Claim&, const GiftPack&) {}

}  // namespace PurchaseReports
}  // namespace talvenor
