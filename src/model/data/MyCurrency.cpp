#include "model/data/MyCurrency.h"

#include "engine/values/FindBy.h"

namespace talvenor {
namespace {

struct WatchedCurrency {
    int PFCurrency::*member;
    MyCurrency::Changed MyCurrency::*event;
};
constexpr WatchedCurrency kWatchedCurrencies[] = {
    {&PFCurrency::Gem, &MyCurrency::OnGemChanged},
    {&PFCurrency::Gold, &MyCurrency::OnGoldChanged},
    {&PFCurrency::HeroExp, &MyCurrency::OnHeroExpChanged},
    {&PFCurrency::HeroEssence, &MyCurrency::OnHeroEssenceChanged},
    {&PFCurrency::BlessingEssence, &MyCurrency::OnBlessingEssenceChanged},
    {&PFCurrency::ChallengerCoin, &MyCurrency::OnChallengerCoinChanged},
    {&PFCurrency::FriendPoint, &MyCurrency::OnFriendPointChanged},
    {&PFCurrency::GladiatorCoin, &MyCurrency::OnGladiatorCoinChanged},
    {&PFCurrency::ClanCoin, &MyCurrency::OnClanCoinChanged},
    {&PFCurrency::HeroCoin, &MyCurrency::OnHeroCoinChanged}};

}  // namespace

void MyCurrency::ImportFromPlayFab(const Map<Text, int>& balances) {
    if (balances.IsNull()) return;
    for (const auto& [code, balance] : balances)
        if (const auto* watched = FindBy(kWatchedCurrencies, &WatchedCurrency::member, MemberOf(code)))
            (this->*watched->event)(balance);
    PFCurrency::ImportFromPlayFab(balances);
}

void MyCurrency::UpdateFrom(const PFCurrency& now) {
    for (const WatchedCurrency& watched : kWatchedCurrencies)
        if (this->*watched.member != now.*watched.member) (this->*watched.event)(now.*watched.member);
    static_cast<PFCurrency&>(*this) = now;
}

}  // namespace talvenor
