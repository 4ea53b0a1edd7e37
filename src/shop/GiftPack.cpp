#include "shop/GiftPack.h"

#include "engine/describe/Describe.h"
#include "engine/math/Numbers.h"
#include "items/GameShareUtils.h"
#include "items/HeroGearInfo.h"

namespace talvenor {

DESCRIBE(MailBoxItemInstance, Member<&MailBoxItemInstance::ItemId>(0, "0"),
         Member<&MailBoxItemInstance::CustomData>(1, "1"));
DESCRIBE(GiftPack, Member<&GiftPack::PrimitiveInts>(0), Member<&GiftPack::Items>(1),
         Member<&GiftPack::ItemQuantities>(2), Member<&GiftPack::ItemInstances>(3), Member<&GiftPack::Id>(4),
         Member<&GiftPack::Name>(5), Member<&GiftPack::Description>(6), Member<&GiftPack::PurchaseDate>(7),
         Member<&GiftPack::Expiration>(8), Member<&GiftPack::ClaimedAt>(9), Member<&GiftPack::source>(10),
         Member<&GiftPack::tag>(11), Member<&GiftPack::ItemsBonus>(12),
         Member<&GiftPack::CurrenciesUnstack>(13), Member<&GiftPack::CurrenciesUnstackQuantity>(14),
         Member<&GiftPack::heroTrialCustomData>(15));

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
