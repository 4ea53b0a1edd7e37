#include "model/pvp/HallOfFame.h"

#include <algorithm>

#include "Answers.h"
#include "ComputerPlayers.h"
#include "Owned.h"
#include "PlayerStore.h"
#include "PublishedBoards.h"
#include "engine/describe/Json.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/LeaderboardMessages.h"

namespace talvenor::backend {

/// Returns the highest value on a server's board; 0 if there is none.
static int BestOf(const HallOfFameBoard& board, int server, PlayerStore& players) {
    const auto statistic = StatisticName::Of(board.Statistic());
    int best = 0;
    for (const StoredPlayer* player : players.Everybody(server))
        best = std::max(best, player->Statistic(statistic));
    return best;
}

static HallOfFameRewardResponse Claim(StoredPlayer& player, const HallOfFameRewardRequest& request,
                                      GameServer& server) {
    const HallOfFameBoard* board = HallOfFameBoard::Of(request.rewardType);
    if (!board) throw Refusal{Error::HALL_OF_FAME_LEADERBOARD_KEY_NOT_FOUND};
    const auto& milestones = board->Steps();
    if (request.claimIndex < 0 || static_cast<size_t>(request.claimIndex) >= milestones.size())
        throw Refusal{Error::HALL_OF_FAME_INDEX_INVALID};
    const auto [threshold, gems] = milestones[request.claimIndex];
    if (!board->IsReached(threshold, BestOf(*board, player.Statistic("server"), server.Players())))
        throw Refusal{Error::HALL_OF_FAME_POINT_REQUIRED_INVALID};
    player.Edit<HallOfFameReward>([&](auto& rewards) {
        auto& claimed = rewards.*board->claimed;
        if (claimed.Contains(request.claimIndex)) throw Refusal{Error::HALL_OF_FAME_CLAIM_ALREADY};
        claimed.push_back(request.claimIndex);
    });
    GiftPack reward;
    reward.IncGem(gems);
    return {.giftPack = Give(player, std::move(reward))};
}

static const Answers answers(Claim);

/// Returns the players who were the first to reach each milestone. They are chosen when somebody asks: the
/// best computer player if he has got that far, otherwise the current leader. A record keeps who was chosen.
std::string PublishedBoards::HallOfFame(int server, PlayerStore& players) {
    const std::string name = "hall-of-fame-" + std::to_string(server);
    const std::string before = players.Data().Read("boards", name).value_or("");
    auto content = std::make_shared<TitleHallOfFameContent>();
    if (auto stored = FromJson<TitleHallOfFameContent>(before)) *content = std::move(*stored);
    content->server = server;
    for (const HallOfFameBoard& board : HallOfFameBoard::All()) {
        auto& firsts = (*content).*board.firsts;
        if (firsts.IsNull()) firsts = kEmpty;
        const auto statistic = StatisticName::Of(board.Statistic());
        const auto ladder = players.Ranking(statistic, server);
        const auto computerPlayer =
            std::ranges::find_if(ladder, [](const StoredPlayer* one) { return ComputerPlayers::Is(one); });
        const auto& milestones = board.Steps();
        for (int i = 0; i < static_cast<int>(milestones.size()); ++i)
            for (const auto& first : {computerPlayer, ladder.begin()})
                if (first != ladder.end() && !firsts.Contains(i) &&
                    board.IsReached(milestones[i].first, (*first)->Statistic(statistic)))
                    firsts[i] = (*first)->id;
    }
    if (const std::string now = ToJson(*content); now != before) players.Data().Write("boards", name, now);
    return ToJson(List<std::shared_ptr<TitleHallOfFameContent>>{content});
}

}  // namespace talvenor::backend
