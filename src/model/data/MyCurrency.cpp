#include "model/data/MyCurrency.h"

#include <algorithm>
#include <iterator>

namespace talvenor {
namespace {

struct Watched {
    int PFCurrency::*member;
    MyCurrency::Changed MyCurrency::*event;
};
constexpr Watched kWatched[] = {{&PFCurrency::Gem, &MyCurrency::OnGemChanged},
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
    for (const auto& [code, balance] : balances) {
        const auto watched = std::ranges::find(kWatched, MemberOf(code), &Watched::member);
        if (watched != std::end(kWatched)) (this->*watched->event)(balance);
    }
    PFCurrency::ImportFromPlayFab(balances);
}

void MyCurrency::UpdateFrom(const PFCurrency& now) {
    for (const Watched& watched : kWatched)
        if (this->*watched.member != now.*watched.member) (this->*watched.event)(now.*watched.member);
    static_cast<PFCurrency&>(*this) = now;
}

}  // namespace talvenor
