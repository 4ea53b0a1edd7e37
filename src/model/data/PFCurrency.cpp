#include "model/data/PFCurrency.h"

#include "model/data/SyncPlayerDataReceipt.h"

namespace talvenor {

int PFCurrency::*PFCurrency::MemberOf(std::string_view code) {
    static constexpr std::pair<std::string_view, int PFCurrency::*> kCodes[] = {
        {"GE", &PFCurrency::Gem},
        {"GO", &PFCurrency::Gold},
        {"HE", &PFCurrency::HeroEssence},
        {"HX", &PFCurrency::HeroExp},
        {"FP", &PFCurrency::FriendPoint},
        {"HC", &PFCurrency::HeroCoin},
        {"GC", &PFCurrency::GladiatorCoin},
        {"CC", &PFCurrency::ChallengerCoin},
        {"BE", &PFCurrency::BlessingEssence},
        {"GP", &PFCurrency::ClanCoin}};
    for (const auto& [known, member] : kCodes)
        if (known == code) return member;
    return nullptr;
}

int PFCurrency::Of(std::string_view code) const {
    int PFCurrency::*member = MemberOf(code);
    return member ? this->*member : 0;
}

void PFCurrency::ImportFromPlayFab(const Map<Text, int>& balances) {
    for (const auto& [code, balance] : balances)
        if (int PFCurrency::*member = MemberOf(code)) this->*member = balance;
}

void PFCurrency::Sync(const SyncPlayerDataReceipt& receipt) {
    if (!receipt.Currency.IsNull()) ImportFromPlayFab(receipt.Currency);
}

}  // namespace talvenor
