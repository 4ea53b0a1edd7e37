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

/// What the analytics services hear of a purchase: first that it was paid for, then what was handed out.
namespace PurchaseReports {

void Paid(const Text& productId);

void Granted(const ClaimCustomOfferRequest& claim, const GiftPack& reward);
void Granted(const ClaimCustomDungeonOfferRequest& claim, const GiftPack& reward);
void Granted(const ClaimLoginOfferPackRequest& claim, const GiftPack& reward);
void Granted(const ClaimPersonalOfferRequest& claim, const GiftPack& reward);
void Granted(const BuyHeroGrowthPackRequest& claim, const GiftPack& reward);
void Granted(const BuyHeroGrowthCustomRequest& claim, const GiftPack& reward);
/// All others are told of by their product alone.
template <class Claim>
void Granted(const Claim&, const GiftPack&) {}

}  // namespace PurchaseReports
}  // namespace talvenor
