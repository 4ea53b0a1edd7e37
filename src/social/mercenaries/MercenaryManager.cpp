#include "social/mercenaries/MercenaryManager.h"

#include <algorithm>
#include <utility>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/values/FindBy.h"
#include "foundation/SessionReset.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/data/PlayerSignals.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/ShopResonate.h"
#include "model/net/messages/MercenaryMessages.h"
#include "net/accounts/GlobalTimer.h"
#include "net/api/RequestSender.h"
#include "social/SocialSignals.h"
#include "social/friends/PFFriendManager.h"
#include "ui/UIManager.h"

namespace talvenor {

static const bool follows = [] {
    OnSessionReset().Add<&MercenaryManager::ClearAll>();
    Messages::Of(MessageType::OnDownloadFriendCompleted).Add([] {  // former friends lend nothing
        const auto gone = std::erase_if(MercenaryManager::Owners, [](const auto& owner) {
            return !PFFriendManager::IsFriend(owner->PlayerId);
        });
        if (gone) Messages::Send(MessageType::OnMercenaryChanged);
    });
    GlobalTimer::OnChangedDay().Add([] {  // on Sundays, all heroes have returned to their owners
        MercenaryManager::ForceDownloadInNextFetch();
        Messages::Send(MessageType::OnMercenaryChanged);
    });
    return true;
}();

// --- What friends offer

void MercenaryManager::ClearAll() {
    ++fetchCount_;
    isFetching_ = false;
    lastFetchSharedHeroes_ = 0;
    waiting_.clear();
    Owners.clear();
}

void MercenaryManager::FetchShareHeroes(std::function<void()> done, bool showLoading) {
    constexpr int kCacheSeconds = 300;
    if (isFetching_) return waiting_.push_back(std::move(done));
    const int64_t now = UtcTime::CurrentSeconds();
    if (lastFetchSharedHeroes_ + kCacheSeconds >= now) {
        if (done) done();
        return;
    }
    lastFetchSharedHeroes_ = now;
    isFetching_ = true;
    waiting_ = {std::move(done)};
    // A failure is forgotten: the next call tries again.
    const auto end = [fetch = ++fetchCount_](bool isDone) {
        if (fetch != fetchCount_) return false;
        isFetching_ = false;
        if (!isDone) lastFetchSharedHeroes_ = 0;
        return isDone;
    };
    AskOnce(
        kForever, FriendGetShareHeroesRequest{},
        [end](FriendGetShareHeroesResponse& answer) {
            if (!end(true)) return;
            Owners.clear();
            for (const auto& receipt : answer.Receipts) {
                if (!receipt) continue;
                Owners.push_back(std::make_shared<ClientDataPlayer>(receipt->playerId));
                Owners.back()->Sync(*receipt);
            }
            for (const auto& one : std::exchange(waiting_, {}))
                if (one) one();
        },
        [end, showLoading](int reason) {
            end(false);
            if (showLoading && !reason) ShowFloatingText("UI_NETWORK_ERROR");  // no answer has come
        },
        {.showLoading = showLoading, .showError = showLoading, .takesLateAnswer = true});
}

int MercenaryManager::TierOf(const ItemInstance& hero) {
    return PFHero::GetTier(hero, ItemRarity::Legendary);
}

std::vector<MercenaryManager::SharedHero> MercenaryManager::GetHighestHeroes() {
    std::vector<SharedHero> best;
    const auto rank = [](const ItemInstance& hero) {
        return std::pair(TierOf(hero), PFHero::GetDivision(hero));
    };
    for (const auto& owner : Owners)
        for (const ItemRef& hero : owner->Inventory.FindFromItemClass("Hero")) {
            const auto known =
                std::ranges::find(best, hero->ItemId, [](const auto& one) { return one.hero->ItemId; });
            if (known == best.end())
                best.push_back({hero, owner});
            else if (rank(*hero) > rank(*known->hero))
                *known = {hero, owner};
        }
    return best;
}

Items MercenaryManager::GetHeroesByHeroId(int heroId) {
    Items heroes;
    const auto* record = GameConfigManager::configHero->GetConfigRecordById(heroId);
    if (!record) return heroes;
    for (const auto& owner : Owners) {
        const ItemRef hero = owner->Inventory.FirstOfItemId(record->catalogId);
        if (!hero) continue;
        const Text known = PFFriendManager::GetDisplayName(owner->PlayerId);
        hero->SetString(kOwnerId, owner->PlayerId);
        hero->SetString(kOwnerName, known.empty() ? owner->Profile.DisplayName() : known);
        PFHero::SetLevel(*hero, Me().GetHighestHeroLevel());
        ApplyBlessing(*owner, hero->ItemInstanceId);
        heroes.push_back(hero);
    }
    return heroes;
}

std::shared_ptr<ClientDataPlayer> MercenaryManager::FindPlayer(std::string_view playerId) {
    return FindBy(Owners, &ClientDataPlayer::PlayerId, playerId);
}

// --- Back to the owner

void MercenaryManager::RequestReturnMercenary(const Text& heroId, const Text& owner,
                                              std::function<void()> done) {
    AskOnce(kForever, FriendReturnMercenaryRequest{.owner = owner, .heroItemId = heroId}, [=] {
        // The offers are only fetched every five minutes. Until then, the hero would seem to be away.
        const auto lender = FindPlayer(owner);
        if (const ItemRef hero = lender ? lender->Inventory.FirstOfItemId(heroId) : nullptr)
            hero->CustomData.Remove(kRenter);
        done();
    });
}

// --- In a fight

void MercenaryManager::ApplyBlessing(ClientDataPlayer& owner, const Text& heroInstanceId) {
    auto& resonance = owner.Data.KeyShop.shopResonate;
    resonance = nullptr;
    if (!Me().IsOpenedStrengthenBlessing()) return;
    resonance = std::make_shared<ShopResonate>(
        ShopResonate{.slotData = {std::make_shared<PFShopSlotResonate>(PFShopSlotResonate{heroInstanceId})},
                     .strengthBlessing = 1,
                     .levelStrengthen = Me().Data.KeyShop.shopResonate->levelStrengthen});
}

}  // namespace talvenor
