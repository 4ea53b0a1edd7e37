#include "OtherPlayers.h"

#include <algorithm>

#include "Answers.h"
#include "Clans.h"
#include "ComputerPlayers.h"
#include "PlayerStore.h"
#include "model/data/PFProfile.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/net/messages/FriendMessages.h"

namespace talvenor::backend {

using Entity = SyncEntityName;

std::shared_ptr<SyncPlayerDataReceipt> PublicDataOf(const StoredPlayer& player) {
    auto receipt = std::make_shared<SyncPlayerDataReceipt>(
        SyncPlayerDataReceipt{.Statistic = player.statistics,
                              .JsonEntities = kEmpty,
                              .JsonUpdateItems = kEmpty,
                              .customData = player.notes.Get(Clans::kNameNote),
                              .playerId = player.id});
    PFProfile profile;
    profile.SetDisplayName(player.displayName);
    profile.playfabId = player.id;
    receipt->JsonEntities[Entity::PROFILE] = ToJson(profile);
    for (int entity : {Entity::FORMATION, Entity::ARENA_FORMATION, Entity::TOURNAMENT_FORMATION,
                       Entity::EQUIPPED_GEAR, Entity::SHOP_RESONATE, Entity::ELDER_TREE_INFO})
        if (const Text* json = player.sections.Find(entity)) receipt->JsonEntities[entity] = *json;
    for (const auto& [id, item] : player.items)
        if (item.ItemClass == "Hero" || item.ItemClass == "Gear" || item.ItemClass == "Artifact")
            receipt->JsonUpdateItems.push_back(ToJson(item));
    return receipt;
}

/// Returns a computer player's best rank in the arena; the client of a real player saves his own. Computer
/// players begin each season at a fixed place, which counts, too.
static int BestArenaRankOf(const StoredPlayer& computerPlayer, PlayerStore& players) {
    const auto pointsOf = [](const StoredPlayer& player) { return player.Statistic("ladderPoint"); };
    return std::min(players.PlaceOf(computerPlayer, pointsOf),
                    ComputerPlayers::kCount + 1 - ComputerPlayers::NumberOf(computerPlayer));
}

static FriendGetPlayerResponse GetPlayer(StoredPlayer&, const FriendGetPlayerRequest& request,
                                         GameServer& server) {
    const StoredPlayer* player = server.Players().Find(request.playerId);
    if (!player) throw Refusal{Error::PLAYER_NOT_EXIST};
    const auto receipt = PublicDataOf(*player);
    if (ComputerPlayers::Is(player))
        receipt->Statistic["peakArenaRank"] = BestArenaRankOf(*player, server.Players());
    if (const Text* json = player->sections.Find(Entity::GRAND_TOURNAMENT_FORMATION))
        if (request.getGrandTournamentFormation)
            receipt->JsonEntities[Entity::GRAND_TOURNAMENT_FORMATION] = *json;
    return {.Receipt = receipt};
}

static const Answers answers(GetPlayer);

}  // namespace talvenor::backend
