#include "Ladders.h"

#include <algorithm>

#include "PlayerStore.h"

namespace talvenor::backend {

std::vector<StoredPlayer*> Ladders::Of(std::string_view statistic, int server, PlayerStore& players) {
    auto ladder = players.Ranking(statistic);
    std::erase_if(ladder, [&](const StoredPlayer* player) { return player->Statistic("server") != server; });
    return ladder;
}

int Ladders::PlaceOf(const StoredPlayer& player, std::string_view statistic, PlayerStore& players) {
    const auto ladder = Of(statistic, player.Statistic("server"), players);
    return static_cast<int>(std::ranges::find(ladder, &player) - ladder.begin()) + 1;
}

}  // namespace talvenor::backend
