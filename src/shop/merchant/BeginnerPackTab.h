#pragma once

#include "model/shop/MerchantShopType.h"
#include "shop/merchant/OfferSection.h"

namespace talvenor {

struct ConfigBeginnerAndAdvancePackRecord;
struct ConfigCustomOfferRecord;
struct PFShopCustomOffer;

/// Packs that are on sale for a limited time: for newcomers, or for a day, a week, a month or an event.
/// Below them may be packs for which the player chooses the items.
class BeginnerPackTab : public OfferSection {
public:
    MerchantShopType type = MerchantShopType::BEGINNER_PACK;

    bool IsOffered(const ClientDataPlayer& me) const override;
    bool HasNotice(const ClientDataPlayer& me) const override;
    void Draw(const ClientDataPlayer& me) override;
    void Seen(const ClientDataPlayer& me) override;
    /// Lets the player replace some of the daily packs.
    void OnMore() override;

    /// Returns whether there are daily, weekly and monthly packs for the player.
    static bool HasSpecialOffers(const ClientDataPlayer& me);
    /// Returns true if packs for events are on sale. If `item` is given, one of them must contain it. Check
    /// this before you lead the player there.
    static bool HasEventOffer(const ClientDataPlayer& me, std::string_view item = {});
    /// Returns true if the player meets a requirement such as "PAID" or "CHAPTER;5". Unknown requirements are
    /// never met.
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

    RequestSender ask_{this};
};

}  // namespace talvenor
