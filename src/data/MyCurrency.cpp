#include "data/MyCurrency.h"

#include <algorithm>
#include <iterator>

#include "data/ClientDataPlayer.h"
#include "platform/GameAnalytic.h"

namespace talvenor {
namespace {

/// In the order in which the analytics services know them.
struct Watched {
    int PFCurrency::*member;
    MyCurrency::Changed MyCurrency::*event;
    std::string_view property;
};
constexpr Watched kWatched[] = {
    {&PFCurrency::Gem, &MyCurrency::OnGemChanged, "current_gem"},
    {&PFCurrency::Gold, &MyCurrency::OnGoldChanged, "current_gold"},
    {&PFCurrency::HeroExp, &MyCurrency::OnHeroExpChanged, "current_hero_exp"},
    {&PFCurrency::HeroEssence, &MyCurrency::OnHeroEssenceChanged, "current_hero_essence"},
    {&PFCurrency::BlessingEssence, &MyCurrency::OnBlessingEssenceChanged, "current_blessing_essence"},
    {&PFCurrency::ChallengerCoin, &MyCurrency::OnChallengerCoinChanged, "current_challenger_coin"},
    {&PFCurrency::FriendPoint, &MyCurrency::OnFriendPointChanged, "current_friend_point"},
    {&PFCurrency::GladiatorCoin, &MyCurrency::OnGladiatorCoinChanged, "current_gladiator_coin"},
    {&PFCurrency::ClanCoin, &MyCurrency::OnClanCoinChanged, "current_clan_coin"},
    {&PFCurrency::HeroCoin, &MyCurrency::OnHeroCoinChanged, "current_hero_coin"}};

}  // namespace

void MyCurrency::ImportFromPlayFab(const Map<Text, int>& balances) {
    if (balances.IsNull()) return;
    for (const auto& [code, balance] : balances) {
        const auto watched = std::ranges::find(kWatched, MemberOf(code), &Watched::member);
        if (watched != std::end(kWatched)) (this->*watched->event)(balance);
    }
    PFCurrency::ImportFromPlayFab(balances);
    TellAnalytics();
}

void MyCurrency::Become(const PFCurrency& now) {
    for (const Watched& watched : kWatched)
        if (this->*watched.member != now.*watched.member) (this->*watched.event)(now.*watched.member);
    static_cast<PFCurrency&>(*this) = now;
    TellAnalytics();
}

void MyCurrency::TellAnalytics() const {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me || &me->Currency != this) return;  // another player's
    for (const Watched& watched : kWatched)
        GameAnalytic::SetUserProperty(watched.property, this->*watched.member);
}

}  // namespace talvenor
