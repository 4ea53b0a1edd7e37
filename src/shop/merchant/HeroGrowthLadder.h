#pragma once

#include "model/shop/PackageInfo.h"
#include "shop/Purchase.h"
#include "shop/merchant/OfferSection.h"

namespace talvenor {

class HeroTierComp;
class Image;

/// A hero, and packs for the steps of its ascension.
class HeroGrowthLadder : public OfferSection {
public:
    Ref<Image> BgImage;
    Ref<HeroTierComp> heroComp;

protected:
    /// A pack that costs money.
    struct Sale {
        PackageInfo pack;
        int left = 0;         // purchases that are left
        std::string missing;  // what a tap says while it isn't for sale yet
        Purchase::Delivery claim;
    };

    /// Shows the picture of a row in ConfigHeroGrowthPack.
    void ShowBackground(std::string_view packs);
    void ShowHero(const ClientDataPlayer& me, const Text& catalogId);
    static std::string NameOf(const Text& catalogId);
    static OfferCard::Offer CardOf(const Sale& sale, std::string title);
    static void ShowReward(const PackageInfo& pack);
};

}  // namespace talvenor
