#include "app/PlayerAssetBundleHelper.h"

#include <vector>

#include "assets/delivery/GameResourceManager.h"
#include "battle/board/ArenaManager.h"
#include "engine/text/Strings.h"
#include "model/config/ConfigArena.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigEvent.h"
#include "model/config/GameConfigManager.h"
#include "model/events/GameEventType.h"
#include "net/accounts/PlayFabAuthService.h"

namespace talvenor {
namespace {

/// The map of a game mode. The login loads it in advance for players who have reached the stage. Some modes
/// open earlier, such as the arena.
struct Place {
    int stage;
    int arena;
};
constexpr Place kPlaces[] = {{205, ArenaManager::IDMapDungeon},      {213, ArenaManager::IDMapTower},
                             {229, ArenaManager::IDMapColiseum},     {1501, ArenaManager::IDMapTowerHuman},
                             {1501, ArenaManager::IDMapTowerUndead}, {1501, ArenaManager::IDMapTowerBeast},
                             {1501, ArenaManager::IDMapTowerElf},    {1501, ArenaManager::IDMapTowerGoblin}};
constexpr int kHalloweenArena = 17;

}  // namespace

void PlayerAssetBundleHelper::OnFirstFrame() {
    PlayFabAuthService::Instance().OnLoginSuccess.Add<&PlayerAssetBundleHelper::OnLoginPlayFabSuccess>(this);
}
void PlayerAssetBundleHelper::OnLoginPlayFabSuccess(const std::shared_ptr<LoginResult>& login,
                                                    const std::shared_ptr<CreateParams>&,
                                                    const std::shared_ptr<NodeAccount>&) {
    Run(LoadMaps(login));
}

Routine PlayerAssetBundleHelper::LoadMaps(std::shared_ptr<LoginResult> login) {
    co_await Until([] {
        const auto resources = GameResourceManager::Instance();
        return resources && resources->gameAssetDelivery && resources->gameAssetDelivery->LoadResourceDone;
    });
    if (!login || !login->InfoResultPayload || login->InfoResultPayload->PlayerStatistics.empty()) co_return;
    const Map<Text, int>& statistics = login->InfoResultPayload->PlayerStatistics;
    const int* server = statistics.Find("server");
    if (!server) co_return LogError("Player server empty");
    const int* stage = statistics.Find(*server >= 2 ? "stage_" + std::to_string(*server) : "stage");
    if (!stage) co_return LogError("Player stage empty");
    const auto* chapter = GameConfigManager::configCampaignChapter->GetConfigOrLast(*stage);
    if (!chapter) co_return LogError("Conf Chapter {} not found", *stage);

    std::vector<int> arenas{chapter->arenaId};
    for (const Place& place : kPlaces)
        if (*stage >= place.stage) arenas.push_back(place.arena);
    if (ConfigEvent::IsEventActive(GameEventType::Halloween)) arenas.push_back(kHalloweenArena);
    for (const int id : arenas) {
        const ConfigArenaRecord* arena = GameConfigManager::configArena->GetConfigById(id);
        if (!arena) {
            LogError("Conf Arena {} not found", id);
            continue;
        }
        GameResourceManager::LoadBundlePrefab(arena->pathModel, "maps/" + ToLower(arena->pathModel), {});
        co_await NextFrame();  // one map a frame, because each takes a while
    }
}

}  // namespace talvenor
