#include <algorithm>
#include <utility>

#include "battle/GameMode.h"
#include "battle/flow/FormationStore.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "data/SyncPlayerDataReceipt.h"
#include "engine/core/Messages.h"
#include "engine/time/Clock.h"
#include "foundation/MessageType.h"
#include "heroes/team_setup/Mercenaries.h"
#include "heroes/team_setup/MercenaryManager.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "modes/TowerRace.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/MercenaryMessages.h"

namespace talvenor {
namespace {

constexpr int kTimeOut = 10;  // seconds
constexpr double kFresh = 300;

double nextFetch = 0;    // by the real clock, as the others
double answerUntil = 0;  // a lost connection answers nothing, so waiting ends by itself
std::vector<std::function<void()>> waiting;

MercenaryManager::SharedHero Offer(const ItemInstance& hero, const MercenaryManager::Owner& owner) {
    const auto copy = std::make_shared<ItemInstance>(hero);
    if (const ClientDataPlayer* me = ClientDataPlayer::PlayerMe())
        PFHero::SetLevel(*copy, MercenaryManager::GetHighestHeroLevel(*me));
    return {copy, owner};
}

/// All below the legendary tier are lent as if they were of that.
std::pair<int, int> RankOf(const ItemInstance& hero) {
    return {PFHero::GetTier(hero, ItemRarity::Legendary), PFHero::GetDivision(hero)};
}

}  // namespace

void MercenaryManager::FetchShareHeroes(std::function<void()> callback, bool showLoading) {
    const double now = Clock::ExactUnscaledTime();
    if (now < answerUntil) return waiting.push_back(std::move(callback));
    if (now < nextFetch) return callback();
    waiting = {std::move(callback)};
    answerUntil = now + kTimeOut;
    const auto end = [] { answerUntil = 0; };
    const bool isSent = ServerAPINetwork::Instance().SendRequest(
        FriendGetShareHeroesRequest{},
        {.success =
             [](FriendGetShareHeroesResponse& answer, ClientDataPlayer&) {
                 nextFetch = Clock::ExactUnscaledTime() + kFresh;
                 Owners.clear();
                 for (const auto& receipt : answer.Receipts) {
                     if (!receipt) continue;
                     Owners.push_back(std::make_shared<ClientDataPlayer>(receipt->playerId));
                     Owners.back()->Sync(*receipt);
                 }
                 answerUntil = 0;
                 for (const auto& one : std::exchange(waiting, {})) one();
             },
         .error = [end](FriendGetShareHeroesResponse&, int) { end(); },
         .timeOut = kTimeOut,
         .onTimeOut = end,
         .showLoading = showLoading});
    if (!isSent) end();
}

void MercenaryManager::ForceDownloadInNextFetch() { nextFetch = 0; }
void MercenaryManager::ClearAll() {
    nextFetch = answerUntil = 0;
    waiting.clear();
    Owners.clear();
}

std::vector<MercenaryManager::SharedHero> MercenaryManager::GetHighestHeroes() {
    std::vector<SharedHero> best;
    for (const Owner& owner : Owners)
        for (const ItemRef& hero : owner->Inventory.FindFromItemClass("Hero")) {
            const auto known = std::ranges::find_if(
                best, [&](const SharedHero& other) { return other.hero->ItemId == hero->ItemId; });
            if (known == best.end())
                best.push_back(Offer(*hero, owner));
            else if (RankOf(*hero) > RankOf(*known->hero))
                *known = Offer(*hero, owner);
        }
    return best;
}

std::vector<MercenaryManager::SharedHero> MercenaryManager::GetHeroesByHeroId(std::string_view heroItemId) {
    std::vector<SharedHero> all;
    for (const Owner& owner : Owners)
        if (const ItemRef hero = owner->Inventory.FirstOfItemId(heroItemId))
            all.push_back(Offer(*hero, owner));
    return all;
}

void MercenaryManager::RemoveMercenaryFromBattleList(const Text& instanceId) {
    constexpr std::pair<GameMode, TowerRace> kTeams[] = {
        {GameMode::CAMPAIGN, TowerRace::Normal}, {GameMode::DUNGEON, TowerRace::Normal},
        {GameMode::MATRIX, TowerRace::Normal},   {GameMode::TOWER, TowerRace::Normal},
        {GameMode::TOWER, TowerRace::Beast},     {GameMode::TOWER, TowerRace::Elf},
        {GameMode::TOWER, TowerRace::Goblin},    {GameMode::TOWER, TowerRace::Human},
        {GameMode::TOWER, TowerRace::Undead}};
    for (const auto& [mode, race] : kTeams) {
        const FormationRef team =
            FormationStore::Instance().GetListFormationByGameMode({.gameMode = mode, .towerRace = race});
        for (const auto& [slot, hero] : Formation(*team))
            if (hero.instanceId == instanceId) team->Remove(slot);
    }
}

void MercenaryManager::RequestReturnMercenary(const RentMercenarySlot& slot, std::function<void()> done) {
    const Text id = "Mercenary-" + slot.ownerId + "-" + slot.heroItemId;
    ServerAPINetwork::Instance().SendRequest(
        FriendReturnMercenaryRequest{.owner = slot.ownerId, .heroItemId = slot.heroItemId},
        {.success = [id, done = std::move(done)](FriendReturnMercenaryResponse&, ClientDataPlayer&) {
            RemoveMercenaryFromBattleList(id);
            ForceDownloadInNextFetch();
            done();
        }});
}

/// Another player has other friends.
static const bool isFollowing =
    (Messages::Of(MessageType::OnPlayerMeChanged).Add([](const Message&) { MercenaryManager::ClearAll(); }),
     true);

}  // namespace talvenor
