#pragma once

#include "shop/merchant/OfferSection.h"

namespace talvenor {

class HeroTierComp;
struct ConfigHeroSkinRecord;
struct ConfigHeroSkinShopRecord;

/// Skins for heroes. Now and then one of them costs less for a while.
class SkinOfferTab : public OfferSection {
public:
    bool IsOffered(const ClientDataPlayer& me) const override;
    bool HasNotice(const ClientDataPlayer& me) const override;
    void Draw(const ClientDataPlayer& me) override;
    void Seen(const ClientDataPlayer& me) override;

    /// Returns true if a skin or a discount was added since the player last looked. Ignores them if he
    /// already has all skins, because the section is hidden then.
    static bool HasNewSkins(const ClientDataPlayer& me);
    /// Returns the discount as badges show it, such as "-50%".
    static std::string DiscountOf(const ConfigHeroSkinShopRecord& skin);
    static std::string PriceOf(const ConfigHeroSkinShopRecord& skin, bool isReduced);
    /// Returns the name of the picture that advertises a skin.
    static std::string_view BannerOf(const ConfigHeroSkinShopRecord& skin);

private:
    OfferCard::Offer CardOf(const ConfigHeroSkinShopRecord& offer, const ConfigHeroSkinRecord& skin,
                            const ClientDataPlayer& me);
    void HandleMarkAsSeen(const ClientDataPlayer& me);
    void OnClickedShowSkin(const ConfigHeroSkinRecord& skin);
    void OnClickedPurchase(const ConfigHeroSkinRecord& skin, bool hasHero);
    static void ShowPopupInfo(const ConfigHeroSkinRecord& skin);

    Ref<HeroTierComp> shownHero_;  // invisible; the page of a hero needs a tile
};

}  // namespace talvenor
