#include <algorithm>

#include "Answers.h"
#include "ChangeHandler.h"
#include "ComputerPlayers.h"
#include "Owned.h"
#include "PlayerStore.h"
#include "Relations.h"
#include "WaitLimit.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/GameConfigManager.h"
#include "model/events/LoginRewards.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/social/FriendRecords.h"

// A player who comes back after a long time gets a login calendar of his own, and suggestions for new
// friends.

namespace talvenor::backend {
namespace {

constexpr int kDays = 14;

/// Updates the time of the last visit each day, for players who stay connected.
const PeriodicUpdate seen("seen", DayOf, [](StoredPlayer& player) {
    if (player.isOnline) player.statistics["status"] = UtcTime::CurrentShiftSeconds();
});

const ChangeHandler returns([](const StoredPlayer& before, StoredPlayer& player) {
    const auto& table = *GameConfigManager::ConfigComebackLogin;
    const int seen = before.Statistic("status"), now = player.Statistic("status");
    if (!table.IsEnabled() || seen <= 0 || player.Statistic("stage") < table.StageRequired() ||
        now - seen < table.AbsentDaysRequired() * UtcTime::SECOND_IN_DAY || player.isOnline)
        return;
    const DateTime today = UtcTime::Now();
    player.SetSection(ComebackLoginReward{.activeAt = today,
                                          .canClaimAt = today,
                                          .LastLoginAt = today,
                                          .EventConcludeAt = today.AddDays(kDays)});
});

ClaimComebackLoginResponse Claim(StoredPlayer& player, const ClaimComebackLoginRequest& request) {
    auto login = player.Section<ComebackLoginReward>();
    const auto* table = GameConfigManager::ConfigComebackLogin->GetConfigById(0);
    if (!table || !table->enable || login.activeAt == DateTime())
        throw Refusal{Error::COMEBACK_LOGIN_INACTIVE};
    const auto reward = table->GetGiftPack(request.day);
    if (!reward || request.day != login.currentDayIdx + 1) throw Refusal{Error::COMEBACK_LOGIN_INVALID_DAY};
    if (UtcTime::Now() < login.canClaimAt) throw Refusal{Error::COMEBACK_LOGIN_INVALID_CLAIM_TIME};
    login.currentDayIdx = request.day;
    login.canClaimAt = UtcTime::Tomorrow();
    player.SetSection(login);
    return {.reward = Give(player, *reward)};
}

MarkAsSeenRecommendResponse MarkRecommendationSeen(StoredPlayer& player, const MarkAsSeenRecommendRequest&) {
    player.Edit<ComebackLoginReward>([](auto& login) { login.seenRecommend = true; });
    return {};
}
MarkAsSeenListInactiveFriendReponse MarkInactiveFriendsSeen(StoredPlayer& player,
                                                            const MarkAsSeenListInactiveFriendRequest&) {
    player.Edit<ComebackLoginReward>([](auto& login) { login.viewedListFriendInactive = true; });
    return {};
}

/// Suggests players who have no relation to this one and haven't blocked him, those at a similar stage first.
GetListFriendSuggestResponse Suggest(StoredPlayer& player, const GetListFriendSuggestRequest&,
                                     GameServer& server) {
    constexpr size_t kMax = 25;
    std::vector<StoredPlayer*> others = server.Players().Ranking("stage", player.Statistic("server"));
    std::erase_if(others, [&](const StoredPlayer* other) {
        return other == &player || Relations::Of(player, other->id) != FriendStatus::NOT_EXIST ||
               Relations::Of(*other, player.id) == FriendStatus::BLOCKED;
    });
    const auto apart = [&](const StoredPlayer* other) {
        return std::abs(other->Statistic("stage") - player.Statistic("stage"));
    };
    std::ranges::stable_sort(others, {}, apart);
    if (others.size() > kMax) others.resize(kMax);

    GetListFriendSuggestResponse answer{.datas = kEmpty};
    for (const StoredPlayer* other : others)
        answer.datas.push_back(std::make_shared<FriendSuggestData>(
            FriendSuggestData{.playerId = other->id,
                              .playerIconId = other->Statistic("avatar"),
                              .playerFrameId = other->Statistic("frame"),
                              .level = other->Statistic("level"),
                              .server = other->Statistic("server"),
                              .campaignPower = other->Statistic("powerCampaign"),
                              .stage = other->Statistic("stage"),
                              .lastOnline = int64_t{UtcTime::SHIFT_TIME} + ComputerPlayers::StatusOf(*other),
                              .playerName = other->displayName}));
    return answer;
}

const Answers answers(Claim, MarkRecommendationSeen, MarkInactiveFriendsSeen, Suggest);

const WaitLimit<ComebackLoginReward> next("next comeback login", [](auto& login, auto cut) {
    cut(login.activeAt, UtcTime::Now());
    cut(login.canClaimAt, UtcTime::Tomorrow());
});

}  // namespace
}  // namespace talvenor::backend
