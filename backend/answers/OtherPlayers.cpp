#include <algorithm>

#include "Answers.h"
#include "PlayerStore.h"
#include "data/PFProfile.h"
#include "data/SyncEntityName.h"
#include "data/SyncPlayerDataReceipt.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/FriendMessages.h"
#include "social/clan/SharedClanInfo.h"

namespace talvenor::backend {

using Entity = SyncEntityName;

/// What others may know: who somebody is, how far he has come, and his heroes with what they wear.
static FriendGetPlayerResponse GetPlayer(StoredPlayer&, const FriendGetPlayerRequest& request,
                                         GameServer& server) {
    const StoredPlayer* player = server.Players().Find(request.playerId);
    if (!player) throw Refusal{NetAPIErrorCode::PLAYER_NOT_EXIST};

    const auto receipt = std::make_shared<SyncPlayerDataReceipt>(
        SyncPlayerDataReceipt{.Statistic = player->statistics,
                              .JsonEntities = kEmpty,
                              .JsonUpdateItems = kEmpty,
                              .customData = player->Section<SharedClanInfo>(Entity::CLAN_INFO).name,
                              .playerId = player->id});
    PFProfile profile;
    profile.SetDisplayName(player->displayName);
    profile.playfabId = player->id;
    receipt->JsonEntities[Entity::PROFILE] = ToJson(profile);

    std::vector<int> shown{Entity::FORMATION, Entity::EQUIPPED_GEAR, Entity::SHOP_RESONATE,
                           Entity::ELDER_TREE_INFO};
    if (request.getArenaFormation) shown.push_back(Entity::ARENA_FORMATION);
    if (request.getTournamentFormation) shown.push_back(Entity::TOURNAMENT_FORMATION);
    if (request.getGrandTournamentFormation) shown.push_back(Entity::GRAND_TOURNAMENT_FORMATION);
    for (int entity : shown)
        if (const Text* json = player->sections.Find(entity)) receipt->JsonEntities[entity] = *json;
    for (const auto& [id, item] : player->items)
        if (item.ItemClass == "Hero" || item.ItemClass == "Gear" || item.ItemClass == "Artifact")
            receipt->JsonUpdateItems.push_back(ToJson(item));
    return {.Receipt = receipt};
}

static const Answers answers(GetPlayer);

}  // namespace talvenor::backend
