#include "shop/GiftPack.h"

#include "engine/describe/Describe.h"
#include "engine/math/Numbers.h"
#include "items/GameShareUtils.h"
#include "items/HeroGearInfo.h"

namespace talvenor {

DESCRIBE(MailBoxItemInstance, Member<&Self::ItemId>(0, "0"), Member<&Self::CustomData>(1, "1"));
DESCRIBE(GiftPack,
         Member<&Self::PrimitiveInts>(0),
         Member<&Self::Items>(1),
         Member<&Self::ItemQuantities>(2),
         Member<&Self::ItemInstances>(3),
         Member<&Self::Id>(4),
         Member<&Self::Name>(5),
         Member<&Self::Description>(6),
         Member<&Self::PurchaseDate>(7),
         Member<&Self::Expiration>(8),
         Member<&Self::ClaimedAt>(9),
         Member<&Self::source>(10),
         Member<&Self::tag>(11),
         Member<&Self::ItemsBonus>(12),
         Member<&Self::CurrenciesUnstack>(13),
         Member<&Self::CurrenciesUnstackQuantity>(14),
         Member<&Self::heroTrialCustomData>(15));

void GiftPack::IncPrimitiveInt(std::string_view key, int amount) {
    int& total = PrimitiveInts[Text(key)];
    total = SaturatedSum(total, amount);
}

void GiftPack::AddItem(std::string_view itemId, int quantity) {
    if (int place = Items.IndexOf(Text(itemId)); place >= 0) {
        ItemQuantities[place] = SaturatedSum(ItemQuantities[place], quantity);
    } else {
        Items.push_back(Text(itemId));
        ItemQuantities.push_back(quantity);
    }
}

void GiftPack::AddCurrencyUnstack(std::string_view code, int quantity) {
    CurrenciesUnstack.push_back(Text(code));
    CurrenciesUnstackQuantity.push_back(quantity);
}

void GiftPack::IncCurrency(std::string_view code, int quantity) {
    if (GameShareUtils::IsItemCurrency(code) && code != "FP") IncPositive(code, quantity);
}

}  // namespace talvenor
