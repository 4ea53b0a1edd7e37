#pragma once

#include <functional>
#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "model/items/CustomItemReward.h"
#include "shop/OfferCard.h"
#include "shop/Purchase.h"

namespace talvenor {

struct ConfigCustomOfferRecord;
struct GiftPack;
struct PFShopCustomOffer;

/// A pack on offer. The player may have to choose some of its items first.
struct CustomOfferCard {
    const ConfigCustomOfferRecord* record = nullptr;
    std::shared_ptr<PFShopCustomOffer> offer;
    std::function<Map<int, List<CustomItemReward>>()> candidates;  // by slot; unset: nothing to choose
    /// Sends the chosen items to the server. `close` closes the dialog in which they were chosen.
    std::function<void(const List<CustomItemReward>& chosen, const std::function<void()>& close)> choose;
    std::function<void()> claimFree;  // unset: the pack costs money
    Purchase::Delivery claimPaid = {};

    OfferCard::Offer Make() const;

    /// Returns the table rows that tell the server which items were chosen. For each item, this is the first
    /// row that contains it, whatever its pack. Returns an empty list if an item is unknown.
    template <class Table>
    static List<int> RowsOf(const Table& table, const List<CustomItemReward>& chosen) {
        List<int> ids = kEmpty;
        for (const CustomItemReward& item : chosen)
            for (const auto* row : table.Records())
                if (item.itemId == row->itemId && item.quantity == row->quantity) {
                    ids.push_back(row->id);
                    break;
                }
        if (ids.size() != chosen.size()) ids.clear();
        return ids;
    }

private:
    void Choose() const;
    void Buy(const std::shared_ptr<GiftPack>& reward) const;
};

}  // namespace talvenor
