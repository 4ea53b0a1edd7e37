#pragma once

#include "model/shop/MerchantShopType.h"
#include "shop/merchant/OfferSection.h"

namespace talvenor {

struct ConfigBeginnerAndAdvancePackRecord;
struct ConfigCustomOfferRecord;
struct PFShopCustomOffer;

/// Packs that are there for a while: for newcomers, or new with each day, week, month or festival. Below them
/// those that the player puts together himself.
class BeginnerPackTab : public OfferSection {
public:
    MerchantShopType type = MerchantShopType::BEGINNER_PACK;

    bool IsOffered(const ClientDataPlayer& me) const override;
    bool HasNotice(const ClientDataPlayer& me) const override;
    void Draw(const ClientDataPlayer& me) override;
    void Seen(const ClientDataPlayer& me) override;
    /// Gets other daily packs to choose from.
    void OnMore() override;

    /// Whether there are packs of the day, week and month for the player.
    static bool HasSpecialOffers(const ClientDataPlayer& me);
    /// True if there are event offers, and one with `item` if that is given. Ask this before you lead the
    /// player there.
    static bool HasEventOffer(const ClientDataPlayer& me, std::string_view item = {});
    /// "PAID", "CHAPTER;5" and the like; unknown ones fail.
    static bool IsPassRequirements(std::string_view requirement, const ClientDataPlayer& me);
    /// Tells the server in which shop a product is about to be bought, so that the right pack can still be
    /// claimed if the game ends meanwhile.
    static void SendMessageSaveLimitOfferDestiny(const Text& product, MerchantShopType shop, int pack);

private:
    using Pack = ConfigBeginnerAndAdvancePackRecord;

    OfferCard::Offer CardOf(const Pack& pack, int bought, bool isRepeated);
    OfferCard::Offer CardOf(const ConfigCustomOfferRecord& record,
                            const std::shared_ptr<PFShopCustomOffer>& offer);
    void AddCustomOffers(const ClientDataPlayer& me, std::vector<OfferCard::Offer>& cards);

    Asking ask_{this};
};

}  // namespace talvenor
