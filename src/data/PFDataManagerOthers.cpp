#include <algorithm>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "engine/values/FindBy.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerBattleData.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/items/HeroGearInfo.h"
#include "model/net/accounts/PlayFabJson.h"
#include "model/net/messages/FriendMessages.h"
#include "net/accounts/PlayFabClient.h"
#include "net/api/RequestSender.h"

namespace talvenor {

static constexpr int kCacheSeconds = 60;  // seconds for which a fetched answer is reused

// --- Profiles

void PFDataManager::GetPlayerProfile(const Text& playerId, int server, ProfileFound done,
                                     ProfileOptions options) {
    const auto known = std::ranges::find_if(playerProfiles_, [&](const KnownProfile& one) {
        return one.player->PlayerId == playerId && one.hasArenaFormation >= options.getArenaFormation &&
               one.hasGrandTournamentFormation >= options.getGrandTournamentFormation &&
               UtcTime::CurrentSeconds() < one.player->FirstLoadPlayFabDataAt + kCacheSeconds;
    });
    if (known != playerProfiles_.end()) {
        const auto player = known->player;
        return done(player);
    }
    AskOnce(
        kForever,
        FriendGetPlayerRequest{.playerId = playerId,
                               .getArenaFormation = options.getArenaFormation,
                               .server = server,
                               .getGrandTournamentFormation = options.getGrandTournamentFormation},
        [=](FriendGetPlayerResponse& answer) {
            if (!answer.Receipt) return done(nullptr);
            const auto player = std::make_shared<ClientDataPlayer>(playerId);
            player->Sync(*answer.Receipt);
            player->ClanName = answer.Receipt->customData;
            Instance().Remember({player, options.getArenaFormation, options.getGrandTournamentFormation});
            done(player);
        },
        [=] { done(nullptr); }, {.showLoading = options.showLoading, .showError = options.showError});
}

void PFDataManager::Remember(KnownProfile profile) {
    constexpr size_t kMax = 10;
    std::erase_if(playerProfiles_,
                  [&](const KnownProfile& one) { return one.player->PlayerId == profile.player->PlayerId; });
    if (playerProfiles_.size() >= kMax) playerProfiles_.erase(playerProfiles_.begin());
    playerProfiles_.push_back(std::move(profile));
}

// --- Teams

namespace {

List<std::shared_ptr<HeroGearInfo>> GearsOf(const PlayerBattleHeroData& hero, const ConfigHeroRecord& record,
                                            const PlayerBattleDataResult& all) {
    List<std::shared_ptr<HeroGearInfo>> worn = kEmpty;
    for (const PlayerBattleGearData& row : all.gears) {
        if (row.hid != hero.ins) continue;
        if (const auto* gear = GameConfigManager::configGear->GetGearByCatalogId(row.id))
            worn.push_back(std::make_shared<HeroGearInfo>(
                HeroGearInfo{.id = gear->id,
                             .lv = row.s,
                             .rarity = gear->rarity,
                             .isRaceBonus = row.r == static_cast<int>(record.Race_()),
                             .tier = row.t}));
        if (const auto* artifact = GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(row.id))
            worn.push_back(std::make_shared<HeroGearInfo>(HeroGearInfo{.id = artifact->id, .lv = row.s}));
    }
    return worn;
}

/// Returns null for a hero that this version of the game doesn't know.
std::shared_ptr<BattleHeroInfo> Fighter(const PlayerBattleHeroData& hero, const PlayerBattleDataResult& all) {
    const auto* record = GameConfigManager::configHero->GetConfigRecordByCatalogId(hero.id);
    if (!record) return LogError("Hero CatalogId {} not found in Config", hero.id), nullptr;
    const auto* skin = FindBy(all.skins, &PlayerBattleSkinData::hid, hero.ins);
    return std::make_shared<BattleHeroInfo>(BattleHeroInfo{
        .idx = hero.idx,
        .id = record->id,
        .instanceId = hero.ins,
        .level = std::clamp(hero.lv, QEVGameConst::MINIMUM_HERO_LEVEL, QEVGameConst::MAXIMUM_HERO_LEVEL),
        .tier = std::clamp(hero.t, static_cast<int>(record->GetHeroRarity()), QEVGameConst::MAX_TIER - 1),
        .division = hero.d,
        .listGearEquipped = GearsOf(hero, *record, all),
        .levelStrengthen = all.levelStrengthen,
        .signatureLevel = hero.sig,
        .levelTree = hero.levelTree,
        .skinId = skin ? skin->id : 0});
}

/// Returns null if the player has no such team.
List<PFDataManager::Team> ReadTeams(const Text& json, int count) {
    auto all = FromJson<PlayerBattleDataResult>(json.empty() ? "{}" : json);
    if (!all || all->heroes.empty()) return nullptr;
    List<PFDataManager::Team> teams = kEmpty;
    for (int i = 0; i < count; ++i) teams.push_back(kEmpty);
    for (const PlayerBattleHeroData& hero : all->heroes) {
        const int team = count == 1 ? 0 : hero.f;
        if (team < 0 || team >= count) continue;
        if (auto fighter = Fighter(hero, *all)) teams[team][hero.idx] = std::move(fighter);
    }
    return teams;
}

}  // namespace

/// Fetches a player's teams, and the elder tree from the player's profile.
void PFDataManager::FetchTeams(const Text& playerId, GameMode mode, int count,
                               std::function<void(const List<Team>&, const Tree&)> done) {
    const std::string key = std::string(playerId) + " " + std::string(ToString(mode)) + std::to_string(count);
    const auto answer = [done = std::move(done)](const OpponentTeams& found) {
        done(found.teams, found.elderTree);
    };
    const int64_t now = UtcTime::CurrentSeconds();
    if (const auto known = battleTeams_.find(key);
        known != battleTeams_.end() && now < known->second.fetchedAt + kCacheSeconds)
        return answer(known->second);

    const auto fetchTree = [=](const List<Team>& teams) {
        Instance().GetPlayerProfile(playerId, Me().Statistic.Server,
                                    [=](const std::shared_ptr<ClientDataPlayer>& player) {
                                        OpponentTeams& found = Instance().battleTeams_[key];
                                        found = {.teams = teams, .fetchedAt = now};
                                        if (player) found.elderTree = player->Data.KeyElderTree.elderTreeInfo;
                                        answer(found);
                                    },
                                    {.getArenaFormation = true, .showLoading = false});
    };
    const PlayerBattleDataParam whose{.id = playerId, .gm = static_cast<int>(mode)};
    PlayFabClient::Ask("ExecuteCloudScript",
                       {{"FunctionName", count == 1 ? "GetPlayerBattleData" : "GetPlayerTeamBattleData"},
                        {"RevisionSelection", "Live"},
                        {"FunctionParameter", ToJson(whose)}},
                       [=](const playfab::Json& data, const PlayFabError&) {
                           const List<Team> teams = ReadTeams(playfab::FunctionResultOf(data), count);
                           teams.IsNull() ? answer({}) : fetchTree(teams);
                       });
}

void PFDataManager::FetchPlayerBattleData(const Text& playerId, GameMode mode,
                                          std::function<void(const Team&, const Tree&)> done) {
    FetchTeams(playerId, mode, 1, [done = std::move(done)](const List<Team>& teams, const Tree& tree) {
        done(teams.empty() ? Team() : teams[0], tree);
    });
}

void PFDataManager::FetchPlayerTeamBattleData(const Text& playerId, GameMode mode,
                                              std::function<void(const List<Team>&, const Tree&)> done) {
    FetchTeams(playerId, mode, 3, std::move(done));
}

}  // namespace talvenor
