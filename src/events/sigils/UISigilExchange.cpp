#include "events/sigils/UISigilExchange.h"

#include <string>

#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "events/sigils/SigilNeededComp.h"

namespace talvenor {

DESCRIBE(UISigilExchange, Extends<UIItemExchange>(), Member<&Self::pnlSigils>().Rows<SigilNeededComp>());

void UISigilExchange::Show(const ItemDetailRef& item, SigilPrice price, int most,
                           std::function<void(int)> onClick) {
    price_ = std::move(price);
    Ask(item, most, std::move(onClick));
}

void UISigilExchange::ShowPrice(int amount) {
    Rows(pnlSigils, price_.parts.size(), [&](int i, SigilNeededComp& part) {
        const auto [race, count] = price_.parts[i];
        part.LoadUI(race->race, std::to_string(amount * count));
    });
}

}  // namespace talvenor
