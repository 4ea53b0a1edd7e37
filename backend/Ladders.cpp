#include "Ladders.h"

#include <algorithm>

#include "PlayerStore.h"

namespace talvenor::backend {

std::vector<StoredPlayer*> Ladders::Of(std::string_view statistic, int server, PlayerStore& players) {
    auto ladder = players.Ranking(statistic);
    std::erase_if(ladder, [&](const StoredPlayer* player) { return player->Statistic("server") != server; });
    return ladder;
}

}  // namespace talvenor::backend
