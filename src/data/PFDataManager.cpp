#include "data/PFDataManager.h"

#include "data/DataSignals.h"
#include "data/GrandTournamentNews.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "foundation/SessionReset.h"
#include "model/config/ConfigHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/ItemRarity.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "model/net/accounts/PlayFabJson.h"
#include "net/accounts/PlayFabClient.h"

namespace talvenor {

using playfab::Json;

static void Forget() {
    if (PFDataManager::IsInstanceValid()) PFDataManager::Instance().ClearAll();
}
static const bool follows = (OnSessionReset().Add<&Forget>(), true);

void PFDataManager::ClearAll() {
    ClearLeaderboards();
    ArenaRank = TournamentRank = -1;
    CastleLordRank = 0;
    inboxes = nullptr;
    newsRead = nullptr;
    notices = nullptr;
    CachedTotalItemWorldBoss = 0;
    HallOfFameData.clear();
    hallOfFameEntries.clear();
    listGTInfo.clear();
    listTopPlayersInRegion.clear();
    listGTBattleLogsGroupStage.clear();
    playerRegion = 0;
}

void PFDataManager::GetTitleData(const List<Text>& keys, std::function<void(const Texts&)> done) {
    PlayFabClient::Ask("GetTitleData", {{"Keys", keys}},
                       [done = std::move(done)](const Json& data, const PlayFabError& error) {
                           done(error ? Texts() : playfab::TextsOf(data, "Data"));
                       });
}

void PFDataManager::GetPlayerPublicData(const Text& playerId, const List<Text>& keys,
                                        std::function<void(const Texts&)> done) {
    PlayFabClient::Ask("GetUserData", {{"PlayFabId", playerId}, {"Keys", keys}},
                       [done = std::move(done)](const Json& data, const PlayFabError& error) {
                           if (!error) done(playfab::TextsOf(data, "Data"));
                       });
}

void PFDataManager::GetStatisticsValue(const Text& name, std::function<void(int)> done) {
    if (!PlayFabClient::IsLoggedIn()) return done(-1);
    PlayFabClient::Ask("GetPlayerStatistics", {{"StatisticNames", List<Text>{name}}},
                       [done = std::move(done)](const Json& data, const PlayFabError&) {
                           const Json& found = playfab::MemberOf(data, "Statistics");
                           done(found.empty() ? -1 : playfab::NumberOf(found[0], "Value"));
                       });
}

std::shared_ptr<Quest> PFDataManager::GetQuest(int questId) const {
    for (const auto& line : {DailyQuests, WeeklyQuests, ProcessQuests})
        if (auto quest = line ? line->GetQuest(questId) : nullptr) return quest;
    return nullptr;
}

void PFDataManager::SetQuest(int questId, int done) {
    if (const auto quest = GetQuest(questId))
        quest->data.at(Quest::DONE) = done;
    else
        LogError("Could not find the quest to set");
}

void PFDataManager::GetHeroesList() {
    if (!PlayerMe()) return;
    playerHeroes = kEmpty;
    for (const ItemRef& hero : Me().Inventory.FindFromItemClass("Hero")) {
        const auto* record = HeroHelper::RowOf(*hero);
        if (record && record->GetHeroRarity() != ItemRarity::Common) playerHeroes.push_back(hero);
    }
}

void PFDataManager::AddNewHeroToGift(const ConfigHeroRecord& hero, int summonCount) {
    const ItemRarity rarity = hero.GetHeroRarity();
    if (rarity == ItemRarity::Common || (rarity == ItemRarity::Rare && summonCount > 1)) return;
    const bool isNew =
        !playerHeroes.IsNull() && std::ranges::none_of(playerHeroes, [&](const ItemRef& owned) {
            return owned->ItemId == hero.catalogId;
        });
    if (isNew && !cachedGiftHeroes.Contains(&hero)) cachedGiftHeroes.push_back(&hero);
}

void PFDataManager::ParseRegionGrandTournament(const Text& json, int server) {
    if (!GrandTournamentNews::FindRegion(json, server)) return;
    GrandTournamentNews::UpdateRegion(playerRegion,
                                      [] { Messages::Send(MessageType::OnUpdateGrandTournamentTitle); });
}

}  // namespace talvenor
