#include "pvp/battle_server/MatchTeams.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerBattleData.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/HeroGearInfo.h"
#include "model/net/accounts/PlayFabJson.h"
#include "model/pvp/GrandTournament.h"
#include "net/accounts/PlayFabClient.h"

namespace talvenor {
namespace {

constexpr int kArtifactLevel = 5, kHighestTier = 5;

List<std::shared_ptr<HeroGearInfo>> EquipmentOf(const PlayerBattleHeroData& hero,
                                                const PlayerBattleDataResult& all) {
    List<std::shared_ptr<HeroGearInfo>> worn = HeroHelper::GetMaxHeroGear(hero.id);
    for (const PlayerBattleGearData& item : all.gears) {
        const auto* artifact = GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(item.id);
        if (artifact && item.hid == hero.ins)
            worn.push_back(
                std::make_shared<HeroGearInfo>(HeroGearInfo{.id = artifact->id, .lv = kArtifactLevel}));
    }
    return worn;
}

List<HeroTeam> TeamsOf(const PlayerBattleDataResult& all) {
    List<HeroTeam> teams(MatchTeams::kTeams, HeroTeam(kEmpty));
    for (const PlayerBattleHeroData& hero : all.heroes) {
        if (hero.f < 0 || hero.f >= MatchTeams::kTeams) continue;
        const auto* record = GameConfigManager::configHero->GetConfigRecordByCatalogId(hero.id);
        if (!record) {
            LogError("Hero CatalogId {} not found in Config", hero.id);
            continue;
        }
        const int tier = std::clamp(hero.t, static_cast<int>(record->GetHeroRarity()), kHighestTier);
        teams[hero.f][hero.idx] =
            std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = hero.idx,
                                                            .id = record->id,
                                                            .instanceId = hero.ins,
                                                            .level = kGrandTournamentLevel,
                                                            .tier = tier,
                                                            .division = hero.d,
                                                            .listGearEquipped = EquipmentOf(hero, all),
                                                            .signatureLevel = hero.sig,
                                                            .skinId = hero.skin});
    }
    return teams;
}

}  // namespace

void MatchTeams::FetchPlayerTeamBattleData(const Text& playerId, GameMode mode, Fetched done) {
    const PlayerBattleDataParam whose{.id = playerId, .gm = static_cast<int>(mode)};
    PlayFabClient::Ask("ExecuteCloudScript",
                       {{"FunctionName", "GetPlayerTeamBattleData"},
                        {"RevisionSelection", "Live"},
                        {"FunctionParameter", ToJson(whose)}},
                       [done = std::move(done)](const playfab::Json& data, const PlayFabError& error) {
                           if (error) return done(nullptr, error.GenerateErrorReport());
                           const Text result = playfab::FunctionResultOf(data);
                           if (result.empty()) return done(nullptr, "FunctionResult null");
                           auto all = FromJson<PlayerBattleDataResult>(result);
                           if (!all) return done(nullptr, "PlayerBattleDataResult result null");
                           done(TeamsOf(*all), "");
                       });
}

}  // namespace talvenor
