#include "model/social/FriendExplore.h"

#include <algorithm>
#include <ranges>

#include "BegunBattle.h"
#include "BossRewards.h"
#include "ComputerPlayers.h"
#include "Owned.h"
#include "PlayerStore.h"
#include "Relations.h"
#include "WaitLimit.h"
#include "engine/math/Random.h"
#include "foundation/ExtensionMethods.h"
#include "model/config/ConfigFriendExploreQuest.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/FriendExploreMessages.h"

// Friends go on quests for the player. They may wake up a boss, which he and his friends fight once each.

namespace talvenor::backend {
namespace {

using Quest = FriendExploreQuest;
using Record = ConfigFriendExploreQuestRecord;

constexpr int kChances = 3;                  // fights a day
constexpr double kBossStays = 24 * 60 * 60;  // seconds

Quest NewQuest(const Record& record) {
    return {.questId = record.id,
            .rarity = record.questRarity,
            .expiredAt = UtcTime::Tomorrow(),
            .friendsDispatched = kEmpty};
}

/// New quests each day. Friends who are out on one stay there.
const PeriodicUpdate newQuests("friends explore", DayOf, [](StoredPlayer& player) {
    if (ComputerPlayers::Is(player)) return;
    auto explore = player.Section<FriendExplore>();
    List<std::shared_ptr<Quest>> quests = kEmpty;
    for (const Record* record : GameConfigManager::ConfigFriendExploreQuest->Records()) {
        const auto out = std::ranges::find_if(explore.friendExploreQuest, [&](const auto& quest) {
            return quest && quest->questId == record->id && quest->IsOut();
        });
        quests.push_back(
            out != explore.friendExploreQuest.end() ? *out : std::make_shared<Quest>(NewQuest(*record)));
    }
    explore.friendExploreQuest = quests;
    explore.refreshAt = UtcTime::Tomorrow();
    explore.dailyChallengeChances = explore.maxChallengeChances = kChances;
    // A boss who has just expired may still be in a fight, so it is kept for a day.
    std::erase_if(explore.bossChallengeInfo,
                  [](const auto& boss) { return !boss || boss->expiredAt.AddDays(1) <= UtcTime::Now(); });
    player.SetSection(explore);
});

// --- Quests

Quest& Find(FriendExplore& explore, int questId) {
    for (const auto& quest : explore.friendExploreQuest)
        if (quest && quest->questId == questId) return *quest;
    throw Refusal{Error::FRIEND_EXPLORE_ID_IN_VALID};
}

/// Returns when friends sent now will be back.
DateTime ReturnTimeOf(const Record& record) { return UtcTime::Now().AddSeconds(record.duration * 3600.0); }

void Send(StoredPlayer& player, FriendExplore& explore, int questId, const List<Text>& friends,
          GameServer& server) {
    Quest& quest = Find(explore, questId);
    const Record* record = GameConfigManager::ConfigFriendExploreQuest->GetConfigById(questId);
    if (!record || player.Statistic("stage") < record->stageRequired ||
        friends.Count() > FriendExplore::kMaxFriends)
        throw Refusal{Error::FRIEND_EXPLORE_ID_IN_VALID};
    if (quest.isClaimedReward) throw Refusal{Error::FRIEND_EXPLORE_HAD_CLAIMED};
    if (quest.dispatched) throw Refusal{Error::FRIEND_EXPLORE_COOL_DOWN};
    int64_t power = 0;
    List<Text> sent = kEmpty;
    for (const Text& id : friends) {
        const StoredPlayer* other = server.Players().Find(id);
        if (!other || Relations::Of(player, id) != FriendStatus::FRIEND) throw Refusal{Error::NOT_A_FRIEND};
        if (sent.Contains(id) || explore.IsOut(id)) throw Refusal{Error::FRIEND_EXPLORE_COOL_DOWN};
        sent.push_back(id);
        power += other->Statistic("powerCampaign");
    }
    if (power < record->powerRequired) throw Refusal{Error::FRIEND_EXPLORE_POWER_TOO_LOW};
    quest.dispatched = 1;
    quest.friendsDispatched = sent;
    quest.claimAt = ReturnTimeOf(*record);
}

FriendExploreDispatchResponse Dispatch(StoredPlayer& player, const FriendExploreDispatchRequest& request,
                                       GameServer& server) {
    auto explore = player.Section<FriendExplore>();
    for (int questId : request.questId)
        Send(player, explore, questId, request.friendId.Get(questId, kEmpty), server);
    player.SetSection(explore);
    return {};
}

/// Wakes up a boss with a probability of `chance`, unless the player's last one is still there.
bool TrySpawnBoss(const StoredPlayer& player, FriendExplore& explore, float chance) {
    const bool hasOne = std::ranges::any_of(explore.bossChallengeInfo, [&](const auto& boss) {
        return boss && boss->playerId == player.id && boss->expiredAt > UtcTime::Now();
    });
    if (hasOne || Random::Battle().Float() >= chance) return false;
    std::erase_if(explore.bossChallengeInfo, [&](const auto& boss) { return boss->playerId == player.id; });
    explore.bossChallengeInfo.push_back(std::make_shared<BossChallenge>(
        BossChallenge{.playerId = player.id,
                      .expiredAt = UtcTime::Now().AddSeconds(kBossStays),
                      .bossId = Extensions::GetRandom(GameConfigManager::configBoss->Records())->id}));
    explore.isNewBossApproach = true;
    return true;
}

FriendExploreClaimRewardResponse Claim(StoredPlayer& player, const FriendExploreClaimRewardRequest& request) {
    auto explore = player.Section<FriendExplore>();
    std::vector<Quest*> done;
    if (request.collectAll) {
        for (const auto& quest : explore.friendExploreQuest)
            if (quest && quest->IsBack()) done.push_back(quest.get());
        if (done.empty()) throw Refusal{Error::FRIEND_EXPLORE_COLLECT_ALL_EMPTY};
    } else {
        Quest& quest = Find(explore, request.questId);
        if (quest.isClaimedReward) throw Refusal{Error::FRIEND_EXPLORE_HAD_CLAIMED};
        if (!quest.IsBack()) throw Refusal{Error::FRIEND_EXPLORE_COOL_DOWN};
        done.push_back(&quest);
    }
    FriendExploreClaimRewardResponse answer;
    GiftPack reward;
    for (Quest* quest : done) {
        quest->isClaimedReward = true;
        const Record* record = GameConfigManager::ConfigFriendExploreQuest->GetConfigById(quest->questId);
        if (!record) continue;
        reward.AddItems({{record->DefaultItemReward(), record->Quantity()}});
        const auto* chest =
            GameConfigManager::ConfigFriendExploreChestReward->GetConfigByChestId(record->chestId);
        for (int i = 0; chest && i < chest->chestQuantity; ++i)
            BossRewards::AddOneOf(reward, chest->ListReward());
        answer.isActiveBoss |= TrySpawnBoss(player, explore, record->bossEncountedRate);
        if (quest->expiredAt <= UtcTime::Now()) *quest = NewQuest(*record);  // today there is a new one
    }
    player.SetSection(explore);
    answer.reward = Give(player, std::move(reward));
    return answer;
}

// --- Bosses

/// Returns the boss that a friend has woken up; null if there is none. A third of the computer players have
/// one each day.
std::shared_ptr<BossChallenge> BossOf(const StoredPlayer& other) {
    if (!ComputerPlayers::Is(other)) {
        for (const auto& boss : other.Section<FriendExplore>().bossChallengeInfo)
            if (boss && boss->playerId == other.id && boss->expiredAt > UtcTime::Now())
                return std::make_shared<BossChallenge>(BossChallenge{
                    .playerId = other.id, .expiredAt = boss->expiredAt, .bossId = boss->bossId});
        return nullptr;
    }
    constexpr int kOneOf = 3;
    const int today = DayOf(UtcTime::Now());
    if (ComputerPlayers::Choose(other, "boss", today, kOneOf)) return nullptr;
    const auto& bosses = GameConfigManager::configBoss->Records();
    const int which = ComputerPlayers::Choose(other, "which boss", today, static_cast<int>(bosses.size()));
    return std::make_shared<BossChallenge>(
        BossChallenge{.playerId = other.id, .expiredAt = UtcTime::Tomorrow(), .bossId = bosses[which]->id});
}

FriendExploreOpenBossResponse AddBossesOfFriends(StoredPlayer& player, const FriendExploreOpenBossRequest&,
                                                 GameServer& server) {
    auto explore = player.Section<FriendExplore>();
    FriendExploreOpenBossResponse answer;
    for (const StoredPlayer* other : Relations::FriendsOf(player, server.Players())) {
        const auto boss = BossOf(*other);
        const bool isKnown = !boss || std::ranges::any_of(explore.bossChallengeInfo, [&](const auto& known) {
            return known && known->playerId == boss->playerId && known->expiredAt == boss->expiredAt;
        });
        if (isKnown) continue;
        explore.bossChallengeInfo.push_back(boss);
        answer.isChanged = true;
    }
    if (!answer.isChanged) return answer;
    player.SetSection(explore);
    answer.Receipt = std::make_shared<SyncPlayerDataReceipt>(SyncPlayerDataReceipt{
        .JsonEntities = {{SyncEntityName::FRIEND_EXPLORE, player.sections[SyncEntityName::FRIEND_EXPLORE]}}});
    return answer;
}

FriendExploreUpdateBossResponse Look(StoredPlayer& player, const FriendExploreUpdateBossRequest&) {
    player.Edit<FriendExplore>([](auto& explore) { explore.isNewBossApproach = false; });
    return {};
}

/// Finds a boss that can be fought: any of this kind, or that of `host`. With a host it may have expired
/// during the fight; if he has had two, the later one counts.
BossChallenge& Challenge(const FriendExplore& explore, int bossId, const Text& host) {
    for (const auto& boss : std::views::reverse(explore.bossChallengeInfo))
        if (boss && boss->bossId == bossId && !boss->isChallenged &&
            (host.empty() ? boss->expiredAt > UtcTime::Now() : boss->playerId == host))
            return *boss;
    throw Refusal{Error::FRIEND_EXPLORE_BOSS_IN_VALID};
}

/// Begins a fight. It uses up a chance at once, or else a player could leave a bad fight and try again.
FriendExploreBossStartBattleResponse Begin(StoredPlayer& player,
                                           const FriendExploreBossStartBattleRequest& request) {
    auto explore = player.Section<FriendExplore>();
    Challenge(explore, request.bossId, "");
    if (explore.dailyChallengeChances < 1) throw Refusal{Error::FRIEND_EXPLORE_BOSS_IN_VALID};
    --explore.dailyChallengeChances;
    player.SetSection(explore);
    BegunBattle::Begin(player, GameMode::FRIEND_BOSS);
    return {};
}

FriendExploreBossBattleCompleteResponse Complete(StoredPlayer& player,
                                                 const FriendExploreBossBattleCompleteRequest& request) {
    BegunBattle::End(player, GameMode::FRIEND_BOSS, Error::FRIEND_EXPLORE_BATTLE_SESSION_NULL);
    if (request.playerId.empty()) throw Refusal{Error::FRIEND_EXPLORE_BOSS_IN_VALID};
    auto explore = player.Section<FriendExplore>();
    Challenge(explore, request.bossId, request.playerId).isChallenged = true;
    player.SetSection(explore);

    const auto* drops = GameConfigManager::ConfigFriendExploreBossItemRate->GetConfigById(request.bossId);
    return {.reward =
                Give(player, *BossRewards::ForDamage(request.damage, drops ? drops->ListReward() : kEmpty))};
}

const Answers answers(Dispatch, Claim, AddBossesOfFriends, Look, Begin, kIdempotent<Complete>);

const WaitLimit<FriendExplore> away("friends away", [](auto& explore, auto cut) {
    for (const auto& quest : explore.friendExploreQuest)
        if (const auto* record =
                quest ? GameConfigManager::ConfigFriendExploreQuest->GetConfigById(quest->questId) : nullptr)
            cut(quest->claimAt, ReturnTimeOf(*record));
    // No other boss wakes up while this one stays.
    for (const auto& boss : explore.bossChallengeInfo)
        if (boss) cut(boss->expiredAt, UtcTime::Now().AddSeconds(kBossStays));
});

}  // namespace
}  // namespace talvenor::backend
